/*
 * Stops the device clock at one moment after another and checks which day of the guild cup a
 * division is on, day 0 going together with no cup at all.
 */
#include "game/models/cup_schedules.h"

#include <gtest/gtest.h>

#include "game/data/date_text.h"
#include "tests/support/real_tables.h"

namespace game {

TEST(GuildCup, IsOnDayByDayForOneDivision) {
  testing_support::SetUpTables({"guild_cup_schedules"});
  const auto clock = GameTime::device_clock;
  struct { const char* now; int division, day; } cases[] = {{"2026-01-11 12:00:00", 1, 0}, {"2026-01-12 00:00:00", 1, 1},
                                                            {"2026-01-14 15:00:00", 1, 3}, {"2026-01-14 15:00:00", 5, 0},
                                                            {"2026-01-18 20:00:00", 1, 7}, {"2026-01-18 22:30:00", 1, 0}};
  for (auto& each : cases) {
    const auto now = *ParseDateTime(each.now);
    GameTime::device_clock = [=] { return double(now); };
    // Starts at a number that no case expects, so a lookup that leaves day untouched fails even
    // where 0 is the answer.
    int day = 9;
    const auto cup = GuildCupSchedulesDataManager::GetOpeningData(each.division, day);
    EXPECT_EQ(day, each.day) << each.now;
    EXPECT_EQ(cup != nullptr, each.day > 0) << each.now;
    if (cup) EXPECT_EQ(cup->GetDay(now), each.day) << each.now;
  }
  // The clock is shared by the whole program, so it has to be put back.
  GameTime::device_clock = clock;
}

}  // namespace game
