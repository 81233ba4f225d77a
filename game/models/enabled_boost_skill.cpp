/*
 * Gathers the nationalities of the whole team first, then tests each footballer's skills against
 * that full list.
 */
#include "game/models/enabled_boost_skill.h"

#include "game/models/owned_footballer_data.h"

namespace game {

std::vector<EnabledNationalityBoostSkill> NationalityBoostSkillDataManager::EnableNationalityBoostSkillDatas(
    bool isPlayerTeam, const std::vector<std::shared_ptr<OwnedFootballerData>>& footballers) {
  // Repeats stay in, one for each footballer with common data, so that compatriots can be counted.
  std::vector<int> nationalities;
  for (auto& footballer : footballers)
    if (footballer && footballer->commonData) nationalities.push_back(footballer->commonData->nationality_id);
  std::vector<EnabledNationalityBoostSkill> awake;
  // Two footballers with the same skill give two entries, each with its own owner.
  for (auto& footballer : footballers) {
    if (!footballer) continue;
    for (auto& skill : footballer->NationalityBoostSkills())
      if (skill->EnableTriggerNumberOfPeople(nationalities))
        awake.push_back({skill, footballer->OwnedFootballerInfo(), isPlayerTeam});
  }
  return awake;
}

}  // namespace game
