#pragma once
// Where scouts travel, what they ask for it, and whom they may bring home.
//
//   for (auto& scout : GachaSchedulesDataManager::GetGachaSchedulesDatas(GameStateManager::TutorialStatus())) ...
//   auto price = scout->GetStep(scout->step_num);
//   for (auto& prize : price->GetUnits()) odds += prize->weight;
#include <optional>

#include "game/data/award_item.h"
#include "game/data/game_time.h"
#include "game/data/manager_base.h"

namespace game {

enum class ItemCategoryId : int32_t;
struct ItemData;

struct PickupUnits {   // somebody whom a scout hopes to meet
  int target_type = 0, target_value = 0;
  FIELDS(target_type, target_value)
};
using GachaAdditionItem = AwardItem;

// How a scout's visit is paid: game constants COST_TYPE_... have the same numbers.
enum class GachaCostType : int32_t { TICKET, GAME_POINT, MONEY, MEDAL, ITEM_GACHA = 5, ITEM_GACHA_GOAL };

// One prize of a group, drawn by its weight among the others.
struct GachaUnitsData : DataBasis {
  int id = 0, gacha_group = 0;
  int target_type = 0, target_value = 0;   // as AwardItem
  int cnt_min = 0, cnt_max = 0, weight = 0, weight_campaign = 0;
  FIELDS(id, gacha_group, target_type, target_value, cnt_min, cnt_max, weight, weight_campaign)
};
class GachaUnitsDataManager : public ManagerBase<GachaUnitsDataManager, GachaUnitsData> {
 public:
  GachaUnitsDataManager();
  static std::vector<MasterRow<GachaUnitsData>> MakeList(int gacha_group);
};

// A step of a scout: what a visit costs and which groups it draws from.
struct GachaStepsData : DataBasis {
  static constexpr int PLANE_STEP = 1;               // with more steps than this, each visit leads to the next
  static constexpr int CANDIDATE_DISPLAY_STEP = 1;   // whose prizes are listed
  int id = 0, gacha_schedule_id = 0, step = 0;
  int gacha_group = 0;
  int cost_value = 0, ticket_value = 0;              // in money and in tickets
  int continue_num = 0;                              // how many it draws
  int gacha_eleven_id = 0, eleven_gacha_rare_group = 0;   // not 0: one of them comes from this group
  std::string addition_items, specified_gacha_groups;     // as JSON, until they have been read
  int step_time = 0;
  FIELDS(id, gacha_schedule_id, step, gacha_group, cost_value, ticket_value, continue_num, gacha_eleven_id,
         eleven_gacha_rare_group, addition_items, specified_gacha_groups, step_time)

  std::vector<GachaAdditionItem> addition_item_data;   // what comes with the step
  std::vector<int> specified_gacha_groups_Data;
  void AfterSetup();
  bool IsElevenGacha() const { return continue_num > 1; }
  std::vector<MasterRow<GachaUnitsData>> GetUnits() const { return GachaUnitsDataManager::MakeList(gacha_group); }
};
class GachaStepsDataManager : public ManagerBase<GachaStepsDataManager, GachaStepsData> {
 public:
  GachaStepsDataManager();
  static MasterRow<GachaStepsData> GetGachaStepsDataWithGroupId(int schedule_id, int step);
};

struct GachaSchedulesData : DataBasis {
  // What is special about a scout. Others have nothing that this client knows.
  enum ExGachaType { NORMAL, BOX, STEPUP_LOOP, STEPUP, LIMIT, RETRY, SPECIFIED };
  int id = 0;
  std::string name, image;
  int image_assetbundle_no = 0;
  std::string background_image;             // the bundle of the banner, whose picture is "banner" and the number
  int background_image_assetbundle_no = 0;
  std::string pickup_units;                 // as JSON, until they have been read
  GachaCostType cost_type{};
  int ticket_item_category = 0;             // 0: no ticket pays for it
  int view_have_ticket_type = 0;            // the ticket's item
  int seq = 0, ex_gacha_type = 0, step_num = 0;
  int rare1_amount = 0, rare2_amount = 0, rare3_amount = 0, rare4_amount = 0, rare5_amount = 0, rare6_amount = 0;
  int rare7_amount = 0, rare7s_amount = 0;
  int limit_level = 0, limit_number = 0;    // LIMIT: up to this level of the club, and so many times; 0: any
  int retry_num = 0, retry_time = 0;
  std::string description;
  GameTime::TimeZoneType time_zone_type{};
  std::string start_at, end_at;
  FIELDS(id, name, image, image_assetbundle_no, background_image, background_image_assetbundle_no, pickup_units,
         cost_type, ticket_item_category, view_have_ticket_type, seq, ex_gacha_type, step_num, rare1_amount,
         rare2_amount, rare3_amount, rare4_amount, rare5_amount, rare6_amount, rare7_amount, rare7s_amount,
         limit_level, limit_number, retry_num, retry_time, description, time_zone_type, start_at, end_at)

  std::vector<PickupUnits> pickup_units_data;
  void AfterSetup();
  bool IsOpen() const { return GameTime::IsWithinTheTime(time_zone_type, start_at, end_at); }
  bool IsItemGacha() const;
  std::string GetDescription() const;                       // with its line breaks
  MasterRow<GachaStepsData> GetStep(int step) const { return GachaStepsDataManager::GetGachaStepsDataWithGroupId(id, step); }
  MasterRow<ItemData> GetCostItem() const;                  // the money or ticket that pays; none: there is no such item
  std::string BannerPicture() const;                        // the sprite; empty without one
};
class GachaSchedulesDataManager : public ManagerBase<GachaSchedulesDataManager, GachaSchedulesData> {
 public:
  GachaSchedulesDataManager();
  using Row = MasterRow<GachaSchedulesData>;
  static Row GetGachaSchedulesDataWithGroupId(int schedule_id) { return Get(schedule_id); }
  // Those that are open now, as they are listed: the one of the first steps leads until the club has taken it.
  static std::vector<Row> GetGachaSchedulesDatas(int tutorial_status);
};

// The item that stands for a kind of money or ticket: the last of its category that isn't a personal one.
MasterRow<ItemData> GetCostItemData(ItemCategoryId category);

}  // namespace game
