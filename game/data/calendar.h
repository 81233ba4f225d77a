#pragma once
// Days, weeks and months as one clock counts them: seconds since 1970 as that clock shows them, and days since then. Which
// clock that is, GameTime tells, LocalTimeZone for the phone's, and server/clocks.h for a club's.
//
//   Calendar::DayOf(GameTime::GetTimeZoneTypeTime(zone), GameTime::LOGIN_HOUR)   // it lasts until four in the morning
#include <cstdint>
#include <optional>

namespace game::Calendar {

inline constexpr int64_t kHour = 3600, kDay = 24 * kHour;

int64_t DayOf(double time, int first_hour = 0);   // by which hour the day begins
int WeekdayOf(int64_t day);                       // 0: Sunday
int64_t WeekOf(int64_t day);                      // weeks begin with their Monday
int64_t MondayOf(int64_t week);
int64_t LastOfMonth(int64_t day);                 // of the same one

int ToNumber(int64_t day);                        // 20261231
std::optional<int64_t> FromNumber(int date);      // none for what is no day

}  // namespace game::Calendar
