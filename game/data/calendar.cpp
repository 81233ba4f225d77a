#include "game/data/calendar.h"

#include <chrono>
#include <cmath>

namespace game::Calendar {

using std::chrono::sys_days;
using std::chrono::year_month_day;

static constexpr int kDaysBefore = 3;   // of the first week: 1970 began on a Thursday

static sys_days DateOf(int64_t day) { return sys_days(std::chrono::days(day)); }
static int64_t Count(sys_days date) { return date.time_since_epoch().count(); }

int64_t DayOf(double time, int first_hour) { return static_cast<int64_t>(std::floor((time - first_hour * kHour) / kDay)); }
int WeekdayOf(int64_t day) { return static_cast<int>(std::chrono::weekday(DateOf(day)).c_encoding()); }
int64_t WeekOf(int64_t day) { return (day + kDaysBefore) / 7; }
int64_t MondayOf(int64_t week) { return 7 * week - kDaysBefore; }
int64_t LastOfMonth(int64_t day) {
  const year_month_day date = DateOf(day);
  return Count(date.year() / date.month() / std::chrono::last);
}

int ToNumber(int64_t day) {
  const year_month_day date = DateOf(day);
  return 10000 * int(date.year()) + 100 * int(unsigned(date.month())) + int(unsigned(date.day()));
}
std::optional<int64_t> FromNumber(int date) {
  const year_month_day day{std::chrono::year(date / 10000), std::chrono::month(date / 100 % 100), std::chrono::day(date % 100)};
  return day.ok() ? std::optional(Count(day)) : std::nullopt;
}

}  // namespace game::Calendar
