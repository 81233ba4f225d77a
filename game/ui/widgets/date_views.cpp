#include "game/ui/widgets/date_views.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/app/short_words.h"
#include "game/data/date_text.h"
#include "game/data/game_time.h"
#include "game/data/say.h"
#include "game/features.h"
#include "game/ui/widgets/plain_name.h"

namespace game {

using engine::Ref;
using engine::Text;
COMPONENT(PeriodView, engine::Component, e_startDay, e_startTime, e_endDay, e_endTime, e_isHideSameDay)
COMPONENT(LocalTimeView, engine::Component, e_text)
COMPONENT(ActiveLogPanel, engine::Component, e_Text, e_Date)

// A period

static void ShowMoment(const std::string& utc, const Ref<Text>& day, const Ref<Text>& time) {
  auto moment = ParseDateTime(utc);
  if (!moment) return;
  int64_t local = LocalTimeZone::ConvertToLocalTime(*moment);
  if (day) day->SetText(ShortDay(local, "MSG_COMMON_DAYS_07"));
  if (time) time->SetText(FormatDate(local, Say("MSG_COMMON_TIME_02")));
}
void PeriodView::SetTime(const std::string& startTime, const std::string& endTime) {
  ShowMoment(startTime, e_startDay, e_startTime);
  ShowMoment(endTime, e_endDay, e_endTime);
  if (e_isHideSameDay && e_startDay && e_endDay) e_endDay->object().SetActive(e_endDay->text != e_startDay->text);
}

// Now

void LocalTimeView::OnStart() { format_ = Say("MSG_COMMON_TIME_02"); }
void LocalTimeView::OnFrame() {
  int64_t now = GameTime::GetCurrentTime();
  if (now == std::exchange(second_, now) || !e_text) return;
  e_text->SetText(FormatDate(LocalTimeZone::ConvertToLocalTime(now), format_));
}

// A guild's log

static std::string Sentence(const GuildNotice& notice) {
  auto with_club = [&](const char* key) { return Say(key, PlainName(notice.target_club_name)); };
  auto &value1 = notice.guild_target_value1, &value2 = notice.guild_target_value2;
  switch (static_cast<GuildNoticeType>(notice.guild_notice_type)) {
    case GuildNoticeType::ADMISSION: return with_club("MSG_GUILD_T_ACTLOG1");
    case GuildNoticeType::LEAVE: return with_club("MSG_GUILD_T_ACTLOG2");
    case GuildNoticeType::MASTER_APPOINTED: return with_club("MSG_GUILD_T_ACTLOG5");
    case GuildNoticeType::SUB_MASTER_APPOINTED: return with_club("MSG_GUILD_T_ACTLOG6");
    case GuildNoticeType::MASTER_DISMISSAL: return with_club("MSG_GUILD_T_ACTLOG3");
    case GuildNoticeType::SUB_MASTER_DISMISSAL: return with_club("MSG_GUILD_T_ACTLOG4");
    case GuildNoticeType::MESSAGE_CHANGE: return with_club("MSG_GUILD_T_ACTLOG16");
    case GuildNoticeType::STANCE_CHANGE: return with_club("MSG_GUILD_T_ACTLOG17");
    case GuildNoticeType::UNIFORM_CHANGE: return with_club("MSG_GUILD_T_ACTLOG19");
    case GuildNoticeType::EMBLEM_CHANGE: return with_club("MSG_GUILD_T_ACTLOG18");
    case GuildNoticeType::GUILD_CUP_RESULT: {
      auto cup = value1 && value2 ? ask::guilds.cup_name(*value1) : std::nullopt;
      return cup ? Say("MSG_GUILD_T_ACTLOG15", *cup, *value2) : "";
    }
    case GuildNoticeType::ACHIEVEMENT: {
      auto reached = value1 ? ask::guilds.achievement(*value1) : std::nullopt;
      return reached ? Say("MSG_GUILD_T_ACTLOG7", reached->type, reached->trophy)
                     : "";
    }
  }
  return "";
}
void ActiveLogPanel::SetAllText(const GuildNotice& notice) {
  auto date = ParseDateTime(notice.display_date);
  SetText(Sentence(notice));
  if (!date) return SetDate("");
  const int64_t here = GameTime::GetTimeZoneTypeTime(GameTime::TimeZoneType::NATIONAL, *date);
  SetDate(FormatDate(here, GameCommonManager::GetYMDHMS()));
}
void ActiveLogPanel::SetText(const std::string& sentence) {
  if (e_Text) e_Text->SetText(sentence);
}
void ActiveLogPanel::SetDate(const std::string& date) {
  if (e_Date) e_Date->SetText(date);
}

}  // namespace game
