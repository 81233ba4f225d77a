#pragma once
// How the club stands in its league, for those who only tell of it: no league is entered or left, and career's own state
// stays as it is.
//
//   if (const auto league = co_await LeagueGlance::Take()) Show(league->place);
#include <optional>

#include "engine/core/step.h"
#include "game/models/other_user.h"

namespace game {

struct LeagueGlance {
  int place = 0, clubs = 0;             // 0: there is no table yet
  std::optional<OtherUser> next_rival;  // none: all matches are over
  bool is_rival_of_tables = false;      // led by the computer: its user_id is a row of npc_clubs
  static engine::Task<std::optional<LeagueGlance>> Take();   // none: the club is in no league, or nobody answers
};

}  // namespace game
