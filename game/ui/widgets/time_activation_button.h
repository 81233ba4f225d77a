#pragma once
// A button with a deadline: it counts down, and calls back once when the time is over.
//
//   start->InitSetting(true, "Enter", "Closes in {0}", "Closed", {this, [this] { Close(); }}, 1, cup.end_at, true);
#include <chrono>
#include <string>

#include "engine/core/callback.h"
#include "engine/core/object.h"

namespace engine { class Button; class Graphic; class Text; }

namespace game {

class TimeActivationButton : public engine::Component {
 public:
  using Callback = engine::Callback<void()>;
  using Moment = std::chrono::sys_time<std::chrono::milliseconds>;
  using Span = std::chrono::milliseconds;

  // Base texts hold the countdown in {0}; an empty one leaves it alone. A deadline that is over already disables the
  // button at once, and calls back only with `isInitLimitCallBack`.
  void InitSetting(bool isActivateButton, const std::string& buttonText, const std::string& activeBaseText,
                   const std::string& inactiveBaseText, Callback endTimeCallback, int timeZoneType,
                   const std::string& endTime, bool isInitLimitCallBack);
  void SwitchEnable(bool enable);
  void SetString(const std::string& buttonText, const std::string& activeBaseText, const std::string& inactiveBaseText);

  // `isWithin`: the last second counts as a whole. What is no time leaves the end as it was.
  void SetTime(int timeZoneType, const std::string& endTime, bool isWithin);
  void SetTimer(Moment end, bool isWithin);
  void SetTimer(Span remaining, bool isWithin);
  void SetTimer(int seconds, bool isWithin) { SetTimer(std::chrono::seconds(seconds), isWithin); }
  void SetTimeSpan(int seconds, bool isWithin);   // shown, but not counted down

  void DisenableButton(const std::string& buttonText, const std::string& timeLimitText);   // fixed texts, no countdown
  void EnableButton(const std::string& buttonText, const std::string& timeLimitText);
  void SetColor(const engine::Color& color) { m_defaultColor = color; }   // from the next SwitchEnable on
  Span GetRemainingTime() const;
  bool mIsEnd() const { return enabled() && m_isEnd; }

  // "62:05": minutes and seconds.
  static std::string GetString(Span span);
  static std::string GetString(int seconds) { return GetString(std::chrono::seconds(seconds)); }
  static std::string GetString(int timeZoneType, const std::string& endTime);   // throws when that is no time

  engine::Ref<engine::Text> m_textObject, m_disenableTextObject;   // the second one, if there is one, while disabled
  engine::Ref<engine::Text> m_timeLimitTextObject;
  engine::Ref<engine::Graphic> m_imageObject;
  engine::Ref<engine::Button> m_buttonObject;
  bool e_isChangeColor = true, e_isChangeTimeLimitTextColor = false;
  engine::Color m_defaultColor, m_disenableColor, m_defaultTextColor, m_disenableTextColor;
  engine::Color e_defaultTimeLimitTextColor, e_disenableTimeLimitTextColor;
  bool in_words = false;   // "2 h" in place of "120:00": for what is days away
  void Describe(engine::Fields& fields) override;

 private:
  static constexpr Span m_isWithinAdjustSpan = std::chrono::seconds(1);
  void OnFrame() override;
  void End();
  void ShowCountdown(Span remaining);
  void ShowFixed(bool enable, const std::string& buttonText, const std::string& timeLimitText);
  void SetEnd(int timeZoneType, Moment end);

  bool m_isUpdateText = false, m_isActivateButton = false, m_remainingTime = false, m_isEnd = false;
  std::string m_activeBaseText, m_inactiveBaseText;
  int m_timeZoneType = 0;
  Moment m_endTime;
  Span m_timeSpan{};
  Callback m_endTimeCallback;
};

}  // namespace game
