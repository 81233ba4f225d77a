// Tables, prizes and matches of one-day tournaments, without a server.
#include "engine/scene/templates.h"
#include "engine/ui/text.h"
#include "engine/ui/touch.h"
#include "game/scenes/pvp/one_day/field_effects.h"
#include "game/scenes/pvp/one_day/history.h"
#include "game/scenes/pvp/one_day/information.h"
#include "game/scenes/pvp/one_day/ranking.h"
#include "game/session/game_state_manager.h"
#include "game/ui/regulation/regulation_summary.h"
#include "game/ui/widgets/scroll/scroll_view_control.h"
#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/real_tables.h"

namespace game {

struct OneDayViews : DialogTest {
  OneDayViews() : DialogTest({.mode = testing_support::DrawnForPictures()}) {}
  void SetUp() override {
    testing_support::SetUpTables({"big_pvp_schedules", "big_pvp_awards", "items", "nationalities", "regulations", "rarities",
                                  "field_effects", "field_effect_conditions", "game_constants", "pc_footballers"});
    TextDataManager::Instance().LocalSetup();
    GameStateManager::SetUserId(7);
  }
  void TearDown() override {
    GameStateManager::SetUserId(0);
    DialogTest::TearDown();
  }
  static OneDayTable Table(int clubs) {
    OneDayTable table{.edition = BigPvpScheduleDataManager::Get(26004), .status = BigPvpScheduleData::EStatus::InProgress};
    static constexpr const char* kNames[] = {"Quai des Brumes", "Yanaka <b>Lanterns", "Papagaio do Norte", "Jeju Grandfathers"};
    for (int i = 0; i < clubs; ++i)
      table.clubs.push_back({.UserId = 100 + i, .Rank = i + 1, .Name = kNames[i % 4], .NationalityId = 1 + i * 3, .Win = 4, .Draw = i % 3, .WinPoint = 12 - i});
    table.own = {.UserId = 7, .Rank = 1027, .Name = "Saltmarsh Rovers", .NationalityId = 4, .Win = 3, .Lose = 1, .Draw = 2, .WinPoint = 11, .GoalFor = 12, .GoalAgainst = 7};
    return table;
  }
};

TEST_F(OneDayViews, TellTheFirstThreeAndTheWholeTable) {
  engine::GameObject& page = player->Show("Pvp/OneDay/Page");
  const OneDayTable table = Table(10);
  page.Find("Table/NotYet")->SetActive(false);
  page.Find("Table/Headline")->SetActive(true);
  page.GetBelow<Pvp1DayRankingHeadlinePresenter>()->Setup(table, nullptr);
  page.Find("Table/Headline/Own")->Get<Pvp1DayRankingCell>()->Setup(table.own);
  page.GetBelow<Pvp1DayFieldEffectUiPresenter>()->Setup(*table.edition, nullptr);
  page.GetBelow<PvpRegulationUiPresenter>()->Setup(RegulationDataManager::Get(table.edition->regulation_id), nullptr);
  player->Run(3);
  Look("one_day_page");
  EXPECT_EQ(player->Read("Headline/Own/Place"), "1027th");
  EXPECT_EQ(player->Read("Headline/Own/Record"), "3W 2D 1L");
  EXPECT_EQ(player->Read("Headline/Own/Goals/Difference"), "+5") << "it decides between equals";
  EXPECT_EQ(page.Find("Table/Headline/First/View/Content")->ChildCount(), 3);

  player->Tap("Headline/All");
  player->Run(3);
  Look("one_day_table");
  EXPECT_TRUE(player->Sees("Table/Frame/Rows"));
  player->Back();
  player->Run(2);
  EXPECT_FALSE(player->Sees("Table/Frame/Rows"));
}

TEST_F(OneDayViews, ListPrizesByPlacesAndMatchesFromTheLast) {
  auto* prizes = engine::Create<Pvp1DayRewardUiPresenter>("Pvp/OneDay/Rewards");
  prizes->Setup(Pvp1DayInformation::BuildRewards(*BigPvpScheduleDataManager::Get(26004)));
  Look("one_day_prizes");
  EXPECT_EQ(player->Read("Rewards/Frame/List/Content/Row/Range"), "1st");
  prizes->object().Destroy();

  prizes = engine::Create<Pvp1DayRewardUiPresenter>("Pvp/OneDay/Rewards");   // the winner gets three things
  prizes->Setup(Pvp1DayInformation::BuildRewards(*BigPvpScheduleDataManager::Get(26302)));
  Look("one_day_three_prizes");
  const engine::GameObject &row = *prizes->m_scroll->GetItemObject(0), &third = *row.Find("Items")->Children().back();
  const engine::Rect thing = third.LocalRect();
  EXPECT_LE(engine::Touches::ToLocal(row, engine::Touches::ToPixel(third, {thing.x + thing.width, thing.y})).x, row.LocalRect().x + row.LocalRect().width);
  prizes->object().Destroy();

  auto* history = engine::Create<Pvp1DayHistoryUiPresenter>("Pvp/OneDay/History");
  history->Setup({{1, "Fujimi Postmen", 3, 2, 1}, {2, "", 0, 0, 0}, {3, "<i>Schaap & Zonen", 9, 1, 4}});
  Look("one_day_history");
  const ScrollViewControl& rows = *history->m_scroll;
  ASSERT_EQ(rows.Count(), 3);
  EXPECT_EQ(rows.GetItemObject(0)->Find("No")->GetBelow<engine::Text>()->text, "Match 3");
  EXPECT_TRUE(rows.GetItemObject(0)->Find("Result/Lost")->active());
  EXPECT_TRUE(rows.GetItemObject(1)->Find("Result/Drawn")->active());
  EXPECT_EQ(rows.GetItemObject(1)->Find("Theirs")->GetBelow<engine::Text>()->text, "Disbanded FC") << "it has left the game since";
  EXPECT_TRUE(rows.GetItemObject(2)->Find("Result/Won")->active());
}

}  // namespace game
