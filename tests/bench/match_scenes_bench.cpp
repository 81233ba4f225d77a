// What a match's scenes cost: a frame with all that lives in them, and the way from one to the next. Without drawing.
#include <benchmark/benchmark.h>

#include "engine/core/log.h"
#include "engine/scene/scenes.h"
#include "engine/testing/player.h"
#include "game/app/scene_changer.h"
#include "game/data/tables/text_data_manager.h"
#include "game/stage/cut_scene_chain.h"
#include "tests/game/stage/two_clubs.h"

namespace game {
namespace {

struct Watched {
  Watched() {
    engine::PrintFrom(engine::LogLevel::Error);
    SetUpMatchTables();
    TextDataManager::Instance().LocalSetup();
    engine::Scenes::SetNames({SCENE_NAME_TBL.begin(), SCENE_NAME_TBL.end()});
    player.frame_seconds = 1 / 60.0;
    CutSceneChain::Join();
    KickOff();
  }
  ~Watched() { TheGame::End(); }
  void KickOff() {
    match = BeginMatch(++seed);
    match->StartGame();
  }
  bool IsShown() const {
    auto& changer = SceneChanger::Instance();
    return IsCutScene(changer.GetNowScene()) && changer.IsActive(changer.GetNowScene());
  }
  engine::Player player;
  std::shared_ptr<TheGame> match;
  uint32_t seed = 0;
};

// Until both sides have been watched for as many frames as it takes, over and over.
void Frame(benchmark::State& state) {
  Watched watched;
  for (auto _ : state) {
    state.PauseTiming();
    while (!watched.IsShown()) {
      if (watched.match->match.mIsSecondHalf) watched.KickOff();
      (void)watched.player.Until([&] { return watched.IsShown(); }, 10);
    }
    state.ResumeTiming();
    watched.player.Run();
  }
}
BENCHMARK(Frame)->Name("FrameOfAMatch")->Unit(benchmark::kMicrosecond)->Iterations(6000);

// Read, made, cast and seen for the first time.
void Opening(benchmark::State& state) {
  Watched watched;
  auto& changer = SceneChanger::Instance();
  while (!watched.IsShown()) (void)watched.player.Until([&] { return watched.IsShown(); }, 10);
  int scene = static_cast<int>(SceneName::CTOC_COUNTER);
  for (auto _ : state) {
    state.PauseTiming();
    while (changer.IsSceneChanging()) watched.player.Run();
    const SceneName next = SceneName(scene);
    scene = scene == static_cast<int>(SceneName::LTOR_SIDE_CHANGE_ATTACK) ? static_cast<int>(SceneName::CTOC_COUNTER) : scene + 1;
    changer.DeleteScene(changer.GetNowScene());
    state.ResumeTiming();
    changer.SceneChange(next, false, 0, 0);
    while (changer.GetNowScene() != next || !changer.IsActive(next)) watched.player.Run();
    watched.player.Run(2);
  }
}
BENCHMARK(Opening)->Name("OpeningAScene")->Unit(benchmark::kMillisecond)->Iterations(25)->UseRealTime();

}  // namespace
}  // namespace game
