// A crowded screen: 2,000 pictures and 200 texts, still and changing.
#include <benchmark/benchmark.h>

#include "engine/core/component.h"
#include "engine/core/world.h"
#include "engine/render/pixels.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/screen.h"
#include "engine/ui/text.h"

namespace {

using namespace engine;

struct Crowd {
  std::vector<Image*> images;
  std::vector<Text*> texts;
  int round = 0;

  explicit Crowd(Screen::Mode mode) {
    Screen::Open(1334, 750, mode);
    GameObject& canvas = GameObject::Root().AddChild("Canvas");
    canvas.Add<Canvas>();
    for (int i = 0; i < 200; ++i) {   // rows with a name and nine small things
      GameObject& row = At(canvas, i % 10 * 130 - 590, i / 10 * 36 - 340, {126, 32});
      images.push_back(&row.Add<Image>());
      images.back()->sprite = "panel";
      for (int k = 0; k < 9; ++k) {
        images.push_back(&At(row, k * 12 - 50, -8, {10, 10}).Add<Image>());
        images.back()->sprite = k % 2 ? "icon_ball" : "icon_star";
      }
      texts.push_back(&At(row, 0, 6, {120, 16}).Add<Text>());
      texts.back()->size = 12;
      texts.back()->color = {0, 0, 0, 1};
    }
    ChangeTexts();
    Screen::Draw();
  }
  ~Crowd() {
    World::Clear();
    Screen::Close();
  }
  static GameObject& At(GameObject& parent, float x, float y, Vec2 size) {
    GameObject& o = parent.AddChild("o");
    o.SetPosition({x, y});
    o.SetSize(size);
    return o;
  }
  void ChangeTexts() {
    ++round;
    for (size_t i = 0; i < texts.size(); ++i) texts[i]->SetText("Footballer " + std::to_string(i * 7 + round));
  }
  void MoveOne() { images[5]->object().SetPosition({float(++round % 50), -8}); }
};

template <class Change> void Run(benchmark::State& state, Screen::Mode mode, const Change& change) {
  Crowd crowd(mode);
  for (auto _ : state) {
    change(crowd);
    Screen::Draw();
  }
}
void Still(benchmark::State& state) { Run(state, Screen::Mode::Offscreen, [](Crowd&) {}); }
void OneMoves(benchmark::State& state) { Run(state, Screen::Mode::Offscreen, [](Crowd& c) { c.MoveOne(); }); }
void AllTextsChange(benchmark::State& state) { Run(state, Screen::Mode::Offscreen, [](Crowd& c) { c.ChangeTexts(); }); }
void OneMovesUndrawn(benchmark::State& state) { Run(state, Screen::Mode::None, [](Crowd& c) { c.MoveOne(); }); }

void Drawing(benchmark::State& state) { Run(state, Screen::Mode::Offscreen, [](Crowd&) { Screen::Picture(); }); }

BENCHMARK(Still);
BENCHMARK(Drawing)->Unit(benchmark::kMicrosecond);
BENCHMARK(OneMoves)->Unit(benchmark::kMicrosecond);
BENCHMARK(AllTextsChange)->Unit(benchmark::kMicrosecond);
BENCHMARK(OneMovesUndrawn)->Unit(benchmark::kMicrosecond);

}  // namespace
