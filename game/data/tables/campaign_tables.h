#pragma once
// Campaigns: for a while something is cheaper or likelier, or the game wears another picture.
#include "game/data/game_time.h"
#include "game/data/manager_base.h"

namespace game {

struct CampaignSchedulesData : DataBasisRegionGroup {
  int id = 0;
  int campaign_type = 0;              // the constants CAMPAIGN_TYPE_...
  int division_id = 0;                // 0: every one
  int target_value = 0;               // the item or the scout that it is about; 0: none
  std::string text;
  std::string image;                  // a picture of the bundle "campaign" with this number
  int assetbundle_no = 0;
  GameTime::TimeZoneType time_zone_type{};
  std::string start_at, end_at;
  int is_display = 0;
  std::string display_start_at, display_end_at;
  FIELDS_AFTER(DataBasisRegionGroup, id, campaign_type, division_id, target_value, text, image, assetbundle_no,
               time_zone_type, start_at, end_at, is_display, display_start_at, display_end_at)
};
class CampaignSchedulesDataManager : public ManagerBase<CampaignSchedulesDataManager, CampaignSchedulesData> {
 public:
  using Row = MasterRow<CampaignSchedulesData>;
  CampaignSchedulesDataManager() : ManagerBase({.name = "campaign_schedules", .by_language = true}) {}

  // The one that now gives clubs of this division another title, or another loading picture. None without one.
  static Row GetDataOpeningTitle(int division_id);
  static Row GetDataOpeningLoading(int division_id);

 private:
  static Row Opening(const char* type_name, int division_id);
};

}  // namespace game
