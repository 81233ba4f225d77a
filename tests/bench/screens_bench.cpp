// What each screen costs, without drawing it, in the hands of a grown club: processor time until it is open, counted from the
// press that leads there, and then of a frame in which nothing happens.
//
//   build/play/tests/benchmarks --benchmark_filter='Opens|Rests'
//
// With PICTURES=/some/folder it is drawn as well, and saved there.
#include <benchmark/benchmark.h>

#include "tests/game/scenes/grown_club.h"

namespace game {
namespace {

struct Visitor : GrownClub {
  Visitor() {
    SetUp();
    GoHome();
  }
  void TestBody() override {}

  bool GoTo(SceneName scene) {
    auto& changer = SceneChanger::Instance();
    if (changer.GetNowScene() == scene) return true;
    changer.SceneChange(scene, true);
    return player.Until([&] { return changer.GetNowScene() == scene && !changer.IsSceneChanging(); }, 3000);
  }
  bool Rest(benchmark::State& state, SceneName scene) {   // elsewhere, if it is there
    const bool is_there = GoTo(scene);
    if (!is_there) state.SkipWithError("it stays closed");
    player.RunSeconds(4);
    DialogManager::Instance().AllClose();
    player.RunSeconds(1);
    return is_there;
  }
};

void Opens(benchmark::State& state, SceneName scene) {
  Visitor visitor;
  for (auto _ : state) {
    state.PauseTiming();
    const bool is_elsewhere = visitor.Rest(state, scene == SceneName::TOP ? SceneName::OTHERS : SceneName::TOP);
    state.ResumeTiming();
    if (!is_elsewhere || !visitor.GoTo(scene)) return state.SkipWithError("it stays closed");
  }
}
void Rests(benchmark::State& state, SceneName scene) {
  Visitor visitor;
  if (!visitor.Rest(state, scene)) return;
  testing_support::SavePicture(visitor.player, SceneChanger::GetSceneString(scene));
  for (auto _ : state) visitor.player.Run();
}

const bool registered = [] {
  using enum SceneName;
  for (SceneName scene : {TOP, CUP, DAILY_TRAINING, FORMATION, PLAYER_LIST, SCOUT, ITEM_SHOP, ITEM, OTHERS, CAREER, MATCH,
                          PVP_PVE_SELECTION, PVP_RANKING_TOURNAMENT_SELECTION, PVP_LEADER_BOARD_SCENE, PVP_1DAY, FREE_KICK, JUST_MEET}) {
    const std::string name = SceneChanger::GetSceneString(scene);
    benchmark::RegisterBenchmark(("Opens/" + name).c_str(), Opens, scene)->Unit(benchmark::kMillisecond)->Iterations(4);
    benchmark::RegisterBenchmark(("Rests/" + name).c_str(), Rests, scene)->Unit(benchmark::kMicrosecond)->Iterations(300);
  }
  return true;
}();

}  // namespace
}  // namespace game
