/*
 * Checks and completes the rows of club levels once they are set up, keeps the lowest and highest
 * level, and searches the nationalities by region, by flag or by whether they have areas.
 */
#include "game/data/tables/club_tables.h"

#include <algorithm>
#include <stdexcept>

#include "game/data/tables/small_tables.h"

namespace game {

MASTER_TABLE(ClubLevelDataManager, .name = "club_levels")
MASTER_TABLE(NationalityDataManager, .name = "nationalities", .by_language = true)

void ClubLevelData::AfterSetup() {
  if (id != level)
    throw std::runtime_error("not match id=" + std::to_string(id) + " level=" + std::to_string(level));
  levelup_award_item_list = ReadAwardItems(levelup_award_items);
}
void ClubLevelDataManager::AfterSetup() {
  // Starting from the far ends lets the first row replace both values, and a second setup forgets
  // the old rows. An empty table leaves the minimum above the maximum.
  m_levelMax = 0;
  m_levelMin = INT32_MAX;
  const auto rows = HeldRows();
  for (auto& row : rows) {
    m_levelMax = std::max(m_levelMax, row.level);
    m_levelMin = std::min(m_levelMin, row.level);
  }
}

int NationalityDataManager::GetRegionId(int nationality_id) {
  auto nationality = Get(nationality_id);
  return nationality ? nationality->region_id : -1;
}
std::vector<MasterRow<NationalityData>> NationalityDataManager::MakeRegistrationList() {
  // A nationality without a single area is left out.
  return Where([](auto& row) { return !AreaDataManager::MakeList(row.id).empty(); });
}
std::vector<MasterRow<NationalityData>> NationalityDataManager::MakeChoiceList() {
  return Where([](auto& row) { return row.choice_flag == 1; });
}
std::vector<MasterRow<NationalityData>> NationalityDataManager::GetArrayFromRegionId(int region_id) {
  return Where([=](auto& row) { return row.region_id == region_id; });
}

}  // namespace game
