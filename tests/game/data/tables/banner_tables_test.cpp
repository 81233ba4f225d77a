/*
 * Sets the game's clock to a date and compares the ids of the banners shown then to a club of a
 * given level, order included.
 */
#include "game/data/tables/banner_tables.h"

#include <gtest/gtest.h>

#include "game/data/date_text.h"
#include "tests/support/real_tables.h"

namespace game {

static std::vector<int> ShownOn(const char* date, int club_level) {
  // The date is parsed once, when the lambda is made, so time stands still until the next call. It
  // must be a readable date, as the result is dereferenced unchecked.
  GameTime::device_clock = [now = *ParseDateTime(date)] { return static_cast<double>(now); };
  std::vector<int> ids;
  for (auto& banner : TopBannerDataManager::GetShownList(club_level)) ids.push_back(banner->id);
  return ids;
}

TEST(Banners, AreThereForAWhileAndForSomeClubsInTheirOrder) {
  const auto clock = GameTime::device_clock;
  testing_support::SetUpTables({"top_banners", "region_groups", "game_constants"});
  using Ids = std::vector<int>;
  EXPECT_EQ(ShownOn("2026-05-14 12:00", 10), (Ids{4026, 6, 2601, 1, 2, 3, 4, 5})) << "the club has a birthday";
  EXPECT_EQ(ShownOn("2026-05-16 12:00", 10), (Ids{6, 2601, 1, 2, 3, 4, 5})) << "had";
  EXPECT_EQ(ShownOn("2026-05-16 12:00", 11), (Ids{2601, 1, 2, 3, 4, 5})) << "the first is for new clubs";
  // The clock is shared with other tests, so the one found at the start goes back.
  GameTime::device_clock = clock;
}

}  // namespace game
