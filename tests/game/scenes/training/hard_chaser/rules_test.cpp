// Which tackles come, and what they bring.
#include "game/scenes/training/hard_chaser/rules.h"

#include <gtest/gtest.h>

#include <set>

#include "game/scenes/training/hard_chaser/gauge.h"
#include "game/team/game_random.h"
#include "tests/support/real_tables.h"

namespace game::HardChaser {

using enum GameCondition;
using GRADE = MiniGameDefine::GRADE;

TEST(ChaseRules, LeadToHarderTackles) {
  testing_support::SetUpTables();
  const Rules rules;
  GameRandom random(1);
  struct Case {
    int level;
    GRADE last;
    GameCondition now;
    std::set<GameCondition> next;
  };
  for (const auto& [level, last, now, next] : {Case{1, GRADE::MISS, DANGER, {CHANCE}}, {1, GRADE::GOOD, CHANCE, {CHANCE, NORMAL}},
                                               {3, GRADE::GREAT, NORMAL, {CHANCE, NORMAL, DANGER}}, {5, GRADE::EXELLENT, NORMAL, {DANGER}}}) {
    std::set<GameCondition> drawn;
    for (int i = 0; i < 300; ++i) {
      Tackle tackle{now};
      rules.Draw(tackle, level, last, random);
      drawn.insert(tackle.condition);
    }
    EXPECT_EQ(drawn, next) << level;
  }
  EXPECT_EQ(rules.Points(GRADE::EXELLENT), 6);
  EXPECT_EQ(std::vector({rules.ComboBonus(0), rules.ComboBonus(3), rules.ComboBonus(150)}), (std::vector{0, 1, 4}));
}

TEST(ChaseGauge, IsWorthWhatTheMarkerStandsOn) {
  EXPECT_EQ(HardChaserGauge::GradeAt(9, 0.5f), GRADE::EXELLENT);
  EXPECT_EQ(HardChaserGauge::GradeAt(9, 0.4f), GRADE::MISS);
  EXPECT_EQ(HardChaserGauge::GradeAt(3, 0.3f), GRADE::GOOD);
  EXPECT_EQ(HardChaserGauge::GradeAt(0, 1), GRADE::MISS) << "the right end";
}

}  // namespace game::HardChaser
