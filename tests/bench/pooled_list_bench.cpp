// What it costs to glide through a pooled list, by its number of items.
#include <numeric>

#include <benchmark/benchmark.h>

#include "engine/testing/player.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/ui/widgets/scroll/scroll_grid_view_control_reuse_object.h"

namespace {

using namespace game;

void GlideThroughAList(benchmark::State& state) {
  engine::Player player;
  auto& list = *player.Show("Widgets/List").Get<ScrollGridViewControlReuseObject>();
  std::vector<int> items(state.range(0));
  std::iota(items.begin(), items.end(), 0);
  list.Init([](const auto& cell) {
    if (auto* number = cell.mDataObject.template As<int>())
      cell.mViewObject->template GetBelow<engine::Text>()->SetText(std::to_string(*number));
  });
  for (int& item : items) {
    if (list.IsPanelLimitOver()) {
      list.AddDataObject(&item);
      continue;
    }
    engine::GameObject& row = list.mRectTransform()->AddChild("Row");
    row.Add<engine::Text>();
    list.AddPanel(&row, &item);
  }
  player.Run(2);
  auto& view = *list.mRectTransform()->GetAbove<engine::ScrollView>();
  for (auto _ : state) {
    if (view.NormalizedPosition().y <= 0.01f) view.SetNormalizedPosition({0, 1});
    view.velocity = {0, 3000};
    player.Run();
  }
}
BENCHMARK(GlideThroughAList)->Arg(100)->Arg(1000)->Arg(10000)->Unit(benchmark::kMicrosecond);

}  // namespace
