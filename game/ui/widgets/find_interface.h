#pragma once
// Hands a finger's event on to whatever lies around an object, so that a list still scrolls under its buttons.
//
//   FindInterface::DoParentEventSystemHandler(object(), &engine::DragHandler::OnDrag, touch);
#include "engine/ui/touch.h"

namespace game {

struct FindInterface {
  // Every such component of every object above, the nearest first.
  template <class Handler>
  static void DoParentEventSystemHandler(const engine::GameObject& from, void (Handler::*event)(engine::Touch&),
                                         engine::Touch& touch) {
    engine::HandUp(from, event, touch);
  }
};

}  // namespace game
