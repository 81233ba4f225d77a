#include "game/data/tables/match_tables.h"

namespace game {

MASTER_TABLE(SkillEmitPositionsDataManager, .name = "skill_emit_positions")
MASTER_TABLE(SkillEmittersDataManager, .name = "skill_emitters")
MASTER_TABLE(KeeperShotDamageLevelsDataManager, .name = "keeper_shot_damage_levels")
MASTER_TABLE(MatchStatsDataManager, .name = "match_stats")
MASTER_TABLE(MatchStatsResultDataManager, .name = "match_stats_results")
MASTER_TABLE(MatchStatsCoachResultDataManager, .name = "match_stats_coach_results")

MasterRow<SkillEmitPositionsData> SkillEmitPositionsDataManager::GetSkillEmitPositionsData(int cutscene_id,
                                                                                           std::string_view trigger) {
  return First([=](auto& position) {
    return position.finish_pattern_cutscene_id == cutscene_id && position.emit_position_trigger == trigger;
  });
}
std::vector<MasterRow<SkillEmitPositionsData>> SkillEmitPositionsDataManager::GetSkillEmitPositionsData(
    int cutscene_id, int step) {
  return Where([=](auto& position) {
    return position.finish_pattern_cutscene_id == cutscene_id && position.skill_emit_step == step;
  });
}

void SkillEmittersData::AfterSetup() {
  mPropFieldPlayerGroup1 = {group1_CB, group1_LB, group1_RB, group1_DMF, group1_CMF, group1_LWB, group1_RWB,
      group1_LM, group1_RM, group1_LAM, group1_RAM, group1_CAM, group1_SS, group1_FW, group1_LW, group1_RW, group1_CF,
      group1_ST};
  mPropFieldPlayerGroup2 = {group2_CB, group2_LB, group2_RB, group2_DMF, group2_CMF, group2_LWB, group2_RWB,
      group2_LM, group2_RM, group2_LAM, group2_RAM, group2_CAM, group2_SS, group2_FW, group2_LW, group2_RW, group2_CF,
      group2_ST};
}
std::vector<MasterRow<SkillEmittersData>> SkillEmittersDataManager::GetSkillEmittersData(int emit_position_id) {
  return Where([=](auto& emitter) { return emitter.skill_emit_position_id == emit_position_id; });
}

const KeeperShotDamageLevelsData* KeeperShotDamageLevelsData::Of(const MasterRows<KeeperShotDamageLevelsData>& rows,
                                                                 int range) {
  for (auto& row : rows) if (row.range_min <= range && range < row.range_max) return &row;
  return rows.empty() ? nullptr : range >= 1 ? rows.begin() : rows.end() - 1;
}
MasterRow<KeeperShotDamageLevelsData> KeeperShotDamageLevelsDataManager::GetDataFromRange(int range) {
  const auto rows = AllData();
  auto* row = KeeperShotDamageLevelsData::Of(rows, range);
  return row ? rows.Share(*row) : nullptr;
}

float MatchStatsDataManager::GetGradeFromID(int id, int count) {
  auto row = count >= 1 && count <= 10 ? Get(id) : nullptr;
  return row ? row->mGrade[count - 1] : 0;
}

static bool IsResult(int result) { return result >= -10 && result <= 10; }
MasterRow<MatchStatsResultData> MatchStatsResultDataManager::GetGradeFromResult(int result) {
  return IsResult(result) ? First([=](auto& row) { return row.result == result; }) : nullptr;
}
MasterRow<MatchStatsCoachResultData> MatchStatsCoachResultDataManager::GetGradeFromResult(int result) {
  return IsResult(result) ? First([=](auto& row) { return row.result == result; }) : nullptr;
}

}  // namespace game
