// Tables of tournaments, without a server.
#include "engine/ui/text.h"
#include "game/scenes/pvp/ranking/group_table.h"
#include "game/scenes/pvp/ranking/leader_board.h"
#include "game/scenes/pvp/ranking/place_text.h"
#include "game/session/game_state_manager.h"
#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/real_tables.h"

namespace game {

struct Rankings : DialogTest {
  Rankings() : DialogTest({.mode = testing_support::DrawnForPictures()}) {}
  void SetUp() override {
    testing_support::SetUpTables({"items", "game_constants"});
    TextDataManager::Instance().LocalSetup();
    GameStateManager::SetUserId(4);
  }
  void TearDown() override {
    GameStateManager::SetUserId(0);
    DialogTest::TearDown();
  }
  static PvpRankingPanelController::Clubs Group(const std::vector<int>& places) {
    static constexpr const char* kNames[] = {"Galway Windbreak", "Jeju <b>Grandfathers", "Marea Viguesa", "Saltmarsh Rovers", "Schaap & Zonen", "Fujimi Postmen", "Polarnatt Kiruna", "Papagaio do Norte"};
    PvpRankingPanelController::Clubs clubs;
    for (int place : places) {
      const int i = static_cast<int>(clubs.size());
      clubs.push_back(std::make_shared<PvpRankingData>(PvpRankingData{place, OtherUser{.user_id = i + 1, .emblem_item_id = 4001 + i, .club_name = kNames[i % 8]}}));
      if (i != 6) clubs.back()->pvp_result = {.point = 13 - i, .goal_diff = 3 - i, .ranking = place, .win = 3, .lose = 2, .draw = 1, .goal_for = 11, .goal_against = 8 + i};
    }
    return clubs;
  }
  static std::vector<std::string> Names(const engine::GameObject& list) {
    std::vector<std::string> names;
    for (auto* row : list.Children()) if (row->active()) names.push_back(row->Find("Name")->GetBelow<engine::Text>()->text);
    return names;
  }
};

TEST_F(Rankings, PutTheBestFirstAndWhoeverHasNoPlaceLast) {
  auto& table = *player->Show("Pvp/Ranking/GroupTable").Get<PvpRankingPanelController>();
  table.Init(Group({1, 2, 3, 4, 5, 6, 7, 8}));
  player->Run(3);
  Look("group_table");
  EXPECT_EQ(player->Read("Row/Played"), "6");
  EXPECT_EQ(player->Read("Row/Difference"), "+3");

  table.Init(Group({3, 0, 1, 2, 0}));
  player->Run(3);
  EXPECT_EQ(Names(*table.object().Find("List/Content")), (std::vector<std::string>{"Marea Viguesa", "Saltmarsh Rovers", "Galway Windbreak", "\u2068Jeju <b>Grandfathers\u2069", "Schaap & Zonen"}));
}

TEST_F(Rankings, ShowOnesOwnRowAlsoWithoutARecord) {
  auto& board = *player->Show("Pvp/Ranking/Board").Get<PvpLeaderBoardListController>();
  PvpLeaderBoardListController::Clubs clubs;
  for (int i = 1; i <= 30; ++i)
    clubs.push_back({.Id = i, .Ranking = i, .UserId = i, .UserName = "Club " + std::to_string(i), .EarnedToken = 12'000u / i, .NumRank1 = 3, .NumRank2 = 12, .NumRank3 = 0, .TotalEntryNum = 40});
  board.Init(clubs, UserRankingData{.Id = 900, .Ranking = 0, .UserId = 4, .UserName = "Saltmarsh Rovers", .EarnedToken = 3'000});
  player->Run(3);
  Look("leader_board");
  EXPECT_EQ(player->Read("Own/Place/Rosettes/Other/Number"), "4") << "as the list has him";
  board.Init({}, std::nullopt);
  player->Run(3);
  EXPECT_TRUE(player->Sees("Own/Place/None"));
  EXPECT_TRUE(player->Sees("Table/Nobody"));
}

TEST_F(Rankings, CallPlacesByTheirNumber) {
  const std::pair<int, const char*> kPlaces[] = {{1, "1st"}, {2, "2nd"}, {3, "3rd"}, {5, "5th"}, {11, "11th"}, {12, "12th"}, {21, "21st"}, {113, "113th"}};
  for (auto& [place, text] : kPlaces) EXPECT_EQ(PlaceText(place), text);
}

}  // namespace game
