#pragma once
// What footballers have learnt: a row for each level of a skill.
#include "game/data/manager_base.h"

namespace game {

struct SkillData : DataBasis {
  int id = 0;               // skill_id * 100 + level
  int skill_id = 0, level = 0, next_skill_id = 0;
  std::string name, short_name;
  int possibility = 0;
  int skill_logic_id = 0;   // skills of the same logic are one skill to a footballer
  int skill_type = 0;       // 1: a field player's; 2: a keeper's
  int item_id = 0, seq = 0, skill_text_id = 0;
  FIELDS(id, skill_id, level, next_skill_id, name, short_name, possibility, skill_logic_id, skill_type, item_id, seq,
         skill_text_id)
};
class SkillDataManager : public ManagerBase<SkillDataManager, SkillData> {
 public:
  SkillDataManager() : ManagerBase({.name = "skills", .by_language = true}) {}
  using ManagerBase::Get;
  static MasterRow<SkillData> Get(int skill_id, int level);   // the first such row in table order
  static MasterRow<SkillData> GetFromSkillIdAndLevel(int skill_id, int level) { return Get(skill_id * 100 + level); }
  static std::vector<MasterRow<SkillData>> MakeList(int skill_id);
};

struct TacticsSkillData : DataBasis {
  int id = 0, skill_primary_id = 0;   // the skill that it belongs to
  int trigger_tactics_type = 0;       // 1: counter, 2: possession, 3: through the centre, 4: along the wings
  int trigger_attack_turn_type = 0;   // 1: in attack, 2: in defence
  int target_team_type = 0;           // 1: the own team, 2: the other one
  int effect_type = 0;                // 1: adds to the skills' chances, 2: takes from them
  int gain = 0;
  FIELDS(id, skill_primary_id, trigger_tactics_type, trigger_attack_turn_type, target_team_type, effect_type, gain)
};
class TacticsSkillDataManager : public ManagerBase<TacticsSkillDataManager, TacticsSkillData> {
 public:
  TacticsSkillDataManager() : ManagerBase({.name = "tactics_skills"}) {}
  static std::vector<MasterRow<TacticsSkillData>> FindData(int skill_id);
};

}  // namespace game
