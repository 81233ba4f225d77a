// A tournament's group from its first match to the place that it ends with.
#include "game/app/match/tournament_reports.h"
#include "game/data/say.h"
#include "game/models/pvp_tables.h"
#include "game/net/pvp_requesters.h"
#include "game/net/team_requesters.h"
#include "game/scenes/pvp/ranking/league_details.h"
#include "game/session/team_manager.h"
#include "server/database.h"
#include "tests/game/scenes/pvp/tournament_days.h"

namespace game {

struct TournamentGroup : TournamentDays {
  static constexpr int kDay = 86400;
  void OpenTable() {
    ask::menu.press_pvp();
    ASSERT_TRUE(IsAt(SceneName::PVP_TOURNAMENT_DETAILS)) << Told();
    tour.PressOn([this] { return player.Sees("Right/Play"); });   // he may hear who has grown without him
    player.Tap("Right/Play");
    ASSERT_TRUE(IsAt(SceneName::PVP_RANKING_DETAILS_LEAGUE_ONLY)) << Told();
    player.RunSeconds(1);
  }
  void Begin() {
    constexpr int kComeAsYouAre = 27009;   // free, and without rules
    GoHome();
    schedule = PvpScheduleDataManager::Get(kComeAsYouAre);
    MoveTo(schedule->entry_start_at);
    server->MoveClock(60);
    Sent(std::make_shared<SavePvpEntryApiRequester>(kComeAsYouAre, *TeamManager::GetInstance().mEditTeam.m_CurrentTeamData(), 0));
    MoveTo(schedule->start_at);
    server->MoveClock(60);
    OpenTable();
  }
  // A match that nobody watches. He may leave it after its first half.
  void PlayQuietly(int halves = 2) {
    auto opponent = Sent(std::make_shared<GetPvpMatchOpponentApiRequester>(schedule->id));
    auto& teams = TeamManager::GetInstance();
    GameStateManager::mGameMode = GameStateManager::GameMode::PvpTournament;
    GameStateManager::mCurrentPvpTournamentData.mOpponentData = opponent->mOpponent;
    GameStateManager::mCurrentPvpTournamentData.mTransactionKey = opponent->mTransactionKey;
    teams.InstantiateOpposingTeam(opponent->mOpponent, OpponentType::UserTeam);
    const auto game = TheGame::Begin(teams.mPlayerTeam, teams.mOpposingTeam);
    TournamentReports::Prepare(*game);
    const auto show_half = std::exchange(TheGame::show_half, [](TheGame& game) { game.EndOfScenes(); });
    for (int half = 0; half < halves; ++half) Await(game->StartGame());
    EXPECT_EQ(game->IsOver(), halves == 2);
    TheGame::show_half = show_half;
    TheGame::End();
    teams.DestroyOpposingTeam();
  }
  void PassTime(int seconds) {
    server->MoveClock(seconds);
    GameTime::device_clock = [clock = GameTime::device_clock, seconds] { return clock() + seconds; };
  }
  MasterRow<PvpScheduleData> schedule;
};

TEST_F(TournamentGroup, IsPlayedToItsPlaces) {
  Begin();
  Look("group_before");
  for (int thumb = 0; thumb < 2; ++thumb) engine::FindComponent<PvpLeagueDetailsPresenter>()->clickPlayButton();
  ASSERT_TRUE(IsAt(SceneName::MATCH)) << Told();
  Look("group_match");
  EXPECT_EQ(player.Read("Player/Standing/Played"), "0 pts");
  player.Tap("Before/Start");
  ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
  PlayMatch("Play with this line-up?");
  ASSERT_TRUE(IsAt(SceneName::PVP_RANKING_DETAILS_LEAGUE_ONLY)) << Told();
  Look("group_after_one");
  EXPECT_EQ(player.Read("Safe/Next"), "2nd match");
  const auto& now = GameStateManager::mCurrentPvpTournamentData.mCurrentResult;
  EXPECT_EQ(own_record, Say("MSG_COMMON_T_RESULT02", now.win, now.draw, now.lose)) << "it counts once";
  EXPECT_EQ(GameStateManager::mCurrentPvpTournamentData.GetCurrentMyMatchNum(), 1);

  PlayQuietly(1);
  const std::string rival = GameStateManager::mCurrentPvpTournamentData.mOpponentData->user.club_name;
  Enter(SceneName::TOP);
  OpenTable();
  WaitForText(rival);
  Look("group_left_match");
  tour.PressOn([] { return !DialogManager::Instance().IsExistDialogAll(); });
  EXPECT_EQ(GameStateManager::mCurrentPvpTournamentData.GetCurrentMyMatchNum(), 2) << "his eleven has played on";
  const auto squad = Sent(std::make_shared<GetUserTeamApiRequester>());
  for (auto& [key, footballer] : squad->mUserFootballers)
    EXPECT_EQ(GameStateManager::mOwnedFootballerData.mValue().at(key)->experience, footballer->experience);
  for (int match = 3; match <= 7; ++match) PlayQuietly();
  Enter(SceneName::TOP);
  OpenTable();
  Look("group_all_played");
  EXPECT_EQ(player.Read("Safe/Next"), "All played");
  Enter(SceneName::TOP);
  MoveTo(schedule->end_at);
  server->MoveClock(60);
  ask::menu.press_pvp();
  HearOfPlace("group_placing", SceneName::PVP_TOURNAMENT_DETAILS);
  Enter(SceneName::TOP);
  ask::menu.press_pvp();
  ASSERT_TRUE(IsAt(SceneName::PVP_TOURNAMENT_DETAILS)) << "once is enough";

  Enter(SceneName::PVP_RANKING_TOURNAMENT_SELECTION);
  EXPECT_TRUE(Comes([this] { return player.Read("Panel(Clone)/Content/Place") != ""; })) << "his place, and its cup";
  Look("group_past");
  player.Tap("Content/Panel");
  ASSERT_TRUE(IsAt(SceneName::PVP_RANKING_DETAILS)) << Told();
  Look("group_final_table");
  PassTime(kDay);   // from its Sunday into the next week
  Enter(SceneName::PVP_LEADER_BOARD_SCENE);
  Look("group_leader_board");
  EXPECT_TRUE(player.Sees("Winners/First") && !player.Sees("Table/Nobody"));

  PassTime(7 * kDay);   // nobody has won anything since
  Enter(SceneName::PVP_TOURNAMENT_DETAILS);
  Enter(SceneName::PVP_LEADER_BOARD_SCENE);
  EXPECT_EQ(player.Read("Weeks/Lines/Page"), "2 / 2") << "last week's winners stay until there are others";
  Look("group_leader_board_before");
  player.Tap("Weeks/Newer");
  ASSERT_TRUE(Comes([this] { return player.Read("Weeks/Lines/Page") == "1 / 2"; }));
  EXPECT_TRUE(player.Sees("Table/Nobody"));
  Look("group_leader_board_empty");
}

TEST_F(TournamentGroup, TellsHowALeftMatchHasEndedAlsoOnceAllIsOver) {
  Begin();
  PlayQuietly(1);
  const std::string rival = GameStateManager::mCurrentPvpTournamentData.mOpponentData->user.club_name;
  Enter(SceneName::TOP);
  MoveTo(schedule->end_at);
  server->MoveClock(60);
  ask::menu.press_pvp();
  HearOfPlace("group_left_placing", SceneName::PVP_TOURNAMENT_DETAILS);
  WaitForText(rival);
}

TEST_F(TournamentGroup, PlaysOnWithoutWhoeverGivesUpAfterItsEnd) {
  Begin();
  player.Tap("Safe/Next");
  ASSERT_TRUE(IsAt(SceneName::MATCH)) << Told();
  player.Tap("Before/Start");
  PressStart();
  Answer("Play with this line-up?", "Yes");
  SkipHalf(SceneName::FORMATION);
  MoveTo(schedule->end_at);
  server->MoveClock(60);
  player.Back();
  Answer("Give up", "Yes");
  Answer("Your eleven plays the second half without you", "Ok");
  ASSERT_TRUE(IsAt(SceneName::PVP_TOURNAMENT_DETAILS)) << Told();
  const auto info = Sent(std::make_shared<GetPvPInfoApiRequester>());
  ASSERT_EQ(info->mFinishedUserPvpResults.size(), 1u);
  EXPECT_GT(info->mFinishedUserPvpResults[0].pvp_ranking, 0) << "the match counts";
}

// Its end comes while the game starts, and the phone closes it once more before he has read it.
TEST_F(TournamentGroup, TellsHowALeftMatchHasEndedUntilHeHasReadIt) {
  Begin();
  PlayQuietly(1);
  const std::string rival = GameStateManager::mCurrentPvpTournamentData.mOpponentData->user.club_name;
  Enter(SceneName::TOP);
  server.reset();
  server::Database(folder.path() + "/server.db").Run("UPDATE footballers SET level = 1, level_experience = 29");
  Serve();
  MoveTo(schedule->end_at);
  server->MoveClock(60);
  const auto come_back = [this] {
    player.Restart();
    OpenGame();
    tour.GoToClub();
    tour.GoHome();
  };
  int told = 0;
  tour.on_look = [&](auto& stop) {
    if (stop == "message" && Told().find(rival) != std::string::npos && ++told == 1) throw std::runtime_error("killed");
  };
  EXPECT_THROW(come_back(), std::runtime_error) << "nobody tells him";
  for (const char* why : {"he hasn't read it", "he knows"}) {
    come_back();
    EXPECT_EQ(told, 2) << why;
    EXPECT_EQ(std::ranges::count(tour.seen(), "level_up"), 1) << why;
  }
}

}  // namespace game
