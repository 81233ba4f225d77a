#pragma once
// How clubs do in tournaments.

namespace game {

struct UserPvpResult {   // a club's standing in one
  int pvp_schedule_id = 0, point = 0, goal_diff = 0, ranking = 0;
  int win = 0, lose = 0, draw = 0, goal_for = 0, goal_against = 0;
};

struct FinishedUserPvpResult {   // the player's, once it is over
  int pvp_schedule_id = 0, pvp_ranking = 0, award_tokens = 0;   // ranking 0: none
  int result_viewed = 0;
  bool is_one_day = false;       // it was one of a single day
};

}  // namespace game
