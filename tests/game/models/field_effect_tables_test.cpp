/*
 * Checks for which footballers a field effect holds, how the sizes of several effects add up, and
 * which schedule is current at a given second. Each test writes small tables for the managers and
 * then asks them about one made-up footballer. Effects point to conditions by ID, so the
 * conditions decide which effect rows count.
 */
#include <gtest/gtest.h>

#include "engine/device/files.h"
#include "game/data/game_time.h"
#include "game/models/field_effect_tables.h"
#include "game/models/pc_footballer_data.h"

using namespace game;

namespace {

struct FieldEffects : testing::Test {
  engine::TemporaryFolder device;
  PcFootballerData footballer;
  void SetUp() override {
    // The numbers differ from each other, so a condition that reads the wrong field gives a wrong
    // answer.
    footballer.id = 5;
    footballer.nationality_id = 7;
    footballer.rarity_id = 2;
    footballer.nft_type = 3;
    footballer.playing_year = "2019 spring";
  }
  // ASSERT leaves only the function it stands in, so after a failure here the calling test goes
  // on.
  static void SetConditions(const std::string& rows) {
    ASSERT_TRUE(FieldEffectConditionsDataManager::Instance().Setup("id,condition_type,text,target_values\n" + rows, 1));
  }
  static void SetEffects(const std::string& rows) {
    ASSERT_TRUE(FieldEffectsDataManager::Instance().Setup("id,group,condition_id,effect_type,effect_size\n" + rows, 1));
  }
};

TEST_F(FieldEffects, AreForThoseWhoMeetTheCondition) {
  struct Case {
    int type;
    std::string values;
    std::optional<int> formation;
    bool expected;
  };
  // Type 2 looks at the nationality, 3 at the ID, 4 at the rarity, 6 at the formation and 8 at
  // nft_type. Type 7 is content with a part of playing_year, so both 2019 and "2019 s" fit "2019
  // spring". The number 7.0 is not taken for 7, and values that are no list match nothing.
  const Case cases[] = {
      {1, "[1,2,3,5,7]", 7, false}, {2, "[3,7]", {}, true},  {2, "[3,4]", {}, false}, {2, "[7.0]", {}, false},
      {3, "[5]", {}, true},         {4, "[2]", {}, true},    {5, "[5]", {}, false},   {6, "[41]", 41, true},
      {6, "[41]", {}, false},       {7, "[2019]", {}, true}, {7, "[2018]", {}, false}, {8, "[3]", {}, true},
      {7, "[\"\"2019 s\"\"]", {}, true}, {2, "7", {}, false}};
  for (auto& c : cases) {
    SetConditions("1," + std::to_string(c.type) + ",,\"{\"\"values\"\":" + c.values + "}\"\n");
    EXPECT_EQ(FieldEffectConditionsDataManager::Get(1)->CheckEffectEnabled(footballer, c.formation), c.expected)
        << c.type << " " << c.values;
  }
  SetConditions("1,2,,nonsense\n");
  EXPECT_FALSE(FieldEffectConditionsDataManager::Get(1)->CheckEffectEnabled(footballer, {}));
}

TEST_F(FieldEffects, AddUp) {
  SetConditions("1,2,,\"{\"\"values\"\":[7]}\"\n2,6,,\"{\"\"values\"\":[41]}\"\n");
  // For group 9 and effect type 1, rows 2 and 3 remain. The size starts from 100, so formation 41
  // gives 100 + 5 + 10 = 115 and formation 40 gives 105.
  SetEffects("1,9,1,2,3\n2,9,1,1,5\n3,9,2,1,10\n4,9,77,1,50\n5,8,1,1,90\n6,9,2,2,20\n");   // there is no condition 77
  auto size = [&](int group, std::optional<int> formation) {
    auto all = FieldEffectsDataManager::GetEnableFieldEffects(
        FieldEffectsDataManager::AllData(), FieldEffectConditionsDataManager::AllData(), group, footballer, formation);
    auto power = all.find(FieldEffectsData::EffectType::PLAYER_POWER);
    // 0 means that no effect was found, as one that was found starts from 100.
    return power == all.end() ? 0 : power->second.GetEffectSize();
  };
  EXPECT_EQ(size(9, 41), 115);
  EXPECT_EQ(size(9, 40), 105);
  EXPECT_EQ(size(FieldEffectsData::NONEXISTENT_GROUP, 41), 0);
  // Here only the row tied to the formation counts, without the 100.
  EXPECT_EQ(FieldEffectsDataManager::GetFieldEffectSizeForFormation(9, 41), 10);
  EXPECT_EQ(FieldEffectsDataManager::GetFieldEffectSizeForFormation(9, 7), 0);
}

TEST_F(FieldEffects, LastFromTheirFirstSecondToTheirLast) {
  FieldEffectScheduleDataManager::Instance().Setup(
      "id,field_effect_group,start_at,end_at\n1,9,soon,later\n2,9,1970-01-02 00:00:00,1970-01-03 00:00:00\n"
      "3,9,1970-01-02 00:00:00,1970-01-04 00:00:00\n", 1);
  auto current = [](double time) {
    GameTime::device_clock = [=] { return time; };
    auto schedule = FieldEffectScheduleDataManager::Instance().GetCurrent();
    return schedule ? schedule->id : 0;
  };
  // Both ends belong to the period: 172800 is the very end of row 2, which comes before the
  // overlapping row 3. Row 1 has no readable dates and is never current.
  const std::pair<double, int> cases[] = {{86399, 0}, {86400, 2}, {172800, 2}, {172801, 3}, {259201, 0}};
  for (auto [time, expected] : cases) EXPECT_EQ(current(time), expected) << time;
}

}  // namespace
