#include "game/models/user_data.h"

#include "engine/core/each.h"
#include "engine/core/fields.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/tutorial_tables.h"
#include "game/models/other_user.h"

namespace game {

#define COPY(source, field) field = source.field;
#define GIVE(target, field) target.field = field;

void UserData::AfterSetup() {
  if (ClubLevelDataManager::IsSetup()) clubLevelData = ClubLevelDataManager::Get(level);
  if (ItemDataManager::IsSetup()) UpdateWorkUniform();
}
void UserData::UpdateWorkUniform() {
  field_uniform_items.SetupUniform(field_uniform);
  keeper_uniform_items.SetupUniform(keeper_uniform);
}

bool UserData::CompletedTutorial() const {
  return v260_tutorial_status == TutorialsDataManager::GetIdFromName("V260_TUTORIAL_STATUS_COMPLETE");
}
int UserData::match_point_max() const {
  auto row = ClubLevelDataManager::Get(level);
  return row ? row->match_point_max : 0;
}
const UniformItemSet& UserData::UniformItemSetFor(FootballerPositionType position) const {
  return position == FootballerPositionType::GK ? keeper_uniform_items : field_uniform_items;
}
const UniformAvatarInfomation& UserData::UniformFor(FootballerPositionType position) const {
  return position == FootballerPositionType::GK ? keeper_uniform : field_uniform;
}

void UserData::CopyFrom(const UserData& other) {
  EACH(COPY, other, user_id, division_id, emblem_item_id, club_name, short_club_name, level, supporter_cnt,
       level_supporter_cnt, nationality_id, hometown_id, club_phrase_id, nickname_id, total_ticket_number, game_point,
       free_money, toll_money, medal, content_status, match_point, match_point_over_flow,
       seconds_to_recover_match_point, field_uniform_items, keeper_uniform_items, friend_count, friend_inviting_count,
       friend_invited_count, v260_tutorial_status, language_id, region_id, invitation_id, push_notification,
       game_status, goal_token, clubLevelData, field_uniform, keeper_uniform)
}
UserData UserData::Clone() const {
  UserData clone;
  clone.CopyFrom(*this);
  return clone;
}

// What both kinds of record have under the same name.
template <class To, class From> static void TakeShared(To& to, const From& from) {
  engine::CopyByName(&to, engine::FieldsOf<To>(), &from, engine::FieldsOf<From>());
}

OtherUser UserData::GetConvertOtherUser() const {
  OtherUser other;
  TakeShared(other, *this);
  other.invitation_id = other.language_id = 0;   // are nobody else's business
  other.emblem_item_id = emblem_item_id.value_or(0);
  other.nationality_id = nationality_id.value_or(0);
  other.club_phrase_id = club_phrase_id.value_or(0);
  other.nickname_id = nickname_id.value_or(0);
  other.field_uniform_items = FieldUniformItems{field_uniform_items};
  other.keeper_uniform_items = KeeperUniformItems{keeper_uniform_items};
  other.friend_count = friend_count;
  other.tutorial_status = v260_tutorial_status;
  return other;
}

UserData OtherUser::GetConvertUserData() const {
  UserData user;
  TakeShared(user, *this);
  EACH(GIVE, user, emblem_item_id, nationality_id, club_phrase_id, nickname_id)
  if (field_uniform_items) user.field_uniform_items = *field_uniform_items;
  if (keeper_uniform_items) user.keeper_uniform_items = *keeper_uniform_items;
  user.friend_count = friend_count.value_or(0);
  user.v260_tutorial_status = tutorial_status;
  user.AfterSetup();
  return user;
}

}  // namespace game
