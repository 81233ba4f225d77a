#include "game/ui/guild/guild_rows.h"

#include "engine/core/component.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/date_text.h"
#include "game/data/say.h"
#include "game/models/guild_tables.h"
#include "game/platform/sound.h"
#include "game/ui/guild/union_log_window.h"
#include "game/ui/guild/union_trophy_info_window.h"
#include "game/ui/widgets/plain_name.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(GuildAboutPanel, engine::Component, emblem, stance, message)
COMPONENT(UnionLogPanel, ActiveLogPanel, icon, button, OnClickTrophy)
COMPONENT(GuildMemberPanel, engine::Component, emblem, leader, club, level, played, OnClickClub)

// Of a moment in UTC; a hyphen for what is none.
static std::string Day(const std::string& utc, const char* form) {
  const auto moment = ParseDateTime(utc);
  if (!moment) return Say("MSG_COMMON_T_HYPHEN");
  return FormatDate(LocalTimeZone::ConvertToLocalTime(*moment), Say(form));
}

// ---- the guild

void GuildAboutPanel::Show(const Guild& guild) {
  GameCommonManager::SetGuildEmblemImage(emblem.Get(), guild.guild_emblem_guild_item_id);
  const auto row = GuildStanceDataManager::Get(guild.guild_stance_id);
  stance->SetText(row ? row->text : "");
  message->SetText(guild.guild_comment);
  for (auto& text : {stance, message}) text->object().SetActive(!text->text.empty());
}

// ---- the diary

static const char* PictureOf(GuildNoticeType type) {
  switch (type) {
    case GuildNoticeType::ADMISSION: return "icon_person_plus";
    case GuildNoticeType::LEAVE: return "icon_exit";
    case GuildNoticeType::GUILD_CUP_RESULT: return "icon_medal";
    case GuildNoticeType::ACHIEVEMENT: return "icon_cup";
    case GuildNoticeType::MESSAGE_CHANGE: return "icon_edit";
    case GuildNoticeType::STANCE_CHANGE: return "icon_chat";
    case GuildNoticeType::UNIFORM_CHANGE: return "icon_shirt";
    case GuildNoticeType::EMBLEM_CHANGE: return "icon_shield";
    default: return "icon_star";   // who leads it
  }
}
void UnionLogPanel::Show(const GuildNotice& notice) {
  notice_ = notice;
  const auto type = static_cast<GuildNoticeType>(notice.guild_notice_type);
  SetAllText(notice);
  SetDate(Day(notice.display_date, "MSG_COMMON_DAYS_07"));
  icon->SetSprite(PictureOf(type));
  button->SetInteractable(type == GuildNoticeType::ACHIEVEMENT);
}
void UnionLogPanel::OnClickTrophy() {
  const auto trophy = GuildAchievementDataManager::Get(notice_.guild_target_value1.value_or(0));
  if (!trophy) return;
  Sound::PlayDecideSE();
  UnionTrophyInfoWindow::Open(*trophy, Day(notice_.display_date, "MSG_COMMON_DAYS_01"));
}

// ---- its people

void GuildMemberPanel::Show(const GuildMember& member, bool leads) {
  const OtherUser who = member.other_user.value_or(OtherUser());
  user_ = who.user_id;
  GameCommonManager::SetEmblemItemImage(emblem.Get(), who.emblem_item_id);
  club->SetText(PlainName(who.club_name));
  level->SetText(Say("MSG_COMMON_T_LEVEL") + std::to_string(who.level));
  played->SetText(Day(who.played_at, "MSG_COMMON_DAYS_07"));
  leader->SetActive(leads);
}
void GuildMemberPanel::OnClickClub() {
  if (auto* window = object().GetAbove<UnionLogWindow>()) window->Visit(user_);
}

}  // namespace game
