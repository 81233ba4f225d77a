/*
 * Answers which campaigns count for this player at this moment. A row runs when its region group
 * fits and the time lies between its start and end; the questions about now join that test with
 * the type number and, where it matters, with the target or the division. Names of types become
 * numbers through the game constants at the time of the call, so these have to be loaded first,
 * which Opening sees to itself. No result is kept here, so the next call can answer differently.
 */
#include "game/data/tables/campaign_tables.h"

#include "game/data/constants.h"
#include "game/save/save_data.h"

namespace game {

MASTER_TABLE(CampaignSchedulesDataManager, .name = "campaign_schedules", .by_language = true)

using Data = CampaignSchedulesData;
using Manager = CampaignSchedulesDataManager;

// The name has to be among the loaded constants, because the row is used without a test for null.
static int TypeOf(std::string_view name) { return GameConstantDataManager::Get(name)->intValue; }
static bool IsRunning(const Data& row) {
  return row.IsOkRegionGroup() && GameTime::IsWithinTheTime(row.time_zone_type, row.start_at, row.end_at);
}
static bool IsFor(const Data& row, int division_id) { return row.division_id == 0 || row.division_id == division_id; }

Manager::Rows Manager::AllDataToArray() {
  return Where([](auto& row) { return row.IsOkRegionGroup(); });
}
Manager::Rows Manager::MakeList(int type) {
  return Where([=](auto& row) { return row.campaign_type == type && row.IsOkRegionGroup(); });
}
Manager::Row Manager::GetSchduleData(int type) {
  return First([=](auto& row) { return row.campaign_type == type && IsRunning(row); });
}
Manager::Rows Manager::GetSchduleDataArray(int type) {
  return Where([=](auto& row) { return row.campaign_type == type && IsRunning(row); });
}
bool Manager::IsOpeningCampaign(int start_type, int end_type) {
  // The range is half open, so the form with one type passes type + 1: 205 becomes 205 to 206, and
  // 205 alone fits.
  auto fits = [=](auto& row) { return row.campaign_type >= start_type && row.campaign_type < end_type && IsRunning(row); };
  return First(fits) != nullptr;
}
bool Manager::IsOpeningTrainingCampaign() {
  // Relies on how the constants are numbered: whatever lies from the first up to just below the
  // second counts as training.
  return IsOpeningCampaign(TypeOf("CAMPAIGN_TYPE_TACTICAL_CHANCE_UP_FW"), TypeOf("CAMPAIGN_TYPE_ABROAD_TIME_REDUCTION"));
}
bool Manager::IsCampainForBanner(int type, int target) {
  return First([=](auto& row) {
           return row.campaign_type == type && (target == 0 || row.target_value == target) && IsRunning(row);
         }) != nullptr;
}

static bool IsRunningFor(std::string_view type_name, int target) {   // a target that is none
  // Here 0 is no wildcard as it is in IsCampainForBanner: a running sale with target_value 0 makes
  // IsSale true, but not IsSaleItemId(7).
  for (auto& row : Manager::GetSchduleDataArray(TypeOf(type_name))) if (row->target_value == target) return true;
  return false;
}
bool Manager::IsSale() { return IsOpeningCampaign(TypeOf("CAMPAIGN_TYPE_SHOP_SALE")); }
bool Manager::IsSaleItemId(int item_id) { return IsRunningFor("CAMPAIGN_TYPE_SHOP_SALE", item_id); }
bool Manager::IsGachaWeightUp(int scout_id) { return IsRunningFor("CAMPAIGN_TYPE_GACHA_CHANCE_UP", scout_id); }
bool Manager::IsCareerCampaign() {
  for (const char* name :
       {"CAMPAIGN_TYPE_CAREER_CLUB_MONEY", "CAMPAIGN_TYPE_CAREER_GUILD_POINT_UP", "CAMPAIGN_TYPE_CAREER_FOOTBALLER_DROP",
        "CAMPAIGN_TYPE_CAREER_COACH_DROP", "CAMPAIGN_TYPE_CAREER_SKILL_BALL_DROP",
        "CAMPAIGN_TYPE_CAREER_RANK_UP_COACH_DROP", "CAMPAIGN_TYPE_CAREER_MEDAL_DROP",
        "CAMPAIGN_TYPE_CAREER_EXP_TICKET_DROP", "CAMPAIGN_TYPE_CAREER_ADVENT_RAID_RATE",
        "CAMPAIGN_TYPE_CAREER_ADVENT_RARE_RAID_RATE", "CAMPAIGN_TYPE_CAREER_FOOTBALLER_EXP_UP",
        "CAMPAIGN_TYPE_CAREER_DROP_UP", "CAMPAIGN_TYPE_CAREER_TELOP"})
    if (IsOpeningCampaign(TypeOf(name))) return true;
  return false;
}

Manager::Row Manager::Opening(const char* type_name, int division_id) {
  static constexpr int kNone = -1;
  GameConstantDataManager::LoadIfEmpty();   // the first start asks before the tables are there
  // An unknown name becomes -1 and so finds nothing, as long as no row has that type.
  const int type = GameConstantDataManager::GetOrDefault(type_name, kNone);
  return First([=](auto& row) { return row.campaign_type == type && IsFor(row, division_id) && IsRunning(row); });
}

Manager::Ids Manager::GetCampaignScheduleIds(std::string_view type_name) {
  static constexpr int kKind = 100;
  // Whole division drops the last two digits: 301 and 342 both give 3, so the name of one type
  // stands for its whole kind.
  const int kind = TypeOf(type_name) / kKind, division = SaveDataManager::Data().division_id;
  std::vector<int> ids;
  for (auto& row : AllDataToArray())
    if (row->campaign_type / kKind == kind && IsFor(*row, division) && IsRunning(*row)) ids.push_back(row->id);
  return ids.empty() ? std::nullopt : Ids(ids);
}

std::vector<int> Manager::GetDailyTrainingNormalCampaignTypeList() {
  // Just the type numbers, whether or not such a campaign runs now.
  return {TypeOf("CAMPAIGN_TYPE_DAILY_SAME_TRAINING"), TypeOf("CAMPAIGN_TYPE_DAILY_COACH_INCREASE"),
          TypeOf("CAMPAIGN_TYPE_DAILY_COACH_RANKUP"),  TypeOf("CAMPAIGN_TYPE_DAILY_SCORE_UP"),
          TypeOf("CAMPAIGN_TYPE_DAILY_HIGH_SCORE_HURDLE"), TypeOf("CAMPAIGN_TYPE_DAILY_TIE_UP_HURDLE")};
}
std::vector<int> Manager::GetDailyTrainingBeginnerCampaignTypeList() {
  return {TypeOf("CAMPAIGN_TYPE_DAILY_ROOKIE_SCORE_UP")};
}

}  // namespace game
