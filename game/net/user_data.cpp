/*
 * Turns the server's record of a club into UserData in two stages. CopyPlain takes over the values
 * and reads the uniform items without asking a table. CopyFrom calls it first, then settles region
 * and assistant and dresses the two avatars in the items just read.
 */
#include "game/net/user_data.h"

#include "engine/core/each.h"
#include "game/data/tables/region_tables.h"
#include "proto/common.pb.h"

namespace game {

// Needs the same field name on both sides.
#define TAKE(record, field) user.field = record.field();
void CopyPlain(UserData& user, const common::UserData& record) {
  user.user_id = record.id();
  EACH(TAKE, record, division_id, emblem_item_id, club_name, short_club_name, level, supporter_cnt, level_supporter_cnt,
       nationality_id, hometown_id, club_phrase_id, nickname_id, total_ticket_number, game_point, free_money,
       toll_money, medal, content_status, match_point, match_point_over_flow, seconds_to_recover_match_point,
       v260_tutorial_status, language_id, invitation_id, goal_token)
  user.game_status = static_cast<uint32_t>(record.game_status());
  user.push_notification = std::to_string(record.push_notification());
  user.field_uniform_items = GetUserUniformItemSet(record.field_uniform_items());
  user.keeper_uniform_items = GetUserUniformItemSet(record.keeper_uniform_items());
}
void CopyFrom(UserData& user, const common::UserData& record) {
  CopyPlain(user, record);
  user.friend_count = user.friend_inviting_count = user.friend_invited_count = 0;
  user.region_id =
      record.region_id() ? record.region_id() : NationalityDataManager::GetRegionId(record.nationality_id());
  // No lookup when the club has chosen an assistant. If the region isn't found either, the
  // assistant stays as it was.
  auto region = record.assistant_item_id() ? nullptr : RegionDataManager::Get(user.region_id);
  if (record.assistant_item_id()) user.assistant_item_id = record.assistant_item_id();
  else if (region) user.assistant_item_id = region->assistant_item_id;   // who hasn't chosen has its region's

  // Made anew so that no item from an earlier record stays on.
  user.field_uniform = {.player_type = PlayerAvatarType::FieldPlayer};
  user.keeper_uniform = {.player_type = PlayerAvatarType::GoalKeeper};
  user.field_uniform.SetItem(user.field_uniform_items);
  user.keeper_uniform.SetItem(user.keeper_uniform_items);
}

}  // namespace game
