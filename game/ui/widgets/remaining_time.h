#pragma once
// Says on a text how much time is left, anew in every frame, and warns with its colour.
//
//   label->SetType(RemainingTime::RemainingType::DETAIL_MINUTE, RemainingTime::WarningType::HOUR_1);
//   label->SetTime(item.time_zone_type, item.end_at, true);
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/component.h"
#include "game/data/game_time.h"

namespace engine { class Text; }

namespace game {

class RemainingTime : public engine::Component {
 public:
  using TimeZoneType = GameTime::TimeZoneType;
  enum class RemainingType {
    ALWAYS,          // 47:59:59
    DETAIL_DAY_2,    // days, and a clock in the last two
    ABOUT_TIME,      // days, hours or minutes
    DETAIL_MINUTE,   // the same, with a clock in the last minute; far ahead it says "more than", and then nothing
    NUM
  };
  enum class WarningType { NONE, MINUTE_1, MINUTE_3, MINUTE_20, HOUR_1, DAY_1, ALWAYS, NUM };
  static constexpr engine::Color DEFAULT_TEXT_COLOR{1, 1, 1, 1}, WARNING_TEXT_COLOR{1, 0, 0, 1};

  // A label has the colour of its text, unless it is given one.
  void SetType(RemainingType remainingType, WarningType warningType);
  void SetTypeAndColor(const engine::Color& color, RemainingType remainingType, WarningType warningType);

  // When it ends. `isWithin`: the last second is still to be seen. A label that was hidden as too far ahead comes back.
  void SetTime(TimeZoneType timeZoneType, std::string_view endTimeText, bool isWithin);   // no time: it is over
  void SetTimer(double seconds, bool isWithin);       // from now
  void SetTimeSpan(double seconds, bool isWithin);    // shows this much, and stands still

  double GetRemainingTime() const;                    // below 0 once it is over
  bool IsDisplay(double seconds) const;               // so much would be shown
  bool IsWarning(WarningType warningType) const;
  bool mIsEnd() const { return enabled() && m_isEnd; }
  void mIsEnd(bool end) { m_isEnd = end; }

  // Formats for the time: a clock has hours, minutes and seconds, the others one number. Empty: the common ones.
  struct Formats {
    std::string time, hours, days;
  };
  void SetString(RemainingType remainingType);        // the formats that go with it
  void SetString(std::string baseText, Formats formats);   // baseText: a sentence around it, or empty

  // The same words without a label.
  static std::string GetString(RemainingType type, double seconds, const Formats& formats = {});
  static std::string GetString(RemainingType type, TimeZoneType zone, std::string_view endTimeText,
                               const Formats& formats = {});   // throws std::invalid_argument when that is no time

  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
  void OnFrame() override { updateText(); }
  void updateText();
  void EndAt(TimeZoneType zone, std::optional<double> end, bool with_last_second);

  engine::Ref<engine::Text> m_textObject;
  RemainingType m_remainingType = RemainingType::ALWAYS;
  WarningType m_warningType = WarningType::NONE;
  std::string m_baseText;
  Formats formats_;
  TimeZoneType m_timeZoneType = TimeZoneType::UTC;
  double m_endTime = 0;
  std::optional<engine::Color> m_defaultColor;
  std::optional<double> m_timeSpan;   // shown instead of the time until the end
  bool m_isEnd = false;
  bool hidden_ = false;               // by itself
};

}  // namespace game
