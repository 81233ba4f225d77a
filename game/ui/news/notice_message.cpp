#include "game/ui/news/notice_message.h"

#include <algorithm>

#include "game/app/game_common_manager.h"
#include "game/data/constants.h"
#include "game/data/date_text.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/data/tables/present_reasons_data_manager.h"
#include "game/models/pvp_tables.h"
#include "game/net/bonus_requesters.h"
#include "game/ui/rewards/award_icon.h"

namespace game {

using Utility::StringFormat;

static std::string Counted(int count) { return GameCommonManager::GetCommaString(count); }
static bool Is(int type, const char* constant) { return type == GameConstantDataManager::Get(constant)->intValue; }

// ---- presents

static AwardItem PresentOf(const UserNotice& notice) {
  return {.target_type = notice.TargetType, .target_value = notice.TargetValue, .cnt = notice.Cnt};
}
static bool IsToken(const AwardItem& present) { return Is(present.target_type, "USER_NOTICES_TOKEN_TARGET_TYPE"); }
// Titles and formations come once, so that they have no number.
static bool HasNumber(const AwardItem& present) { return Is(present.target_type, "TARGET_TYPE_ITEM"); }

static std::string RewardText(const AwardItem& present) {
  if (IsToken(present)) return Say("MSG_COMMON_TOKEN", present.cnt);
  const std::string name = AwardIcon::NameOf(present);
  return HasNumber(present) ? Say("MSG_COMMON_T_ITEMNAME_NUM", name, Counted(present.cnt)) : name;
}
std::string ReceiptOf(const AwardItem& present) {
  if (IsToken(present)) return Say("MSG_PVP_NOTICE_TOKEN_RECEIPT_DIALOG", Counted(present.cnt));
  const std::string name = AwardIcon::NameOf(present);
  if (AwardIcon::IsFootballer(present)) return Say("MSG_NOTICE_RECEIVE_FOOTBALLER", name);
  return HasNumber(present) ? Say("MSG_NOTICE_RECEIPT_DIALOG", name, Counted(present.cnt)) : name;
}

// ---- tournaments. Of those that the tables no longer know, the present alone is named.

static std::string DateOf(const std::string& utc) {
  const auto time = ParseDateTime(utc);
  return time ? FormatDate(LocalTimeZone::ConvertToLocalTime(*time), "yyyy/MM/dd HH:mm") : "";
}
static std::string OfTournament(const std::string& format, const UserNotice& notice) {
  const auto cup = PvpScheduleDataManager::Get(notice.NoticeValue1);
  if (!cup) return RewardText(PresentOf(notice));
  const bool names_prize = Is(notice.NoticeType, "NOTICE_TYPE_PVP_AWARD_ITEM");
  return StringFormat(format, DateOf(cup->start_at), cup->name, GameCommonManager::GetRankString(notice.NoticeValue2),
                      names_prize ? RewardText(PresentOf(notice)) : Counted(notice.Cnt));
}
static std::string OfReturnedFee(const std::string& format, const UserNotice& notice) {
  const auto cup = PvpScheduleDataManager::Get(notice.NoticeValue1);
  if (!cup) return RewardText(PresentOf(notice));
  return StringFormat(format, DateOf(cup->start_at), cup->name, Counted(notice.Cnt));
}
static std::string OfOneDay(const std::string& format, const UserNotice& notice) {
  const auto cup = BigPvpScheduleDataManager::Get(notice.NoticeValue1);
  const std::string present = RewardText(PresentOf(notice));
  if (!cup) return present;
  return StringFormat(format, DateOf(cup->start_at), cup->name, GameCommonManager::GetRankString(notice.NoticeValue2), present);
}

// ---- all of them

static std::string OfGift(const std::string& format, const UserNotice& notice) {
  return StringFormat(format, RewardText(PresentOf(notice)));
}
static std::string OfLeague(const std::string& format, const UserNotice& notice) {
  return StringFormat(format, Counted(notice.Cnt));
}

std::string BuildNoticeMessage(const UserNotice& notice) {
  static constexpr struct {
    const char* type;
    std::string (*fill)(const std::string&, const UserNotice&);
  } kKinds[] = {
      {"PVP_NOTICE_TYPE_TOURNAMENT_RESULT", OfTournament},     {"NOTICE_TYPE_PVP_AWARD_ITEM", OfTournament},
      {"PVP_NOTICE_TYPE_TOURNAMENT_TOKENBACK", OfReturnedFee}, {"PVP_NOTICE_TYPE_LOGINBONUS_NOTICE", OfGift},
      {"PVP_NOTICE_TYPE_MAINTENANCE_NOTICE", OfGift},          {"NOTICE_TYPE_LEAGUE_NOTICE", OfLeague},
      {"NOTICE_TYPE_PVP1DAY_NOTICE", OfOneDay},                {"NOTICE_TYPE_PVP1DAY_ITEM", OfOneDay},
  };
  const std::string format = PresentReasonsDataManager::FormatText(notice.PresentReasonId);
  const auto* kind = std::ranges::find_if(kKinds, [&](auto& k) { return Is(notice.NoticeType, k.type); });
  return kind == std::end(kKinds) ? OfGift(format, notice) : kind->fill(format, notice);
}

}  // namespace game
