#pragma once
// Movements from here to there, started by code.
//
//   MoveTo(*scarf, {0, 0}, {.seconds = 0.24, .ease = Ease::OutCubic});
//   co_await TweenValue(object(), 0.f, 1.f, [this](float share) { ShowGauge(share); }, {.seconds = 0.6});
//
// A tween belongs to an object: it goes on while that is hidden, and ends with it.
#include <functional>
#include <memory>

#include "engine/core/math.h"
#include "engine/core/object.h"
#include "engine/core/step.h"
#include "engine/motion/ease.h"
#include "engine/motion/property.h"

namespace engine {

enum class TweenClock { Scaled, Unscaled, Real };

struct Timing {
  double seconds = 0.25;
  Ease ease = Ease::Linear;
  Curve curve;                 // in place of `ease`: from time 0 to 1, 0 for the start and 1 for the end
  double delay = 0;
  int rounds = 1;              // 0: until it is stopped
  bool to_and_fro = false;     // every second round runs backwards
  TweenClock clock = TweenClock::Scaled;
  std::function<void()> on_update, on_end;
};

struct TweenRun;

// The handle: drop it and the tween goes on; `co_await` it for its end, however that comes.
class Tween {
 public:
  Tween() = default;
  explicit Tween(std::shared_ptr<TweenRun> run) : run_(std::move(run)) {}
  bool running() const;
  void Stop();     // leaves things as they are; `on_end` is not called
  void Finish();   // jumps to the end and calls `on_end`

  bool await_ready() const { return !running(); }
  template <class P> [[gnu::noinline]] void await_suspend(std::coroutine_handle<P> h) { Await(h.promise().run); }
  void await_resume() const {}

 private:
  void Await(Run* waiter);
  std::shared_ptr<TweenRun> run_;
};

inline float Between(float a, float b, float share) { return Lerp(a, b, share); }
inline Vec2 Between(Vec2 a, Vec2 b, float share) { return a + (b - a) * share; }
inline Vec3 Between(const Vec3& a, const Vec3& b, float share) { return a + (b - a) * share; }
inline Quat Between(const Quat& a, const Quat& b, float share) { return Quat::Between(a, b, share); }
inline Color Between(const Color& a, const Color& b, float share) {
  return {Lerp(a.r, b.r, share), Lerp(a.g, b.g, share), Lerp(a.b, b.b, share), Lerp(a.a, b.a, share)};
}

// Calls `move` with the eased share of the way: at once (unless delayed) with the start, then each frame.
Tween TweenShare(GameObject& object, std::function<void(float)> move, Timing timing);

// A float, Vec2, Vec3, Color or Quat through a setter.
template <class T>
Tween TweenValue(GameObject& object, T from, T to, std::function<void(std::type_identity_t<T>)> set,
                 Timing timing = {}) {
  return TweenShare(object, [=](float share) { set(Between(from, to, share)); }, std::move(timing));
}

// These start from where the object is when the delay is over.
Tween MoveTo(GameObject& object, const Vec3& position, Timing timing = {});
Tween ScaleTo(GameObject& object, const Vec3& scale, Timing timing = {});
Tween TurnTo(GameObject& object, const Quat& rotation, Timing timing = {});   // the shorter way round
Tween SizeTo(GameObject& object, Vec2 size, Timing timing = {});
Tween TurnBy(GameObject& object, const Vec3& degrees, Timing timing = {});      // more than once round, if you like
// A described field, or one channel of it ("color.a"). Throws when the component has none of that name that can move.
Tween FieldTo(Component& component, std::string_view field, const Numbers& value, Timing timing = {});

enum class Reach { Object, Subtree };
bool HasTweens(const GameObject& object, Reach reach = Reach::Object);
void StopTweens(const GameObject& object, Reach reach = Reach::Object);
void FinishTweens(const GameObject& object, Reach reach = Reach::Object);
void PauseTweens(const GameObject& object, bool paused, Reach reach = Reach::Object);

}  // namespace engine
