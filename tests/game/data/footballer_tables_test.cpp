/*
 * Tests the lookups behind footballers, coaches and clubs: level limits and bonus sums, the order
 * of coaches, substitutes by region, the width of names, boosts by nationality and awards of club
 * levels. Some tests write their few rows themselves through Setup; those that call SetUpTables
 * depend on the values in the tables it loads, so a change of that data can change the numbers
 * expected here.
 */
#include "game/data/tables/footballer_tables.h"

#include "game/data/tables/club_tables.h"
#include "game/data/tables/region_tables.h"
#include "game/models/nationality_boost_skills.h"
#include "game/models/pc_footballer_data.h"
#include "game/save/save_data.h"
#include "tests/support/real_tables.h"

namespace game {

using testing_support::SetUpTables;

TEST(FootballerLevels, TellHowFarEachRarityGoes) {
  using Levels = FootballerLevelDataManager;
  SetUpTables({"footballer_levels"});
  EXPECT_EQ(Levels::GetLevelMax(1, 0), 30);
  EXPECT_EQ(Levels::GetLevelMax(1, 4), 50);
  EXPECT_EQ(Levels::GetLevelMax(1, 9), 1) << "no such limit break";
  EXPECT_EQ(Levels::Instance().GroupMax(), 7);
  EXPECT_EQ(Levels::Instance().UnlimitedLevelMax()[7], 110);
  // The list is indexed by the group itself, so slot 0 belongs to no group and stays 0.
  EXPECT_EQ(Levels::Instance().UnlimitedLevelMax()[0], 0);
  EXPECT_EQ(Levels::GetTotalBonusPoint(1, 1), 0);
  // The sum covers the levels below the one asked for: nothing at level 1, the points of level 1
  // at level 2. With -1 it goes further than to level 30.
  EXPECT_EQ(Levels::GetTotalBonusPoint(1, 2), Levels::Get(1, 1)->bonus_point);
  EXPECT_GT(Levels::GetTotalBonusPoint(1, -1), Levels::GetTotalBonusPoint(1, 30));
  EXPECT_FALSE(Levels::Get(1, 999));
}

TEST(Coaches, StandBestFirstInEachPosition) {
  auto& coaches = CoachesDataManager::Instance();
  // Sorted by position, then by falling footballer_exp: 12 has position 0, and in position 1 the 9
  // of item 14 beats the 5 of 11 and 13. Item 15 has position 7 and is left out.
  ASSERT_TRUE(coaches.Setup("id,item_id,next_coach_id,position_id,club_money_cost,footballer_exp\n"
                            "1,11,0,1,0,5\n2,12,0,0,0,5\n3,13,0,1,0,5\n4,14,0,1,0,9\n5,15,0,7,0,9\n", 1));
  coaches.MakeSortItemList();
  EXPECT_EQ(coaches.SortItemList(), (std::vector{12, 14, 11, 13}));
}

TEST(Substitutes, StandInWhereAFootballerIsNotPublic) {
  ASSERT_TRUE(RegionGroupDataManager::Instance().Setup("id,region_group,region_id\n1,5,70\n2,6,71\n", 1));
  // Footballer 100 is public in region group 5, so region 70 sees him and region 71 sees 200. With
  // can_display set, as for 101, only the owner gets the substitute. Group 0 means no restriction.
  ASSERT_TRUE(SubstituteFootballerDataManager::Instance().Setup(
      "id,pc_footballer_id,public_region_group,substitute_footballer_id,can_display\n"
      "1,100,5,200,0\n1,101,5,201,1\n1,102,0,202,0\n", 1));
  struct Case {
    int region, footballer;
    bool is_own;
    int shown;
  };
  const Case cases[] = {{70, 100, true, 100}, {71, 100, true, 200}, {71, 100, false, 200}, {71, 101, true, 201},
                        {71, 101, false, 101}, {71, 102, true, 102}, {71, 999, true, 999}};
  for (auto& [region, footballer, is_own, shown] : cases) {
    SaveDataManager::Data().region_id = region;
    EXPECT_EQ(SubstituteFootballerDataManager::Substitute(footballer, is_own), shown) << region << " " << footballer;
  }
}

TEST(Names, AreAsWideAsTheirLetters) {
  // ASCII letters and half-width kana count one, full-width letters and kanji two, and so does é.
  const std::pair<const char*, int> cases[] = {{"", 0}, {"AB", 2}, {"ＡＢ", 4}, {"ｱA", 2}, {" ", 2}, {"é", 2}, {"本田", 4}};
  for (auto& [name, width] : cases) EXPECT_EQ(PcFootballerDataManager::GetNameLength(name), width) << name;
}

TEST(Friendships, WakeWhenEnoughCompatriotsPlay) {
  NationalityBoostSkillData boost{.trigger_nationality_ids = "[5,5,8]", .trigger_number_of_people = 2};
  // The nationalities come as text; a boost filled by hand needs this call before it is asked.
  boost.AfterSetup();
  EXPECT_TRUE(boost.EnableTriggerNumberOfPeople({5})) << "he is listed twice";
  // Of these two only 8 is on the list, and one match is less than the two needed.
  EXPECT_FALSE(boost.EnableTriggerNumberOfPeople({8, 9}));
}

TEST(ClubLevels, ListTheirAwards) {
  SetUpTables({"club_levels"});
  EXPECT_TRUE(ClubLevelDataManager::Get(1)->levelup_award_item_list.empty());
  auto awards = ClubLevelDataManager::Get(2)->levelup_award_item_list;
  ASSERT_EQ(awards.size(), 2u);
  EXPECT_EQ(awards[0].target_value, 105);
  EXPECT_EQ(ClubLevelDataManager::Instance().LevelMin(), 1);
}

}  // namespace game
