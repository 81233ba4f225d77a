#include <thread>

#include "engine/core/step.h"
#include "tests/engine/core/world.h"

namespace testing_core {

static engine::Task<> Walk(engine::Component&) { co_await engine::NextFrame(); }

// What would be lost in other builds by chance, now and then.
TEST_F(WorldTest, EndsWhereAnotherThreadTouchesWhatBelongsToTheMainOne) {
  auto& noisy = Add("n");
  const engine::Task<> walk = Walk(Add("w"));
  const std::pair<const char*, std::function<void()>> kinds[] = {
      {"making an object", [&] { noisy.object().AddChild("c"); }},
      {"destroying an object", [&] { noisy.object().DestroyNow(); }},
      {"changing an object", [&] { noisy.object().MarkChanged(); }},
      {"waking a step", [&] { engine::Steps::Wake(walk.run()); }},
      {"letting go of a step", [&] { engine::Task<> copy = walk; }},
  };
  for (auto& [what, touch] : kinds)
    EXPECT_DEATH(std::thread(touch).join(), std::string(what) + ": done outside the main thread");
}

}  // namespace testing_core
