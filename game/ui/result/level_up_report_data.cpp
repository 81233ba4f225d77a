#include "game/ui/result/level_up_report_data.h"

#include <algorithm>

#include "game/app/game_common_manager.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/data/tables/club_tables.h"
#include "game/models/owned_footballer_data.h"
#include "game/session/game_state_manager.h"
#include "game/session/unlock_content_stage.h"

namespace game {

using Report = LevelUpReportData;
using Content = UnlockContentStageManager;
using enum Report::ReportType;

template <class... T> static std::string Says(const std::string& key, const T&... values) {
  return Utility::StringFormat(GameStateManager::GetAssistantMessage(key), values...);
}

// Some replies leave the total out: then it is that of the levels behind him.
static int64_t TotalExperience(const OwnedFootballerData& footballer) {
  if (footballer.experience || !footballer.commonData) return footballer.experience;
  int64_t total = footballer.level_experience;
  for (int level = 1; level < footballer.level; ++level)
    if (auto row = FootballerLevelDataManager::Get(footballer.commonData->rarity_id, level)) total += row->experience;
  return total;
}
Report::ListItemParam Report::ListItemParam::Of(const OwnedFootballerData& before, const OwnedFootballerData& after) {
  return {.mOwnedFootballerInfo = after.OwnedFootballerInfo(), .mOldLevel = before.level, .mNewLevel = after.level,
          .mOldExperience = TotalExperience(before), .mExperience = TotalExperience(after),
          .mOldLevelExperience = before.level_experience, .mLevelExperience = after.level_experience,
          .mLimitBreak = after.limit_break};
}
Report Report::CreateFootballerLevelUp(ListItemParams footballers, const std::string& title) {
  if (footballers.size() == 1) footballers[0].mIsSingle = true;
  return {.m_Type = FootballerLevelUp, .m_Message = title.empty() ? Say("MSG_TEAMTRAINING_T_LEVELUP_TITLE") : title,
          .m_ItemParams = std::move(footballers)};
}

Report Report::CreateClubLevelUp(int old_level, int new_level) {
  return {.m_Type = ClubLevelUp, .m_Message = Says("MSG_CLUBLEVELUP_S_LEVELUP01", old_level, new_level)};
}
std::optional<Report> Report::CreateClubLevelUpCost(int old_level, int new_level) {
  static constexpr std::pair<int ClubLevelData::*, const char*> kLimits[] = {
      {&ClubLevelData::match_point_max, "MSG_CLUBLEVELUP_S_LEVELUP01_PARAMETER01"},
      {&ClubLevelData::friend_cnt_max, "MSG_CLUBLEVELUP_S_LEVELUP01_PARAMETER03"},
      {&ClubLevelData::footballer_cnt_max, "MSG_CLUBLEVELUP_S_LEVELUP01_PARAMETER04"}};
  const auto before = ClubLevelDataManager::Get(old_level), after = ClubLevelDataManager::Get(new_level);
  if (!before || !after) return std::nullopt;
  std::string message;
  const bool has_friends = Content::HasDoor(Content::Feature::FRIENDS);
  for (auto& [limit, key] : kLimits)
    if ((*before).*limit != (*after).*limit && (has_friends || limit != &ClubLevelData::friend_cnt_max)) message += "\n" + Says(key, (*before).*limit, (*after).*limit);
  if (message.empty()) return std::nullopt;
  return Report{.m_Type = ClubLevelUp, .m_Message = message};
}
Report Report::CreateLevelUpAward(int new_level) {
  Report report{.m_Type = ReportType::AwardItem};
  const auto level = ClubLevelDataManager::Get(new_level);
  if (level) for (auto& award : level->levelup_award_item_list) report.m_ItemParams.push_back({.mAwardItem = award});
  const int item = GameConstantDataManager::Get("TARGET_TYPE_ITEM")->intValue;
  const auto named = std::ranges::find(report.m_ItemParams, item, [](auto& param) { return param.mAwardItem.target_type; });
  report.m_Message = Says("MSG_CLUBLEVELUP_S_LEVELUP02",
                          named == report.m_ItemParams.end() ? "" : GameCommonManager::GetItemName(named->mAwardItem.target_value));
  return report;
}
Report Report::CreateLevelUpTeacherAward() { return {.m_Type = TeacherEnd, .m_Message = Says("MSG_CLUBLEVELUP_S_LEVELUP04")}; }
Report Report::CreateLevelUpAbroadRelease() { return {.m_Type = AbroadRelease, .m_Message = Says("MSG_CLUBLEVELUP_S_LEVELUP05")}; }
Report Report::CreateLevelUpTeacherRelease() { return {.m_Type = TeacherRelease, .m_Message = Says("MSG_CLUBLEVELUP_S_LEVELUP07")}; }
Report Report::CreateLevelUpGrowStadium(int old_type, int new_type) {
  return {.m_Type = GrowStadium, .m_Message = Says("STADIUM_LEVEL_UP_COMMENT_" + std::to_string(new_type)),
          .m_OldStadiumType = old_type, .m_NewStadiumType = new_type};
}

}  // namespace game
