#pragma once
// The way to other players' clubs, from wherever there is a button for it: first to how the last tournaments have ended,
// and then to those that are on.
#include "engine/core/step.h"

namespace game {

struct PvpWay {
  static bool IsOpen();            // to the club; the player is told from when on it will be
  static engine::Task<> Enter();   // the player stays where he is when it isn't open, or no answer comes
};

}  // namespace game
