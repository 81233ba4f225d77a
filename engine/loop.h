#pragma once
// The game in its window: frame after frame, with what the window and its keyboard report. While it is minimised, its
// clocks stand still.

namespace engine {

struct Loop {
  static void Run();               // until Quit, or until the window is closed
  static void Quit();
  static void SetFrameRate(int frames_per_second);
  static int FrameRate();
};

}  // namespace engine
