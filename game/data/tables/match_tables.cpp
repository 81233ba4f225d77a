/*
 * Looks up what a match needs from its tables: skill positions, keeper damage and marks. The
 * functions for damage and marks search rows that the caller hands in, not the shared table, so
 * one match can keep using the same set throughout.
 */
#include "game/data/tables/match_tables.h"

#include <algorithm>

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

void SkillEmittersData::AfterSetup() {
  // Both arrays must name the positions in the same order, since only the index tells them apart:
  // 0 is CB and 17 is ST in either group.
  mPropFieldPlayerGroup1 = {group1_CB, group1_LB, group1_RB, group1_DMF, group1_CMF, group1_LWB, group1_RWB,
      group1_LM, group1_RM, group1_LAM, group1_RAM, group1_CAM, group1_SS, group1_FW, group1_LW, group1_RW, group1_CF,
      group1_ST};
  mPropFieldPlayerGroup2 = {group2_CB, group2_LB, group2_RB, group2_DMF, group2_CMF, group2_LWB, group2_RWB,
      group2_LM, group2_RM, group2_LAM, group2_RAM, group2_CAM, group2_SS, group2_FW, group2_LW, group2_RW, group2_CF,
      group2_ST};
}

const KeeperShotDamageLevelsData* KeeperShotDamageLevelsDataManager::GetDataFromRange(
    const MasterRows<KeeperShotDamageLevelsData>& rows, int range) {
  // The upper end is excluded, so with rows 0 to 10 and 10 to 20 a range of 10 finds the second. A
  // value in a gap between rows falls through to the first or last row as well; only an empty
  // table gives null.
  for (auto& row : rows) if (row.range_min <= range && range < row.range_max) return &row;
  return rows.empty() ? nullptr : range >= 1 ? rows.begin() : rows.end() - 1;
}

float MatchStatsDataManager::GetGradeFromID(const MasterRows<MatchStatsData>& rows, int id, int count) {
  // The count is checked before it becomes an index: 1 reads mGrade[0] and 10 reads mGrade[9],
  // while 11 gives 0 and not the tenth mark.
  auto* row = count >= 1 && count <= 10 ? rows.Find(id) : nullptr;
  return row ? row->mGrade[count - 1] : 0;
}

template <class T> static const T* FindResult(const MasterRows<T>& rows, int result) {
  auto* row = std::ranges::find(rows, result, &T::result);
  return row == rows.end() || std::abs(result) > 10 ? nullptr : row;
}
const MatchStatsResultData* MatchStatsResultDataManager::GetGradeFromResult(const MasterRows<MatchStatsResultData>& rows,
                                                                            int result) {
  return FindResult(rows, result);
}
const MatchStatsCoachResultData* MatchStatsCoachResultDataManager::GetGradeFromResult(
    const MasterRows<MatchStatsCoachResultData>& rows, int result) {
  return FindResult(rows, result);
}

}  // namespace game
