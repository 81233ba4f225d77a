#include "game/ui/news/news_title.h"

#include <algorithm>
#include <array>

#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/models/cup_schedules.h"
#include "game/models/guild_cups.h"
#include "game/models/pc_footballer_data.h"
#include "game/models/received_footballers.h"
#include "game/net/legacy/requests/user_records.h"
#include "game/session/game_state_manager.h"
#include "game/ui/menu/menu_common.h"

namespace game {

static bool Is(int type, const char* constant) { return type == GameConstantDataManager::Get(constant)->intValue; }
static bool IsAny(const UserNoticeRecord& notice, std::initializer_list<const char*> constants) {
  return std::ranges::any_of(constants, [&](const char* constant) { return Is(notice.notice_type, constant); });
}
static bool IsAboutTeaching(const UserNoticeRecord& notice) {
  return IsAny(notice, {"NOTICE_TYPE_DISCIPLES_PROPOSE", "NOTICE_TYPE_DISCIPLES_CANCEL", "NOTICE_TYPE_DISCIPLES_LEVELUP",
                        "NOTICE_TYPE_DISCIPLES_GRADUATE", "NOTICE_TYPE_DISCIPLES_CHEERING"});
}
static bool IsAboutTrade(const UserNoticeRecord& notice) {
  return IsAny(notice, {"NOTICE_TYPE_TRADE_PROPOSE", "NOTICE_TYPE_TRADE_REPLY"});
}
static bool IsAboutGuild(const UserNoticeRecord& notice) {
  return IsAny(notice, {"NOTICE_TYPE_GUILD_JOIN", "NOTICE_TYPE_GUILD_CANCEL", "NOTICE_TYPE_GUILD_DISSOLUTION",
                        "NOTICE_TYPE_GUILD_APP_MASTER", "NOTICE_TYPE_GUILD_APP_SUB", "NOTICE_TYPE_GUILD_PROPOSE_JOIN",
                        "NOTICE_TYPE_RECEIVE_SCOUT", "NOTICE_TYPE_GUILD_ACCEPT_JOIN", "NOTICE_TYPE_GUILD_FORCED_WITHDRAW"});
}
static bool IsAboutFriends(const UserNoticeRecord& notice) {
  return IsAny(notice, {"NOTICE_TYPE_FRIEND_PROPOSE", "NOTICE_TYPE_FRIEND_ACCEPT"});
}

// ---- names

struct CupNames {
  std::string cup, round;
};
template <class Cups, class Rounds> static CupNames NamesOf(const UserNoticeRecord& notice) {
  const auto cup = Cups::Get(notice.cup_schedule_value.value_or(0));
  const auto round = Rounds::Get(notice.cup_phase_value.value_or(0));
  return {cup ? cup->name : "", round ? Say("MSG_NEWS_T_ROUND", round->GetPhaseName()) : ""};
}
static std::optional<CupNames> getCupName(const UserNoticeRecord& notice) {
  enum CupType { INVALID, CUP_SCHEDULES, REGULATION_CUP_SCHEDULES, CHALLENGE_CUP_SCHEDULE, NONE, BEGINNER_CUP_SCHEDULES };
  if (!notice.cup_schedule_value) return {};
  switch (notice.cup_type.value_or(INVALID)) {
    case CUP_SCHEDULES: return NamesOf<CupScheduleDataManager, CupPhaseDataManager>(notice);
    case REGULATION_CUP_SCHEDULES: return CupNames();
    case CHALLENGE_CUP_SCHEDULE: {
      const auto cup = ChallengeCupScheduleDataManager::Get(*notice.cup_schedule_value);
      return CupNames{cup ? cup->name : "", ""};
    }
    case NONE: return CupNames{Say("MSG_CUPMENU_T_TITLE"), ""};
    case BEGINNER_CUP_SCHEDULES: return NamesOf<BeginnerCupScheduleDataManager, BeginnerCupPhaseDataManager>(notice);
    default: return {};
  }
}
static std::string TravellerOf(const UserNoticeRecord& notice) {
  const auto footballer = PcFootballerDataManager::Get(FootballerIn({notice.target_type, notice.target_value}));
  if (!footballer) return "";
  return notice.target_user_footballer_name.empty() ? footballer->name : notice.target_user_footballer_name;
}

// ---- the title

// By the number of the notice's kind.
static constexpr std::array<const char*, 29> mStringTable{
    "", "MSG_NEWS_T_NEWSTITLE_01_02", "MSG_NEWS_T_NEWSTITLE_02_02", "MSG_NEWS_T_NEWSTITLE_03_02",
    "MSG_NEWS_T_NEWSTITLE_04_02", "MSG_NEWS_T_NEWSTITLE_26", "MSG_NEWS_T_NEWSTITLE_27", "MSG_NEWS_T_NEWSTITLE_11_02",
    "MSG_NEWS_T_NEWSTITLE_08_03", "MSG_NEWS_T_NEWSTITLE_12_02", "MSG_NEWS_T_NEWSTITLE_13_02",
    "MSG_NEWS_T_NEWSTITLE_14_02", "MSG_NEWS_T_NEWSTITLE_15_02", "MSG_NEWS_T_NEWSTITLE_16_02",
    "MSG_NEWS_T_NEWSTITLE_07_03", "MSG_NEWS_T_NEWSTITLE_07_03", "MSG_NEWS_T_NEWSTITLE_22", "MSG_NEWS_T_NEWSTITLE_23",
    "MSG_NEWS_T_NEWSTITLE_24", "MSG_NEWS_T_NEWSTITLE_19", "MSG_NEWS_T_NEWSTITLE_20", "MSG_NEWS_T_NEWSTITLE_21",
    "MSG_NEWS_T_NEWSTITLE_28", "MSG_NEWS_T_NEWSTITLE_29", "MSG_NEWS_T_NEWSTITLE_30", "MSG_NEWS_T_NEWSTITLE_31",
    "MSG_NEWS_T_NEWSTITLE_32", "MSG_NEWS_T_NEWSTITLE_33", "MSG_NEWS_T_NEWSTITLE_34"};

static const char* KeyOf(const UserNoticeRecord& notice) {
  const int type = notice.notice_type;
  const bool names_cup = notice.cup_type == 1 || notice.cup_type == 3 || notice.cup_type == 5;
  if (Is(type, "NOTICE_TYPE_CUP_RESULT") && getCupName(notice) && names_cup) return "MSG_NEWS_T_NEWSTITLE_07_04";
  return type > 0 && type < static_cast<int>(mStringTable.size()) ? mStringTable[type] : "MSG_NEWS_T_NEWSTITLE_OTHER";
}
static CupNames NamesIn(const UserNoticeRecord& notice) {
  if (IsAboutFriends(notice) || IsAboutTrade(notice) || IsAboutTeaching(notice)) return {notice.target_club_name, ""};
  if (IsAny(notice, {"NOTICE_TYPE_GUILD_JOIN", "NOTICE_TYPE_GUILD_CANCEL"}))
    return {notice.target_club_name, notice.target_guild_name};
  if (IsAny(notice, {"NOTICE_TYPE_GUILD_DISSOLUTION", "NOTICE_TYPE_RECEIVE_SCOUT", "NOTICE_TYPE_GUILD_ACCEPT_JOIN",
                     "NOTICE_TYPE_GUILD_FORCED_WITHDRAW"}))
    return {notice.target_guild_name, ""};
  if (Is(notice.notice_type, "NOTICE_TYPE_ABROAD")) return {TravellerOf(notice), ""};
  if (Is(notice.notice_type, "NOTICE_TYPE_GUILD_CUP_RESULT")) {
    const auto cup = GuildCupSchedulesDataManager::Get(notice.cup_schedule_value.value_or(0));
    return {cup ? cup->name : "", ""};
  }
  const bool is_about_cup = IsAny(notice, {"NOTICE_TYPE_CUP_RESULT", "NOTICE_TYPE_CUP_ENTRY", "NOTICE_TYPE_CUP_START"});
  return is_about_cup ? getCupName(notice).value_or(CupNames()) : CupNames();
}
std::string NewsTitleOf(const UserNoticeRecord& notice) {
  const CupNames names = NamesIn(notice);
  return Say(KeyOf(notice), names.cup, names.round);
}

// ---- the way

void GoWhereNewsLeads(const UserNoticeRecord& notice) {
  using Community = MenuDefine::SUBMENU_COMMUNITY_PANELS;
  auto& menu = MenuCommon::Instance();
  if (IsAboutFriends(notice)) return menu.OnButtonClickCommunity(Community::FRIENDSHIP);
  if (IsAboutTeaching(notice)) return menu.OnButtonClickCommunity(Community::TEACHERDISCIPLE);
  if (Is(notice.notice_type, "NOTICE_TYPE_ABROAD"))
    return menu.OnButtonClickTraining(MenuDefine::SUBMENU_TRAINING_PANELS::ABROAD);
  if (IsAboutGuild(notice)) menu.OnButtonClickUnion();
}
bool DoesNewsLeadOn(const UserNoticeRecord& notice) {
  const auto& club = GameStateManager::mUserData.mValue();
  return IsAboutGuild(notice) && club && club->guild_id;
}

}  // namespace game
