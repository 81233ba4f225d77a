#pragma once
// Home's way to the tournament of one day. Whoever has played in earlier ones first sees how they ended.
#include "engine/core/step.h"

namespace game {

struct OneDayWay {
  static engine::Task<> Enter();   // stays here when it isn't open to the club, or the server doesn't answer
};

}  // namespace game
