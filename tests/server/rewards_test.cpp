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

TEST_F(Rewards, BringWhatIsAtHomeWhereTheClubIs) {
  constexpr int kJamSandwich = 2003, kMelonBread = 2013, kJapan = 1, kUnitedKingdom = 3;
  for (auto [region, comes] : {std::pair{kJapan, kMelonBread}, {kUnitedKingdom, kJamSandwich}})
    Do([=](Call& call) {
      call.db.Run("UPDATE users SET region_id = ? WHERE id = ?", region, call.user);
      const int64_t before = CountOf(call, comes);
      Give(call, AwardItem{call.tables.Constant("TARGET_TYPE_ITEM"), kJamSandwich, 2});
      EXPECT_EQ(CountOf(call, comes), before + 2) << "region " << region;
      Give(call, AwardItem{call.tables.Constant("TARGET_TYPE_ITEM"), comes, RoomFor(call, comes)});
      EXPECT_EQ(RoomFor(call, kJamSandwich), 0) << "region " << region << ": a letter of it has to wait";
    });
}

}  // namespace
}  // namespace game::server
