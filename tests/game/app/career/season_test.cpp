// A whole league, played by simulation against the local server, whose clubs play each other with the same match.
#include <numeric>

#include "engine/core/json.h"
#include "game/app/career/career_data_manager.h"
#include "game/app/career/career_road.h"
#include "game/app/career/last_match.h"
#include "game/app/match/league_reports.h"
#include "game/app/match/the_game.h"
#include "game/data/scene_name.h"
#include "game/models/opponent_data.h"
#include "game/net/network_define.h"
#include "game/session/team_manager.h"
#include "tests/game/session/club.h"
#include "tests/game/team/strengthen.h"

namespace testing_session {

struct ASeason : ClubTest {
  std::vector<SceneName> entered;   // screens, one after the other
  std::function<void()> put_back = ask::scenes.enter.Remember();
  const decltype(TheGame::show_half) shown = TheGame::show_half, prepared = TheGame::prepare_half;

  void SetUp() override {
    ClubTest::SetUp();
    Network::NetworkDefine::URL_API_BASE = server.commands_address() + "api/v100/";
    TheGame::show_half = [](TheGame& game) { game.EndOfScenes(); };   // nobody looks
    TheGame::prepare_half = nullptr;
    ask::scenes.enter = [this](SceneName scene) { entered.push_back(scene); };
    Found();
    Begin();
  }
  void TearDown() override {
    End();
    put_back();
    TheGame::show_half = shown, TheGame::prepare_half = prepared;
    ClubTest::TearDown();
  }
  void Begin() {
    GameStateManager::StartGame(LogIn());
    TeamManager::GetInstance().LoadDefaultPlayerTeam();
  }
  void End() {
    TheGame::End();
    TeamManager::DestroyManager();
    GameStateManager::ExitGame(true);
    CareerDataManager::Forget();
  }
  static CareerDataManager& career() { return CareerDataManager::Instance(); }
  template <class T> void Await(const engine::Task<T>& task) { RunFrames([&] { return !task.running(); }); }
  std::vector<int> OpenLeagues() {
    std::vector<int> ids;
    Await(CareerRoad::AskForLeagues(1));
    for (auto& league : career().mAreaStatusResponse.leagues) ids.push_back(league.id);
    return ids;
  }

  void Meet() {   // the next opponent
    entered.clear();
    Await(CareerRoad::GetLeagueInfo());
    ASSERT_EQ(entered, std::vector{SceneName::MATCH});
  }
  std::optional<LeftMatch> Hear() {
    std::optional<LeftMatch> match;
    const auto hear = [](std::optional<LeftMatch>& into) -> engine::Task<> { into = co_await LastMatch::Hear(); };
    Await(hear(match));
    return match;
  }
  std::shared_ptr<LeagueReports> Play(int halves = 2) {
    auto& teams = TeamManager::GetInstance();
    for (Player* footballer : teams.mPlayerTeam->MatchPlayers()) Strengthen(*footballer), footballer->ResetEnergy();
    teams.m_NpcParamCorrectionSeed = career().m_NpcParamCorrectionSeed;
    auto theirs = teams.InstantiateNPCTeam(career().mNpcOpponent, career().GetNpcClubStatus(), career().mNpcOpponent->formation_id);
    auto game = TheGame::Begin(teams.mPlayerTeam, theirs, 5);
    const LeagueOpponent opponent{career().GetLeagueId(), LeagueRanking::NPC, career().mOpponentData->user.user_id};
    auto reports = std::make_shared<LeagueReports>(career().mTransactionKey, opponent, std::nullopt);
    game->reports = reports;
    while (halves-- > 0) {
      Await(game->StartGame());
      if (!game->match.mIsSecondHalf) return ADD_FAILURE() << "a half wasn't accepted", nullptr;
    }
    return reports;
  }
  void PlayDay() {
    Meet();
    auto reports = Play();
    ASSERT_TRUE(reports);
    Await(reports->Settle(0, 0));
    ASSERT_TRUE(reports->settled);
    Await(CareerRoad::AfterMatch(reports->settled));
    LastMatch::Heard();
  }

  // Every club has played as often as there were days, but for those whom the draw left out.
  void CheckTable(int days) {
    auto& table = career().mLeagueRanking;
    ASSERT_EQ(table.size(), 8u);
    EXPECT_EQ(table[CareerDataManager::MY_RANKING_NO].club_name, "Tea Urn Rovers");
    int goals = 0, wins = 0, losses = 0, matches = 0;
    std::set<int> places;
    for (auto& row : table) {
      EXPECT_EQ(row.point, 3 * row.win + row.draw);
      goals += row.goal_diff, wins += row.win, losses += row.lose, matches += row.win + row.draw + row.lose;
      places.insert(row.ranking);
    }
    EXPECT_EQ(goals, 0);
    EXPECT_EQ(wins, losses);
    EXPECT_EQ(matches, 8 * days);
    EXPECT_EQ(places.size(), 8u);
    EXPECT_EQ(career().PlayedGames(), days);
    EXPECT_EQ(career().GetMyRanking(), table[0].ranking);
    EXPECT_EQ(career().GetMyPoint(), table[0].point);
  }
};

TEST_F(ASeason, LeadsFromItsEntryToThePromotion) {
  Await(CareerRoad::AskForAreas());
  career().mSelectTypeNo = CareerDataManager::NORMAL;
  EXPECT_EQ(career().mCareerStatusResponse.mOpenNormalAreas.size(), 2u);
  EXPECT_FALSE(career().IsAddArea()) << "nothing is new to a new club";
  EXPECT_EQ(OpenLeagues(), std::vector{3000001});
  Await(CareerRoad::EnterLeague({.mId = 3000001}));
  ASSERT_TRUE(career().mNextMatchUser);

  std::set<int> met;
  for (int day = 1; day <= 7; ++day) {
    EXPECT_EQ(career().GetCareerLeagueOfficalGameNum(), day);
    const int next = career().mNextMatchUser->user_id;
    EXPECT_TRUE(met.insert(next).second) << "each rival once";
    PlayDay();
    if (HasFatalFailure()) return;
    EXPECT_EQ(career().mOpponentData->user.user_id, next);
    CheckTable(day);
    EXPECT_EQ(career().mNextMatchUser.has_value(), day < 7);
    EXPECT_EQ(career().m_isPromoted, day == 7);
    if (day != 3 && day != 7) continue;
    const auto table = engine::ToJson(career().mLeagueRanking);
    End();
    Begin();
    Await(CareerRoad::AskForAreas());
    EXPECT_EQ(career().EntriedAreaId(CareerDataManager::NORMAL), day == 3 ? std::optional(1) : std::nullopt);
    career().m_nowPlayingLeagueId = 3000001;
    Await(CareerRoad::AskForStandings(3000001));
    EXPECT_EQ(engine::ToJson(career().mLeagueRanking), table);
  }
  EXPECT_EQ(career().GetCareerLeagueOfficalGameNumMax(), 7);
  EXPECT_EQ(OpenLeagues(), (std::vector{3000001, 3000002})) << "whoever has a star there may go on";
  EXPECT_EQ(career().GetResponseLeagueData(3000001)->clear, 7) << "first place is worth all three stars";
  entered.clear();
  Await(CareerRoad::GetLeagueInfo());
  EXPECT_EQ(entered, std::vector{SceneName::CAREER}) << "nobody is left to play against";
  EXPECT_TRUE(career().mIsResultRanking);
}

TEST_F(ASeason, TellsWhatTheLastMatchHasEarned) {
  Await(CareerRoad::AskForAreas());
  Await(CareerRoad::AskForLeagues(1));
  Await(CareerRoad::EnterLeague({.mId = 3000001}));
  for (int day = 1; day <= 7; ++day) {
    PlayDay();
    if (HasFatalFailure()) return;
  }
  ASSERT_EQ(career().mResultLeagueAwards.size(), 3u);
  EXPECT_EQ(career().mResultLeagueAwards[1].evaluation_type, 2);
  EXPECT_EQ(career().mResultLeagueAwards[1].result_bonus_item.at(0).target_type, 5);
  EXPECT_EQ(career().m_getRankUpAward, 20);
}

// Phones close games in the background, after a match or in its middle. What it has brought is told at the next visit.
TEST_F(ASeason, TellsWhatHappenedWhileTheGameWasClosed) {
  Await(CareerRoad::AskForAreas());
  Await(CareerRoad::EnterLeague({.mId = 3000001}));
  for (int day = 1; day <= 7; ++day) {
    const std::string rival = career().mNextMatchUser->club_name;
    const int wins = career().GetMyWin();
    if (day != 2 && day != 7) {
      PlayDay();
      if (HasFatalFailure()) return;
      EXPECT_FALSE(LastMatch::IsUntold()) << "he has seen it all";
      continue;
    }
    Meet();
    ASSERT_TRUE(Play(day == 2 ? 1 : 2));
    End();
    Begin();
    EXPECT_TRUE(LastMatch::IsUntold());
    Await(CareerRoad::AskForAreas());
    const std::optional<LeftMatch> match = Hear();
    ASSERT_TRUE(match);
    EXPECT_EQ(match->rival, rival);
    EXPECT_EQ(match->difference > 0, career().GetMyWin() > wins);
    EXPECT_EQ(career().GetLeagueId(), 3000001);
    EXPECT_EQ(career().PlayedGames(), day);
    EXPECT_EQ(career().mIsLeagueResult, day == 7);
    EXPECT_TRUE(LastMatch::IsUntold()) << "its window is still open";
    LastMatch::Heard();
    EXPECT_EQ(LastMatch::IsUntold(), day == 7) << "there is more to tell than the result";
  }
  EXPECT_TRUE(career().m_isPromoted);
  EXPECT_EQ(career().m_getRankUpAward, 20);
  EXPECT_FALSE(career().mResultLeagueAwards.empty());
  LastMatch::End();
  EXPECT_FALSE(Hear());
}

// The battery was empty before the result had been seen.
TEST_F(ASeason, CountsAMatchThatNobodySawSettled) {
  Await(CareerRoad::AskForAreas());
  Await(CareerRoad::EnterLeague({.mId = 3000001}));
  const int first = career().mNextMatchUser->user_id;
  Meet();
  ASSERT_TRUE(Play());
  End();
  Begin();
  Await(CareerRoad::AskForAreas());
  career().m_nowPlayingLeagueId = 3000001;
  Meet();
  EXPECT_EQ(career().PlayedGames(), 1);
  EXPECT_NE(career().mNextMatchUser->user_id, first);
}

TEST_F(ASeason, IsGivenUpForAnotherOneOfTheSameKind) {
  Await(CareerRoad::AskForAreas());
  Await(CareerRoad::EnterLeague({.mId = 3000001}));
  PlayDay();
  if (HasFatalFailure()) return;
  auto special = CareerAreasDataManager::MakeList(CareerAreasData::EVENT);
  ASSERT_FALSE(special.empty());
  const int fair = CareerLeaguesDataManager::MakeList(special[0]->id).at(0)->id;
  Await(CareerRoad::EnterLeague({.mId = fair}));
  EXPECT_EQ(career().EntriedLeagueId(CareerDataManager::NORMAL), 3000001) << "special areas are beside the tour";
  Meet();
  EXPECT_EQ(career().GetLeagueId(), fair);
  career().PlayIn({.mId = 3000001});
  Meet();
  EXPECT_EQ(career().GetLeagueId(), 3000001);
  EXPECT_EQ(career().PlayedGames(), 1);

  End();   // the phone has forgotten which league it was
  Begin();
  Await(CareerRoad::AskForAreas());
  Await(CareerRoad::EnterLeague({.mId = 3000001}));
  EXPECT_EQ(career().PlayedGames(), 0) << "from the first match";
}

// A special area closes while the club is on its way there.
TEST_F(ASeason, EndsWithItsSpecialArea) {
  static constexpr int64_t kFrost = 1799107200, kWeek = 7 * 86400;   // 5 January 2027: open until the tenth
  const int64_t now = std::time(nullptr);
  server.MoveClock(kFrost - now);   // phones follow it
  std::vector<std::string> told;
  const auto words = ask::dialogs.tell_error.Remember();
  ask::dialogs.tell_error = [&](const std::string& text, auto closed) { told.push_back(text), closed(); };
  Begin();
  Await(CareerRoad::AskForAreas());
  Await(CareerRoad::EnterLeague({.mId = CareerLeaguesDataManager::MakeList(20264).at(0)->id}));
  Meet();
  double left = 0;
  EXPECT_TRUE(career().GetLeagueLimitTime(left));
  EXPECT_GT(left, 5 * 86400);

  server.MoveClock(kWeek);
  entered.clear();
  Await(CareerRoad::GetLeagueInfo());
  EXPECT_EQ(entered, std::vector{SceneName::CAREER});
  ASSERT_EQ(told.size(), 1u);
  EXPECT_NE(told[0].find("closed"), std::string::npos);
  EXPECT_TRUE(career().mIsEventLeagueTimeUp);
  Await(CareerRoad::GotoMatchScene());
  EXPECT_EQ(told.size(), 2u) << "whichever of the calls hears of it";
  Await(CareerRoad::AskForAreas());
  EXPECT_EQ(career().EntriedAreaId(CareerDataManager::EVENT), std::nullopt);
  EXPECT_FALSE(career().GetLeagueLimitTime(left));
  server.MoveClock(now - kFrost - kWeek);
  Await(CareerRoad::AskForAreas());
  words();
}

// The game is closed at the last whistle, and opened again once the area has gone.
TEST_F(ASeason, OutlivesItsSpecialAreaOnceItIsOver) {
  static constexpr int64_t kFrost = 1799107200, kWeek = 7 * 86400;
  const int64_t now = std::time(nullptr);
  server.MoveClock(kFrost - now);
  Begin();
  Await(CareerRoad::AskForAreas());
  Await(CareerRoad::EnterLeague({.mId = CareerLeaguesDataManager::MakeList(20264).at(0)->id}));
  for (int day = 1; day < 5; ++day) PlayDay();
  Meet();
  ASSERT_TRUE(Play());
  server.MoveClock(kWeek);
  End();
  Begin();
  Await(CareerRoad::AskForAreas());
  EXPECT_TRUE(Hear());
  EXPECT_TRUE(career().mIsLeagueResult);
  EXPECT_FALSE(career().mNextMatchUser);
  EXPECT_FALSE(career().m_isPromoted) << "it leads nowhere";
  EXPECT_EQ(career().mLeagueRanking.size(), 6u) << "its last table can still be read";
  server.MoveClock(now - kFrost - kWeek);
  Await(CareerRoad::AskForAreas());
}

}  // namespace testing_session
