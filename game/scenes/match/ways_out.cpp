// Back from the screen before a match, and on from the one after it.
#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/button_exclusive_control.h"
#include "game/app/career/career_road.h"
#include "game/app/match/league_reports.h"
#include "game/app/scene_changer.h"
#include "game/app/session/game_state_manager.h"
#include "game/net/tutorial_event_data.h"
#include "game/scenes/match/match_scene.h"
#include "game/stage/stadium_manager.h"
#include "game/team/team_manager.h"
#include "game/ui/dialogs/answer.h"

namespace game {

using Lock = ButtonExclusiveControl;
using Mode = GameStateManager::GameMode;

// ---- back

void MatchScene::OnButtonClickBack() {
  if (!Lock::GetInstance().Lock(Lock::Layer::Global)) return;
  TeamManager::GetInstance().DestroyOpposingTeam();
  SceneChanger::Instance().SceneChange(day_.Home(), true);
}

// ---- the score

static std::string ListScorers(const Team& team, const GameResult::OfGoals& minutes, const GameResult::OfGoals& members, int goals) {
  std::string lines;
  for (int i = 0; i < std::min(goals, GameResult::kGoals); ++i) {
    const Player* scorer = team.SearchPlayerData(members[i]);
    if (scorer) lines += Utility::StringFormat(TextDataManager::Change("MSG_MATCH_RESULT_T_SCORER"), scorer->mName, minutes[i]) + "\n";
  }
  return lines;
}
void MatchScene::ShowResult() {
  const Match& match = TheGame::Current()->match;
  const GameResult& result = match.mGameResult;
  e_score->SetText(Utility::StringFormat(TextDataManager::Change("MSG_MATCH_RESULT_T_SCORE"), result.playerTeamScore, result.opposingTeamScore));
  e_ourScorers->SetText(ListScorers(*match.mPlayerTeam, result.playerTeamScoredTime, result.playerTeamScoredPlayer, result.playerTeamScore));
  e_theirScorers->SetText(ListScorers(*match.mOpposingTeam, result.opposingTeamScoredTime, result.opposingTeamScoredPlayer, result.opposingTeamScore));
}

// ---- on

// The footballers have learnt from it, and the bag may have changed.
static void TakeOver(const SaveDummyLeagueMatchApiRequester& saved) {
  for (auto& [key, footballer] : saved.mUserFootballers) TeamManager::UpdateOwnedFootballer(*footballer);
}
void MatchScene::LeaveMatch(SceneName next) {
  auto& teams = TeamManager::GetInstance();
  TheGame::End();
  StadiumManager::DestroyStadium();
  teams.DestroyOpposingTeam();
  teams.LoadDefaultPlayerTeam();
  if (next != SceneName::INVALID) SceneChanger::Instance().SceneChange(next, true);
}
void MatchScene::GoOn() {
  if (Lock::GetInstance().Lock(Lock::Layer::Global)) Settle();
}

// A refused settlement can be tried again; a match is settled once, however often it is asked for.
engine::Task<> MatchScene::Settle() {
  const auto game = TheGame::Current();
  auto reports = game ? std::dynamic_pointer_cast<LeagueReports>(game->reports) : nullptr;
  if (!reports) co_return LeaveMatch(day_.Home());
  const GameResult& result = game->match.mGameResult;
  const ReportAnswer answer = co_await reports->Settle(result.playerTeamScore, result.opposingTeamScore);
  if (!answer.is_accepted) {
    co_await Answer({.text = answer.message});
    co_return Lock::GetInstance().Unlock(Lock::Layer::Global);
  }
  if (reports->saved) TakeOver(*reports->saved);
  co_await CareerRoad::AfterMatch(reports->settled);
  const int first_match = EventFlagExtensions::ToID(TutorialData::Define::EventFlag::V260_TUTORIAL_STATUS_COMPLETE);
  if (GameStateManager::TutorialStatus() < first_match) co_return LeaveMatch(SceneName::TOP);
  LeaveMatch(SceneName::INVALID);
  CareerRoad::GoOn();
}

}  // namespace game
