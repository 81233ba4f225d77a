// A whole league: all days but the last without a picture, then its last match and what follows, as a player finds it.
#include "game/app/career/career_lists.h"
#include "game/app/career/career_road.h"
#include "game/app/match/league_reports.h"
#include "game/scenes/match/match_day.h"
#include "game/team/team_manager.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct SeasonEnd : GrownClub {
  static CareerDataManager& career() { return CareerDataManager::Instance(); }
  const decltype(TheGame::show_half) shown = std::exchange(TheGame::show_half, [](TheGame& half) { half.EndOfScenes(); });
  void TearDown() override {
    TheGame::End();
    TheGame::show_half = shown;
    CareerDataManager::Forget();
  }
  template <class T> void Await(const engine::Task<T>& task) { ASSERT_TRUE(Comes([&] { return task.finished(); })) << Told(); }

  void EnterLeague() {
    GoHome();
    CareerDataManager::Forget();
    for (auto& [key, footballer] : GameStateManager::mOwnedFootballerData.mValue()) {   // so good that they win
      footballer->level = footballer->levelMax;
      footballer->AfterSetup();
    }
    TeamManager::GetInstance().LoadDefaultPlayerTeam();
    Await(CareerRoad::EnterLeague(CareerLists::League(3000001)));
  }
  void Play(const std::shared_ptr<TheGame>& game) {
    for (Player* footballer : game->match.mPlayerTeam->MatchPlayers()) footballer->ResetEnergy();
    for (int half = 1; half <= 2; ++half) Await(game->StartGame());
    ASSERT_TRUE(game->IsOver());
  }
  void PlayDay() {
    const auto put_back = ask::scenes.enter.Remember();
    ask::scenes.enter = [](SceneName) {};   // nobody looks
    Await(CareerRoad::GetLeagueInfo());
    put_back();
    auto game = TheGame::Begin(TeamManager::GetInstance().mPlayerTeam, MatchDay::MakeOpponent());
    MatchDay::Read().Prepare(*game);
    Play(game);
    auto reports = std::dynamic_pointer_cast<LeagueReports>(game->reports);
    const GameResult& result = game->match.mGameResult;
    Await(reports->Settle(result.playerTeamScore, result.opposingTeamScore));
    Await(CareerRoad::AfterMatch(reports->settled));
    TheGame::End();
  }
};

TEST_F(SeasonEnd, LeadsFromTheLastMatchOverItsTableHome) {
  EnterLeague();
  const int days = CareerLeaguesDataManager::Get(3000001)->official_game_num;
  while (career().PlayedGames() < days - 1) PlayDay();
  EXPECT_TRUE(career().mNextMatchUser);

  CareerRoad::GetLeagueInfo();
  ASSERT_TRUE(IsAt(SceneName::MATCH)) << Told();
  player.RunSeconds(1);
  player.Tap("Before/Start");
  ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
  Play(TheGame::Current());
  Enter(SceneName::MATCH);
  tour.PressOn([this] { return player.Sees("Table/Own/Ok"); });
  player.RunSeconds(0.5);
  Look("season_end_table");
  EXPECT_EQ(career().PlayedGames(), days);
  for (const char* stop : {"result", "promotion", "ceremony", "league_result", "prizes"})
    EXPECT_TRUE(std::ranges::count(tour.seen(), stop)) << stop;
  player.Tap("Table/Own/Ok");
  ASSERT_TRUE(IsAt(SceneName::TOP));

  ask::menu.press_career();   // what it has opened
  ASSERT_TRUE(IsAt(SceneName::CAREER));
  ASSERT_TRUE(Comes([this] { return player.Sees("Body/Head") && !player.Sees("Lists/Mask"); }));
  Look("season_end_areas");
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
}

}  // namespace game
