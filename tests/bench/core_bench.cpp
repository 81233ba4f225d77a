// What a dialog of 51 objects costs, alone and among 5,000 siblings, and what a frame costs.
#include <benchmark/benchmark.h>

#include "engine/core/component.h"
#include "engine/core/stream.h"
#include "engine/device/files.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

static int64_t allocations = 0;
void* operator new(size_t size) {
  ++allocations;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }

namespace {

using namespace engine;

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

// A dialog of 51 objects in five rows: pictures, and a text in each row.
GameObject& Dialog(GameObject& parent) {
  GameObject& dialog = parent.AddChild("Dialog");
  dialog.SetActive(false);
  dialog.Add<Image>().sprite = "panel";
  for (int row = 0; row < 5; ++row) {
    GameObject& line = dialog.AddChild("Row");
    line.Add<Image>().sprite = "row";
    for (int i = 0; i < 8; ++i) line.AddChild("Icon").Add<Image>().sprite = "star";
    line.AddChild("Label").Add<Text>().text = "What a fine day for football";
  }
  return dialog;
}

struct Room {   // argument: how many siblings stand there
  GameObject& store = GameObject::Root().AddChild("Store");
  GameObject& room = GameObject::Root().AddChild("Room");
  GameObject& dialog = Dialog(store);
  explicit Room(benchmark::State& state) {
    for (int i = 0; i < state.range(0); ++i) room.AddChild("Sibling").Add<Image>();
    Frame();
  }
  ~Room() { World::Clear(); }
};

// Copying, showing and destroying (with giving back the memory) in turn; one of the three is timed.
enum Phase { Copy, Show, Bury };
void DialogPhase(benchmark::State& state, Phase timed) {
  Room room(state);
  GameObject* copy = nullptr;
  auto run = [&](Phase phase, const auto& work) {
    auto start = std::chrono::steady_clock::now();
    work();
    std::chrono::duration<double> took = std::chrono::steady_clock::now() - start;
    if (phase == timed) state.SetIterationTime(took.count());
  };
  for (auto _ : state) {
    run(Copy, [&] { copy = &room.dialog.Clone(&room.room); });
    run(Show, [&] { copy->SetActive(true); });
    Frame();
    run(Bury, [&] {
      copy->Destroy();
      World::EndFrame();
    });
  }
}
BENCHMARK_CAPTURE(DialogPhase, Copy, Copy)->Arg(0)->Arg(5000)->UseManualTime();
BENCHMARK_CAPTURE(DialogPhase, Show, Show)->Arg(0)->Arg(5000)->UseManualTime();
BENCHMARK_CAPTURE(DialogPhase, Destroy, Bury)->Arg(0)->Arg(5000)->UseManualTime();

template <class F> void RunFrames(benchmark::State& state, const F& add) {
  GameObject& parent = GameObject::Root().AddChild("Many");
  for (int i = 0; i < state.range(0); ++i) add(parent.AddChild("One"));
  for (int i = 0; i < 3; ++i) Frame();
  int64_t before = allocations;
  for (auto _ : state) Frame();
  state.counters["allocations"] = allocations - before;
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
    <Move what="Image.color.a" keys="0: 0; 1 OutQuad: 1"/>
    <Move what="scale" keys="0: 1; 1 OutBack: 1.2"/>
  </Clip>)");
  RunFrames(state, [](GameObject& o) {
    o.Add<Image>();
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
  Component& owner = GameObject::Root().AddChild("Owner").Add<Image>();
  for (int i = 0; i < state.range(0); ++i) stream.Subscribe(&owner, [&](int number) { sum += number; });
  for (auto _ : state) stream.Emit(1);
  benchmark::DoNotOptimize(sum);
  World::Clear();
}
BENCHMARK(TellListeners)->Arg(100);

}  // namespace
