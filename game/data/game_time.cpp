#include "game/data/game_time.h"

#include <cmath>
#include <ctime>

#include "game/data/calendar.h"
#include "game/data/date_text.h"
#include "game/data/tables/region_tables.h"
#include "game/data/unmoved_clock.h"
#include "game/features.h"
#include "game/save/save_data.h"

namespace game {

using Calendar::kDay;
using Calendar::kHour;
static constexpr int kMinute = 60;

static double Read(clockid_t clock) {
  timespec now{};
  clock_gettime(clock, &now);
  return now.tv_sec + now.tv_nsec / 1e9;
}
std::function<double()> GameTime::device_clock =
    Unmoved([] { return Read(CLOCK_REALTIME); }, [] { return Read(CLOCK_BOOTTIME); });   // which counts a phone's sleep
// How far the server's clock is ahead of this device's. Replies tell whole seconds, and take a moment to arrive.
static double ahead = 0;

double GameTime::GetCurrentTime() { return device_clock() + ahead; }

// ---- time bases

static std::optional<int> NationalMinutes() {
  if (!RegionDataManager::LoadIfEmpty()) return std::nullopt;
  auto region = RegionDataManager::Get(SaveDataManager::Data().region_id);
  return region ? std::optional(region->time_correction) : std::nullopt;
}
static std::optional<int> PhaseMinutes(int phase_type) {
  const int hometown = ask::session.hometown();
  if (hometown == 0 || !PhaseGroupsDataManager::LoadIfEmpty() || !PhasesDataManager::LoadIfEmpty()) return std::nullopt;
  auto row = PhasesDataManager::Get(PhaseGroupsDataManager::GetPhaseId(phase_type, hometown));
  return row ? std::optional(row->time_correction) : std::nullopt;
}
static std::optional<int> MinutesAhead(GameTime::TimeZoneType zone) {
  switch (zone) {
    case GameTime::TimeZoneType::NATIONAL: return NationalMinutes();
    case GameTime::TimeZoneType::PHASE_4: return PhaseMinutes(4);
    case GameTime::TimeZoneType::CONTINENT: return PhaseMinutes(5);
    default: return 0;
  }
}

double GameTime::GetTimeZoneTypeTime(TimeZoneType zone, double time) {
  return time + MinutesAhead(zone).value_or(0) * kMinute;
}
double GameTime::ConvertTimeToUTCZero(TimeZoneType zone, double time) {
  if (auto minutes = MinutesAhead(zone)) return time - *minutes * kMinute;
  return LocalTimeZone::ConvertToUtc(time);
}
std::optional<double> GameTime::MomentOf(TimeZoneType zone, std::string_view text) {
  const auto time = ParseDateTime(text);
  return time ? std::optional(ConvertTimeToUTCZero(zone, *time)) : std::nullopt;
}

// ---- periods

bool GameTime::IsWithinTheTime(TimeZoneType zone, std::string_view start_at, std::string_view end_at,
                               double& remaining) {
  const auto start = MomentOf(zone, start_at), end = MomentOf(zone, end_at);
  const double now = GetCurrentTime();
  const bool is_over = end && now > *end;
  remaining = end && !is_over ? *end - now : 0;
  return !is_over && (!start || now >= *start);
}
bool GameTime::IsWithinTheTime(TimeZoneType zone, std::string_view start_at, std::string_view end_at) {
  double remaining;
  return !end_at.empty() && start_at != end_at && IsWithinTheTime(zone, start_at, end_at, remaining);
}
bool GameTime::IsBeforeTime(TimeZoneType zone, std::string_view end_at) {
  double remaining;
  return IsWithinTheTime(zone, {}, end_at, remaining);
}

bool GameTime::IsWithinTheTimeRange(TimeZoneType zone, std::string_view start_at, std::string_view end_at,
                                    int add_hours) {
  const auto start = MomentOf(zone, start_at), end = MomentOf(zone, end_at);
  const double now = GetCurrentTime();
  const bool begins_soon = start && now < *start && now + add_hours * double(kHour) > *start;
  return begins_soon || ((!start || now <= *start) && (!end || now >= *end));
}

// ---- days

static int64_t LoginDay(double time) {
  return Calendar::DayOf(GameTime::GetTimeZoneTypeTime(GameTime::TimeZoneType::NATIONAL, time), GameTime::LOGIN_HOUR);
}
bool GameTime::IsOtherLoginDay(std::string_view last_login) {
  if (last_login.empty()) return true;
  const auto last = ParseDateTime(last_login);
  return last && LoginDay(GetCurrentTime()) > LoginDay(*last);
}

bool GameTime::IsInLimitTime(double remaining) {
  const auto seconds = static_cast<int64_t>(remaining);
  return seconds / kDay + (seconds % kDay != 0) <= LIMITED_TIME_OFFER_DAY;
}
bool GameTime::IsLimitedTimeOffer(double end_at) {
  return IsInLimitTime(end_at - LocalTimeZone::ConvertToLocalTime(GetCurrentTime()));
}

void GameTime::UpdateServerTime(std::string_view time) {
  const auto told = ParseDateTime(time);
  if (!told) return;
  static constexpr double kDoubt = 2;
  const double here = device_clock();
  if (std::abs(*told - here - ahead) > kDoubt) ahead = *told - here;
  m_baseServerTime = *told;
  m_setLocalTime = LocalTimeZone::ConvertToLocalTime(here);
}

}  // namespace game
