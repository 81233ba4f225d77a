#pragma once
// The phone's screen: its size, what is drawn on it, and pictures of it.
#include <string>

#include "engine/core/math.h"

namespace engine {

class Camera;
struct Pixels;   // engine/render/pixels.h

struct Screen {
  enum class Mode { None, Offscreen, Window };   // None: laid out and touched, but never drawn
  static void Open(int width, int height, Mode mode, const std::string& title = {});
  static void Close();
  static Mode mode();
  static Vec2 size();                    // pixels
  static void Resize(int width, int height);   // also what a resized window calls
  static Rect SafeArea();                // what no notch covers, in pixels from the lower left corner

  // Sizes of layout groups, fitters and texts, where something changed since the last time. Cheap otherwise.
  static void Layout();
  // Cameras by depth, then canvases by order. Off-screen everything is made ready, but drawn only for Picture and Save.
  static void Draw();
  static void Draw(Camera& camera);      // at once into its target, also while it is disabled
  static Pixels Picture();               // what a player sees now; empty without drawing
  static bool Save(const std::string& png);   // the same as a file; false without drawing
  static int layouts();                  // how often something was laid out, for tests and benchmarks
};

}  // namespace engine
