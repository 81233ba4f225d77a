// What it costs to glide through a squad's cards, and to sort them anew, by how many they are. Without drawing.
#include <benchmark/benchmark.h>

#include "engine/testing/player.h"
#include "engine/ui/scroll_view.h"
#include "game/ui/footballers/player_panel_manager.h"
#include "game/ui/footballers/sort.h"
#include "tests/game/team/sides.h"
#include "tests/support/real_tables.h"

namespace game {
namespace {

struct LargeSquad {
  engine::Player player;
  std::vector<std::shared_ptr<Player>> footballers;
  std::vector<Player*> all;
  PlayerPanelManager* list = nullptr;
  explicit LargeSquad(size_t count) {
    testing_support::SetUpTables();
    const auto rules = testing_team::RealRules();
    for (size_t i = 0; i < count; ++i) {
      footballers.push_back(testing_team::MakePlayer(rules->pc_footballers[i % rules->pc_footballers.size()].id));
      footballers.back()->mOwnedFootballerInfo = {int64_t(i) + 1, 1, ""};
      all.push_back(footballers.back().get());
    }
    list = player.Show("Footballers/List").Get<PlayerPanelManager>();
    list->SetSortList(all);
    player.RunSeconds(1);
  }
};

void GlideThroughASquad(benchmark::State& state) {
  LargeSquad squad(state.range(0));
  auto& view = *squad.player.Find("View").Get<engine::ScrollView>();
  for (auto _ : state) {
    if (view.NormalizedPosition().y <= 0.01f) view.SetNormalizedPosition({0, 1});
    view.velocity = {0, 3000};
    squad.player.Run();
  }
}
BENCHMARK(GlideThroughASquad)->Arg(50)->Arg(500)->Unit(benchmark::kMicrosecond);

void SortASquad(benchmark::State& state) {
  LargeSquad squad(state.range(0));
  PlayerSort::SettingData setting;
  for (auto _ : state) {
    setting.mType = setting.mType == PlayerSort::Define::SortType::Lv ? PlayerSort::Define::SortType::Finish : PlayerSort::Define::SortType::Lv;
    squad.list->SetSortList(PlayerSort::Sort::Get(squad.all, setting));
  }
}
BENCHMARK(SortASquad)->Arg(500)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
