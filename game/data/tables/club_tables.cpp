#include "game/data/tables/club_tables.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/json.h"
#include "game/data/tables/small_tables.h"

namespace game {

MASTER_TABLE(ClubLevelDataManager, .name = "club_levels")
MASTER_TABLE(NationalityDataManager, .name = "nationalities", .by_language = true)
MASTER_TABLE(NationalityBoostSkillDataManager, .name = "nationality_boost_skills")

void ClubLevelData::AfterSetup() {
  if (id != level)
    throw std::runtime_error("not match id=" + std::to_string(id) + " level=" + std::to_string(level));
  levelup_award_item_list = ReadAwardItems(levelup_award_items);
}
void ClubLevelDataManager::AfterSetup() {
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
  return Where([](auto& row) { return !AreaDataManager::MakeList(row.id).empty(); });
}
std::vector<MasterRow<NationalityData>> NationalityDataManager::MakeChoiceList() {
  return Where([](auto& row) { return row.choice_flag == 1; });
}
std::vector<MasterRow<NationalityData>> NationalityDataManager::GetArrayFromRegionId(int region_id) {
  return Where([=](auto& row) { return row.region_id == region_id; });
}

void NationalityBoostSkillData::AfterSetup() {
  TriggerNationalityIdList.clear();
  engine::FromJson(trigger_nationality_ids, TriggerNationalityIdList);
}
bool NationalityBoostSkillData::EnableTriggerNumberOfPeople(const std::vector<int>& nationality_ids) const {
  int people = 0;
  for (int id : nationality_ids)
    people += std::count(TriggerNationalityIdList.begin(), TriggerNationalityIdList.end(), id);
  return people >= trigger_number_of_people;
}
std::vector<MasterRow<NationalityBoostSkillData>> NationalityBoostSkillDataManager::FindData(int skill_id) {
  return Where([=](auto& row) { return row.skill_primary_id == skill_id; });
}
bool NationalityBoostSkillDataManager::IsSameKindSkill(int id, int other_id) {
  auto one = Get(id), other = Get(other_id);
  return one && other && one->skill_primary_id == other->skill_primary_id;
}

}  // namespace game
