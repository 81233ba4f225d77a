#pragma once
// Where a tournament goes on, before a match and after it: at the table of the player's group, or on the day with the next
// opponent, as long as there are matches left.
//
//   GoOnInTournament(day.type == MatchDay::Type::PVP_1DAY);
#include "engine/core/step.h"

namespace game {

engine::Task<> GoOnInTournament(bool is_one_day);   // the session knows which one it is

}  // namespace game
