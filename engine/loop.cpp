#include "engine/loop.h"

#include <thread>

#include "engine/core/world.h"
#include "engine/ui/frame.h"
#include "engine/ui/window.h"

namespace engine {

static int frame_rate = 60;
static bool running = false;

void Loop::SetFrameRate(int frames) { frame_rate = std::clamp(frames, 1, 240); }
int Loop::FrameRate() { return frame_rate; }
void Loop::Quit() { running = false; }

void Loop::Run() {
  running = true;
  for (double last = Clock::Real(); running && HearWindow();) {
    double now = Clock::Real();
    const double passed = std::min(now - last, 0.25);   // a long halt does not make the game jump
    RunFrame(IsMinimised() ? 0 : passed);   // links and answers still arrive, but nothing is missed
    last = now;
    double rest = 1.0 / frame_rate - (Clock::Real() - now);
    if (rest > 0) std::this_thread::sleep_for(std::chrono::duration<double>(rest));
  }
  World::Quit();
  World::Clear();
}

}  // namespace engine
