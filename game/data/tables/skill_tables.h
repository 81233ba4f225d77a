#pragma once
// What footballers can learn: skills with a row for each level, habits, tactics, and how all
// of it is described.
#include <optional>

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

  bool IsFieldPlayerSkill() const { return skill_type == 1; }
  bool IsGoalKeeperSkill() const { return skill_type == 2; }
  std::string ActivateRateStr() const;        // how often it shows, in words
  std::optional<int> IconType() const;        // none: it belongs to no tier
  std::optional<int> OverwriteCost() const;   // of having another written over it; none: it can't be
};
class SkillDataManager : public ManagerBase<SkillDataManager, SkillData> {
 public:
  SkillDataManager();
  using ManagerBase::Get;
  static MasterRow<SkillData> Get(int skill_id, int level);   // the first such row in table order
  static MasterRow<SkillData> GetFromSkillIdAndLevel(int skill_id, int level) { return Get(skill_id * 100 + level); }
  static std::vector<MasterRow<SkillData>> MakeList(int skill_id);
};

struct TacticsSkillData : DataBasis {
  enum class TriggerTacticsType : int32_t { INVALID, COUNTER, POSSESSION, CENTER_ATTACK, SIDE_ATTACK };
  enum class TriggerAttackTurnType : int32_t { OFFENCE = 1, DEFENCE };
  enum class TargetTeamType : int32_t { MY_TEAM = 1, OPPONENT_TEAM };
  enum class EffectType : int32_t { SKILL_RATIO_ADD = 1, SKILL_RATIO_SUB };   // to or from the skills' chances
  int id = 0, skill_primary_id = 0;   // the skill that it belongs to
  TriggerTacticsType trigger_tactics_type{};
  TriggerAttackTurnType trigger_attack_turn_type{};
  TargetTeamType target_team_type{};
  EffectType effect_type{};
  int gain = 0;
  FIELDS(id, skill_primary_id, trigger_tactics_type, trigger_attack_turn_type, target_team_type, effect_type, gain)
};
class TacticsSkillDataManager : public ManagerBase<TacticsSkillDataManager, TacticsSkillData> {
 public:
  TacticsSkillDataManager();
  static std::vector<MasterRow<TacticsSkillData>> FindData(int skill_id);
};

// ---- habits: what a footballer brings to his team without doing anything

struct PassiveSkillData : DataBasis {
  enum class TargetTeamType : int32_t { INVALID, MY_TEAM, OPPONENT_TEAM };
  int id = 0;
  std::string name, short_name;
  int passive_skill_pattern_id = 0;   // when it works and for whom; habits with the same one are one habit
  int gain = 0;                       // percent: above 100 it helps
  int skill_text_id = 0;
  TargetTeamType target_team_type{};
  FIELDS(id, name, short_name, passive_skill_pattern_id, gain, skill_text_id, target_team_type)
};
class PassiveSkillDataManager : public ManagerBase<PassiveSkillDataManager, PassiveSkillData> {
 public:
  PassiveSkillDataManager();
};

struct PassiveSkillPatternData : DataBasis {
  enum class TRIGGER_TYPE : int32_t { FORMATION, FORMATION_TYPE, SUBSTITUTION, SUBSTITUTION_ON_GOAL_DIFF };
  int id = 0;
  TRIGGER_TYPE trigger_type{};
  int trigger_if = 0;   // the formation, the condition about formations, or the goals ahead
  int apply_oneself = 0, apply_fw = 0, apply_mf = 0, apply_df = 0, apply_gk = 0;   // 1: for these
  FIELDS(id, trigger_type, trigger_if, apply_oneself, apply_fw, apply_mf, apply_df, apply_gk)
};
class PassiveSkillPatternDataManager : public ManagerBase<PassiveSkillPatternDataManager, PassiveSkillPatternData> {
 public:
  PassiveSkillPatternDataManager();
};

// ---- descriptions

struct SkillTextsData : DataBasis {
  int id = 0;
  std::string name, text;
  int seq = 0;   // its place in the catalogue, and what rows are found by
  FIELDS(id, name, text, seq)
  void AfterSetup();
};
class SkillTextsDataManager : public ManagerBase<SkillTextsDataManager, SkillTextsData> {
 public:
  SkillTextsDataManager();
  static std::vector<MasterRow<SkillTextsData>> SortedAllDataToArray();   // as the catalogue shows them
  static int GetSkillTextsCount() { return AllData().size(); }
  static int IndexToSkillID(int index);                                   // in that order; 0 beyond the ends
  static MasterRow<SkillTextsData> GetSkillTextsData(int id);
  static std::string GetSkillName(int id);                                // empty for an unknown one
  static std::string GetSkillText(int id);
};

struct SkillLogicIdData : DataBasis {
  int id = 0, seq = 0;
  std::string name;
  FIELDS(id, seq, name)
};
class SkillLogicIdDataManager : public ManagerBase<SkillLogicIdDataManager, SkillLogicIdData> {
 public:
  SkillLogicIdDataManager();
  static int GetSeqFromID(int logic_id);   // 0 for an unknown one
};

// ---- what it costs to have a skill written over another

struct SkillTierCostData : DataBasis {
  int id = 0, tier_id = 0, level = 0, cost = 0;
  FIELDS(id, tier_id, level, cost)
};
class SkillTierCostDataManager : public ManagerBase<SkillTierCostDataManager, SkillTierCostData> {
 public:
  SkillTierCostDataManager();
};

struct SkillTierData : DataBasis {
  int id = 0, skill_id = 0, tier_id = 0, icon_type = 0;
  FIELDS(id, skill_id, tier_id, icon_type)
  MasterRow<SkillTierCostData> Cost(int level) const;
};
class SkillTierDataManager : public ManagerBase<SkillTierDataManager, SkillTierData> {
 public:
  SkillTierDataManager();
};

}  // namespace game
