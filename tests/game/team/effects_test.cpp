#include "game/team/effects.h"

#include <gtest/gtest.h>

#include "game/data/table_formats.h"
#include "tests/game/team/sides.h"

namespace game {

using namespace testing_team;

template <class T> static MasterRows<T> Rows(const std::string& csv) {
  TableFault fault;
  auto table = ReadTable(csv, RowTypeOf<T>(), {}, fault);
  EXPECT_TRUE(table) << fault.text;
  return MasterRows<T>(table);
}

struct Habits : testing::Test {
  // 1: forwards play better in formation 4; 2: who comes on at half time, and a draw; 3: the other side's midfield suffers
  // from formation 4; 4: as 1, and he himself; 5: lacks its pattern; 6: three at the back help everybody
  RulesPtr rules = std::make_shared<Rules>(
      RuleTables{
          .skills = Rows<SkillData>("id,skill_id,level\n93100,931,0\n"),
          .passive_skills = Rows<PassiveSkillData>("id,passive_skill_pattern_id,gain,target_team_type\n"
                                                   "1,1,120,1\n2,2,110,1\n3,3,90,2\n4,4,115,1\n5,99,200,1\n6,6,105,1\n"),
          .passive_skill_patterns = Rows<PassiveSkillPatternData>(
              "id,trigger_type,trigger_if,apply_oneself,apply_fw,apply_mf,apply_df,apply_gk\n"
              "1,0,4,0,1,0,0,0\n2,3,0,1,0,0,0,0\n3,0,4,0,0,1,0,0\n4,0,4,1,1,0,0,0\n6,1,103,0,1,1,1,1\n"),
          .nationality_boost_skills = Rows<NationalityBoostSkillData>(
              "id,skill_primary_id,trigger_nationality_ids,trigger_number_of_people,gain\n931,931,\"[3,7]\",2,105\n"),
          .field_effect_conditions =
              Rows<FieldEffectConditionsData>("id,condition_type,target_values\n103,6,\"{\"\"values\"\":[12,13]}\"\n")},
      GameConstants{}, MatchConstants{});
  Team mine{rules}, theirs{rules};
  Player *forward = Add(mine, 0, Player::FW), *midfielder = Add(mine, 1, Player::MF), *defender = Add(mine, 2, Player::DF);
  Player *opponent = Add(theirs, 0, Player::MF);

  Player* Add(Team& team, int slot, int category) {
    auto player = std::make_shared<FieldPlayer>(rules);
    player->mPositionCategory = category;
    player->mOwnedFootballerInfo = {++people_, 1, ""};
    player->mNationalityID = 9;
    team.mFieldPlayers[slot] = player;
    return player.get();
  }
  void SetUp() override {
    theirs.mTeamType = TeamDefine::OPPOSE;
    mine.mFormationID = 4;
    theirs.mFormationID = 1;
  }
  // What each gains, in percent.
  std::array<int, 4> Apply(const std::optional<HalfTime>& half_time = {}) {
    ApplyPassiveSkill(mine, &theirs, half_time);
    return {forward->ExtraBoostGain(), midfielder->ExtraBoostGain(), defender->ExtraBoostGain(), opponent->ExtraBoostGain()};
  }
  using Gains = std::array<int, 4>;

 private:
  int people_ = 0;
};

TEST_F(Habits, HelpThoseWhomTheyAreFor) {
  defender->SetPassiveSkill(1);
  EXPECT_EQ(Apply(), (Gains{20, 0, 0, 0}));
  EXPECT_EQ(Apply(), (Gains{20, 0, 0, 0})) << "as often as one likes";
  EXPECT_EQ(mine.mEnabledPassiveSkillList.size(), 1u);
  midfielder->SetPassiveSkill(4);
  EXPECT_EQ(Apply(), (Gains{20, 15, 0, 0})) << "the greatest counts, and himself only where nothing else reached him";
  mine.mFormationID = 1;
  EXPECT_EQ(Apply(), (Gains{0, 0, 0, 0}));
  mine.mFormationID = 12;
  forward->SetPassiveSkill(6);
  EXPECT_EQ(Apply(), (Gains{5, 5, 5, 0}));
}

TEST_F(Habits, ReachTheOtherSide) {
  forward->SetPassiveSkill(3);
  EXPECT_EQ(Apply(), (Gains{0, 0, 0, 0})) << "it's the other side's formation that wakes them";
  theirs.mFormationID = 4;
  EXPECT_EQ(Apply(), (Gains{0, 0, 0, -10}));
  EXPECT_EQ(opponent->Boosted(99), 89);
  ApplyPassiveSkill(theirs, &mine);
  EXPECT_EQ(opponent->ExtraBoostGain(), -10) << "whichever side asks";
}

TEST_F(Habits, OfSubstitutesWaitForTheScore) {
  midfielder->SetPassiveSkill(2);
  const auto started = std::vector{forward->mOwnedFootballerInfo, defender->mOwnedFootballerInfo};
  EXPECT_EQ(Apply(), (Gains{0, 0, 0, 0}));
  EXPECT_EQ(Apply(HalfTime{started, 1, 1}), (Gains{0, 10, 0, 0}));
  EXPECT_EQ(Apply(HalfTime{started, 2, 1}), (Gains{0, 0, 0, 0}));
  EXPECT_EQ(Apply(HalfTime{{midfielder->mOwnedFootballerInfo}, 1, 1}), (Gains{0, 0, 0, 0})) << "he has played all along";
}

TEST_F(Habits, WithoutTheirRowsAreNone) {
  forward->SetPassiveSkill(5);
  midfielder->SetPassiveSkill(4711);
  EXPECT_EQ(Apply(), (Gains{0, 0, 0, 0}));
}

TEST_F(Habits, ComeOnTopOfFriendships) {
  forward->SetSkill({93100, 0, 0, 0}, 1);
  forward->mNationalityID = 3;
  EXPECT_EQ(Apply(), (Gains{20, 0, 0, 0})) << "alone among strangers";
  defender->mNationalityID = 7;
  EXPECT_EQ(Apply(), (Gains{25, 0, 5, 0}));
  forward->SetFieldEffectRate(110);
  EXPECT_EQ(forward->Boosted(99), 133);
}

TEST(FieldEffects, HelpThoseWhoMeetTheirConditions) {
  auto side = MakeSide();
  ApplyFieldEffectToPlayers(*side, 1);
  int helped = 0;
  for (Player* player : side->Players()) {
    EXPECT_GE(player->fieldEffectRate(), 100);
    helped += player->IsFieldEffect();
  }
  EXPECT_GT(helped, 0);
  ApplyFieldEffectToPlayers(*side, 0);
  EXPECT_TRUE(std::ranges::none_of(side->Players(), &Player::IsFieldEffect));
}

}  // namespace game
