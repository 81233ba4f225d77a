#pragma once
// What decides and judges a match: where skills show and what they do there, what a shot costs the keeper, and the
// marks for what everybody did. Matches look things up in rows that stay as they were at kick-off.
#include <array>

#include "game/data/manager_base.h"

namespace game {

// A moment of a match scene in which skills can show.
struct SkillEmitPositionsData : DataBasis {
  int id = 0, finish_pattern_cutscene_id = 0, skill_emit_step = 0;
  std::string emit_position_trigger;   // its name in the scene
  FIELDS(id, finish_pattern_cutscene_id, skill_emit_step, emit_position_trigger)
};
class SkillEmitPositionsDataManager : public ManagerBase<SkillEmitPositionsDataManager, SkillEmitPositionsData> {
 public:
  SkillEmitPositionsDataManager();
  static MasterRow<SkillEmitPositionsData> GetSkillEmitPositionsData(int cutscene_id, std::string_view trigger);
  static MasterRow<SkillEmitPositionsData> GetSkillEmitPositionsDataFromPositionID(int id) { return Get(id); }
};

// What skills of one logic do at such a moment, and whose: a column for each position on the field.
struct SkillEmittersData : DataBasis {
  static constexpr int PROP_TYPE_BASE = 10, PROP_TYPE_KICK = 10, PROP_TYPE_HEAD = 20;
  static constexpr int kFieldPositions = 18;   // from CB to ST

  int id = 0, skill_logic_id = 0, skill_emit_position_id = 0;
  int vs_keeper_priority = 0, intensity = 0, possibility_scale = 0, effect_ball = 0, effect_player = 0;
  int prop_type = 0, prop_lead_to_shot = 0, prop_avoid_damage = 0, prop_give_damage = 0, prop_intercept = 0;
  int prop_continuous_to = 0, prop_continuous_from = 0;   // emitters that follow one another
  std::string prop_move_trigger;
  // 1: shows his own skill
  int group1_GK = 0, group1_CB = 0, group1_LB = 0, group1_RB = 0, group1_DMF = 0, group1_CMF = 0, group1_LWB = 0;
  int group1_RWB = 0, group1_LM = 0, group1_RM = 0, group1_LAM = 0, group1_RAM = 0, group1_CAM = 0;
  int group1_SS = 0, group1_FW = 0, group1_LW = 0, group1_RW = 0, group1_CF = 0, group1_ST = 0;
  // 1: shows it for a teammate
  int group2_GK = 0, group2_CB = 0, group2_LB = 0, group2_RB = 0, group2_DMF = 0, group2_CMF = 0, group2_LWB = 0;
  int group2_RWB = 0, group2_LM = 0, group2_RM = 0, group2_LAM = 0, group2_RAM = 0, group2_CAM = 0;
  int group2_SS = 0, group2_FW = 0, group2_LW = 0, group2_RW = 0, group2_CF = 0, group2_ST = 0;
  FIELDS(id, skill_logic_id, skill_emit_position_id, vs_keeper_priority, intensity, possibility_scale, effect_ball,
         effect_player, prop_type, prop_lead_to_shot, prop_avoid_damage, prop_give_damage, prop_intercept,
         prop_continuous_to, prop_continuous_from, prop_move_trigger, group1_GK, group1_CB, group1_LB, group1_RB,
         group1_DMF, group1_CMF, group1_LWB, group1_RWB, group1_LM, group1_RM, group1_LAM, group1_RAM, group1_CAM,
         group1_SS, group1_FW, group1_LW, group1_RW, group1_CF, group1_ST, group2_GK, group2_CB, group2_LB, group2_RB,
         group2_DMF, group2_CMF, group2_LWB, group2_RWB, group2_LM, group2_RM, group2_LAM, group2_RAM, group2_CAM,
         group2_SS, group2_FW, group2_LW, group2_RW, group2_CF, group2_ST)

  std::array<int, kFieldPositions> mPropFieldPlayerGroup1{}, mPropFieldPlayerGroup2{};   // those without the keeper's
  void AfterSetup();
};
class SkillEmittersDataManager : public ManagerBase<SkillEmittersDataManager, SkillEmittersData> {
 public:
  SkillEmittersDataManager();
  static MasterRow<SkillEmittersData> GetSkillEmittersDataFromID(int id) { return Get(id); }
};

struct KeeperShotDamageLevelsData : DataBasis {
  int id = 0, range_min = 0, range_max = 0;   // up to below range_max
  int damage_min = 0, damage_max = 0;
  FIELDS(id, range_min, range_max, damage_min, damage_max)
};
class KeeperShotDamageLevelsDataManager
    : public ManagerBase<KeeperShotDamageLevelsDataManager, KeeperShotDamageLevelsData> {
 public:
  KeeperShotDamageLevelsDataManager();
  // Beyond all ranges the first row, or for 0 and less the last one.
  static const KeeperShotDamageLevelsData* GetDataFromRange(const MasterRows<KeeperShotDamageLevelsData>& rows, int range);
};

// ---- marks

// For having done something so many times.
struct MatchStatsData : DataBasis {
  int id = 0;
  float count_1 = 0, count_2 = 0, count_3 = 0, count_4 = 0, count_5 = 0;
  float count_6 = 0, count_7 = 0, count_8 = 0, count_9 = 0, count_10 = 0;
  FIELDS(id, count_1, count_2, count_3, count_4, count_5, count_6, count_7, count_8, count_9, count_10)

  std::array<float, 10> mGrade{};
  void AfterSetup() {
    mGrade = {count_1, count_2, count_3, count_4, count_5, count_6, count_7, count_8, count_9, count_10};
  }
};
class MatchStatsDataManager : public ManagerBase<MatchStatsDataManager, MatchStatsData> {
 public:
  MatchStatsDataManager();
  static float GetGradeFromID(const MasterRows<MatchStatsData>& rows, int id, int count);   // 0 unless the count is 1 to 10
};

// For the match's result: goals scored less goals conceded, from -10 to 10.
struct MatchStatsResultData : DataBasis {
  int id = 0, result = 0;
  float add_value = 0, min = 0, max = 0;
  FIELDS(id, result, add_value, min, max)
};
class MatchStatsResultDataManager : public ManagerBase<MatchStatsResultDataManager, MatchStatsResultData> {
 public:
  MatchStatsResultDataManager();
  static const MatchStatsResultData* GetGradeFromResult(const MasterRows<MatchStatsResultData>& rows, int result);
};
struct MatchStatsCoachResultData : MatchStatsResultData {};
class MatchStatsCoachResultDataManager
    : public ManagerBase<MatchStatsCoachResultDataManager, MatchStatsCoachResultData> {
 public:
  MatchStatsCoachResultDataManager();
  static const MatchStatsCoachResultData* GetGradeFromResult(const MasterRows<MatchStatsCoachResultData>& rows, int result);
};

}  // namespace game
