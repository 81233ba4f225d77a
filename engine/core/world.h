#pragma once
// The life of a frame, as far as objects are concerned.
#include <functional>

namespace engine {

class Component;

struct Clock {
  static inline double scaled = 0;     // stands still while time_scale is 0; in a fixed frame, when that was due
  static inline double unscaled = 0;
  static double Real();                // seconds since the start, also within a frame
  static inline double time_scale = 1;
  static inline double delta = 0, unscaled_delta = 0;   // of this frame
  static inline int frame = 0;
  static inline double since_fixed = 0;                 // how long ago the last fixed frame was due
};

struct World {
  static constexpr double kFixedSeconds = 0.02;

  // Starts, fixed updates, updates, posted actions, steps, starts, late updates.
  static void Frame(double unscaled_seconds);
  static void AfterFixedFrames(void (*step)());   // after the callbacks of each: physics
  static void EndFrame();    // after drawing: end-of-frame steps, then destruction
  static void Clear();       // destroys every object
  static void Pause(bool paused);
  static void Focus(bool focused);
  static void Quit();

 private:
  friend class Component;
  friend class GameObject;
  static void Enable(Component& component);
  static void Disable(Component& component);
  static void Begin(Component& component);
  static void RunStarts();
  static void RunFixedFrames();
  static void Bury();
  static void Tell(void (*callback)(Component&, bool), const char* name, bool value);
};

}  // namespace engine
