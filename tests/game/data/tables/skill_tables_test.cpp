/*
 * Asks into which slot a footballer can take the skill of a ball, and checks the tables of skills,
 * texts and costs around it. In the tests with made-up skills, Slot loads a single ball and
 * returns the slot together with the slot whose skill would be replaced, or 0. A negative slot is
 * a reason for refusal. What the footballer has learnt and what he was born with both count, so
 * the tests change these two and ask again.
 */
#include <gtest/gtest.h>

#include "engine/device/files.h"
#include "game/data/tables/skill_tables.h"
#include "game/models/owned_footballer_data.h"
#include "game/models/skill_balls.h"
#include "tests/support/real_tables.h"

using namespace game;

namespace {

struct Skills : testing::Test {
  engine::TemporaryFolder device;
  void SetUp() override { testing_support::SetUpTables({"game_constants"}); }
};

// Skills 1 to 4 have logic 1 to 4, and two levels each: 101 and 102, 201 and 202, ...
struct SkillBalls : Skills {
  OwnedFootballerData owned;
  std::shared_ptr<PcFootballerData> innate = std::make_shared<PcFootballerData>();
  void SetUp() override {
    Skills::SetUp();
    std::string skills =
        "id,skill_id,level,next_skill_id,name,short_name,possibility,skill_logic_id,skill_type,item_id,skill_text_id,"
        "seq\n";
    // Skill 2 at level 1 becomes the row 201,2,1,0,,,0,2,1,0,0,0.
    for (int skill = 1; skill <= 4; ++skill)
      for (int level = 1; level <= 2; ++level)
        skills += std::to_string(skill * 100 + level) + "," + std::to_string(skill) + "," + std::to_string(level) +
                  ",0,,,0," + std::to_string(skill) + ",1,0,0,0\n";
    ASSERT_TRUE(SkillDataManager::Instance().Setup(skills, 1));
    // Habits 11 and 12 have the same pattern, 12 with the larger gain; 21 has another pattern.
    ASSERT_TRUE(PassiveSkillDataManager::Instance().Setup(
        "id,name,short_name,passive_skill_pattern_id,gain,skill_text_id,target_team_type\n"
        "11,,,1,104,0,1\n12,,,1,106,0,1\n21,,,2,105,0,1\n", 1));
    innate->id = owned.footballer_id = 50;
    innate->position_id = FootballerPositionType::FW;
    // Both point to one object, so what a test changes in innate later is seen through owned as
    // well.
    owned.commonData = innate;
  }
  // "slot, override" of a ball with this skill.
  std::pair<int, int> Slot(int type, int skill, int usual_slot = 1) {
    EXPECT_TRUE(SkillBallDataManager::Instance().Setup(
        "id,item_id,skill_primary_id,footballer_id,skill_ball_type,normal_slot_no\n1,4001," + std::to_string(skill) +
        ",50," + std::to_string(type) + "," + std::to_string(usual_slot) + "\n", 1));
    // No test expects 99, so a call that forgets to set the override is noticed.
    int override_slot = 99;
    int slot = SkillBallDataManager::CheckSkillBallUseableSlot(4001, &owned, override_slot);
    return {slot, override_slot};
  }
};
using Slots = std::pair<int, int>;
// These numbers go into the column skill_ball_type, from Normal as 1 to Boost as 5.
enum { Normal = 1, Setplay, Passive, Tactics, Boost };

TEST_F(SkillBalls, GoWhereTheSkillIsOrWasBornOrBelongs) {
  EXPECT_EQ(Slot(Normal, 102, 3), Slots(3, 0));
  owned.skill_id2 = 101;
  // Skill 1 is already in slot 2 at level 1, so level 2 goes there instead of to the ball's usual
  // slot 3. The ball for level 1 brings nothing new and gets -2.
  EXPECT_EQ(Slot(Normal, 102, 3), Slots(2, 2));
  EXPECT_EQ(Slot(Normal, 101, 3), Slots(-2, 2));
  innate->skill_id3 = 201;
  EXPECT_EQ(Slot(Normal, 202), Slots(3, 3));
  EXPECT_EQ(Slot(Normal, 201), Slots(-2, 3));
  // A usual slot of -1 refuses the ball even though slot 3 holds a lower level of its skill.
  EXPECT_EQ(Slot(Normal, 202, -1), Slots(-1, 0));
}

TEST_F(SkillBalls, HaveSlotsOfTheirOwnForSetPlaysAndHabits) {
  innate->position_id = FootballerPositionType::GK;   // keepers take free kicks too
  EXPECT_EQ(Slot(Setplay, 101), Slots(4, 0));
  owned.setplay_skill_id = 101;
  innate->setplay_skill_id = 301;
  EXPECT_EQ(Slot(Setplay, 102), Slots(4, 4));
  EXPECT_EQ(Slot(Setplay, 101), Slots(-2, 4));
  // The inborn level counts too: with 102 inborn, the ball for 102 is refused although only 101
  // was learnt.
  innate->setplay_skill_id = 102;
  EXPECT_EQ(Slot(Setplay, 102), Slots(-2, 4));

  owned.passive_skill_id = 11;
  // The same pattern with a larger gain replaces the habit. Habit 21 has another pattern, so it
  // gets slot 5 with no override.
  EXPECT_EQ(Slot(Passive, 12), Slots(5, 5));
  EXPECT_EQ(Slot(Passive, 11), Slots(-2, 5));
  EXPECT_EQ(Slot(Passive, 21), Slots(5, 0));
}

TEST_F(SkillBalls, TeachTacticsAndFriendshipsOnce) {
  owned.skill_id3 = 101;
  owned.setplay_skill_id = 201;
  // Having the skill at any level is enough for a refusal here, where a Normal ball would raise
  // the level.
  EXPECT_EQ(Slot(Tactics, 102, 2), Slots(-4, 0));
  // The set play 201 doesn't stop a Tactics ball for 202, but the same ball as Boost is refused.
  EXPECT_EQ(Slot(Tactics, 202, 2), Slots(2, 0));
  EXPECT_EQ(Slot(Boost, 202, 2), Slots(-4, 0));
}

TEST_F(SkillBalls, AreOfNoUseForTheWrongFootballerOrWithoutASkill) {
  // No table has a skill 999, so the kind of ball makes no difference.
  for (int type : std::array<int, 4>{Normal, Setplay, Passive, 9}) EXPECT_EQ(Slot(type, 999), Slots(-1, 0)) << type;
  EXPECT_EQ(Slot(9, 101), Slots(-1, 0));
  innate->position_id = FootballerPositionType::GK;
  // A goalkeeper gets -3 for a Normal ball, while set plays are open to him above.
  EXPECT_EQ(Slot(Normal, 101), Slots(-3, 0));
  // The ball is for footballer 50, so 51 can't use it.
  owned.footballer_id = 51;
  EXPECT_EQ(Slot(Setplay, 101), Slots(-1, 0));
  int slot;
  EXPECT_EQ(SkillBallDataManager::CheckSkillBallUseableSlot(4001, nullptr, slot), -1);
}

TEST_F(Skills, CanBeLearntFromEveryBallOfTheGame) {
  testing_support::SetUpTables({"skills", "passive_skills", "skill_balls", "pc_footballers"});
  const auto balls = SkillBallDataManager::AllData();
  ASSERT_FALSE(balls.empty());
  for (auto& ball : balls) {
    OwnedFootballerData owned;
    owned.footballer_id = ball.footballer_id;
    // The footballer is as the table has him, with nothing learnt yet, so there must be a slot for
    // each ball.
    owned.commonData = PcFootballerDataManager::GetPcFootBaller(ball.footballer_id);
    int override_slot;
    EXPECT_GT(SkillBallDataManager::CheckSkillBallUseableSlot(ball.item_id, &owned, override_slot), 0) << ball.id;
    // Kind, skill and footballer together must lead back to the same ball; two balls alike in all
    // three would fail.
    EXPECT_EQ(SkillBallDataManager::GetFromSkillID(ball.IsPassiveSkillBall(), ball.skill_primary_id,
                                                   ball.footballer_id)->id, ball.id);
  }
}

TEST_F(Skills, AreListedAsTheCatalogueHasThem) {
  ASSERT_TRUE(SkillTextsDataManager::Instance().Setup("id,name,text,seq\n10,Ten,a\\nb,2\n11,Eleven,c,1\n", 1));
  // Indexes start at 0 and follow seq, not the id or the order of rows, so 11 with seq 1 comes
  // first. Indexes outside the list give 0.
  EXPECT_EQ(SkillTextsDataManager::IndexToSkillID(0), 11);
  EXPECT_EQ(SkillTextsDataManager::IndexToSkillID(1), 10);
  for (int beyond : {-1, 2}) EXPECT_EQ(SkillTextsDataManager::IndexToSkillID(beyond), 0);
  EXPECT_EQ(SkillTextsDataManager::GetSkillText(10), "a\nb");
  EXPECT_EQ(SkillTextsDataManager::GetSkillName(2), "");
}

TEST_F(Skills, CostMoreAtHigherLevels) {
  testing_support::SetUpTables({"skill_tiers", "skill_tier_costs"});
  for (auto& tier : SkillTierDataManager::AllData()) {
    int last = 0;
    // The exchange hands over the cost found before and stores the new one. Costs of 10 and 20 are
    // checked as 10 > 0, then 20 > 10. Levels without a row are skipped.
    for (int level = 0; level <= 5; ++level)
      if (auto row = tier.Cost(level)) EXPECT_GT(row->cost, std::exchange(last, row->cost));
    // A tier without a cost at any of these levels leaves 0 here.
    EXPECT_GT(last, 0) << tier.id;
  }
}

}  // namespace
