/*
 * Checks three small rules: how a cup result counts its points, when a pitch's limit on
 * specialties is kept, and how sort settings are built and stored.
 */
#include "game/models/match_rules.h"

#include <gtest/gtest.h>

#include "game/save/settings_of_screens.h"

namespace game {

TEST(CupResults, CountThreePointsForAWin) {
  const OtherResult result(1, 5, 2, 3, 4);
  EXPECT_EQ(result.draw_count, 2);
  EXPECT_EQ(result.lose_count, 3);
  // Five wins and two draws: 5 * 3 + 2 = 17.
  EXPECT_EQ(result.GetPoints(), 17);
  EXPECT_EQ(OtherResult().ranking, -1);
}

TEST(Specialties, AreLimited) {
  const PitchLimitSpecialties two{1, 2};
  EXPECT_TRUE(RarityChecker(&two, 2).mSafeLimit);
  EXPECT_FALSE(RarityChecker(&two, 3).mSafeLimit);
  EXPECT_TRUE(RarityChecker(nullptr, 0).mSafeLimit);
}

TEST(Sorting, ComparesItsOwnTypeFirst) {
  using enum PlayerSort::Define::SortType;
  // Whatever else a set holds, the chosen type has to stand at its back.
  for (int type = 0; type < PlayerSort::Define::SortTypeAll; ++type)
    EXPECT_EQ(int(PlayerSort::Define::TypeSet(PlayerSort::Define::SortType(type)).back()), type);
  EXPECT_EQ(PlayerSort::Define::TypeSet(Lv), (std::vector{Time, Rare, Position, Lv}));

  PlayerSort::SettingData data;
  PlayerSort::Setting setting(&data);
  setting.SetPostion(17, 1);
  setting.SetType(Lv);
  EXPECT_EQ(data.m_Position[17], 1);
  EXPECT_EQ(data.mType, Lv);
  setting.ResetPostion();
  EXPECT_EQ(data.m_Position[17], 0);
  // This one has no data behind it; the call only has to return.
  PlayerSort::Setting().SetFootType(1);
}

}  // namespace game
