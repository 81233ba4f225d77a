#pragma once
// The way to other players' clubs, from wherever there is a button for it: first to how the last tournaments have ended,
// and then to those that are on.
#include "engine/core/step.h"

namespace game {

struct PvpWay {
  static engine::Task<> Enter();   // the player stays where he is when his club is too young, or no answer comes
};

}  // namespace game
