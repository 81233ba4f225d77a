// What a scene costs: read, built and created; and a page of the kit from its template.
#include <benchmark/benchmark.h>

#include "engine/core/world.h"
#include "engine/scene/scenes.h"
#include "engine/scene/templates.h"

namespace {

using namespace engine;

void LoadScene(benchmark::State& state) {
  Scenes::SetNames({"Title"});
  for (auto _ : state) {
    auto load = Scenes::Load(0);
    while (!load->done) {
      Scenes::Frame();
      World::Frame(0);
    }
    state.PauseTiming();
    Scenes::Unload(0);
    World::EndFrame();
    ForgetTemplates();
    state.ResumeTiming();
  }
}
BENCHMARK(LoadScene)->Unit(benchmark::kMicrosecond)->UseRealTime();

void ReadPage(benchmark::State& state) {   // some 200 objects
  for (auto _ : state) {
    ForgetTemplates();
    benchmark::DoNotOptimize(TemplateAt("Kit/Everything"));
  }
}
BENCHMARK(ReadPage)->Unit(benchmark::kMicrosecond);

}  // namespace
