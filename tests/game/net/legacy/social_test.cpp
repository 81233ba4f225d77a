#include "game/net/legacy/requests/social.h"

#include "tests/support/real_tables.h"

namespace game {

TEST(FriendsOfANetwork, AreShownAsClubs) {
  testing_support::SetUpTables({"club_levels"});
  SnsFriend found{.user_id = 7, .friend_count = 3, .club_name = "The Kettles", .nickname_id = 5, .level = 5,
                  .guild_name = "The Long Sofa", .social_data = SocialData{.name = "Ann"}};
  EXPECT_EQ(found.GetSnsFriendOtherUser().friend_count, 3);
  found.friend_count.reset();
  const OtherUser club = found.GetSnsFriendOtherUser();
  EXPECT_EQ(club.friend_count, ClubLevelDataManager::Get(5)->friend_cnt_max);
  EXPECT_EQ(club.club_name + club.guild_name, "The KettlesThe Long Sofa");
  EXPECT_EQ(club.field_uniform_items->shirt_item_id, 0) << "a kit, though an empty one";
  const UserData user = found.GetConvertUserData();
  EXPECT_EQ(user.user_id, 7);
  EXPECT_EQ(user.nickname_id, 5);
  EXPECT_EQ(user.field_uniform_items.shirt_item_id, UserData().field_uniform_items.shirt_item_id);
  EXPECT_EQ(found.GetSnsFriendData().social_data->name, "Ann");
  found.level = 9999;
  EXPECT_EQ(found.GetSnsFriendOtherUser().friend_count, 0) << "there is no such level";
}

}  // namespace game
