#include "game/ui/result/level_up_report_list.h"

#include <algorithm>

#include "game/data/constants.h"
#include "game/data/tables/club_tables.h"
#include "game/platform/tracking.h"
#include "game/session/game_state_manager.h"
#include "game/session/tilk_utility.h"
#include "game/ui/result/level_up_report.h"

namespace game {

using Report = LevelUpReportData;
using Content = UnlockContentStageManager;

bool LevelUpReportList::IsExistLvUpTeam() const {
  return std::ranges::any_of(list, [](auto& report) { return report.m_Type == Report::ReportType::ClubLevelUp; });
}

bool LevelUpReportList::AutoAddFootballerLevelUp(const OwnedFootballers& before, const OwnedFootballers& after, bool has_risen,
                                                 const std::vector<OwnedFootballerInfo>& first) {
  Report::ListItemParams grown;
  for (auto& [key, now] : after) {
    const auto was = before.find(key);
    if (was == before.end() || (has_risen && was->second->level >= now->level)) continue;
    grown.push_back(Report::ListItemParam::Of(*was->second, *now));
  }
  if (grown.empty()) return false;
  std::ranges::stable_sort(grown, {}, [&](auto& one) { return std::ranges::find(first, one.mOwnedFootballerInfo) - first.begin(); });
  Add(Report::CreateFootballerLevelUp(std::move(grown)));
  return true;
}

// ---- the club

static bool IsConstant(const char* name, int level) { return GameConstantDataManager::Get(name)->intValue == level; }
static bool OpensStudyAbroad(int level) {
  return Content::HasDoor(Content::Feature::ABROAD) && !TilkUtility::IsLockedAbroad() &&
         (IsConstant("ABROAD_RELEASE_LEVEL_SLOT_1", level) || IsConstant("ABROAD_RELEASE_LEVEL_SLOT_2", level) ||
          IsConstant("ABROAD_RELEASE_LEVEL_SLOT_3", level));
}
static void AddLevel(LevelUpReportList& reports, int level) {
  const auto before = ClubLevelDataManager::Get(level - 1), now = ClubLevelDataManager::Get(level);
  if (now && !now->levelup_award_item_list.empty()) reports.Add(Report::CreateLevelUpAward(level));
  if (now && before && before->stadium_type != now->stadium_type)
    reports.Add(Report::CreateLevelUpGrowStadium(before->stadium_type, now->stadium_type));
  if (OpensStudyAbroad(level)) reports.Add(Report::CreateLevelUpAbroadRelease());
  if (Content::HasDoor(Content::Feature::PUPILS) && !GameStateManager::disableInviteFlag && IsConstant("LIMIT_DISCIPLE_LEVEL", level - 1))
    reports.Add(Report::CreateLevelUpTeacherRelease());
}
bool LevelUpReportList::AutoAddClubLevelUp(const UserData* before, const UserData* after) {
  if (!before || !after || before->level >= after->level) return false;
  ClubLevelDataManager::LoadIfEmpty();
  Add(Report::CreateClubLevelUp(before->level, after->level));
  if (auto limits = Report::CreateClubLevelUpCost(before->level, after->level)) Add(*limits);
  for (int level = before->level + 1; level <= after->level; ++level) {
    AddLevel(*this, level);
    TrackingManager::TrackEventClubLevelUp(level);
  }
  return true;
}

engine::Task<> LevelUpReportList::StartReport() const { return LevelUpReport::StartReport(list, mTitle); }

}  // namespace game
