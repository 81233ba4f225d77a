#include "game/net/user_data.h"

#include <gtest/gtest.h>

#include "proto/common.pb.h"

namespace game {

const RegionLookup kRegions{
    .region_of = [](int nationality) { return nationality * 10; },
    .assistant_of = [](int region) { return region == 70 ? std::optional(900) : std::nullopt; },
};

TEST(UserData, TakesTheRegionOfItsNationalityWhenItHasNone) {
  common::UserData record;
  record.set_nationality_id(7);
  UserData user;
  user.CopyFrom(record, kRegions);
  EXPECT_EQ(user.region_id, 70);
  EXPECT_EQ(user.assistant_item_id, 900);

  record.set_region_id(2);
  user.CopyFrom(record, kRegions);
  EXPECT_EQ(user.region_id, 2);
  EXPECT_EQ(user.assistant_item_id, 900) << "an unknown region names no assistant";
}

TEST(UserData, KeepsWhatTheServersRecordLacks) {
  UserData user{.guild_id = 5, .guild_name = "The Terrace"};
  user.friend_count = 3;
  common::UserData record;
  record.set_game_status(1 << 14 | 1);
  record.set_push_notification(1);
  user.CopyFrom(record, kRegions);
  EXPECT_EQ(user.guild_id, 5);
  EXPECT_EQ(user.guild_name, "The Terrace");
  EXPECT_EQ(user.friend_count, 0);
  EXPECT_EQ(user.game_status, 16385);
  EXPECT_EQ(user.push_notification, "1");
  EXPECT_EQ(user.emblem_item_id, 0) << "known to be none";
}

TEST(Uniforms, TravelAsText) {
  const UniformItemSet whole{1, 2, 3, 4, 5};
  const char* text = R"({"shirt_item_id":1,"pants_item_id":2,"socks_item_id":3,"shoes_item_id":4,"gloves_item_id":5})";
  EXPECT_EQ(UniformText(whole), text);
  EXPECT_EQ(ReadUniformText(text), whole);

  const std::pair<const char*, UniformItemSet> cases[] = {
      {R"({"shirt_item_id":1,"pants_item_id":2,"socks_item_id":3,"shoes_item_id":4})", {1, 2, 3, 4, 0}},
      {R"({"shirt_item_id":1,"pants_item_id":2,"socks_item_id":3,"gloves_item_id":5})", {}},
      {"shirt", {}},
      {"", {}},
  };
  for (auto& [received, set] : cases) EXPECT_EQ(ReadUniformText(received), set) << received;
}

}  // namespace game
