#pragma once
// How career's lists and panels come and go.
//
//   using enum CareerListTransition::TransitionType;
//   co_await CareerListTransition::StartTransition(panel->object(), ENTER_WIPE_BACK, 0.4);
//
// What enters is shown at once. What has left is hidden, and stands again where it stood.
#include "engine/motion/tween.h"

namespace game {

struct CareerListTransition {
  enum class TransitionType {
    ENTER_ACCORDION, EXIT_ACCORDION,   // opens and closes sideways; from its middle it fades as well
    ENTER_WIPE, EXIT_WIPE,             // from the right, and back there
    ENTER_WIPE_BACK,                   // a little too far at first
    ENTER_POPUP, EXIT_POPUP,           // grows and shrinks, fading
    ENTER_FADE, EXIT_FADE
  };
  enum class AccordionPivot { LEFT, RIGHT, MIDDLE };   // what stays in its place
  static engine::Tween StartTransition(engine::GameObject& object, TransitionType type, double seconds,
                                       AccordionPivot pivot = AccordionPivot::RIGHT);
};

}  // namespace game
