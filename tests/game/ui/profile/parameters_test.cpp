// What lists say of a footballer, and where his bonus points may go.
#include "game/ui/profile/parameters.h"

#include <numeric>

#include "engine/testing/player.h"
#include "game/team/current_rules.h"
#include "game/team/field_player.h"
#include "game/ui/profile/additional_experience_window.h"
#include "game/ui/profile/allocation.h"
#include "tests/support/real_tables.h"

namespace game {
namespace {

using Label = PlayerInformationText;
using Slot = PlayerParameter;

struct AbilitiesInWords : testing::Test {
  engine::Player player;
  AbilitiesInWords() { testing_support::SetUpTables(); }
  static OwnedFootballerData Somebody(FootballerPositionType position, int points = 0) {
    OwnedFootballerData footballer(1, 1, OwnedFootballerType::Pc, 0);
    for (auto& row : PcFootballerDataManager::AllDataToArray())
      if (row->position_id == position && row->rarity_id == 4) footballer.footballer_id = row->id;
    footballer.level = 10;
    footballer.ability_bonus_point = points;
    footballer.AfterSetup();
    return footballer;
  }
};

TEST_F(AbilitiesInWords, HaveAWordAValueAndABonusForEachRow) {
  auto forward = Player::Make(CurrentRules(), Somebody(FootballerPositionType::FW));
  forward->mParameters[FieldPlayer::Speed] = {.value = 61, .bonus = 4};
  PlayerParameter::GetPlayerParameters(*forward, false);
  EXPECT_EQ(Slot::textData[Slot::Speed] + "+" + Slot::textData[Slot::SpeedBonus], "61+4");
  EXPECT_EQ(Slot::textData[Slot::Saving], Slot::textData[Slot::Jump]) << "field players don't keep";
  EXPECT_EQ(Slot::textData[Slot::SavingBonus], "");
  forward->mCurrentLevel = forward->mMaxLevel;
  PlayerParameter::GetPlayerParameters(*forward, false);
  const std::string at_top = Slot::textData[Slot::Exp];
  PlayerParameter::GetPlayerParameters(*forward, true);
  EXPECT_NE(at_top, "");
  EXPECT_EQ(Slot::textData[Slot::Exp], "") << "nobody's business";

  EXPECT_EQ(Label::GetText(27) + Label::GetText(-2), "");
  EXPECT_EQ(Label::GetText(Label::LEVEL, true), Label::GetText(Label::LEVEL)) << "there is no shorter word";
  forward->SetFieldEffectRate(80);
  EXPECT_TRUE(Label::IsScaled(Label::FP_SPEED, *forward));
  EXPECT_FALSE(Label::IsScaled(Label::MENTAL, *forward));
}

TEST_F(AbilitiesInWords, TakePointsUpToTheirLimitsAndGiveBackOnlyNewOnes) {
  OwnedFootballerData forward = Somebody(FootballerPositionType::FW, 30);
  forward.ability_speed = 5;
  forward.AfterSetup();
  Allocation points(forward);
  const int speed = PcFootballerData::AbilityData::SPEED, total = points.Total();
  EXPECT_EQ(points.abilities().size(), 12u);
  EXPECT_FALSE(points.CanTake(speed)) << "saved before";
  int added = 0;
  for (; points.CanAdd(speed); ++added) points.Add(speed);
  EXPECT_EQ(points.now[speed], points.cap);
  EXPECT_EQ(added, points.cap - 5);
  EXPECT_EQ(points.Total(), total + added);
  while (points.CanTake(speed)) points.Take(speed);
  EXPECT_FALSE(points.IsChanged());

  points.Add(speed);
  ASSERT_TRUE(points.ShareOut(forward));
  const AbilityArray first = points.now;
  EXPECT_EQ(std::accumulate(first.begin(), first.end(), 0) + points.free, 35);
  ASSERT_TRUE(points.ShareOut(forward));
  EXPECT_EQ(points.now, first) << "always the same";

  const Allocation keeper(Somebody(FootballerPositionType::GK));
  EXPECT_EQ(keeper.abilities().size(), 6u);
  EXPECT_FALSE(keeper.CanAddAny()) << "no points";
}

TEST_F(AbilitiesInWords, RiseOnceThereIsMoreExperienceThanALevelTakes) {
  const OwnedFootballerData forward = Somebody(FootballerPositionType::FW);
  const int needed = forward.levelData->experience;
  EXPECT_EQ(GrowthPreview::After(forward, needed).level, 10);
  const GrowthPreview next = GrowthPreview::After(forward, needed + 1);
  EXPECT_EQ(next.level, 11);
  EXPECT_EQ(next.experience, 1);
  int64_t to_limit = 1 - forward.level_experience;
  for (int level = forward.level; level < forward.LimitedLevelMax(); ++level)
    to_limit += FootballerLevelDataManager::Get(forward.commonData->rarity_id, level)->experience;
  const GrowthPreview there = GrowthPreview::After(forward, to_limit);
  EXPECT_EQ(there.level, forward.LimitedLevelMax());
  EXPECT_FALSE(there.is_over) << "what he has learnt waits for his next pin";
  const GrowthPreview top = GrowthPreview::After(forward, 100'000'000);
  EXPECT_EQ(top.level, forward.LimitedLevelMax());
  EXPECT_TRUE(top.is_over);
}

}  // namespace
}  // namespace game
