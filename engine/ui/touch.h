#pragma once
// Fingers on the screen: real ones, the mouse and those of tests take the same road to the things they meet.
#include <vector>

#include "engine/core/object.h"

namespace engine {

// What a component hears of a finger. Places are pixels from the screen's lower left corner.
struct Touch {
  int finger = 0;
  Vec2 position, start, delta;   // delta: since the event before
  double time = 0, start_time = 0;   // on the unscaled clock
  Ref<GameObject> pressed;       // what lay under the finger when it went down
  Ref<GameObject> over;          // what lies under it now
  Ref<GameObject> dragged;       // who hears of the drag, once there is one
  bool used = false;             // no click follows. The begin of a drag sets it; handlers may set or clear it
  bool began = false, ended = false;   // in this frame; both at once for a short tap in a long one
};

// Components take up the kinds of events they want, as a second base. An event goes to all such components of one
// object: the nearest one that has any, from the thing under the finger upwards.
class PressHandler {
 public:
  virtual void OnDown(Touch&) {}
  virtual void OnUp(Touch&) {}     // also when a drag takes the finger away; not while hidden
 protected:
  ~PressHandler() = default;
};
class ClickHandler {
 public:
  virtual void OnClick(Touch&) {}  // down and up over the same thing; after OnUp, before OnEndDrag
 protected:
  ~ClickHandler() = default;
};
// Goes to every such object above the thing under the finger, also during a drag.
class HoverHandler {
 public:
  virtual void OnEnter(Touch&) {}
  virtual void OnExit(Touch&) {}
 protected:
  ~HoverHandler() = default;
};
class DragHandler {
 public:
  // A finger went down on it or below it. Goes to all of them, before OnDown; `used` keeps the finger from pressing.
  virtual void OnMayDrag(Touch&) {}
  virtual void OnBeginDrag(Touch&) {}   // where the finger left the place it pressed
  virtual void OnDrag(Touch&) {}
  virtual void OnEndDrag(Touch&) {}     // always follows, even if hidden meanwhile
  // The mouse wheel's notches are in `delta`; goes on upwards until it is `used`.
  virtual void OnWheel(Touch&) {}
 protected:
  ~DragHandler() = default;
};

struct Touches {
  // Where fingers come from. They are heard of in the next Frame, in this order, so that a long frame loses none.
  static void Down(int finger, Vec2 pixel);
  static void Move(int finger, Vec2 pixel);
  static void Up(int finger, Vec2 pixel);
  static void Cancel(int finger);             // taken away by the phone: nothing is clicked
  static void Wheel(Vec2 pixel, Vec2 notches);
  static void Frame();                        // before World::Frame

  static inline bool multi = true;            // off: while one finger is down, others don't count
  static std::vector<Touch> Now();            // in the order they came, with those that ended in this frame
  static bool OverControl(int finger = 0);    // or does it touch the scene behind all canvases?
  // Something else was clicked there a moment ago: whoever presses now has tapped twice, and doesn't mean what has come to
  // lie there. It hears nothing of that finger.
  static bool IsSecondTap(Vec2 pixel);

  static GameObject* At(Vec2 pixel);          // the thing that a finger there would meet
  static Vec2 ToLocal(const GameObject& object, Vec2 pixel);     // around its pivot, however it is turned
  static Vec2 ToPixel(const GameObject& object, Vec2 local);
  static float DragThreshold();               // pixels that a finger may tremble
  static void Clear();                        // forgets every finger
};

// Hands an event on to every such component above an object, the nearest first: a list under a button still scrolls.
//   HandUp(object(), &DragHandler::OnDrag, touch);
template <class Handler> void HandUp(const GameObject& from, void (Handler::*event)(Touch&), Touch& touch);

// ---- how events reach components

// Calls one component; an error in it is logged and ends that call alone.
void TellOne(Component& component, void (*call)(void* with), void* with);

using Hearers = std::vector<Ref<Component>>;
template <class Handler> Hearers HearersOf(const GameObject& object) {
  Hearers list;
  for (auto& c : object.components()) if (c && c->active() && dynamic_cast<Handler*>(c.get())) list.push_back(c.get());
  return list;
}
template <class Handler> void TellAll(const Hearers list, void (Handler::*event)(Touch&), Touch& touch) {
  for (auto& c : list) {
    if (!c) continue;
    auto call = [&] { (dynamic_cast<Handler*>(c.Get())->*event)(touch); };
    TellOne(*c, [](void* with) { (*static_cast<decltype(call)*>(with))(); }, &call);
  }
}
template <class Handler> void Tell(const GameObject& object, void (Handler::*event)(Touch&), Touch& touch) {
  TellAll(HearersOf<Handler>(object), event, touch);
}
template <class Handler> void HandUp(const GameObject& from, void (Handler::*event)(Touch&), Touch& touch) {
  std::vector<Ref<GameObject>> above;
  for (auto* o = from.parent(); o; o = o->parent()) above.push_back(o);
  for (auto& o : above) if (o) Tell(*o, event, touch);
}

}  // namespace engine
