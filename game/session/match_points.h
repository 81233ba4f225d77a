#pragma once
// Match points come back one by one, also while nobody asks the server. Each of its replies tells how things stand, and
// from there the club's own record counts on: whoever reads `match_point` reads what is so.
#include "engine/core/stream.h"

namespace game {

struct UserData;

struct MatchPoints {
  static void Take(const UserData& told);   // each new record of the club
  static void CountOn();                    // once a second is enough
  static inline engine::Stream<> came_back;   // so screens show anew what can be paid for
};

}  // namespace game
