/*
 * Links a scout's schedule to its price and its prizes: a schedule finds its step by its own id
 * and a step number, and the step finds its prizes by group. Columns that hold JSON are parsed
 * into vectors beside the raw text, which stays unchanged. The list of open scouts also depends on
 * how far the player is in the tutorial.
 */
#include "game/data/tables/gacha_tables.h"

#include <algorithm>

#include "engine/core/json.h"
#include "game/data/constants.h"
#include "game/data/string_format.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/tutorial_define.h"
#include "game/data/tables/tutorial_tables.h"

namespace game {

MASTER_TABLE(GachaSchedulesDataManager, .name = "kwt_gacha_schedules", .by_language = true)
MASTER_TABLE(GachaStepsDataManager, .name = "kwt_gacha_steps")
MASTER_TABLE(GachaUnitsDataManager, .name = "kwt_gacha_units")

// ---- prizes and steps

std::vector<MasterRow<GachaUnitsData>> GachaUnitsDataManager::MakeList(int gacha_group) {
  return Where([=](auto& unit) { return unit.gacha_group == gacha_group; });
}

// The texts stay as they are: a row that comes from the cache is read again.
void GachaStepsData::AfterSetup() {
  // An empty text is not parsed at all, so without clearing first a second run would leave the old
  // entries standing.
  addition_item_data.clear();
  specified_gacha_groups_Data.clear();
  if (!addition_items.empty()) engine::FromJson(addition_items, addition_item_data);
  if (!specified_gacha_groups.empty()) engine::FromJson(specified_gacha_groups, specified_gacha_groups_Data);
}
MasterRow<GachaStepsData> GachaStepsDataManager::GetGachaStepsDataWithGroupId(int schedule_id, int step) {
  return First([=](auto& row) { return row.gacha_schedule_id == schedule_id && row.step == step; });
}

// ---- schedules

void GachaSchedulesData::AfterSetup() {
  pickup_units_data.clear();
  if (!pickup_units.empty()) engine::FromJson(pickup_units, pickup_units_data);
}
bool GachaSchedulesData::IsItemGacha() const {
  return cost_type == GachaCostType::ITEM_GACHA || cost_type == GachaCostType::ITEM_GACHA_GOAL;
}
std::string GachaSchedulesData::GetDescription() const { return Utility::WithLineBreaks(description); }

MasterRow<ItemData> GachaSchedulesData::GetCostItem() const {
  using enum ItemCategoryId;
  // TICKET, ITEM_GACHA and numbers without a name, such as 4, reach the default, where the row
  // itself names the item.
  switch (cost_type) {
    case GachaCostType::GAME_POINT: return GetCostItemData(POINT_CLUB_MONEY);
    case GachaCostType::MONEY:
    case GachaCostType::ITEM_GACHA_GOAL: return GetCostItemData(GOAL_TOKEN);
    case GachaCostType::MEDAL: return GetCostItemData(POINT_MEDAL);
    default: return ItemDataManager::Get(view_have_ticket_type);
  }
}
MasterRow<ItemData> GetCostItemData(ItemCategoryId category) {
  MasterRow<ItemData> found;
  // A personal item is taken only while nothing has been found, and a later ordinary one replaces
  // it. Personal A, ordinary B, ordinary C, personal D gives C; with personal ones alone, the
  // first stays.
  for (auto& item : ItemDataManager::GetItemListFromCategoryID(category))
    if (!found || !item->is_my_gacha_ticket) found = item;
  return found;
}

// A table names a file; nothing in its name may lead out of the folder.
static bool IsPlainName(std::string_view name) {
  // The parameter is unsigned char because std::isalnum is undefined for negative values. Dots and
  // slashes fail, so "../x" is refused.
  return !name.empty() && std::ranges::all_of(name, [](unsigned char c) { return std::isalnum(c) || c == '_' || c == '-'; });
}
std::string GachaSchedulesData::BannerPicture() const {
  if (!IsPlainName(background_image)) return "";
  return "bundles/" + background_image + "/banner" + std::to_string(background_image_assetbundle_no);
}

std::vector<GachaSchedulesDataManager::Row> GachaSchedulesDataManager::GetGachaSchedulesDatas(int tutorial_status) {
  const int first = GameConstantDataManager::Get("TUTORIAL_FIVE_GACHA_SCHEDULE_ID")->intValue;
  const int drawn = TutorialsDataManager::GetIdFromName(TutorialData::Define::V260_TUTORIAL_STATUS_PLAY_GACHA);
  auto scouts = Where([&](auto& scout) { return scout.IsOpen() && (scout.id != first || tutorial_status < drawn); });
  // Pairs compare the flag first and true is greater, so the first scout leads whatever its seq;
  // the rest follow from high to low. Seqs 5 and 9 beside a first scout with 1 give 1, 9, 5.
  std::ranges::stable_sort(scouts, std::greater(), [=](auto& scout) { return std::pair(scout->id == first, scout->seq); });
  return scouts;
}

}  // namespace game
