/*
 * Follows guild cups through the calendar: the day of a running cup, the cup before and after a
 * given moment, and the order of the members in lists. The schedule tests load the real table,
 * move the device clock from moment to moment and put it back afterwards. The sorting test needs
 * neither table nor clock and calls the comparers directly.
 */
#include "game/models/guild_cups.h"

#include <gtest/gtest.h>

#include "game/data/date_text.h"
#include "tests/support/real_tables.h"

namespace game {

TEST(GuildCup, IsOnDayByDayForOneDivision) {
  testing_support::SetUpTables({"guild_cup_schedules"});
  const auto clock = GameTime::device_clock;
  // Day 1 begins at midnight on the 12th, and the cup closes during the evening of day 7, before
  // the date changes. Division 5 has no cup in a week when division 1 has one.
  struct { const char* now; int division, day; } cases[] = {{"2026-01-11 12:00:00", 1, 0}, {"2026-01-12 00:00:00", 1, 1},
                                                            {"2026-01-14 15:00:00", 1, 3}, {"2026-01-14 15:00:00", 5, 0},
                                                            {"2026-01-18 20:00:00", 1, 7}, {"2026-01-18 22:30:00", 1, 0}};
  for (auto& each : cases) {
    const auto now = *ParseDateTime(each.now);
    GameTime::device_clock = [=] { return double(now); };
    // No case expects 9, so the lookup has to write day even when it finds nothing.
    int day = 9;
    const auto cup = GuildCupSchedulesDataManager::GetOpeningData(each.division, day);
    EXPECT_EQ(day, each.day) << each.now;
    EXPECT_EQ(cup != nullptr, each.day > 0) << each.now;
    if (cup) EXPECT_EQ(cup->GetDay(now), each.day) << each.now;
  }
  GameTime::device_clock = clock;
}

TEST(GuildCup, IsKnownBeforeAndAfterItsWeek) {
  testing_support::SetUpTables({"guild_cup_schedules"});
  const auto clock = GameTime::device_clock;
  const auto go_to = [](std::string_view moment) {
    GameTime::device_clock = [now = double(*ParseDateTime(moment))] { return now; };
  };
  using Weeks = GuildCupSchedulesDataManager;
  go_to("2026-02-06 12:00:00");   // three days before the next
  EXPECT_EQ(Weeks::GetBefore_7_2_Data(1)->id, 2602);
  EXPECT_FALSE(Weeks::GetBefore_0_Data(1, 1));
  EXPECT_FALSE(Weeks::GetBefore_7_2_Data(5));
  EXPECT_EQ(Weeks::GetLastTimeData(1)->id, 2601);
  // Only cup 2601 is over by then. In March 2602 is over as well and 2601 moves back to second
  // last.
  EXPECT_FALSE(Weeks::GetBeforeLastData(1));
  go_to("2026-03-13 12:00:00");
  EXPECT_EQ(Weeks::GetLastTimeData(1)->id, 2602);
  EXPECT_EQ(Weeks::GetBeforeLastData(1)->id, 2601);
  GameTime::device_clock = clock;

  const auto week = Weeks::Get(2601);
  EXPECT_EQ(week->mJoinAwads.size(), 2u);
  EXPECT_EQ(week->mWeekTotalPointAwardItems.at(0).week_total_point, 500);
  EXPECT_EQ(week->GetCorrection(20), 40);
  // Places outside the table of corrections get 0, below it as well as above.
  for (int rank : {-1, 0, 21}) EXPECT_EQ(week->GetCorrection(rank), 0);
  // Days past the seventh are held at the seventh.
  EXPECT_EQ(week->GetDateTime(9, false, false), week->GetDateTime(7, false, false));
}

TEST(GuildCup, ListsMembersByTheirPlaces) {
  std::vector<GuildCupMember> members(5);
  // members[1] has no place at all and members[3] has place 0; both belong behind the places from
  // 1 up, and both print as 0.
  members[0].in_guild_ranking = 3, members[2].in_guild_ranking = 1, members[3].in_guild_ranking = 0, members[4].in_guild_ranking = 2;
  std::ranges::stable_sort(members, [](auto& a, auto& b) { return GuildCupMemberToSortAtInGuildRanking::Compare(&a, &b) < 0; });
  std::string places;
  for (auto& member : members) places += std::to_string(member.in_guild_ranking.value_or(0));
  EXPECT_EQ(places, "12300");
  members[1].user = OtherUser{}, members[1].user->played_at = "2026-01-02 10:00:00";
  members[2].user = OtherUser{}, members[2].user->played_at = "2026-01-02 11:00:00";
  // Whoever played last comes first, then members without a user, then null.
  EXPECT_GT(GuildCupMemberToSortAtPlayed::Compare(&members[1], &members[2]), 0);
  EXPECT_LT(GuildCupMemberToSortAtPlayed::Compare(&members[1], &members[0]), 0);
  EXPECT_LT(GuildCupMemberToSortAtPlayed::Compare(&members[0], nullptr), 0);
}

}  // namespace game
