#pragma once
// The game's frames, one after another.

namespace engine {

struct Loop {
  // One whole frame: touches, scenes, updates, steps, layout, drawing, destruction. Tests call it by hand.
  static void Frame(double seconds);
  static void Run();               // until Quit or the window's end, at the target frame rate
  static void Quit();
  static void SetFrameRate(int frames_per_second);
  static int FrameRate();
};

}  // namespace engine
