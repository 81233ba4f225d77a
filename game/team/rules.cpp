#include "game/team/rules.h"

namespace game {

Rules::Rules(RuleTables tables, const GameConstants& game, const MatchConstants& match)
    : RuleTables(std::move(tables)), GameConstants(game), MatchConstants(match),
      growth_{pc_footballers, footballer_levels, limit_breaks, NEW_LOGIC_FOOTBALLER_ID}, playbook_(*this) {}

const NationalityBoostSkillData* Rules::Friendship(int skill_row_id) const {
  auto* skill = skills.Find(skill_row_id);
  return skill ? nationality_boost_skills.Find(skill->skill_id) : nullptr;
}

}  // namespace game
