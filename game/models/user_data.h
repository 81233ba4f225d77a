#pragma once
// A club and whoever leads it, as the client knows them: the player's own, or another's.
#include <optional>
#include <string>

#include "game/data/tables/club_tables.h"
#include "game/data/tables/avatar_infomation.h"
#include "game/models/common_footballer_data.h"

namespace game {

struct OtherUser;

struct UserData {
  int user_id = 0, division_id = 1;
  std::optional<int> emblem_item_id;   // none: not known
  int assistant_item_id = 0;           // of its region
  std::string club_name, short_club_name;
  int level = 1, supporter_cnt = 0;
  int level_supporter_cnt = 0;         // within the level
  std::optional<int> nationality_id;
  int hometown_id = 0;
  std::optional<int> club_phrase_id, nickname_id;
  int total_ticket_number = 0, game_point = 0, free_money = 0, toll_money = 0, medal = 0;
  int content_status = 0;              // which stage of the game is open
  int match_point = 0, match_point_over_flow = 0, seconds_to_recover_match_point = 0;
  UniformItemSet field_uniform_items, keeper_uniform_items;
  int friend_count = 0, friend_inviting_count = 0, friend_invited_count = 0;
  int v260_tutorial_status = 0;
  int language_id = -1, region_id = -1;
  int64_t invitation_id = 0;
  std::string push_notification;
  int helper_pc_footballer_id = 0;
  std::string played_at;
  int total_login_day = 0;
  int guild_id = 0;
  std::string guild_name;
  int guild_point = 0;
  std::string guild_chat_room_no;
  int guild_emblem_guild_item_id = 0, guild_nationality_id = 0;
  int total_raid_win = 0, total_raid_lose = 0, total_raid_draw = 0;
  int club_exp_item_id = 0;
  std::string club_exp_up_time;
  int guild_point_item_id = 0;
  std::string guild_point_up_time;
  int64_t game_status = 0;             // first-time flags, bit n for flag n
  std::optional<int> teacher_user_id;
  uint64_t goal_token = 0;             // what the partner holds for him
  FIELDS(user_id, division_id, emblem_item_id, assistant_item_id, club_name, short_club_name, level, supporter_cnt,
         level_supporter_cnt, nationality_id, hometown_id, club_phrase_id, nickname_id, total_ticket_number, game_point,
         free_money, toll_money, medal, content_status, match_point, match_point_over_flow,
         seconds_to_recover_match_point, field_uniform_items, keeper_uniform_items, friend_count, friend_inviting_count,
         friend_invited_count, v260_tutorial_status, language_id, region_id, invitation_id, push_notification,
         helper_pc_footballer_id, played_at, total_login_day, guild_id, guild_name, guild_point, guild_chat_room_no,
         guild_emblem_guild_item_id, guild_nationality_id, total_raid_win, total_raid_lose, total_raid_draw,
         club_exp_item_id, club_exp_up_time, guild_point_item_id, guild_point_up_time, game_status, teacher_user_id)

  // What the tables make of it, once they are there.
  MasterRow<ClubLevelData> clubLevelData;
  UniformAvatarInfomation field_uniform{.player_type = PlayerAvatarType::FieldPlayer};
  UniformAvatarInfomation keeper_uniform{.player_type = PlayerAvatarType::GoalKeeper};
  void AfterSetup();
  void UpdateWorkUniform();   // the kits anew, from their items

  int& tutorial_status() { return v260_tutorial_status; }
  int tutorial_status() const { return v260_tutorial_status; }
  bool CompletedTutorial() const;
  int match_point_max() const;   // 0 until the tables are there
  const UniformItemSet& UniformItemSetFor(FootballerPositionType position) const;
  const UniformAvatarInfomation& UniformFor(FootballerPositionType position) const;

  // All but the guild, raids and boosts, which come on other ways and stay.
  void CopyFrom(const UserData& other);
  UserData Clone() const;
  OtherUser GetConvertOtherUser() const;
};

}  // namespace game
