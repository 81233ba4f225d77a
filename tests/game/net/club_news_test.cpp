#include "game/net/club_news.h"

#include <gtest/gtest.h>

namespace game {

using Network::Command;

constexpr int64_t kNow = 1'800'000'000;
static void Buy(int64_t time) { ClubNews(Command::PurchaseShopItem).IsNewest(time); }

TEST(ClubNews, KeepTheNewestHoweverLateRepliesCome) {
  constexpr Command kLook = Command::GetUserItemStacks, kPurchase = Command::PurchaseShopItem;
  Buy(kNow);
  const struct {
    const char* what;
    bool is_overtaken;
    Command command;
    int64_t time;
    bool is_newest;
  } cases[] = {
      {"a look", false, kLook, kNow, true},
      {"a look before a purchase", true, kLook, kNow + 1, false},
      {"a purchase", false, kPurchase, kNow + 2, true},
      {"one after another, told late", true, kPurchase, kNow + 3, true},
      {"one before another, told late", true, kPurchase, kNow - 9, false},
      {"a purchase by a clock that was put back", false, kPurchase, kNow - 9, true},
  };
  for (auto& c : cases) {
    ClubNews news(c.command);
    news.GoOut();
    if (c.is_overtaken) Buy(kNow);
    EXPECT_EQ(news.IsNewest(c.time), c.is_newest) << c.what;
  }
}

TEST(ClubNews, AreAskedForAnewWhereTheyReportWhatTheClubHad) {
  const struct {
    Command command;
    bool is_asked_again;
  } cases[] = {
      {Command::GetUserTeam, true},
      {Command::GetUserMissions, true},
      {Command::GetUserMissionPresents, false},   // which gives something
      {Command::GetPossibilityCup, false},        // which ends a match, and tells of it once
      {Command::SaveUserTeam, false},
  };
  for (auto& c : cases) {
    ClubNews news(c.command);
    news.GoOut();
    EXPECT_FALSE(news.MustAskAgain());
    int times = 0;
    for (Buy(kNow); news.MustAskAgain() && times < 100; Buy(kNow)) news.GoOut(), ++times;
    EXPECT_EQ(times > 0, c.is_asked_again) << static_cast<int>(c.command);
    EXPECT_LT(times, 10) << "a player who goes on buying gets his answer, too";
  }
}

}  // namespace game
