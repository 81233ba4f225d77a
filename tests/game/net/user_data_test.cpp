#include "game/net/user_data.h"

#include <gtest/gtest.h>

#include "game/data/tables/region_tables.h"
#include "proto/common.pb.h"

namespace game {

TEST(UserData, TakesTheRegionOfItsNationalityWhenItHasNone) {
  NationalityDataManager::Instance().Setup(
      "id,region_id,image,assetbundle_no,name,short_name,seq,home_uniform_image,away_uniform_image,choice_flag,"
      "sort_flag\n"
      "7,70,,0,,,0,,,0,0\n", 1);
  RegionDataManager::Instance().Setup(
      "id,name,country_code,time_correction,publisher,language_id,assistant_item_id,use_agreement_version,"
      "time_zone_name,asset_quality,retry_count,timeout_read_write,timeout_open_stream\n"
      "70,,,0,1,2,900,1,,1,2,1,1\n", 1);
  common::UserData record;
  record.set_nationality_id(7);
  UserData user;
  CopyFrom(user, record);
  EXPECT_EQ(user.region_id, 70);
  EXPECT_EQ(user.assistant_item_id, 900);

  record.set_region_id(2);
  CopyFrom(user, record);
  EXPECT_EQ(user.region_id, 2);
  EXPECT_EQ(user.assistant_item_id, 900) << "an unknown region names no assistant";
}

TEST(UserData, KeepsWhatTheServersRecordLacks) {
  UserData user{.friend_count = 3, .guild_id = 5, .guild_name = "The Terrace"};
  common::UserData record;
  record.set_game_status(1 << 14 | 1);
  record.set_push_notification(1);
  record.set_keeper_uniform_items(R"({"shirt_item_id":1,"pants_item_id":2,"socks_item_id":3,"shoes_item_id":4})");
  CopyFrom(user, record);
  EXPECT_EQ(user.guild_id, 5);
  EXPECT_EQ(user.guild_name, "The Terrace");
  EXPECT_EQ(user.friend_count, 0);
  EXPECT_EQ(user.game_status, 16385);
  EXPECT_EQ(user.push_notification, "1");
  EXPECT_EQ(user.emblem_item_id, 0) << "known to be none";
  EXPECT_EQ(user.keeper_uniform_items, (UniformItemSet{1, 2, 3, 4, 0}));
  EXPECT_EQ(user.keeper_uniform.shoes_id, 4);
  EXPECT_EQ(user.keeper_uniform.player_type, PlayerAvatarType::GoalKeeper);
}

}  // namespace game
