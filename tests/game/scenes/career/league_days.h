#pragma once
// Days of a league that nobody watches, for tests of what comes after them.
#include "game/app/career/last_match.h"
#include "game/app/match/league_reports.h"
#include "game/scenes/match/match_day.h"
#include "game/session/team_manager.h"
#include "tests/game/scenes/grown_club.h"
#include "tests/game/team/strengthen.h"

namespace game {

struct LeagueDays : GrownClub {
  static CareerDataManager& career() { return CareerDataManager::Instance(); }
  void EnterLeague(int league) {
    TeamManager::GetInstance().LoadDefaultPlayerTeam();
    GrownClub::EnterLeague(league);
  }
  void Play(const std::shared_ptr<TheGame>& game, int halves = 2) {
    const auto shown = std::exchange(TheGame::show_half, [](TheGame& half) { half.EndOfScenes(); });
    for (Player* footballer : game->match.mPlayerTeam->MatchPlayers()) Strengthen(*footballer), footballer->ResetEnergy();
    for (int half = 1; half <= halves; ++half) Await(game->StartGame());
    TheGame::show_half = shown;
    ASSERT_EQ(game->IsOver(), halves == 2);
  }
  std::shared_ptr<LeagueReports> PlayUnsettled(int halves = 2) {
    const auto put_back = ask::scenes.enter.Remember();
    ask::scenes.enter = [](SceneName) {};   // nobody looks
    Await(CareerRoad::GetLeagueInfo());
    put_back();
    auto game = TheGame::Begin(TeamManager::GetInstance().mPlayerTeam, MatchDay::MakeOpponent());
    MatchDay::Read().Prepare(*game);
    Play(game, halves);
    return std::dynamic_pointer_cast<LeagueReports>(game->reports);
  }
  void PlayDay() {
    const auto reports = PlayUnsettled();
    const GameResult& result = TheGame::Current()->match.mGameResult;
    Await(reports->Settle(result.playerTeamScore, result.opposingTeamScore));
    Await(CareerRoad::AfterMatch(reports->settled));
    LastMatch::Heard();
    TheGame::End();
  }
};

}  // namespace game
