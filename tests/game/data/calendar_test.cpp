#include "game/data/calendar.h"

#include <gtest/gtest.h>

#include "game/data/date_text.h"

namespace game {

static int64_t DayOf(const char* time, int first_hour = 0) {
  return Calendar::DayOf(static_cast<double>(*ParseDateTime(time)), first_hour);
}

TEST(CalendarDays, BeginAtMidnightOrAtTheirOwnHour) {
  const int64_t friday = DayOf("2027-01-01");
  EXPECT_EQ(DayOf("2027-01-01 23:59:59"), friday);
  EXPECT_EQ(DayOf("2026-12-31 23:59:59"), friday - 1);
  EXPECT_EQ(DayOf("2027-01-01 03:59:59", 4), friday - 1);
  EXPECT_EQ(DayOf("2027-01-01 04:00", 4), friday);
  EXPECT_EQ(DayOf("1969-12-31 23:00"), -1) << "west of Greenwich, when time began";
  EXPECT_EQ(Calendar::WeekdayOf(friday), 5);
  EXPECT_EQ(Calendar::WeekdayOf(friday + 2), 0);
}

TEST(CalendarDays, MakeWeeksAndMonths) {
  const int64_t week = Calendar::WeekOf(DayOf("2026-12-28"));
  for (auto* day : {"2026-12-28", "2026-12-31", "2027-01-01", "2027-01-03"})
    EXPECT_EQ(Calendar::WeekOf(DayOf(day)), week) << day;
  EXPECT_EQ(Calendar::WeekOf(DayOf("2027-01-04")), week + 1);
  EXPECT_EQ(Calendar::MondayOf(week), DayOf("2026-12-28"));
  EXPECT_EQ(Calendar::LastOfMonth(DayOf("2028-02-01")), DayOf("2028-02-29"));
  EXPECT_EQ(Calendar::LastOfMonth(DayOf("2026-12-31")), DayOf("2026-12-31"));
}

TEST(CalendarDays, HaveNumbers) {
  EXPECT_EQ(Calendar::ToNumber(DayOf("2027-01-03")), 20270103);
  EXPECT_EQ(Calendar::FromNumber(20270103), DayOf("2027-01-03"));
  for (int nonsense : {0, 20270229, 20271301, -5}) EXPECT_FALSE(Calendar::FromNumber(nonsense)) << nonsense;
}

}  // namespace game
