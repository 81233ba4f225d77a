// What a club is given.
#include "server/rewards.h"

#include "server/mailbox.h"
#include "tests/server/founded_club.h"

namespace game::server {
namespace {

struct Rewards : FoundedClub {};

// After some months a bag is full of what its club has no more use for, and each match brings more.
TEST_F(Rewards, ShareALetterWhereTheBagIsFull) {
  constexpr int kTapWater = 1001, kMatches = 3;
  Do([](Call& call) {
    const size_t before = ReadMailbox(call).size();
    const int things = call.tables.Constant("TARGET_TYPE_ITEM");
    Give(call, AwardItem{things, kTapWater, RoomFor(call, kTapWater)});
    for (int match = 0; match < kMatches; ++match) Give(call, AwardItem{things, kTapWater, 2});
    const auto box = ReadMailbox(call);
    ASSERT_EQ(box.size(), before + 1);
    EXPECT_EQ(box[0].cnt, 2 * kMatches);
  });
}

}  // namespace
}  // namespace game::server
