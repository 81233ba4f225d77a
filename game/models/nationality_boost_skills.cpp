#include "game/models/nationality_boost_skills.h"

#include <algorithm>

#include "engine/core/json.h"
#include "game/models/owned_footballer_data.h"

namespace game {

MASTER_TABLE(NationalityBoostSkillDataManager, .name = "nationality_boost_skills")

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
std::vector<EnabledNationalityBoostSkill> NationalityBoostSkillDataManager::EnableNationalityBoostSkillDatas(
    bool isPlayerTeam, const std::vector<std::shared_ptr<OwnedFootballerData>>& footballers) {
  std::vector<int> nationalities;
  for (auto& footballer : footballers)
    if (footballer && footballer->commonData) nationalities.push_back(footballer->commonData->nationality_id);
  std::vector<EnabledNationalityBoostSkill> awake;
  for (auto& footballer : footballers) {
    if (!footballer) continue;
    for (auto& skill : footballer->NationalityBoostSkills())
      if (skill->EnableTriggerNumberOfPeople(nationalities))
        awake.push_back({skill, footballer->OwnedFootballerInfo(), nullptr, isPlayerTeam});
  }
  return awake;
}

}  // namespace game
