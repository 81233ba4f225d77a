#pragma once
// What time it is, and what the times of the tables mean: each is written in one of four time bases.
//
//   if (GameTime::IsWithinTheTime(offer.time_zone_type, offer.start_at, offer.end_at)) Show(offer);
//
// Times are seconds since 1970, UTC unless a base is named, and durations are seconds.
#include <cstdint>
#include <functional>
#include <optional>
#include <string_view>

namespace game {

struct GameTime {
  // Universal time, that of the player's region, and those of two phases of his hometown's day.
  enum class TimeZoneType : int32_t { UTC, NATIONAL, PHASE_4, CONTINENT };
  static constexpr int LOGIN_HOUR = 4;                // of the national time: when a new day of logins begins
  static constexpr int LIMITED_TIME_OFFER_DAY = 90;

  static double GetCurrentTime();

  // A time as a clock of that base shows it. Universal time when nobody knows how that base runs.
  static double GetTimeZoneTypeTime(TimeZoneType zone, double time);
  static double GetTimeZoneTypeTime(TimeZoneType zone) { return GetTimeZoneTypeTime(zone, GetCurrentTime()); }
  // The reverse. A base that nobody knows counts as this device's own time.
  static double ConvertTimeToUTCZero(TimeZoneType zone, double time);
  // When a clock of that base shows what a table says; none for what is no time.
  static std::optional<double> MomentOf(TimeZoneType zone, std::string_view text);

  // Whether a period holds now. An end that is no time is open; `remaining` is 0 without an end, and after it.
  static bool IsWithinTheTime(TimeZoneType zone, std::string_view start_at, std::string_view end_at, double& remaining);
  // The same for a row of a table, whose period must have an end: none holds without one, nor from X to X.
  static bool IsWithinTheTime(TimeZoneType zone, std::string_view start_at, std::string_view end_at);
  static bool IsBeforeTime(TimeZoneType zone, std::string_view end_at);
  static bool IsBeforeTimeUtc(std::string_view end_at) { return IsBeforeTime(TimeZoneType::UTC, end_at); }
  // Whether it begins within the next hours.
  static bool IsWithinTheTimeRange(TimeZoneType zone, std::string_view start_at, std::string_view end_at,
                                   int add_hours);

  static bool IsOtherLoginDay(std::string_view last_login);   // a time in UTC; without one it is
  static bool IsInLimitTime(double remaining);                // at most 90 days, of which each begun one counts
  static bool IsLimitedTimeOffer(double end_at);              // a time as this device's clock shows it

  static void UpdateServerTime(std::string_view time);        // as a reply tells it
  static inline double m_baseServerTime = 0, m_setLocalTime = 0;   // that time, and this device's at that moment

  static std::function<double()> device_clock;   // unmoved by whoever sets it; tests replace it
};

}  // namespace game
