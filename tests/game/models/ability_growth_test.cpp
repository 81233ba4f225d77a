#include <numeric>

#include "game/data/constants.h"
#include "game/data/tables/footballer_tables.h"
#include "game/models/ability_growth.h"
#include "tests/support/real_tables.h"

namespace game {

struct Growth : testing::Test {
  PcFootballerData striker;
  void SetUp() override {
    testing_support::SetUpTables({"game_constants", "pc_footballers", "footballer_levels", "limit_breaks"});
    striker.id = 1;
    striker.rarity_id = 1;
    striker.ability_finish = 40;
    striker.ability_speed = 20;
    striker.ability_stamina = 5;
  }
  // Two levels of rarity 1, and one more after a limit break.
  static void SetRatios(const std::string& first, const std::string& second, const std::string& third) {
    const std::string header =
        "id,rarity_id,level,experience,bonus_point,bonus_addexp,add_sell_price,limit_break_number,ability_rise_ratio\n";
    ASSERT_TRUE(FootballerLevelDataManager::Instance().Setup(
        header + "1,1,1,0,0,0,0,0," + first + "\n2,1,2,0,0,0,0,0," + second + "\n3,1,3,0,0,0,0,1," + third + "\n", 2));
  }
  static void GrowAsTheFirstDid() {
    GameConstantDataManager::Instance().Setup("id,name,value\n1,NEW_LOGIC_FOOTBALLER_ID,100\n", 2);
  }
  AbilityArray Grown(int level, int limit_break = 0) {
    auto grown = PcFootballerData::CalcLeveledAbilities(&striker, level, false, limit_break);
    return grown ? grown->m_abilities : AbilityArray{-1};
  }
  static constexpr int kFinish = 0, kSpeed = 9, kStamina = 11;
  static AbilityArray Of(int finish, int speed, int stamina) {
    AbilityArray abilities{};
    abilities[kFinish] = finish;
    abilities[kSpeed] = speed;
    abilities[kStamina] = stamina;
    return abilities;
  }
};

// Worked out by hand-written arithmetic of another kind: every client has to find the same.
TEST_F(Growth, IsTheSameForEverybody) {
  struct Case {
    int id, level, limit_break;
    AbilityArray abilities;
  };
  const Case cases[] = {
      {1, 1, 0, {78, 65, 91, 86, 71, 47, 45, 81, 83, 99, 72, 76}},
      {1, 90, 0, {137, 114, 160, 151, 125, 83, 79, 142, 146, 174, 126, 133}},
      {1, 110, 4, {151, 126, 176, 166, 138, 91, 87, 157, 161, 192, 139, 147}},
      {2, 39, 0, {62, 53, 90, 83, 99, 92, 66, 75, 83, 75, 87, 80}},
      {2, 45, 1, {65, 56, 96, 87, 103, 97, 72, 80, 88, 80, 91, 86}},
  };
  for (auto& [id, level, limit_break, abilities] : cases) {
    Utility::Xorshift::s_seed = id * level;   // whatever was drawn before
    auto row = PcFootballerDataManager::GetPcFootBaller(id);
    auto grown = PcFootballerData::CalcLeveledAbilities(row.get(), level, true, limit_break);
    ASSERT_TRUE(grown);
    EXPECT_EQ(grown->m_abilities, abilities) << id << " at " << level;
  }
}

TEST_F(Growth, IsTheSameStepByStepAsAtOnce) {
  const GrowthTables tables = GrowthTables::Current();
  for (int id : {1, 2, 40}) {
    const auto row = PcFootballerDataManager::GetPcFootBaller(id);
    AbilityGrowth rising(tables, *row);
    const int last = tables.UnlimitedLevelMax(row->rarity_id);
    std::vector<int> levels(last);
    std::iota(levels.begin(), levels.end(), 1);
    for (int level : {last + 1, 5, last, 3}) levels.push_back(level);   // and down again
    for (int level : levels)
      for (int limit_break : {0, 2}) EXPECT_EQ(rising.At(level, limit_break), AbilityGrowth(tables, *row).At(level, limit_break)) << id << " at " << level;
  }
}

TEST_F(Growth, GivesEachAbilityItsShareAtTheLastOrdinaryLevel) {
  SetRatios("0", "0.8", "0.9");
  EXPECT_EQ(Grown(2), Of(32, 16, 4));
  EXPECT_EQ(Grown(1), Of(0, 0, 0));
  SetRatios("0", "0.95", "1");
  EXPECT_EQ(Grown(2), Of(38, 19, 5)) << "the last digit of a division gives no point";
  SetRatios("0", "0.8", "0.9");
  const AbilityArray beyond = Grown(3, 1);
  EXPECT_GE(beyond[kFinish], 32);
  EXPECT_GT(std::accumulate(beyond.begin(), beyond.end(), 0), 52);
}

TEST_F(Growth, AtMostDoublesTheFirstFootballersUnlessTheRatioIsAboveOne) {
  GrowAsTheFirstDid();
  SetRatios("0.5", "1", "2");
  const AbilityArray half = Grown(1);
  EXPECT_EQ(std::accumulate(half.begin(), half.end(), 0), 32);
  EXPECT_EQ(Grown(2), Of(40, 20, 5));
  const AbilityArray all = Grown(3);
  EXPECT_EQ(std::accumulate(all.begin(), all.end(), 0), 130);
  EXPECT_GE(all[kFinish], 40);
  EXPECT_GE(all[kStamina], 5);
}

TEST_F(Growth, FailsOnlyWhereTheTablesLackARow) {
  EXPECT_FALSE(PcFootballerData::CalcLeveledAbilities(nullptr, 1, true, 0));
  EXPECT_FALSE(PcFootballerData::CalcLeveledAbilities(&striker, 999, true, 0));
  EXPECT_FALSE(PcFootballerData::CalcLeveledAbilities(&striker, 2, true, 9)) << "no such limit break";
  SetRatios("0", "0", "0");
  EXPECT_EQ(Grown(2), Of(0, 0, 0)) << "nothing to share out";
}

}  // namespace game
