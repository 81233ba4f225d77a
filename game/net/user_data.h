#pragma once
// The client's record of a club, and how the server's record becomes one.
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/fields.h"

namespace common { class UserData; }

namespace game {

// The items of one uniform; 0: none.
struct UniformItemSet {
  int shirt_item_id = 0;
  int pants_item_id = 0;
  int socks_item_id = 0;
  int shoes_item_id = 0;
  int gloves_item_id = 0;
  FIELDS(shirt_item_id, pants_item_id, socks_item_id, shoes_item_id, gloves_item_id)
  bool operator==(const UniformItemSet&) const = default;
};

// The form in which the server keeps a uniform. Only the gloves may be missing;
// any other text that lacks a part, or is no such text, reads as an empty set.
std::string UniformText(const UniformItemSet& set);
UniformItemSet ReadUniformText(std::string_view text);

// What the conversion asks the master tables.
struct RegionLookup {
  std::function<int(int nationality_id)> region_of;
  std::function<std::optional<int>(int region_id)> assistant_of;   // none: there is no such region
};

struct UserData {
  int user_id = 0;
  int division_id = 1;
  std::optional<int> emblem_item_id;
  int assistant_item_id = 0;
  std::string club_name;
  std::string short_club_name;
  int level = 1;
  int supporter_cnt = 0;
  int level_supporter_cnt = 0;
  std::optional<int> nationality_id;
  int hometown_id = 0;
  std::optional<int> club_phrase_id;
  std::optional<int> nickname_id;
  int total_ticket_number = 0;
  int game_point = 0;
  int free_money = 0;
  int toll_money = 0;
  int medal = 0;
  int content_status = 0;
  int match_point = 0;
  int match_point_over_flow = 0;
  int seconds_to_recover_match_point = 0;
  UniformItemSet field_uniform_items;
  UniformItemSet keeper_uniform_items;
  int friend_count = 0;
  int friend_inviting_count = 0;
  int friend_invited_count = 0;
  int v260_tutorial_status = 0;
  int language_id = -1;
  int region_id = -1;
  int64_t invitation_id = 0;
  std::string push_notification;
  int64_t game_status = 0;   // first-time flags, bit n for flag n

  // These come from elsewhere and survive CopyFrom.
  int helper_pc_footballer_id = 0;
  std::string played_at;
  int total_login_day = 0;
  int guild_id = 0;
  std::string guild_name;
  int guild_point = 0;
  std::string guild_chat_room_no;
  int guild_emblem_guild_item_id = 0;
  int guild_nationality_id = 0;
  int total_raid_win = 0;
  int total_raid_lose = 0;
  int total_raid_draw = 0;
  int club_exp_item_id = 0;
  std::string club_exp_up_time;
  int guild_point_item_id = 0;
  std::string guild_point_up_time;
  std::optional<int> teacher_user_id;

  void CopyFrom(const common::UserData& record, const RegionLookup& regions);
};

}  // namespace game
