/*
 * Checks the lookups that a match makes in its tables: damage to keepers by range, grades by count
 * or result, and skills by cutscene and step. Small tables written here pin the edges of ranges
 * and the answers for unknown keys. The real skill tables are then handed to a Playbook, which
 * must find the same rows.
 */
#include <gtest/gtest.h>

#include "engine/device/files.h"
#include "game/data/tables/match_tables.h"
#include "game/team/rules.h"
#include "tests/support/real_tables.h"

using namespace game;

namespace {

struct MatchTables : testing::Test {
  engine::TemporaryFolder device;
};

TEST_F(MatchTables, SayWhatAShotCostsTheKeeper) {
  auto damage = [](int range) {
    auto* row = KeeperShotDamageLevelsDataManager::GetDataFromRange(KeeperShotDamageLevelsDataManager::AllData(), range);
    return row ? row->damage_min : -1;
  };
  // Asked before Setup, while the table is still empty: there is no row then, which the lambda
  // turns into -1.
  EXPECT_EQ(damage(5), -1);
  KeeperShotDamageLevelsDataManager::Instance().Setup(
      "id,range_min,range_max,damage_min,damage_max\n1,0,10,100,101\n2,10,20,200,201\n", 1);
  // A range includes its lower end but not its upper, so 9 is in the first row and 10 in the
  // second. Numbers outside get a row as well: 20 and 25 the first, and -3 the last.
  const std::pair<int, int> cases[] = {{0, 100}, {9, 100}, {10, 200}, {20, 100}, {25, 100}, {-3, 200}};
  for (auto [range, expected] : cases) EXPECT_EQ(damage(range), expected) << range;
}

TEST_F(MatchTables, MarkWhatWasDoneAndHowItEnded) {
  MatchStatsDataManager::Instance().Setup(
      "id,count_1,count_2,count_3,count_4,count_5,count_6,count_7,count_8,count_9,count_10\n"
      "7,1.5,2,3,4,5,6,7,8,9,10.5\n", 1);
  // Counts 1 to 10 pick the column. A count of 0 or 11, or an id without a row, gives 0.
  const std::tuple<int, int, float> cases[] = {{7, 1, 1.5f}, {7, 10, 10.5f}, {7, 0, 0}, {7, 11, 0}, {8, 1, 0}};
  const auto stats = MatchStatsDataManager::AllData();
  for (auto [id, count, expected] : cases) EXPECT_EQ(MatchStatsDataManager::GetGradeFromID(stats, id, count), expected);

  MatchStatsCoachResultDataManager::Instance().Setup("id,result,add_value,min,max\n1,-11,1,0,0\n2,-10,2,0,0\n", 1);
  const auto results = MatchStatsCoachResultDataManager::AllData();
  EXPECT_EQ(MatchStatsCoachResultDataManager::GetGradeFromResult(results, -10)->add_value, 2);
  // The table has a row for -11, yet the lookup gives none, just as for 3, which has no row.
  EXPECT_FALSE(MatchStatsCoachResultDataManager::GetGradeFromResult(results, -11));
  EXPECT_FALSE(MatchStatsCoachResultDataManager::GetGradeFromResult(results, 3));
}

TEST_F(MatchTables, ShowSkillsWhereTheSceneHasATriggerForThem) {
  testing_support::SetUpTables({"skill_emit_positions", "skill_emitters"});
  auto position = SkillEmitPositionsDataManager::GetSkillEmitPositionsData(14, "Skill_Offense1");
  ASSERT_TRUE(position);
  // The case of a trigger's name matters.
  EXPECT_FALSE(SkillEmitPositionsDataManager::GetSkillEmitPositionsData(14, "skill_offense1"));
  RuleTables tables;
  tables.skill_emit_positions = SkillEmitPositionsDataManager::AllData();
  tables.skill_emitters = SkillEmittersDataManager::AllData();
  const Playbook playbook(tables);
  EXPECT_EQ(playbook.GetSkillEmitPositionsData(14, position->skill_emit_step)->finish_pattern_cutscene_id, 14);
  const auto emitters = playbook.GetSkillEmittersData(14, position->skill_emit_step);
  ASSERT_FALSE(emitters.empty());
  for (auto* emitter : emitters) {
    // The named columns can also be read as a list by position. Checking both ends and index 3
    // shows a change in that order.
    EXPECT_EQ(emitter->mPropFieldPlayerGroup1.front(), emitter->group1_CB);
    EXPECT_EQ(emitter->mPropFieldPlayerGroup1.back(), emitter->group1_ST);
    EXPECT_EQ(emitter->mPropFieldPlayerGroup2[3], emitter->group2_DMF);
  }
}

}  // namespace
