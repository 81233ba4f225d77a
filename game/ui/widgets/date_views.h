#pragma once
// Moments as texts: a period, the time now, and a line of a guild's log.
#include <optional>
#include <string>

#include "engine/core/object.h"
#include "game/models/guild.h"

namespace engine { class Text; }

namespace game {

// From when to when, as clocks here show it.
class PeriodView : public engine::Component {
 public:
  void SetTime(const std::string& startTime, const std::string& endTime);   // UTC; what is no time changes nothing
  engine::Ref<engine::Text> e_startDay, e_startTime, e_endDay, e_endTime;
  bool e_isHideSameDay = true;   // the end's date, when it is also the start's
  void Describe(engine::Fields& fields) override;
};

class LocalTimeView : public engine::Component {
 public:
  engine::Ref<engine::Text> e_text;
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
  void OnFrame() override;
  std::string format_;
  int64_t second_ = -1;   // that is shown
};

class ActiveLogPanel : public engine::Component {
 public:
  void SetAllText(const GuildNotice& notice);
  void SetText(const std::string& sentence);
  void SetDate(const std::string& date);
  engine::Ref<engine::Text> e_Text, e_Date;
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
