#include "game/data/tables/campaign_tables.h"

#include "game/data/constants.h"

namespace game {

MASTER_TABLE(CampaignSchedulesDataManager)

static constexpr int kNone = -1;

CampaignSchedulesDataManager::Row CampaignSchedulesDataManager::Opening(const char* type_name, int division_id) {
  GameConstantDataManager::LoadIfEmpty();   // the first start asks before the tables are there
  const int type = GameConstantDataManager::GetOrDefault(type_name, kNone);
  return First([=](auto& row) {
    return row.campaign_type == type && (row.division_id == 0 || row.division_id == division_id) &&
           row.IsOkRegionGroup() && GameTime::IsWithinTheTime(row.time_zone_type, row.start_at, row.end_at);
  });
}
CampaignSchedulesDataManager::Row CampaignSchedulesDataManager::GetDataOpeningTitle(int division_id) {
  return Opening("CAMPAIGN_TYPE_TITLE_IMAGE", division_id);
}
CampaignSchedulesDataManager::Row CampaignSchedulesDataManager::GetDataOpeningLoading(int division_id) {
  return Opening("CAMPAIGN_TYPE_LOADING_IMAGE", division_id);
}

}  // namespace game
