#include "game/net/club_news.h"

#include <gtest/gtest.h>

namespace game {

TEST(ClubNews, KeepTheNewestHoweverLateRepliesCome) {
  constexpr int64_t kNow = 1'800'000'000;
  ClubNews::CountReply(ClubNews::Known(), false, kNow);
  const struct {
    const char* what;
    bool is_overtaken, only_asks;
    int64_t time;
    bool is_newest;
  } cases[] = {
      {"a look", false, true, kNow, true},
      {"a look before a purchase", true, true, kNow + 1, false},
      {"a purchase", false, false, kNow + 2, true},
      {"one after another, told late", true, false, kNow + 3, true},
      {"one before another, told late", true, false, kNow - 9, false},
      {"a purchase by a clock that was put back", false, false, kNow - 9, true},
  };
  for (auto& c : cases) {
    const int known = ClubNews::Known();
    if (c.is_overtaken) ClubNews::CountReply(known, false, kNow);
    EXPECT_EQ(ClubNews::CountReply(known, c.only_asks, c.time), c.is_newest) << c.what;
  }
}

}  // namespace game
