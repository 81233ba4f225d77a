#pragma once
// Friends whom the player knows from a social network.
#include "game/models/other_user.h"
#include "game/models/user_data.h"
#include "game/net/legacy/message.h"

namespace game {

struct SocialData {   // as the network knows him
  std::string id, name;
  int type = 0;       // which network
  std::string icon_url;
  bool is_default_icon = false;
  int is_disable = 0; // 1: hidden
  FIELDS(id, name, type, icon_url, is_default_icon, is_disable)
};
struct SnsFriend {
  int user_id = 0, guild_id = 0;
  std::optional<int> friend_count;
  int friend_inviting_count = 0, friend_invited_count = 0, trade_alive = 0;
  std::string trade_created_at;
  int client_edition = 0, total_login_day = 0, helper_pc_footballer_id = 0, division_id = 0, emblem_item_id = 0;
  std::string club_name, short_club_name;
  int nationality_id = 0, hometown_id = 0, club_phrase_id = 0, nickname_id = 0;
  std::optional<FieldUniformItems> field_uniform_items;
  std::optional<KeeperUniformItems> keeper_uniform_items;
  int tutorial_status = 0, level = 0, level_supporter_cnt = 0;
  std::string played_at;
  int guild_point = 0;
  int64_t invitation_id = 0;
  std::string guild_name;
  int guild_emblem_guild_item_id = 0, friendship = 0;
  std::string friend_chat_room_no;
  int teacher_disciple = 0;
  std::optional<SocialData> social_data;
  std::string guild_chat_room_no;
  int is_sns_friend = 0;
  FIELDS(user_id, guild_id, friend_count, friend_inviting_count, friend_invited_count, trade_alive, trade_created_at,
         client_edition, total_login_day, helper_pc_footballer_id, division_id, emblem_item_id, club_name,
         short_club_name, nationality_id, hometown_id, club_phrase_id, nickname_id, field_uniform_items,
         keeper_uniform_items, tutorial_status, level, level_supporter_cnt, played_at, guild_point, invitation_id,
         guild_name, guild_emblem_guild_item_id, friendship, friend_chat_room_no, teacher_disciple, social_data,
         guild_chat_room_no, is_sns_friend)

  // For screens that show any club. A friend who doesn't tell how many friends he has counts as having all that his
  // level allows.
  UserData GetConvertUserData() const;
  OtherUser GetSnsFriendOtherUser() const;   // always with both kits, if need be empty ones
  SnsFriend GetSnsFriendData() const;        // without kits
  int FriendCount() const;
};

struct SnsFriendAwardList {   // as GetItem
  int get_result = 0, target_type = 0, target_value = 0, cnt = 0;
  FIELDS(get_result, target_type, target_value, cnt)
};
struct SnsFriendAward {
  int award_id = 0;
  std::vector<SnsFriendAwardList> award_list;
  bool is_footballer_award = false;
  FIELDS(award_id, award_list, is_footballer_award)
};
struct SnsAwardList {
  int award_id = 0;
  std::string achieve_at;
  FIELDS(award_id, achieve_at)
};

// The network's token for the player goes out as it is, and nowhere else.
struct SnsAccount {
  int sns_type = 0;
  std::optional<std::string> access_token;
};
struct MessageGetSocialFriendShips : Network::Message {
  struct Page { int filter_type = 0, filter_value = 0, sort_type = 0, sort_value = 0, offset = 0, limit = 0; };
  MessageGetSocialFriendShips(const SnsAccount& account, const Page& page);
  int m_SnsFriendsMax = 0, m_SnsFriendsRegister = 0;   // all there are, and those who play
  Records<SnsFriend> m_SnsFriends;
  Records<SnsFriendAward> m_SnsAwards;

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageSetDispSocialFriends : Network::Message {
  MessageSetDispSocialFriends(const SnsAccount& account, const SocialData& shown);   // is_disable: what becomes of him
};
struct MessageProposeSocialFriendships : Network::Message {
  MessageProposeSocialFriendships(const SnsAccount& account, int user_id);
};
struct MessageGetUserSnsFriendAwards : Network::Message {
  MessageGetUserSnsFriendAwards() : Message(Command::GetUserSnsFriendAwards) {}
  Records<SnsAwardList> m_SnsAwardList;

 private:
  void Read(const Network::Reply& reply) override { reply.Plain("social_awards", m_SnsAwardList); }
};

}  // namespace game
