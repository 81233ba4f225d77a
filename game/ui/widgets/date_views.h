#pragma once
// Moments as texts: a period, the time now, and a line of a guild's log.
#include <optional>
#include <string>

#include "engine/core/fields.h"
#include "engine/core/object.h"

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

enum class GuildNoticeType {
  ADMISSION = 1, LEAVE, MASTER_APPOINTED, SUB_MASTER_APPOINTED, MASTER_DISMISSAL, SUB_MASTER_DISMISSAL,
  GUILD_CUP_RESULT, ACHIEVEMENT, MESSAGE_CHANGE, STANCE_CHANGE, UNIFORM_CHANGE, EMBLEM_CHANGE
};
struct GuildNotice {   // as the server sends it
  int guild_notice_type = 0, target_user_id = 0;
  std::string target_club_name;
  int guild_id = 0;
  std::string guild_name;
  std::optional<int> guild_target_value1, guild_target_value2, guild_target_value3;
  std::string display_date;
  FIELDS(guild_notice_type, target_user_id, target_club_name, guild_id, guild_name, guild_target_value1,
         guild_target_value2, guild_target_value3, display_date)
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
