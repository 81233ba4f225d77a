// What a frame and a dialog cost. Times are per object copied, shown or destroyed, and per frame.
#include <benchmark/benchmark.h>

#include "engine/core/component.h"
#include "engine/core/stream.h"
#include "engine/device/files.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"

namespace {

using namespace engine;

struct Piece : Component {   // as much as a picture has to describe
  std::string sprite = "panel";
  Color color;
  Ref<Piece> neighbour;
  float fill = 1;
  int order = 0;
  bool touchable = true;
  void Describe(Fields&) override;
};
COMPONENT(Piece, Component, sprite, color, neighbour, fill, order, touchable)

struct Counting : Component {
  int frames = 0;
  void OnFrame() override { ++frames; }
  void Describe(Fields&) override;
};
COMPONENT(Counting, Component, frames)

struct Walking : Component {
  int frames = 0;
  Step<> Walk() {
    for (;; ++frames) co_await NextFrame();
  }
  void Describe(Fields&) override;
};
COMPONENT(Walking, Component, frames)

void Frame() {
  World::Frame(1 / 60.);
  World::EndFrame();
}

// A dialog of 51 objects in five rows, hidden.
GameObject& Dialog(GameObject& parent) {
  GameObject& dialog = parent.AddChild("Dialog");
  dialog.SetActive(false);
  Piece* last = &dialog.Add<Piece>();
  for (int row = 0; row < 5; ++row) {
    GameObject& line = dialog.AddChild("Row");
    line.Add<Piece>();
    for (int i = 0; i < 9; ++i) {
      Piece& piece = line.AddChild("Piece").Add<Piece>();
      piece.neighbour = last;
      last = &piece;
    }
  }
  return dialog;
}

struct Room {   // argument: how many siblings stand there
  GameObject& store = GameObject::Root().AddChild("Store");
  GameObject& room = GameObject::Root().AddChild("Room");
  GameObject& dialog = Dialog(store);
  explicit Room(benchmark::State& state) {
    for (int i = 0; i < state.range(0); ++i) room.AddChild("Sibling").Add<Piece>();
    Frame();
  }
  ~Room() { World::Clear(); }
};

void CopyDialog(benchmark::State& state) {
  Room room(state);
  for (auto _ : state) {
    GameObject& copy = room.dialog.Clone(&room.room);
    state.PauseTiming();
    copy.DestroyNow();
    Frame();
    state.ResumeTiming();
  }
}
BENCHMARK(CopyDialog)->Arg(0)->Arg(5000);

void ShowDialog(benchmark::State& state) {
  Room room(state);
  GameObject& copy = room.dialog.Clone(&room.room);
  copy.SetActive(true);
  copy.SetActive(false);
  for (auto _ : state) {
    copy.SetActive(true);
    state.PauseTiming();
    Frame();
    copy.SetActive(false);
    Frame();
    state.ResumeTiming();
  }
}
BENCHMARK(ShowDialog)->Arg(0)->Arg(5000);

void DestroyDialog(benchmark::State& state) {   // with giving back its memory
  Room room(state);
  for (auto _ : state) {
    state.PauseTiming();
    GameObject& copy = room.dialog.Clone(&room.room);
    copy.SetActive(true);
    Frame();
    state.ResumeTiming();
    copy.Destroy();
    World::EndFrame();
  }
}
BENCHMARK(DestroyDialog)->Arg(0)->Arg(5000);

// All three together, without the clock's own cost between them; 100 dialogs at a time.
void DialogFromCopyToGrave(benchmark::State& state) {
  Room room(state);
  std::vector<GameObject*> copies(100);
  for (auto _ : state) {
    for (auto& copy : copies) copy = &room.dialog.Clone(&room.room);
    for (auto* copy : copies) copy->SetActive(true);
    for (auto* copy : copies) copy->Destroy();
    World::EndFrame();
  }
  state.SetItemsProcessed(state.iterations() * copies.size());
}
BENCHMARK(DialogFromCopyToGrave)->Arg(0)->Arg(5000);

template <class F> void RunFrames(benchmark::State& state, const F& add) {
  GameObject& parent = GameObject::Root().AddChild("Many");
  for (int i = 0; i < state.range(0); ++i) add(parent.AddChild("One"));
  Frame();
  for (auto _ : state) Frame();
  World::Clear();
}
void UpdateComponents(benchmark::State& state) {
  RunFrames(state, [](GameObject& o) { o.Add<Counting>(); });
}
BENCHMARK(UpdateComponents)->Arg(10000);
void WakeSteps(benchmark::State& state) {
  RunFrames(state, [](GameObject& o) { o.Add<Walking>().Walk(); });
}
BENCHMARK(WakeSteps)->Arg(10000);

void RunAnimators(benchmark::State& state) {
  TemporaryFolder folder;
  std::string before = ContentFolder();
  SetContentFolder(folder.path());
  WriteFile(folder.path() + "/clips/Breathe.xml", R"(<Clip loop="true">
    <Move what="position" keys="0: 0; 0.5 InOutSine: 0 8; 1 InOutSine: 0"/>
    <Move what="Piece.color.a" keys="0: 0; 1 OutQuad: 1"/>
    <Move what="scale" keys="0: 1; 1 OutBack: 1.2"/>
  </Clip>)");
  RunFrames(state, [](GameObject& o) {
    o.Add<Piece>();
    o.Add<Animator>().SetFile("Breathe");
  });
  SetContentFolder(before);
}
BENCHMARK(RunAnimators)->Arg(1000);

void RunTweens(benchmark::State& state) {
  RunFrames(state, [](GameObject& o) { MoveTo(o, {9, 9, 9}, {.seconds = 1, .ease = Ease::OutCubic, .rounds = 0}); });
}
BENCHMARK(RunTweens)->Arg(1000);

void TellListeners(benchmark::State& state) {
  Stream<int> stream;
  int64_t sum = 0;
  Component& owner = GameObject::Root().AddChild("Owner").Add<Piece>();
  for (int i = 0; i < state.range(0); ++i) stream.Subscribe(&owner, [&](int number) { sum += number; });
  for (auto _ : state) stream.Emit(1);
  benchmark::DoNotOptimize(sum);
  World::Clear();
}
BENCHMARK(TellListeners)->Arg(100);

}  // namespace
