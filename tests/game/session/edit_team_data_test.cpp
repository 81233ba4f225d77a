// A deck that is being changed, decks with holes, and records of other clubs.
#include "game/session/edit_team_data.h"

#include <gtest/gtest.h>

#include "game/data/constants.h"
#include "game/data/tables/text_data_manager.h"
#include "game/models/npc_clubs.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/team/free_places.h"
#include "tests/support/real_tables.h"

namespace game {
namespace {

using Session = GameStateManager;

template <class Places> std::vector<int> Ids(const Places& places) {
  std::vector<int> ids;
  for (const OwnedFootballerInfo& place : places) ids.push_back(int(place.userFootballerId));
  return ids;
}

struct DeckUnderEdit : testing::Test {
  engine::TemporaryFolder device;
  void SetUp() override {
    testing_support::SetUpTables();
    TextDataManager::Instance().LocalSetup();
    OwnedFootballers squad;
    for (int id = 1; id <= 20; ++id) Join(squad, id, 100 + id);
    Session::mOwnedFootballerData.UpdateData(squad);
    std::vector<TeamData> decks(3);
    for (int i = 0; i < 3; ++i) decks[i].deck_num = i + 1;
    decks[1].main_deck_flag = decks[1].formation_id = 1;
    decks[1].user_footballer_id_bench1 = {1};
    decks[1].user_footballer_id_bench3 = {2};
    Session::UpdateTeamData(decks);
  }
  void TearDown() override {
    TeamManager::DestroyManager();
    Session::mTeamData.ClearData();
    Session::mOwnedFootballerData.ClearData();
  }
  static void Join(OwnedFootballers& squad, int id, int footballer_id) {
    auto footballer = std::make_shared<OwnedFootballerData>(id, 7, OwnedFootballerType::Pc, footballer_id);
    footballer->level = 1;
    footballer->AfterSetup();
    squad.emplace(footballer->OwnedFootballerInfo(), footballer);
  }
  EditTeamData& edit = TeamManager::GetInstance().mEditTeam;
};

TEST_F(DeckUnderEdit, IsACopyUntilItIsSaved) {
  ASSERT_TRUE(edit.ChangeCurrentDeck());
  EXPECT_EQ(edit.GetCurrentEditDeckNum(), 2) << "the main one";
  EXPECT_TRUE(edit.IsEqualsOriginalTeamData());
  EXPECT_EQ(edit.mReserves.size(), 18u);
  edit.SetDeckName("Away");
  EXPECT_FALSE(edit.IsEqualsOriginalTeamData());
  EXPECT_FALSE(edit.ChangeCurrentDeck(3));
  EXPECT_EQ(edit.m_CurrentTeamData()->deck_name, "Away");
  edit.Reset();
  EXPECT_TRUE(edit.ChangeCurrentDeck(3));
  EXPECT_EQ(Session::GetTeamData(2)->deck_name, "");

  EXPECT_TRUE(edit.ChangeCurrentDeck(9));
  EXPECT_FALSE(edit.m_CurrentTeamData()) << "there is no such deck";
  edit.SetDeckName("Nowhere");
  edit.AfterSetup();
  EXPECT_FALSE(edit.m_isEditing);
}

TEST_F(DeckUnderEdit, FillsItsBenchFromTheReserves) {
  edit.ChangeCurrentDeck(2);
  edit.AfterSetup();
  edit.AddBenchInTutorial();
  EXPECT_EQ(Ids(edit.m_CurrentTeamData()->subPlayers), (std::vector{1, 2, 3, 4, 5, 6, 7}));
  EXPECT_EQ(edit.m_CurrentTeamData()->reserves.front().userFootballerId, 8);
  edit.AddBenchInTutorial();
  EXPECT_EQ(edit.m_CurrentTeamData()->reserves.size(), 13u);
}

TEST_F(DeckUnderEdit, RemembersForEachDeckWhetherItsTacticsAreShown) {
  edit.ChangeCurrentDeck(2);
  TeamManager::GetInstance().IsPlayingTacticsSkillEffect = true;
  edit.ChangeCurrentDeck(3);
  EXPECT_FALSE(edit.IsPlayingCurrentDeckTacticsSkillEffect());
  TeamManager::GetInstance().SwitchPlayerTeam();
  edit.ChangeCurrentDeck(2);
  EXPECT_TRUE(edit.IsPlayingCurrentDeckTacticsSkillEffect());
}

TEST_F(DeckUnderEdit, KnowsWhetherItIsEntered) {
  auto& tournament = Session::mCurrentPvpTournamentData;
  tournament.mSelectCupType = CUP_TYPE::PVP_CUP;
  EXPECT_FALSE(EditTeamData::IsEntryFlag());
  edit.mEntryCupType = CUP_TYPE::PVP_CUP;
  EXPECT_TRUE(EditTeamData::IsEntryFlag());
  tournament = {};
}

TEST_F(DeckUnderEdit, HasANameFromTheStart) {
  const std::pair<int, const char*> cases[] = {{1, "Sunday best"}, {5, "Spare socks"}, {103, "Arena 3"},
                                               {0, ""},            {6, ""},            {100, ""}, {106, ""}};
  for (auto& [number, name] : cases) EXPECT_EQ(EditTeamData::GetDefaultDeckName(number), name) << number;
}

TEST_F(DeckUnderEdit, GetsStartersForItsHoles) {
  OwnedFootballers squad;
  int id = 0, keepers = 0, others = 0;
  const int starter = GameConstantDataManager::Get("INITIAL_NON_NFT_FOOTBALLER")->intValue;
  for (auto& row : PcFootballerDataManager::GetPcFootBallerListNftType(starter)) {
    int& count = row->IsGoalKeeper() ? keepers : others;
    if (count < (row->IsGoalKeeper() ? 1 : 12)) ++count, Join(squad, ++id, row->id);
  }
  ASSERT_EQ(id, 13);
  std::vector<TeamData> decks(1);
  for (auto& [info, footballer] : squad)
    if (footballer->pcData->IsGoalKeeper()) decks[0].user_footballer_id_bench2 = info;
  EXPECT_TRUE(AddTeamDataEmpty(decks, squad));
  EXPECT_TRUE(squad.at(*decks[0].user_footballer_id_keeper)->pcData->IsGoalKeeper()) << "from the bench";
  std::set<int> placed;
  for (auto& place : decks[0].PlayersOnThePitch()) placed.insert(int(place.userFootballerId));
  EXPECT_EQ(placed.size(), 11u);
  EXPECT_FALSE(placed.contains(0));
  EXPECT_EQ(std::ranges::count(decks[0].subPlayers, OwnedFootballerInfo()), 5);

  std::vector<TeamData> full(1);
  EXPECT_TRUE(AddTeamDataEmpty(full, {})) << "nobody was found";
}

TEST_F(DeckUnderEdit, MeetsClubsOfTheComputer) {
  NpcClubData club;
  club.pc_footballer_id1 = 7;
  club.pc_footballer_id10 = 999999;
  club.field_uniform_items = R"({"shirt_item_id":51000,"pants_item_id":52000,"socks_item_id":53000,"shoes_item_id":54000})";
  club.keeper_uniform_items = "a shirt";
  club.AfterSetup();
  EXPECT_EQ(club.GetPlayerId(0), 7);
  EXPECT_EQ(club.GetPlayerId(10), 0);
  EXPECT_EQ(club.GetPlayerId(-1), 0);
  EXPECT_EQ(club.GetTotalPower(), PcFootballerDataManager::Get(7)->GetNpcFieldPlayerTotalParam());
  const OtherUser shown = club.GetConvertOtherUser();
  EXPECT_EQ(shown.level, 1);
  EXPECT_EQ(shown.field_uniform_items->shirt_item_id, 51000);
  EXPECT_FALSE(shown.keeper_uniform_items) << "one unreadable text costs that kit only";
  EXPECT_EQ(TutorialClubDataManager::Get(1)->GetConvertOtherUser().short_club_name, "Post Office Eleven");
  EXPECT_GT(TutorialClubDataManager::Get(1)->GetTotalPower(), 0);
}

}  // namespace
}  // namespace game
