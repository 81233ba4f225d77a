#include "game/net/api_data_util.h"

#include "engine/core/each.h"
#include "proto/item.pb.h"
#include "proto/notice.pb.h"
#include "proto/user.pb.h"

namespace game {

#define TAKE(message, name) record.name = message.name();

template <class Message> static void TakeItems(UniformItemSet& record, const Message& message) {
  EACH(TAKE, message, shirt_item_id, pants_item_id, socks_item_id, shoes_item_id, gloves_item_id)
}
void CopyFrom(FieldUniformItems& kit, const common::FieldUniformItems& message) { TakeItems(kit, message); }
void CopyFrom(KeeperUniformItems& kit, const common::KeeperUniformItems& message) { TakeItems(kit, message); }

void CopyFrom(OtherUser& club, const user::OtherUser& message) {
  OtherUser record{.club_phrase_id = club.club_phrase_id};
  EACH(TAKE, message, user_id, emblem_item_id, club_name, short_club_name, level, nationality_id, hometown_id,
       played_at)
  if (message.has_field_uniform_items()) CopyFrom(record.field_uniform_items.emplace(), message.field_uniform_items());
  if (message.has_keeper_uniform_items())
    CopyFrom(record.keeper_uniform_items.emplace(), message.keeper_uniform_items());
  club = std::move(record);
}

void CopyFrom(UserBadges& record, const notice::UserBadges& message) {
  EACH(TAKE, message, user_notice_cnt, user_box_cnt)
}
void CopyFrom(UserTicket& record, const item::UserTicket& message) { EACH(TAKE, message, item_id, cnt) }

}  // namespace game
