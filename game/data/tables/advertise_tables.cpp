#include "game/data/tables/advertise_tables.h"

#include <nlohmann/json.hpp>

#include "game/save/json_helper.h"

namespace game {

MASTER_TABLE(AdvertiseDemoDataManager, .name = "advertise_demos")
MASTER_TABLE(AdvertiseTextDataManager, .name = "advertise_texts", .by_language = true)

template <class Row> static bool IsToBeShown(const Row& row, int division_id) {
  return (row.division_id == 0 || row.division_id == division_id) && row.IsOkRegionGroup() &&
         GameTime::IsWithinTheTime(row.time_zone_type, row.start_at, row.end_at);
}

// Up to the first that isn't whole.
static std::vector<Footballers> ReadFootballers(const std::string& text) {
  std::vector<Footballers> footballers;
  const Json list = engine::ParseJson(text);
  if (!list.is_array()) return footballers;
  for (const Json& item : list) {
    Footballers footballer;
    if (!item.is_object() || !JsonHelper::FromJson(item, footballer)) break;
    footballers.push_back(footballer);
  }
  return footballers;
}

void AdvertiseDemoData::AfterSetup() {
  const std::string* columns[] = {&pc_footballer_id1, &pc_footballer_id2, &pc_footballer_id3, &pc_footballer_id4,
                                  &pc_footballer_id5, &pc_footballer_id6, &pc_footballer_id7, &pc_footballer_id8,
                                  &pc_footballer_id9, &pc_footballer_id10, &pc_footballer_id_keeper};
  for (size_t i = 0; i < pc_footballers.size(); ++i) pc_footballers[i] = ReadFootballers(*columns[i]);
}

std::vector<MasterRow<AdvertiseDemoData>> AdvertiseDemoDataManager::GetDataList(int division_id) {
  return Where([=](auto& demo) { return IsToBeShown(demo, division_id); });
}

void AdvertiseDemoDataManager::SettingUniformAvatarInfomation(UniformAvatarInfomation& worn,
                                                              const Footballers& footballer, PlayerAvatarType type) {
  constexpr int kBootsColour = 5;
  worn = {.player_type = type, .shoes_color_id = kBootsColour, .number_id = worn.number_id};
  worn.SetItem(footballer);
}

void AdvertiseTextDataManager::GetMessageDataList(int division_id, std::vector<std::string>* in_any_order,
                                                  std::vector<std::string>* in_this_order) {
  for (auto& row : Where([=](auto& row) { return IsToBeShown(row, division_id); }))
    if (auto* list = row->seq == 0 ? in_any_order : in_this_order) list->push_back(row->text);
}

}  // namespace game
