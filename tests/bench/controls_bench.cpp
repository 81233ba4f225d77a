// What a long list costs when something in it changes, and when a finger passes over it.
#include <benchmark/benchmark.h>

#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/screen.h"
#include "engine/ui/scroll_view.h"

namespace {

using namespace engine;

// 200 rows of nine pictures each, all placed by layouts.
struct LongList {
  GameObject* moving = nullptr;
  int round = 0;

  LongList() {
    Screen::Open(1334, 750, Screen::Mode::None);
    GameObject& canvas = GameObject::Root().AddChild("Canvas");
    canvas.Add<Canvas>();
    GameObject& view = Child(canvas, {600, 700});
    GameObject& content = Child(view, {600, 100});
    auto& rows = content.Add<VerticalGroup>();
    rows.set_widths = rows.set_heights = rows.expand_widths = true;
    content.Add<SizeFitter>().height = SizeFitter::Size::Preferred;
    view.Add<ScrollView>().content = &content;
    for (int i = 0; i < 200; ++i) {
      GameObject& row = Child(content, {600, 60});
      auto& pictures = row.Add<HorizontalGroup>();
      pictures.spacing = 4;
      for (int k = 0; k < 9; ++k) moving = &Child(row, {50, 50});
    }
    Screen::Layout();
  }
  ~LongList() { World::Clear(); }
  static GameObject& Child(GameObject& parent, Vec2 size) {
    GameObject& child = parent.AddChild("o");
    child.SetSize(size);
    child.Add<Image>();
    return child;
  }
};

void OneChanges(benchmark::State& state) {
  LongList list;
  for (auto _ : state) {
    list.moving->SetSize({float(++list.round % 50), 50});
    Screen::Layout();
  }
}
void AFingerPasses(benchmark::State& state) {
  LongList list;
  for (auto _ : state) benchmark::DoNotOptimize(Touches::At({667, float(++list.round % 700)}));
}
BENCHMARK(OneChanges)->Unit(benchmark::kMicrosecond);
BENCHMARK(AFingerPasses)->Unit(benchmark::kMicrosecond);

}  // namespace
