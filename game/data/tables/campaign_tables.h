#pragma once
// Campaigns: for a while something is cheaper or likelier, or the game wears another picture.
#include <optional>
#include <string_view>
#include <vector>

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
// Which campaign runs now for this player. Types are numbers of game constants, and those of one kind share their
// hundreds; a name stands for its number. Rows for other regions never count.
class CampaignSchedulesDataManager : public ManagerBase<CampaignSchedulesDataManager, CampaignSchedulesData> {
 public:
  using Row = MasterRow<CampaignSchedulesData>;
  using Rows = std::vector<Row>;
  CampaignSchedulesDataManager();

  static Rows AllDataToArray();                  // also those that don't run
  static Rows MakeList(int type);                // the same
  static Row GetSchduleData(int type);           // the first that runs
  static Rows GetSchduleDataArray(int type);
  static bool IsOpeningCampaign(int type) { return IsOpeningCampaign(type, type + 1); }
  static bool IsOpeningCampaign(int start_type, int end_type);   // without the second one itself
  static bool IsOpeningTrainingCampaign();
  static bool IsCampainForBanner(int type, int target);          // target 0: any

  static bool IsSale();
  static bool IsSaleItemId(int item_id);
  static bool IsGachaWeightUp(int scout_id);
  static bool IsCareerCampaign();

  // The one that now gives clubs of this division another assistant, title or loading picture. None without one.
  static Row GetDataOpeningAssistant(int division_id) { return Opening("CAMPAIGN_TYPE_ASSISTANT", division_id); }
  static Row GetDataOpeningTitle(int division_id) { return Opening("CAMPAIGN_TYPE_TITLE_IMAGE", division_id); }
  static Row GetDataOpeningLoading(int division_id) { return Opening("CAMPAIGN_TYPE_LOADING_IMAGE", division_id); }

  // The ids of all that run of one kind, for requests. None, rather than an empty list, when nothing does.
  using Ids = std::optional<std::vector<int>>;
  static Ids GetCampaignScheduleIds(std::string_view type_name);
  static Ids GetDailyTrainingCampaignScheduleIDs() { return GetCampaignScheduleIds("CAMPAIGN_TYPE_DAILY_SAME_TRAINING"); }
  static Ids GetAbroadCampaignScheduleIDs() { return GetCampaignScheduleIds("CAMPAIGN_TYPE_ABROAD_TIME_REDUCTION"); }
  static Ids GetShopCampaignSheduleIDs() { return GetCampaignScheduleIds("CAMPAIGN_TYPE_SHOP_SALE"); }
  static Ids GetGachaCampaignScheduleIDs() { return GetCampaignScheduleIds("CAMPAIGN_TYPE_GACHA_CHANCE_UP"); }

  static std::vector<int> GetDailyTrainingNormalCampaignTypeList();
  static std::vector<int> GetDailyTrainingBeginnerCampaignTypeList();

 private:
  static Row Opening(const char* type_name, int division_id);
};

}  // namespace game
