#include "game/ui/widgets/time_activation_button.h"

#include "engine/core/component.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/data/date_text.h"
#include "game/data/game_time.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/ui/widgets/remaining_time.h"

namespace game {

using Moment = TimeActivationButton::Moment;
using Span = TimeActivationButton::Span;

COMPONENT(TimeActivationButton, engine::Component, m_textObject, m_disenableTextObject, m_timeLimitTextObject,
          m_imageObject, m_buttonObject, e_isChangeColor, e_isChangeTimeLimitTextColor, m_defaultColor,
          m_disenableColor, m_defaultTextColor, m_disenableTextColor, e_defaultTimeLimitTextColor,
          e_disenableTimeLimitTextColor, in_words)

// Time

static Moment Now(int zone) {
  std::chrono::duration<double> now(GameTime::GetTimeZoneTypeTime(GameTime::TimeZoneType(zone)));
  return Moment(std::chrono::floor<Span>(now));
}
static std::optional<Moment> Parse(const std::string& time) {
  auto seconds = ParseDateTime(time);
  return seconds ? std::optional(Moment(std::chrono::seconds(*seconds))) : std::nullopt;
}
std::string TimeActivationButton::GetString(Span span) {
  auto seconds = std::chrono::duration_cast<std::chrono::seconds>(span).count();
  return Utility::StringFormat("{0:D2}:{1:D2}", seconds / 60, seconds % 60);
}
std::string TimeActivationButton::GetString(int timeZoneType, const std::string& endTime) {
  auto end = Parse(endTime);
  if (!end) throw std::invalid_argument("no time: " + endTime);
  return GetString(*end - Now(timeZoneType));
}
Span TimeActivationButton::GetRemainingTime() const { return m_endTime - Now(m_timeZoneType); }

void TimeActivationButton::SetEnd(int timeZoneType, Moment end) {
  m_remainingTime = false;
  m_timeZoneType = timeZoneType;
  m_endTime = end;
  m_isEnd = false;
}
void TimeActivationButton::SetTime(int timeZoneType, const std::string& endTime, bool isWithin) {
  m_remainingTime = false;
  m_timeZoneType = timeZoneType;
  if (auto end = Parse(endTime)) SetEnd(timeZoneType, *end + isWithin * m_isWithinAdjustSpan);
}
void TimeActivationButton::SetTimer(Moment end, bool isWithin) { SetEnd(0, end + isWithin * m_isWithinAdjustSpan); }
void TimeActivationButton::SetTimer(Span remaining, bool isWithin) {
  SetEnd(0, Now(0) + remaining + (isWithin && remaining > Span::zero()) * m_isWithinAdjustSpan);
}
void TimeActivationButton::SetTimeSpan(int seconds, bool isWithin) {
  m_remainingTime = true;
  m_timeSpan = std::chrono::seconds(seconds + (isWithin && seconds > 0));
  m_isEnd = false;
}

// Looks

void TimeActivationButton::SwitchEnable(bool enable) {
  m_isActivateButton = enable;
  if (m_buttonObject) m_buttonObject->SetInteractable(enable);
  if (m_disenableTextObject) {
    if (m_textObject) m_textObject->object().SetActive(enable);
    m_disenableTextObject->object().SetActive(!enable);
  }
  if (!e_isChangeColor) return;
  if (m_imageObject) m_imageObject->SetColor(enable ? m_defaultColor : m_disenableColor);
  for (auto& label : {m_textObject, m_disenableTextObject})
    if (label) label->SetColor(enable ? m_defaultTextColor : m_disenableTextColor);
  if (m_timeLimitTextObject && e_isChangeTimeLimitTextColor)
    m_timeLimitTextObject->SetColor(enable ? e_defaultTimeLimitTextColor : e_disenableTimeLimitTextColor);
}
void TimeActivationButton::SetString(const std::string& buttonText, const std::string& activeBaseText,
                                     const std::string& inactiveBaseText) {
  if (m_textObject) m_textObject->SetText(buttonText);
  m_activeBaseText = activeBaseText;
  m_inactiveBaseText = inactiveBaseText;
}
void TimeActivationButton::ShowFixed(bool enable, const std::string& buttonText, const std::string& timeLimitText) {
  SwitchEnable(enable);
  m_isUpdateText = false;
  for (auto& label : {m_textObject, m_disenableTextObject}) if (label) label->SetText(buttonText);
  if (m_timeLimitTextObject) m_timeLimitTextObject->SetText(timeLimitText);
}
void TimeActivationButton::DisenableButton(const std::string& buttonText, const std::string& timeLimitText) {
  ShowFixed(false, buttonText, timeLimitText);
}
void TimeActivationButton::EnableButton(const std::string& buttonText, const std::string& timeLimitText) {
  ShowFixed(true, buttonText, timeLimitText);
}

// Counting down

void TimeActivationButton::InitSetting(bool isActivateButton, const std::string& buttonText,
                                       const std::string& activeBaseText, const std::string& inactiveBaseText,
                                       Callback endTimeCallback, int timeZoneType, const std::string& endTime,
                                       bool isInitLimitCallBack) {
  SwitchEnable(isActivateButton);
  m_isUpdateText = true;
  SetString(buttonText, activeBaseText, inactiveBaseText);
  m_endTimeCallback = std::move(endTimeCallback);
  SetTime(timeZoneType, endTime, true);
  m_isEnd = false;
  if (GetRemainingTime() >= Span::zero()) return;
  DisenableButton(buttonText, inactiveBaseText);
  if (isInitLimitCallBack) End();
  else m_isEnd = true;
}
void TimeActivationButton::End() {
  m_isEnd = true;
  Callback callback = m_endTimeCallback;   // it may set the next deadline
  callback();
}
void TimeActivationButton::OnFrame() {
  if (!m_isUpdateText) return;
  Span remaining = m_remainingTime ? m_timeSpan : GetRemainingTime();
  if (remaining >= Span::zero()) return ShowCountdown(remaining);
  if (!m_isEnd) End();
  if (m_isUpdateText && m_isEnd) ShowCountdown(Span::zero());
}
static std::string InWords(Span span) {
  return RemainingTime::GetString(RemainingTime::RemainingType::ABOUT_TIME, span.count() / 1000.0,
                                  {Say("MSG_COMMON_T_MINUTES"), Say("MSG_COMMON_T_HOURS"), Say("MSG_COMMON_T_DAYS")});
}
void TimeActivationButton::ShowCountdown(Span remaining) {
  if (!m_timeLimitTextObject) return;
  const std::string& base = m_isActivateButton ? m_activeBaseText : m_inactiveBaseText;
  std::string countdown = in_words ? InWords(remaining) : GetString(remaining);
  m_timeLimitTextObject->SetText(base.empty() ? countdown : Utility::StringFormat(base, countdown));
}

}  // namespace game
