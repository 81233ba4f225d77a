#include "game/net/legacy/requests/social.h"

namespace game {

using Network::OrNull;
using Network::Reply;

MessageGetSocialFriendShips::MessageGetSocialFriendShips(const SnsAccount& account, const Page& page)
    : Message(Command::GetSocialFriendShips, {{"sns_type", account.sns_type},
                                              {"access_token", OrNull(account.access_token)},
                                              {"filter_type", page.filter_type},
                                              {"filter_value", page.filter_value},
                                              {"sort_type", page.sort_type},
                                              {"sort_value", page.sort_value},
                                              {"offset", page.offset},
                                              {"limit", page.limit}}) {}
void MessageGetSocialFriendShips::Read(const Reply& reply) {
  reply.Get("total_count", m_SnsFriendsMax);
  reply.Get("is_sns_friend_count", m_SnsFriendsRegister);
  reply.Plain("sns_friends", m_SnsFriends);
  reply.Plain("sns_friend_award", m_SnsAwards);
}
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
