// What replies and tables make of career's state. The tables are those that players have.
#include "game/app/career/career_data_manager.h"

#include <gtest/gtest.h>

#include "game/app/career/career_lists.h"
#include "game/data/record_list.h"
#include "game/net/legacy/requests/career.h"
#include "game/save/save_data.h"
#include "game/ui/rewards/mission_awards.h"
#include "tests/support/real_tables.h"

namespace game {

struct CareerState : testing::Test {
  CareerDataManager& career = CareerDataManager::Instance();
  CareerOverview overview;
  void SetUp() override {
    testing_support::SetUpTables({"career_areas", "career_leagues", "career_modes", "career_raids", "leagues"});
    SaveDataManager::Data().Clear();
  }
  void TearDown() override { CareerDataManager::Forget(); }
  static std::shared_ptr<UserCareerArea> Open(int area, const char* stars = "000") {
    return std::make_shared<UserCareerArea>(UserCareerArea{.career_area_id = area, .area_evaluations = stars});
  }
  const CareerRecords::PanelData& Area(size_t i) { return career.mCareerStatusResponse.mOpenNormalAreas.at(i); }
};

TEST_F(CareerState, CountsStarsFromTheRight) {
  const std::pair<const char*, int> cases[] = {{"", 0}, {"1", 1}, {"10", 2}, {"011", 3}, {"100", 4}, {"0101", 5}};
  for (auto& [text, stars] : cases) EXPECT_EQ(CareerDataManager::GetClearParam(text), stars) << text;
  EXPECT_TRUE(CareerDataManager::IsNoFlag("0010", 2)) << "finds are counted from the left";
  EXPECT_FALSE(CareerDataManager::IsNoFlag("0010", 4));
}

TEST_F(CareerState, TellsWhatHasJustOpened) {
  career.mSelectTypeNo = CareerDataManager::NORMAL;
  overview.mOpenNormalAreas = {Open(1), Open(2)};
  career.SetCareerStatusResonse(overview, {});
  EXPECT_FALSE(career.IsAddArea()) << "everything is new to a new club";
  overview.mOpenNormalAreas = {Open(1, "001"), nullptr, Open(2), Open(3)};
  career.SetCareerStatusResonse(overview, {});
  EXPECT_EQ(Area(0).clear, 1);
  EXPECT_TRUE(Area(2).isAdd);
  EXPECT_FALSE(Area(0).isAdd);
  overview.mOpenNormalAreas = {Open(5)};
  career.SetCareerStatusResonse(overview, {});
  ASSERT_EQ(career.mCareerStatusResponse.mOpenNormalAreas.size(), 4u) << "what was open stays";
  EXPECT_EQ(SaveDataManager::Data().career_select_normal_area, 5);
}

// The match screen names it, the promotion leads there, and the list opens it.
TEST_F(CareerState, KnowsWhereEachLeagueLeads) {
  for (auto& league : CareerLeaguesDataManager::MakeListAll()) {
    int opened = 0;
    for (auto& other : CareerLeaguesDataManager::MakeList(league->career_area_id))
      if (other->unlock_league_id == league->id) opened = other->id;
    const auto next = LeaguesDataManager::GetNext(league->id);
    EXPECT_EQ(next ? next->id : 0, opened) << league->name;
  }
}

TEST_F(CareerState, KnowsTheLeaguesOfAnArea) {
  const auto league = [](int id, const char* stars) {
    return std::make_shared<UserCareerLeague>(UserCareerLeague{.career_league_id = id, .league_evaluations = stars});
  };
  MessageGetAreaStats first(1), second(1);
  first.mLeagues = {league(3000001, "000")};
  career.SetAreaStatus(first);
  second.mLeagues = {league(3000002, "000"), nullptr, league(3000001, "111")};
  second.mCurrentLeagueId = 0;
  career.SetAreaStatus(second);
  EXPECT_EQ(career.mAreaStatusResponse.current_league_id, std::nullopt);
  EXPECT_TRUE(career.GetResponseLeagueData(3000002)->isAdd);
  EXPECT_FALSE(career.GetResponseLeagueData(3000001)->isAdd);
  const auto entries = CareerLists::Leagues(1);
  ASSERT_EQ(entries.size(), 2u);
  EXPECT_EQ(entries[0].mId, 3000002) << "the newest first";
  EXPECT_EQ(entries[1].mClear, 7);
}

TEST_F(CareerState, CountsMatchesByTheirResults) {
  EXPECT_EQ(career.GetCareerLeagueOfficalGameNum(), 1);
  EXPECT_FALSE(career.IsCareerLeagueOfficalGame());
  career.m_nowPlayingLeagueId = 3000001;
  career.mUserCareerLeagueResult = UserCareerLeagueResult{.win = 2, .lose = 1, .draw = 1};   // and play_now_league 0
  EXPECT_EQ(career.GetCareerLeagueOfficalGameNum(), 5);
  EXPECT_EQ(career.GetCareerLeagueOfficalGameNumMax(), 7);
  EXPECT_TRUE(career.IsCareerLeagueOfficalGame());
}

// One bad record in a column costs no row.
TEST(RecordList, EndsOrGoesOnAtARecordThatIsNotWhole) {
  const char* list = R"([{"career_area_id":1,"area_evaluation_type":2},{"career_area_id":3},7,)"
                     R"({"career_area_id":4,"area_evaluation_type":null}])";
  EXPECT_EQ(ReadRecords<UnlockAreaEvaluations>(list).size(), 1u);
  const auto all = ReadRecords<UnlockAreaEvaluations>(list, Faulty::IsLeftOut);
  ASSERT_EQ(all.size(), 2u);
  EXPECT_EQ(all[1].career_area_id, 4);
  EXPECT_EQ(all[1].area_evaluation_type, 0);
  EXPECT_TRUE(ReadRecords<UnlockAreaEvaluations>("no list").empty());

  CareerAreasData area{.unlock_area_evaluations = "[]"};
  area.AfterSetup();
  EXPECT_TRUE(area.unlock_area_list && area.unlock_area_list->empty()) << "an empty list isn't the same as none";
  area.unlock_area_evaluations.clear();
  area.AfterSetup();
  EXPECT_FALSE(area.unlock_area_list);
}

TEST(StarsOfTables, BringPrizesWithoutWhatOnlyTheGameKnowsOfThem) {
  const CareerLeaguesData league{.league_awards = R"([{"league_evaluation_type":1,"condition_type":2,"condition_value":3,)"
      R"("league_award_items":[{"target_type":2,"target_value":1001,"cnt":1}]}])"};
  const CareerAreasData area{.area_awards = R"([{"area_evaluation_type":1,)"
      R"("area_award_items":[{"target_type":2,"target_value":1001,"cnt":1}]}])"};
  EXPECT_EQ(MissionAwardPanel::OfLeague(league, 0).size(), 1u);
  EXPECT_EQ(MissionAwardPanel::OfArea(area, 0).size(), 1u);
}

}  // namespace game
