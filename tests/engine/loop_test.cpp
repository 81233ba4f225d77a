#include "engine/loop.h"

#include <SDL.h>

#include "tests/engine/core/world.h"

using namespace engine;

struct GameLoop : testing_core::WorldTest {
  void SetUp() override { SDL_InitSubSystem(SDL_INIT_EVENTS); }
  void TearDown() override { SDL_QuitSubSystem(SDL_INIT_EVENTS); }
  static void Tell(SDL_WindowEventID what) {
    SDL_Event event{.window = {.type = SDL_WINDOWEVENT, .event = static_cast<uint8_t>(what)}};
    SDL_PushEvent(&event);
  }
};

TEST_F(GameLoop, GoesOnWhileMinimisedButItsClockStandsStill) {
  const double begun = Clock::unscaled;
  double stood = -1, went = -1;
  int frames = 0;
  Tell(SDL_WINDOWEVENT_MINIMIZED);
  Add("game").on_frame = [&] {
    ++frames;
    if (frames == 9) stood = Clock::unscaled - begun, Tell(SDL_WINDOWEVENT_RESTORED);
    if (frames == 12) went = Clock::unscaled - begun, Loop::Quit();
  };
  Loop::Run();
  EXPECT_EQ(stood, 0);
  EXPECT_GT(went, 0);
}
