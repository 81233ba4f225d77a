#pragma once
// How far a club has come on the road, as the server tells it.
#include <optional>
#include <string>
#include <vector>

#include "game/data/award_item.h"

namespace game {

struct UserCareerArea {   // one that is open
  int career_area_id = 0;
  std::string area_evaluations;
  int total_entry_league_num = 0;
  FIELDS(career_area_id, area_evaluations, total_entry_league_num)
};
struct UserCareerLeague {
  int career_league_id = 0;
  std::string league_evaluations, league_drops;
  int entry_league_num = 0;
  FIELDS(career_league_id, league_evaluations, league_drops, entry_league_num)
};
struct UserCareerRaidResult {
  int career_raid_id = 0, raid_level = 0, win = 0, lose = 0, draw = 0;
  std::string raid_stay_time;
  int match_point_cost = 0;
  std::string raid_drops;
  FIELDS(career_raid_id, raid_level, win, lose, draw, raid_stay_time, match_point_cost, raid_drops)
};

struct UserCareerLeagueResult {   // in the league that is being played
  std::optional<int> point, goal_diff, ranking, win, lose, draw;
  int play_now_league = 0, consecutive_victory = 0;
  FIELDS(point, goal_diff, ranking, win, lose, draw, play_now_league, consecutive_victory)
};
struct LeagueRanking {   // a row of its table
  static constexpr int NPC = 1, USER = 2;
  int opponent_type = NPC, opponent_id = 0;
  std::string club_name;
  int nationality_id = 0, emblem_item_id = 0, point = 0, goal_diff = 0, ranking = 0, win = 0, lose = 0, draw = 0;
  FIELDS(opponent_type, opponent_id, club_name, nationality_id, emblem_item_id, point, goal_diff, ranking, win, lose,
         draw)
};

// The league that one goes up to, by the next_class of its row; 0: the road ends there. Those of an area follow each other.
constexpr int NextLeague(int league_id, int next_class) { return next_class ? league_id + 1 : 0; }

struct ResultBonusItem : AwardItem {};
struct ResultCareerAward {
  int evaluation_type = 0;
  std::vector<ResultBonusItem> result_bonus_item;
  FIELDS(evaluation_type, result_bonus_item)
};

}  // namespace game
