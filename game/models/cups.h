#pragma once
// Which cups are open to the club, and which it has entered.
#include <optional>
#include <vector>

#include "engine/core/fields.h"

namespace game {

enum class CUP_TYPE : int { INVALID, PVP_CUP, PVP_1DAY };   // a tournament, and one of a single day

struct CurrentCup {   // one that it has entered
  enum class STATUS { INVALID, READY, CALCULATE, ALREADY };
  int cup_type = 0;
  std::optional<int> target_schedule_value, target_phase_id;
  int rank_group = 0;
  std::optional<int> is_halfway;   // 1: entered in the middle
  int status = 0;
  bool is_login_api = false;       // the login told of it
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
  std::vector<int> cup_all_play_campaign_award_world_cup_groups;
};

struct CupInfoAll {
  PossibilityCupInfo mPossibilityCup;
};

}  // namespace game
