#pragma once
// Another club, as far as others may know it.
#include <optional>
#include <string>

#include "game/data/tables/uniform_item_set.h"
#include "game/models/owned_footballer_data.h"

namespace game {

struct UserData;

struct OtherUser {
  int user_id = 0, division_id = 0, emblem_item_id = 0;
  std::string club_name, short_club_name;
  int level = 0, nationality_id = 0, hometown_id = 0, club_phrase_id = 0, nickname_id = 0;
  std::optional<FieldUniformItems> field_uniform_items;
  std::optional<KeeperUniformItems> keeper_uniform_items;
  std::optional<int> friend_count = 0;
  int friend_inviting_count = 0, friend_invited_count = 0;
  int tutorial_status = 0;
  int helper_pc_footballer_id = 0;   // the footballer whom it lends
  std::optional<OwnedFootballerData> helper_user_footballer;
  int64_t invitation_id = 0;
  int language_id = 0;
  int friendship = 0;                // with the player
  std::string friend_chat_room_no;
  int teacher_disciple = 0, level_supporter_cnt = 0, trade_alive = 0;
  std::string trade_created_at, played_at;
  int total_login_day = 0;
  int guild_id = 0;
  std::string guild_name;
  int guild_point = 0, guild_emblem_guild_item_id = 0, guild_nationality_id = 0;
  int client_edition = 0;
  FIELDS(user_id, division_id, emblem_item_id, club_name, short_club_name, level, nationality_id, hometown_id,
         club_phrase_id, nickname_id, field_uniform_items, keeper_uniform_items, friend_count, friend_inviting_count,
         friend_invited_count, tutorial_status, helper_pc_footballer_id, helper_user_footballer, invitation_id,
         language_id, friendship, friend_chat_room_no, teacher_disciple, level_supporter_cnt, trade_alive,
         trade_created_at, played_at, total_login_day, guild_id, guild_name, guild_point, guild_emblem_guild_item_id,
         guild_nationality_id, client_edition)

  UserData GetConvertUserData() const;   // for screens that show any club, the player's own or another
};

}  // namespace game
