/*
 * Converts a friend from a social network into the forms that other screens take, and builds the
 * requests that list, hide or befriend such people. The conversions share FriendCount for the
 * number of friends and differ in what they do about missing kits. The requests carry the
 * account's network and token first and then what they ask for.
 */
#include "game/net/legacy/requests/social.h"

#include "game/data/tables/club_tables.h"

namespace game {

using Network::OrNull;
using Network::Reply;

// ---- a friend as a club

int SnsFriend::FriendCount() const {
  // The optional is tested, not the number, so a friend who reports 0 friends gets 0. Without a
  // report the level's maximum is used, and a level without a table entry gives 0.
  if (friend_count) return *friend_count;
  const auto club_level = ClubLevelDataManager::Get(level);
  return club_level ? club_level->friend_cnt_max : 0;
}
OtherUser SnsFriend::GetSnsFriendOtherUser() const {
  OtherUser other;
  // Copying comes first because it also brings over the raw optionals. The steps after it fill in
  // kits that are still missing and replace friend_count with the worked-out number; done earlier,
  // they would be overwritten.
  engine::CopyByName(&other, engine::FieldsOf<OtherUser>(), this, engine::FieldsOf<SnsFriend>());
  if (!other.field_uniform_items) other.field_uniform_items.emplace();
  if (!other.keeper_uniform_items) other.keeper_uniform_items.emplace();
  other.friend_count = FriendCount();
  return other;
}
UserData SnsFriend::GetConvertUserData() const {
  OtherUser other = GetSnsFriendOtherUser();
  // Puts the original optionals back, so that a kit the friend doesn't have is absent again, not
  // empty, when OtherUser converts itself.
  other.field_uniform_items = field_uniform_items, other.keeper_uniform_items = keeper_uniform_items;
  return other.GetConvertUserData();
}
SnsFriend SnsFriend::GetSnsFriendData() const {
  // Works on a copy, so the friend keeps his kits. In the copy friend_count is always set, even
  // where the original had none.
  SnsFriend copy = *this;
  copy.field_uniform_items.reset(), copy.keeper_uniform_items.reset();
  copy.friend_count = FriendCount();
  return copy;
}

// ---- requests

MessageGetSocialFriendShips::MessageGetSocialFriendShips(const SnsAccount& account, const Page& page)
    : Message(Command::GetSocialFriendShips, {{"sns_type", account.sns_type},
                                              {"access_token", OrNull(account.access_token)},
                                              {"filter_type", page.filter_type},
                                              {"filter_value", page.filter_value},
                                              {"sort_type", page.sort_type},
                                              {"sort_value", page.sort_value},
                                              {"offset", page.offset},
                                              {"limit", page.limit}}) {}
// Two members are named differently from their keys: total_count lands in m_SnsFriendsMax, and
// is_sns_friend_count, a number in spite of its "is", in m_SnsFriendsRegister.
void MessageGetSocialFriendShips::Read(const Reply& reply) {
  reply.Get("total_count", m_SnsFriendsMax);
  reply.Get("is_sns_friend_count", m_SnsFriendsRegister);
  reply.Plain("sns_friends", m_SnsFriends);
  reply.Plain("sns_friend_award", m_SnsAwards);
}
// Two networks are named here: sns_type is that of the player's own account, target_sns_type that
// of the friend, whose text id goes with it.
MessageSetDispSocialFriends::MessageSetDispSocialFriends(const SnsAccount& account, const SocialData& shown)
    : Message(Command::SetDispSocialFriends, {{"sns_type", account.sns_type},
                                              {"access_token", OrNull(account.access_token)},
                                              {"target_sns_type", shown.type},
                                              {"target_identification_num", shown.id},
                                              {"is_disable", shown.is_disable}}) {}
MessageProposeSocialFriendships::MessageProposeSocialFriendships(const SnsAccount& account, int user_id)
    : Message(Command::ProposeSocialFriendships, {{"sns_type", account.sns_type},
                                                  {"access_token", OrNull(account.access_token)},
                                                  {"user_id", user_id}}) {}

}  // namespace game
