#pragma once
// Dates as the tables write them, and as players read them.
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace game {

// "2026/04/01 09:00" or "2026-04-01 09:00:00": seconds since 1970, taken as UTC. Time and seconds may be missing;
// anything else that is no date gives none.
std::optional<int64_t> ParseDateTime(std::string_view text);

// By the Gregorian calendar and with Latin figures, whatever the device does. `form` is one letter (d, D: a short or long date;
// t, T: a time; f, F, g, G: both; M: day and month; Y: month and year; s, u, R: for machines) or a pattern such as
// "ddd, d MMM h:mm tt" (a short day's name; tt is am or pm). Empty for a letter that means nothing.
std::string FormatDate(int64_t seconds, std::string_view form, const char* language = nullptr);   // none: the game's

struct LocalTimeZone {   // the device's
  static int64_t ConvertToLocalTime(int64_t utc);   // seconds since 1970, as a clock here shows them
  static int64_t ConvertToUtc(int64_t local);       // the reverse
  static std::string GetTimeZoneName();             // "British Summer Time" while it holds
};

}  // namespace game
