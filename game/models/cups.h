#pragma once
// Which cups are open to the club, which it has entered, and how it stands in them.
#include <optional>
#include <vector>

#include "game/data/award_item.h"

namespace game {

// How the club stands in one cup, phase by phase. None: the phase hasn't begun.
struct CupResult {
  std::optional<int> cup_type, target_schedule_value, target_phase_id;
  int target_rank_group = 0;
  std::optional<int> phase_1_point, phase_1_goal_diff, phase_1_ranking, phase_1_win;
  std::optional<int> phase_1_lose, phase_1_draw, phase_1_result_viewed;
  std::optional<int> phase_2_point, phase_2_goal_diff, phase_2_ranking, phase_2_win;
  std::optional<int> phase_2_lose, phase_2_draw, phase_2_result_viewed;
  std::optional<int> phase_3_point, phase_3_goal_diff, phase_3_ranking, phase_3_win;
  std::optional<int> phase_3_lose, phase_3_draw, phase_3_result_viewed;
  std::optional<int> phase_4_point, phase_4_goal_diff, phase_4_ranking, phase_4_win;
  std::optional<int> phase_4_lose, phase_4_draw, phase_4_result_viewed;
    FIELDS(cup_type, target_schedule_value, target_phase_id, target_rank_group, phase_1_point, phase_1_goal_diff,
         phase_1_ranking, phase_1_win, phase_1_lose, phase_1_draw, phase_1_result_viewed, phase_2_point,
         phase_2_goal_diff, phase_2_ranking, phase_2_win, phase_2_lose, phase_2_draw, phase_2_result_viewed,
         phase_3_point, phase_3_goal_diff, phase_3_ranking, phase_3_win, phase_3_lose, phase_3_draw,
         phase_3_result_viewed, phase_4_point, phase_4_goal_diff, phase_4_ranking, phase_4_win, phase_4_lose,
         phase_4_draw, phase_4_result_viewed)
};
struct GetCampaignItem {   // what cups bring besides, once so much of them is played
  int cup_campaign_type = 0, achieve_hurdle = 0;
  std::vector<AwardItem> award_items;
  FIELDS(cup_campaign_type, achieve_hurdle, award_items)
};

enum class CUP_TYPE : int { INVALID, PVP_CUP, PVP_1DAY };   // a tournament, and one of a single day

struct CurrentCup {   // one that it has entered
  enum class STATUS { INVALID, READY, CALCULATE, ALREADY };
  int cup_type = 0;
  std::optional<int> target_schedule_value, target_phase_id;
  int rank_group = 0;
  std::optional<int> is_halfway;   // 1: entered in the middle
  int status = 0;
  bool is_login_api = false;       // the login told of it
  FIELDS(cup_type, target_schedule_value, target_phase_id, rank_group, is_halfway, status,
         engine::NotInJson(is_login_api))
  bool IsMiddleEntry() const { return is_halfway == 1; }
};

struct EntryCup {     // the same, as the login tells it
  int cup_type = 0;
  std::optional<int> target_schedule_value, target_phase_id;
  FIELDS(cup_type, target_schedule_value, target_phase_id)
  CurrentCup ConvertCurrentCup() const {
    return {.cup_type = cup_type, .target_schedule_value = target_schedule_value, .target_phase_id = target_phase_id};
  }
};

struct PossibilityCupInfo {
  std::vector<CurrentCup> current_cups;
  std::vector<int> cup_schedule_ids, regulation_cup_schedule_ids;
  std::optional<int> challenge_cup_schedule_id, beginner_cup_schedule_id;
  std::vector<GetCampaignItem> get_campaign_items;
  std::vector<int> cup_all_play_campaign_award_world_cup_groups;
};

struct CupInfoAll {
  PossibilityCupInfo mPossibilityCup;
};

}  // namespace game
