/*
 * Checks a club's record and its uniforms. AfterSetup looks up level and kit in the tables by the
 * record's ids, the way to OtherUser and back must keep what is shown to others, and a uniform set
 * is judged as a whole, against the item table and as text. kWorn is the complete set that the
 * tests use as it is or spoil in one piece.
 */
#include "game/models/user_data.h"

#include "game/data/tables/item_tables.h"
#include "game/data/tables/tutorial_tables.h"
#include "game/models/other_user.h"
#include "tests/support/real_tables.h"

namespace game {

const UniformItemSet kWorn{51001, 52004, 53001, 131, 55000};

TEST(Clubs, BeginEmpty) {
  const UserData club;
  EXPECT_EQ(club.level + club.division_id, 2);
  EXPECT_EQ(club.region_id, -1);
  EXPECT_FALSE(club.CompletedTutorial());
  EXPECT_FALSE(club.emblem_item_id);
  EXPECT_EQ(club.match_point_max(), 0) << "nobody knows yet";
}

TEST(Clubs, FindTheirLevelAndKitsInTheTables) {
  UserData club{.level = 3, .field_uniform_items = kWorn};
  // Without loaded tables nothing is found: the level stays null and the shirt 0. The test relies
  // on the tables being empty at this point.
  club.AfterSetup();
  EXPECT_FALSE(club.clubLevelData);
  EXPECT_EQ(club.field_uniform.shirt_id, 0);

  testing_support::SetUpTables({"club_levels", "items", "tutorials"});
  club.AfterSetup();
  EXPECT_EQ(club.clubLevelData->match_point_max, club.match_point_max());
  EXPECT_EQ(club.UniformFor(FootballerPositionType::FW).ToItemSet(), kWorn);
  // Only the field kit was given, so the goalkeeper's stays empty.
  EXPECT_EQ(club.UniformFor(FootballerPositionType::GK).shirt_id, 0);
  club.tutorial_status() = 72;
  EXPECT_TRUE(club.CompletedTutorial());
}

TEST(Clubs, AreCopiedWithoutTheirGuild) {
  UserData club{.club_name = "Tea Urn Rovers", .guild_id = 5, .game_status = 9};
  const UserData clone = club.Clone();
  EXPECT_EQ(clone.club_name, "Tea Urn Rovers");
  EXPECT_EQ(clone.guild_id, 0);
  EXPECT_EQ(clone.game_status, 9) << "what was shown once stays shown";
}

TEST(Clubs, AreTheSameAfterBeingShownToOthers) {
  UserData club{.user_id = 7, .emblem_item_id = 60001, .level = 3, .field_uniform_items = kWorn, .friend_count = 4,
                .guild_name = "The Terrace"};
  const UserData back = club.GetConvertOtherUser().GetConvertUserData();
  EXPECT_EQ(back.user_id, 7);
  EXPECT_EQ(back.emblem_item_id, 60001);
  EXPECT_EQ(back.nickname_id, 0);
  EXPECT_EQ(back.field_uniform_items, kWorn);
  EXPECT_EQ(back.friend_count, 4);
  EXPECT_EQ(back.guild_name, "The Terrace");
  OtherUser other;
  // The number is optional in OtherUser, so an unset one has to become 0 on the way to UserData.
  other.friend_count.reset();
  EXPECT_EQ(other.GetConvertUserData().friend_count, 0);
}

TEST(Uniforms, AreWholeOrNot) {
  testing_support::SetUpTables({"items"});
  UniformItemSet without_socks = kWorn, keepers_shirt = kWorn, shoes_as_shirt = kWorn;
  without_socks.socks_item_id = 0;
  shoes_as_shirt.shirt_item_id = kWorn.shoes_item_id;
  const auto items = ItemDataManager::AllData();
  // The last goalkeeper's shirt in the table wins. If there were none, the set would equal kWorn
  // and the expectation that it is refused would fail.
  for (auto& item : items)
    if (item.avatar_part_type == ItemAvatarPartType::SHIRT && item.avatar_player_type == PlayerAvatarType::GoalKeeper)
      keepers_shirt.shirt_item_id = item.id;
  EXPECT_TRUE(kWorn.IsValid());
  EXPECT_FALSE(without_socks.IsValid());
  EXPECT_FALSE(keepers_shirt.IsValid());
  EXPECT_FALSE(shoes_as_shirt.IsValid());
  EXPECT_TRUE((UniformItemSet{900001, 900002, 900003, 900004, 900005}).IsValid()) << "nobody knows them";
  EXPECT_TRUE(kWorn.CheckUse(131));
  // 0 marks an empty slot, here the socks, and so doesn't count as an item in use.
  EXPECT_FALSE(without_socks.CheckUse(0));
}

TEST(Uniforms, TravelAsText) {
  const char* text = R"({"shirt_item_id":1,"pants_item_id":2,"socks_item_id":3,"shoes_item_id":4,"gloves_item_id":5})";
  EXPECT_EQ(GetUserUniformItemSetJsonString({1, 2, 3, 4, 5}), text);
  // Gloves may be missing and become 0; with the shoes missing, or with text that isn't an object,
  // the whole set comes out empty.
  const std::pair<const char*, UniformItemSet> cases[] = {
      {text, {1, 2, 3, 4, 5}},
      {R"({"shirt_item_id":1,"pants_item_id":2,"socks_item_id":3,"shoes_item_id":4})", {1, 2, 3, 4, 0}},
      {R"({"shirt_item_id":1,"pants_item_id":2,"socks_item_id":3,"gloves_item_id":5})", {}},
      {"shirt", {}},
      {"", {}},
  };
  for (auto& [received, set] : cases) EXPECT_EQ(GetUserUniformItemSet(received), set) << received;
}

}  // namespace game
