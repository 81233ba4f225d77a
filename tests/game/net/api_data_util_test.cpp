/*
 * Checks that copying a server message into a club's record replaces what the record held: members
 * the message can carry but leaves out are reset, as division 3 and guild 5 here, whose sum must
 * be 0.
 */
#include "game/net/api_data_util.h"

#include <gtest/gtest.h>

#include "proto/user.pb.h"

namespace game {

TEST(Records, OfOtherClubsAreFilledAnew) {
  user::OtherUser message;
  message.set_club_name("Tea Urn Rovers");
  message.mutable_keeper_uniform_items()->set_gloves_item_id(9);
  OtherUser club{.division_id = 3, .club_phrase_id = 4, .field_uniform_items = FieldUniformItems{}, .guild_id = 5};
  CopyFrom(club, message);
  EXPECT_EQ(club.club_name, "Tea Urn Rovers");
  EXPECT_EQ(club.keeper_uniform_items->gloves_item_id, 9);
  EXPECT_FALSE(club.field_uniform_items) << "the message has none";
  EXPECT_EQ(club.division_id + club.guild_id, 0);
  EXPECT_EQ(club.club_phrase_id, 4) << "no message tells it";
}

}  // namespace game
