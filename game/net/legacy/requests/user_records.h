#pragma once
// Small records about the player's club that several replies carry.
#include "game/data/award_item.h"
#include "game/models/user_badges.h"
#include "game/models/user_progress.h"
#include "game/net/legacy/body.h"

namespace game {

// Always four places, for the kinds 1 to 4; none where the server knows of no such kind.
Records<AdStatus> ReadAdStatuses(const Network::Reply& reply);

// What was received, and where it was put.
struct GetItem {
  int get_result = 0, target_type = 0, target_value = 0, cnt = 0;   // as AwardItem
  int is_new_footballer = 0;   // only after career matches
  FIELDS(get_result, target_type, target_value, cnt, engine::MayLack(is_new_footballer))
};

struct Nickname {   // a title that the club owns
  int id = 0;
  std::string created_at;
  FIELDS(id, created_at)
};

struct AchievementStatus {
  int achievement_id = 0, value = 0;
  FIELDS(achievement_id, value)
};
struct GetAchievement {
  int id = 0, achievement_status = 0;
  std::string last_updated;
  FIELDS(id, achievement_status, last_updated)
};

struct UserNoticeRecord {
  int id = 0, user_id = 0, notice_type = 0, notice_value1 = 0, notice_value2 = 0;
  int target_type = 0, target_value = 0, cnt = 0;   // as AwardItem
  int present_reason_id = 0, read_flag = 0;
  std::string receive_end_time, last_updated, created;
  std::string target_club_name, target_guild_name, target_user_footballer_name;
  std::optional<int> cup_type, cup_schedule_value, cup_phase_value;
  std::string display_date;
  FIELDS(id, user_id, notice_type, notice_value1, notice_value2, target_type, target_value, cnt, present_reason_id,
         read_flag, receive_end_time, last_updated, created, target_club_name, target_guild_name,
         target_user_footballer_name, cup_type, cup_schedule_value, cup_phase_value, display_date)
};

}  // namespace game
