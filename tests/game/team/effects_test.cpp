#include "game/team/effects.h"

#include <gtest/gtest.h>

#include "tests/game/team/sides.h"

namespace game {

using namespace testing_team;

template <class T> static MasterRows<T> Rows(const std::vector<T>& rows) {
  auto table = std::make_shared<Table>(RowTypeOf<T>(), rows.size());
  for (const T& row : rows) {
    T& made = *static_cast<T*>(table->Next()) = row;
    if (table->type().after_setup) table->type().after_setup(&made);
    table->Keep(std::to_string(row.id));
  }
  return MasterRows<T>(table);
}

struct Habits : testing::Test {
  // 1: forwards play better in formation 4; 2: who comes on at half time, and a draw; 3: the other side's midfield suffers
  // from formation 4; 4: as 1, and he himself; 5: lacks its pattern; 6: three at the back help everybody
  static RulesPtr MakeRules() {
    using enum PassiveSkillPatternData::TRIGGER_TYPE;
    using enum PassiveSkillData::TargetTeamType;
    const auto habit = [](int id, int pattern, int gain, PassiveSkillData::TargetTeamType whom) {
      return PassiveSkillData{.id = id, .passive_skill_pattern_id = pattern, .gain = gain, .target_team_type = whom};
    };
    RuleTables tables;
    tables.skills = Rows<SkillData>({{.id = 93100, .skill_id = 931}});
    tables.passive_skills = Rows<PassiveSkillData>({habit(1, 1, 120, MY_TEAM), habit(2, 2, 110, MY_TEAM),
                                                    habit(3, 3, 90, OPPONENT_TEAM), habit(4, 4, 115, MY_TEAM),
                                                    habit(5, 99, 200, MY_TEAM), habit(6, 6, 105, MY_TEAM)});
    tables.passive_skill_patterns = Rows<PassiveSkillPatternData>(
        {{.id = 1, .trigger_type = FORMATION, .trigger_if = 4, .apply_fw = 1},
         {.id = 2, .trigger_type = SUBSTITUTION_ON_GOAL_DIFF, .apply_oneself = 1},
         {.id = 3, .trigger_type = FORMATION, .trigger_if = 4, .apply_mf = 1},
         {.id = 4, .trigger_type = FORMATION, .trigger_if = 4, .apply_oneself = 1, .apply_fw = 1},
         {.id = 6, .trigger_type = FORMATION_TYPE, .trigger_if = 103, .apply_fw = 1, .apply_mf = 1, .apply_df = 1}});
    tables.nationality_boost_skills = Rows<NationalityBoostSkillData>(
        {{.id = 931, .trigger_nationality_ids = "[3,7]", .trigger_number_of_people = 2, .gain = 105}});
    FieldEffectConditionsData three_at_the_back;
    three_at_the_back.id = 103;
    three_at_the_back.condition_type = FieldEffectConditionsData::ConditionType::FORMATION;
    three_at_the_back.target_values = R"({"values":[12,13]})";
    tables.field_effect_conditions = Rows<FieldEffectConditionsData>({three_at_the_back});
    return std::make_shared<Rules>(tables, GameConstants(), MatchConstants());
  }
  RulesPtr rules = MakeRules();
  Team mine{rules}, theirs{rules};
  Player *forward = Add(mine, 0, Player::FW), *midfielder = Add(mine, 1, Player::MF), *defender = Add(mine, 2, Player::DF);
  Player *opponent = Add(theirs, 0, Player::MF);

  Player* Add(Team& team, int slot, int category) {
    auto player = std::make_shared<FieldPlayer>(rules);
    player->mPositionCategory = category;
    player->SetPassiveSkill(0);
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
  EXPECT_EQ(Apply(HalfTime{started, {}, 1, 1}), (Gains{0, 10, 0, 0}));
  EXPECT_EQ(Apply(HalfTime{started, {}, 2, 1}), (Gains{0, 0, 0, 0}));
  EXPECT_EQ(Apply(HalfTime{{midfielder->mOwnedFootballerInfo}, {}, 1, 1}), (Gains{0, 0, 0, 0})) << "he has played all along";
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
  for (Player* player : mine.Players()) player->mOwnedFootballerInfo = {};
  Apply();
  EXPECT_EQ(mine.mEnabledNationalityBoostSkillList.at(0).player, forward) << "whose it is, is known of the computer's, too";
  forward->SetFieldEffectRate(110);
  EXPECT_EQ(forward->Boosted(99), 133);
}

TEST(FieldEffectsOnASide, HelpThoseWhoMeetTheirConditions) {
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
