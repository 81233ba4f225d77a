/*
 * Builds a tween from the fields of a scene element and holds its handle. Play replaces a running
 * tween with what Begin makes of the fields; Begin follows a path if a MoveTo names one, and
 * otherwise uses the ready tweens.
 */
#include "engine/motion/tween_event.h"

#include "engine/core/component.h"
#include "engine/core/log.h"
#include "engine/motion/path.h"

namespace engine {

COMPONENT(TweenEvent, Component, kind, amount, path, speed, orient_to_path, move_to_path, looks, look_target, time, delay,
          ease, loop, plays)

void Repeat(Timing& timing, LoopType loop) {
  timing.rounds = loop == LoopType::None ? 1 : 0;
  timing.to_and_fro = loop == LoopType::PingPong;
}

void TweenEvent::OnStart() {
  if (plays && !played_) Play();
}
void TweenEvent::Play() {
  // Set by Stop as well, so that once code has called either, OnStart no longer begins by itself.
  played_ = true;
  running_.Stop();
  running_ = Begin();
}
void TweenEvent::Stop() {
  played_ = true;
  running_.Stop();
}
Tween TweenEvent::Begin() {
  GameObject& o = object();
  Timing timing{.seconds = time, .ease = ease, .delay = delay};
  Repeat(timing, loop);
  switch (kind) {
    // The target is fixed now, but the start is read after the delay: movement in between doesn't
    // shift the goal.
    case Kind::MoveAdd: return MoveTo(o, o.placement().position + amount, timing);
    case Kind::RotateTo: return TurnTo(o, Quat::FromAngles(amount), timing);
    case Kind::RotateAdd: return TurnBy(o, amount, timing);
    case Kind::ScaleTo: return ScaleTo(o, amount, timing);
    case Kind::MoveTo: break;
  }
  if (path.empty()) return MoveTo(o, amount, timing);
  const Path* way = Path::Find(path);
  // Returns an empty handle, on which a later Stop does nothing.
  if (!way) return LogError(name(), "there is no path called " + path), Tween();
  Course course{.speed = speed, .even = false, .from_here = move_to_path, .face_ahead = orient_to_path, .level = false};
  if (looks) course.face = look_target;
  return Follow(o, *way, course, timing);
}

TweenEvent& TweenEvent::CopyTo(GameObject& other) const {
  TweenEvent& copy = other.Add<TweenEvent>();
  // Copies described fields only, so the new one has its own handle and hasn't played yet.
  CopyByName(&copy, copy.type().fields(), this, type().fields());
  return copy;
}

}  // namespace engine
