#include "game/ui/widgets/remaining_time.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/ui/text.h"
#include "game/data/constants.h"
#include "game/data/date_text.h"
#include "game/data/say.h"
#include "game/data/string_format.h"

namespace game {

COMPONENT(RemainingTime, engine::Component)

static constexpr double kMinute = 60, kHour = 3600, kDay = 86400;
static constexpr double kLastSecond = 1;

// From how much on it is told in days and in hours; 0: never.
namespace {
struct REMANING_TIME {
  double days, hours;
};
}  // namespace
static constexpr REMANING_TIME REMANING_TABLE[] = {{0, 0}, {2 * kDay, 0}, {kDay, kHour}, {kDay, kHour}};
// Below how much it warns.
static constexpr double WARNING_TABLE[] = {-HUGE_VAL, kMinute, 3 * kMinute, 20 * kMinute, kHour, kDay, HUGE_VAL};

static double DaysOf(const char* constant) { return GameConstantDataManager::Get(constant)->intValue * kDay; }
static double HiddenFrom() { return DaysOf("REMAINING_TIME_MATCH_HIDE_DAY"); }
static double FixedFrom() { return DaysOf("REMAINING_TIME_MATCH_OVER_FIXED_DAY"); }

// ---- words

template <class... T> static std::string Words(const std::string& format, const char* otherwise, T... values) {
  return Utility::StringFormat(format.empty() ? Say(otherwise) : format, values...);
}
static std::string Clock(const std::string& format, int64_t seconds) {
  return Words(format, "MSG_COMMON_TIMEDISPLAY", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

std::string RemainingTime::GetString(RemainingType type, double seconds, const Formats& formats) {
  using enum RemainingType;
  seconds = std::max(seconds, 0.0);
  const auto whole = static_cast<int64_t>(seconds);
  if (type >= NUM) return Clock(formats.time, whole);
  const bool is_detail = type == DETAIL_MINUTE;
  if (is_detail && seconds >= HiddenFrom()) return {};
  if (is_detail && seconds >= FixedFrom()) return Words({}, "MSG_REMAININGTIME_T_OVER_FIXED_DAY", FixedFrom() / kDay);
  const REMANING_TIME from = REMANING_TABLE[static_cast<int>(type)];
  if (from.days > 0 && seconds >= from.days) return Words(formats.days, "MSG_COMMON_DAYSLEFT", whole / 86400 + 1);
  if (from.hours > 0 && seconds >= from.hours) return Words(formats.hours, "MSG_COMMON_TIMESLEFT", whole / 3600);
  if (type == ABOUT_TIME || (is_detail && seconds >= kMinute))
    return Words(formats.time, "MSG_COMMON_MINUTESLEFT", whole / 60);
  return Clock(is_detail ? std::string() : formats.time, whole);
}
std::string RemainingTime::GetString(RemainingType type, TimeZoneType zone, std::string_view endTimeText,
                                     const Formats& formats) {
  const auto end = ParseDateTime(endTimeText);
  if (!end) throw std::invalid_argument("no time: " + std::string(endTimeText));
  return GetString(type, *end - GameTime::GetTimeZoneTypeTime(zone), formats);
}

void RemainingTime::SetString(RemainingType remainingType) {
  if (remainingType != RemainingType::DETAIL_MINUTE) return;
  SetString({}, {Say("MSG_REMAININGTIME_T_MINUTES_LEFT"),
                 Say("MSG_REMAININGTIME_T_TIMES_LEFT"),
                 Say("MSG_REMAININGTIME_T_DAYS_LEFT")});
}
void RemainingTime::SetString(std::string baseText, Formats formats) {
  m_baseText = std::move(baseText);
  formats_ = std::move(formats);
}

// ---- setting up

void RemainingTime::SetType(RemainingType remainingType, WarningType warningType) {
  m_remainingType = remainingType;
  m_warningType = warningType;
  SetString(remainingType);
}
void RemainingTime::SetTypeAndColor(const engine::Color& color, RemainingType remainingType, WarningType warningType) {
  m_defaultColor = color;
  SetType(remainingType, warningType);
}

void RemainingTime::EndAt(TimeZoneType zone, std::optional<double> end, bool with_last_second) {
  m_timeSpan.reset();
  m_timeZoneType = zone;
  if (end) m_isEnd = false;
  m_endTime = end ? *end + (with_last_second ? kLastSecond : 0) : static_cast<double>(kNoDateTime);
  if (std::exchange(hidden_, false)) object().SetActive(true);
}
void RemainingTime::SetTime(TimeZoneType timeZoneType, std::string_view endTimeText, bool isWithin) {
  EndAt(timeZoneType, ParseDateTime(endTimeText), isWithin);
}
void RemainingTime::SetTimer(double seconds, bool isWithin) {
  EndAt(TimeZoneType::UTC, GameTime::GetCurrentTime() + seconds, isWithin && seconds > 0);
}
void RemainingTime::SetTimeSpan(double seconds, bool isWithin) {
  SetTimer(seconds, false);
  m_timeSpan = seconds + (isWithin && seconds > 0 ? kLastSecond : 0);
}

// ---- what it shows

double RemainingTime::GetRemainingTime() const { return m_endTime - GameTime::GetTimeZoneTypeTime(m_timeZoneType); }
bool RemainingTime::IsDisplay(double seconds) const {
  return m_remainingType != RemainingType::DETAIL_MINUTE || seconds < HiddenFrom();
}
static bool Warns(RemainingTime::WarningType type, double seconds) {
  return type < RemainingTime::WarningType::NUM && seconds < WARNING_TABLE[static_cast<int>(type)];
}
bool RemainingTime::IsWarning(WarningType warningType) const { return Warns(warningType, GetRemainingTime()); }

void RemainingTime::OnStart() {
  m_textObject = Get<engine::Text>();
  if (m_textObject && !m_defaultColor) m_defaultColor = m_textObject->color;
}

void RemainingTime::updateText() {
  double seconds = m_timeSpan.value_or(GetRemainingTime());
  if (seconds < 0) {
    m_isEnd = true;
    seconds = 0;
  }
  if (!m_textObject) return;
  if (!IsDisplay(seconds)) {
    hidden_ = true;
    return object().SetActive(false);
  }
  const std::string time = GetString(m_remainingType, seconds, formats_);
  m_textObject->SetText(m_baseText.empty() ? time : Utility::StringFormat(m_baseText, time));
  const engine::Color usual = m_defaultColor.value_or(DEFAULT_TEXT_COLOR);
  m_textObject->SetColor(Warns(m_warningType, seconds) ? WARNING_TEXT_COLOR : usual);
}

}  // namespace game
