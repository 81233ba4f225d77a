/*
 * Keeps the tweens in one list, which a coroutine goes through each frame. TweenShare adds a tween
 * and starts that coroutine when it isn't running; Advance turns time into a share, Move eases it
 * and calls the tween's function, and Finish and End close the tween and wake whoever waits. The
 * ready ones are built on TweenShare and mostly read their start at the first call. Since
 * callbacks may start or end tweens at any moment, ending one just clears its flag, and the
 * coroutine removes it later.
 */
#include "engine/motion/tween.h"

#include <stdexcept>

#include "engine/core/log.h"

namespace engine {

struct TweenRun {
  Ref<GameObject> object;
  Timing timing;
  std::function<void(float)> move;
  // `last` is the clock at the latest look, `elapsed` the sum of unpaused time since, with the
  // delay included.
  double elapsed = 0, last = 0;
  bool running = true, finishing = false, paused = false;
  std::vector<RunRef> waiters;
};
static std::vector<std::shared_ptr<TweenRun>> tweens;   // ended ones leave once per frame

static double Now(TweenClock clock) {
  switch (clock) {
    case TweenClock::Scaled: return Clock::scaled;
    case TweenClock::Unscaled: return Clock::unscaled;
    default: return Clock::Real();
  }
}

static void End(TweenRun& tween) {
  tween.running = false;
  // The flag is cleared and the list emptied before anyone wakes, so a waiter finds the tween
  // ended and is not woken twice if this runs again.
  for (auto& waiter : std::exchange(tween.waiters, {})) Steps::Wake(waiter.get());
}
// What a tween calls may end it, or destroy its object. An error ends it.
template <class F> static void Call(TweenRun& tween, const F& function) {
  if (!tween.object) return;
  try {
    function();
  } catch (const std::exception& e) {
    // The object is asked for again because the function may have destroyed it before it threw.
    LogError("a tween of " + (tween.object ? tween.object->name : "a destroyed object"), e.what());
    End(tween);
  }
}
static void Move(TweenRun& tween, double share) {
  const Timing& timing = tween.timing;
  // The ends are exactly 0 and 1 whatever the ease computes; a curve replaces this and answers for
  // its own ends.
  float eased = share <= 0 ? 0 : share >= 1 ? 1 : Eased(timing.ease, share);
  if (!timing.curve.empty()) eased = timing.curve.At(share);
  Call(tween, [&] {
    tween.move(eased);
    if (timing.on_update) timing.on_update();
  });
}
static void Finish(TweenRun& tween) {
  if (std::exchange(tween.finishing, true)) return;   // its last move asks for it again
  // Two rounds to and fro end at the start, three at the far end. An endless one has 0 rounds, so
  // finishing it also leads back to the start.
  Move(tween, tween.timing.to_and_fro && tween.timing.rounds % 2 == 0 ? 0 : 1);
  if (!std::exchange(tween.running, false)) return;   // its last move has stopped it
  if (tween.timing.on_end) Call(tween, tween.timing.on_end);
  End(tween);
}
static void Advance(TweenRun& tween) {
  const Timing& timing = tween.timing;
  // `last` moves on even while paused, so the pause never enters `elapsed`.
  double now = Now(timing.clock), passed = now - std::exchange(tween.last, now);
  if (!tween.object) return End(tween);
  if (tween.paused) return;
  tween.elapsed += passed;
  double time = tween.elapsed - timing.delay;
  if (time < -1e-9) return;   // sums of frame times miss their mark by less
  time = std::max(time, 0.0);
  // A tween that takes no time counts as having done its rounds and finishes at once, even one
  // with 0 rounds, which would otherwise divide by zero.
  double rounds = timing.seconds > 0 ? time / timing.seconds : std::max(timing.rounds, 1);
  if ((timing.rounds > 0 || timing.seconds <= 0) && rounds > std::max(timing.rounds, 1) - 1e-9) return Finish(tween);
  double whole = std::floor(rounds), share = rounds - whole;
  // With 2 seconds a round, a time of 2.5 gives 1.25 rounds: the second one, a quarter done, so
  // the share is 0.75 on the way back.
  Move(tween, timing.to_and_fro && std::fmod(whole, 2) == 1 ? 1 - share : share);
}

// Runs while there are tweens; the app's end stops it, and them.
static Task<> AdvanceTweens() {
  struct Forget {
    // Also runs when the coroutine is destroyed while it waits. Handles may outlive the list, so
    // their tweens are marked as ended.
    ~Forget() {
      for (auto& tween : std::exchange(tweens, {})) tween->running = false;
    }
  } forget;
  do {
    co_await NextFrame();
    // The end is fixed beforehand, so tweens that a callback adds wait for the next frame. An
    // index survives the list's growth where an iterator would not, and nothing is removed until
    // the loop is over.
    for (size_t i = 0, end = tweens.size(); i < end; ++i) {
      TweenRun& tween = *tweens[i];
      if (tween.running) Advance(tween);
    }
    std::erase_if(tweens, [](auto& tween) { return !tween->running; });
  } while (!tweens.empty());
}

Tween TweenShare(GameObject& object, std::function<void(float)> move, Timing timing) {
  static Task<> advancing;
  auto tween = std::make_shared<TweenRun>();
  tween->object = &object;
  tween->timing = std::move(timing);
  tween->move = std::move(move);
  tween->last = Now(tween->timing.clock);
  tweens.push_back(tween);
  if (!advancing.running()) advancing = AdvanceTweens();
  // A delayed tween makes its first move from Advance, once the delay is over.
  if (tween->timing.delay <= 0) Move(*tween, 0);
  return Tween(tween);
}

// A destroyed object counts as the end at once, though waiters are woken only at the next Advance.
bool Tween::running() const { return run_ && run_->running && run_->object; }
void Tween::Stop() {
  if (running()) End(*run_);
}
void Tween::Finish() {
  if (running()) engine::Finish(*run_);
}
void Tween::Await(Run* waiter) { run_->waiters.emplace_back(waiter); }

// Ready ones

template <class T, class Get, class Set>
static Tween TweenFromHere(GameObject& object, const T& to, Get get, Set set, Timing timing) {
  // The start is read at the first call and kept in the lambda. The reference to the object is
  // used only within Call, which first checks that the object is still there.
  return TweenShare(object, [=, from = std::optional<T>(), &object](float share) mutable {
    if (!from) from = get(object);
    set(object, Between(*from, to, share));
  }, std::move(timing));
}
Tween MoveTo(GameObject& object, const Vec3& position, Timing timing) {
  return TweenFromHere(object, position, [](auto& o) { return o.placement().position; },
                       [](auto& o, const Vec3& now) { o.SetPosition(now); }, std::move(timing));
}
Tween ScaleTo(GameObject& object, const Vec3& scale, Timing timing) {
  return TweenFromHere(object, scale, [](auto& o) { return o.placement().scale; },
                       [](auto& o, const Vec3& now) { o.SetScale(now); }, std::move(timing));
}
Tween TurnTo(GameObject& object, const Quat& rotation, Timing timing) {
  return TweenFromHere(object, rotation, [](auto& o) { return o.placement().rotation; },
                       [](auto& o, const Quat& now) { o.SetRotation(now); }, std::move(timing));
}
Tween SizeTo(GameObject& object, Vec2 size, Timing timing) {
  return TweenFromHere(object, size, [](auto& o) { return o.placement().size; },
                       [](auto& o, Vec2 now) { o.SetSize(now); }, std::move(timing));
}
Tween TurnBy(GameObject& object, const Vec3& degrees, Timing timing) {
  return TweenShare(object, [=, from = std::optional<Quat>(), &object](float share) mutable {
    if (!from) from = object.placement().rotation;
    // Scales the angles rather than blending two rotations, which would take the shorter way: 720
    // degrees are 360 at half the share. Multiplied on the right, the turn goes about the object's
    // own axes.
    object.SetRotation(*from * Quat::FromAngles(degrees * share));
  }, std::move(timing));
}
Tween FieldTo(Component& component, std::string_view field, const Numbers& value, Timing timing) {
  // Looked up before the tween exists, so a wrong name throws here to the caller and not within a
  // frame.
  Property property = Property::OfComponent(component.type(), field);
  MovedProperty moved(property, component);
  return TweenShare(component.object(), [=, from = std::optional<Numbers>()](float share) mutable {
    if (!from) from = moved.Get();
    moved.Set(property.Between(*from, value, share));
  }, std::move(timing));
}

// All of an object

static bool Moves(const TweenRun& tween, const GameObject& object, Reach reach) {
  GameObject* moved = tween.running ? tween.object.Get() : nullptr;
  return moved && (reach == Reach::Object ? moved == &object : moved->IsBelow(object));
}
template <class F> static void EachTween(const GameObject& object, Reach reach, const F& visit) {
  // Goes through a copy, since finishing a tween calls code that may add to the list. Each is
  // checked just before its visit, so one that an earlier visit has ended is passed over.
  for (auto& tween : std::vector(tweens))
    if (Moves(*tween, object, reach)) visit(*tween);
}
bool HasTweens(const GameObject& object, Reach reach) {
  return std::any_of(tweens.begin(), tweens.end(), [&](auto& tween) { return Moves(*tween, object, reach); });
}
void StopTweens(const GameObject& object, Reach reach) { EachTween(object, reach, End); }
void FinishTweens(const GameObject& object, Reach reach) { EachTween(object, reach, Finish); }
void PauseTweens(const GameObject& object, bool paused, Reach reach) {
  EachTween(object, reach, [&](TweenRun& tween) {
    // Drops the time since the last Advance, which still belongs to the pause.
    if (!paused && tween.paused) tween.last = Now(tween.timing.clock);
    tween.paused = paused;
  });
}

}  // namespace engine
