#include "game/scenes/formation/tactics/skills_in_force.h"

#include <algorithm>

namespace game {

using Target = PassiveSkillData::TargetTeamType;

// Goes through all pairs in order; whoever is overridden takes no further part, and leaves the list.
template <class Skill, class F> static void Resolve(std::vector<Skill>& skills, F overrides) {
  for (Skill& a : skills)
    for (Skill& b : skills)
      if (&a != &b && a.enable && b.enable && overrides(a, b)) b.enable = false;
  std::erase_if(skills, [](auto& skill) { return !skill.enable; });
}

// Those for the own side gain the more the higher they are, those against the other one the lower.
static bool IsAsGood(const EnabledPassiveSkill& a, const EnabledPassiveSkill& b) {
  const int more = a.passiveSkill->gain - b.passiveSkill->gain;
  if (more == 0) return b.trigger_type >= a.trigger_type;
  return (more > 0) == (a.passiveSkill->target_team_type == Target::MY_TEAM);
}
std::vector<EnabledPassiveSkill> InForce(std::vector<EnabledPassiveSkill> habits) {
  std::erase_if(habits, [](auto& habit) { return !habit.enable || habit.passiveSkill->target_team_type == Target::INVALID; });
  Resolve(habits, [](EnabledPassiveSkill& a, const EnabledPassiveSkill& b) {
    const bool is_same_matter = a.passiveSkill->target_team_type == b.passiveSkill->target_team_type &&
                                a.applicablePositionId > 0 && a.applicablePositionId == b.applicablePositionId;
    const bool is_overridden = is_same_matter && (a.passiveSkill->id == b.passiveSkill->id || IsAsGood(a, b));
    a.duplicateCnt += is_overridden;
    return is_overridden;
  });
  std::ranges::stable_sort(habits, {}, [](auto& habit) {
    return std::tuple(habit.passiveSkill->target_team_type, habit.applicablePositionId, -habit.passiveSkill->gain, habit.passiveSkill->id);
  });
  return habits;
}

std::vector<EnabledNationalityBoostSkill> InForce(std::vector<EnabledNationalityBoostSkill> friendships) {
  Resolve(friendships, [](EnabledNationalityBoostSkill& a, const EnabledNationalityBoostSkill& b) {
    const auto &mine = *a.mNationalityBoostSkillData, &other = *b.mNationalityBoostSkillData;
    const bool is_overridden = mine.skill_primary_id == other.skill_primary_id && mine.gain >= other.gain;
    a.duplicateCnt += is_overridden && (a.player != b.player || a.mOwnedFootballerInfo != b.mOwnedFootballerInfo);
    return is_overridden;
  });
  std::ranges::stable_sort(friendships, {}, [](auto& friendship) {
    return std::pair(-friendship.mNationalityBoostSkillData->gain, friendship.mNationalityBoostSkillData->id);
  });
  return friendships;
}

}  // namespace game
