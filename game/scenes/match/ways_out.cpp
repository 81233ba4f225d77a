// Back from the screen before a match, and through the windows after it.
#include "game/app/button_exclusive_control.h"
#include "game/app/career/career_data_manager.h"
#include "game/app/career/career_road.h"
#include "game/app/scene_changer.h"
#include "game/data/say.h"
#include "game/net/tutorial_event_data.h"
#include "game/render/avatar/kits.h"
#include "game/scenes/match/match_scene.h"
#include "game/scenes/match/match_tutorial.h"
#include "game/scenes/match/result/result_window_manager.h"
#include "game/scenes/match/result/stats_window_manager.h"
#include "game/scenes/match/tournament_ways.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/stage/cut_scene_chain.h"
#include "game/stage/stadium_manager.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/menu/menu_common.h"

namespace game {

using Lock = ButtonExclusiveControl;
using Mode = GameStateManager::GameMode;

// ---- back

void MatchScene::OnButtonClickBack() {
  if (SceneChanger::Instance().IsSceneChanging()) return;   // it would be refused, and nobody would give the lock back
  if (!Lock::GetInstance().Lock(Lock::Layer::Global)) return;
  const bool has_closed = day_.type == MatchDay::Type::CAREER_OFFICIAL && day_.SecondsLeft().value_or(1) < 1;
  has_closed ? (void)TellItHasClosed() : GoBack();
}
// The leagues that he came from are gone: he finds other ones.
engine::Task<> MatchScene::TellItHasClosed() {
  co_await Answer({.text = Say("MSG_GAME_D_FINISHEVENT")});
  GoBack();
}
void MatchScene::GoBack() {
  if (SceneChanger::Instance().IsSceneChanging()) return;   // he has been led away meanwhile
  TeamManager::GetInstance().DestroyOpposingTeam();
  if (GameStateManager::mGameMode == Mode::PvpTournament) return (void)GoOnInTournament(false);
  CareerDataManager::Instance().mIsLeagueClear |= day_.Home() == SceneName::CAREER;   // to the leagues that he came from
  SceneChanger::Instance().SceneChange(day_.Home(), true);
}

// ---- after the match

// The first match has words of the assistant as well: they wait for what has grown.
engine::Task<> MatchScene::ShowResult() {
  ShowTheirColors(Kit::OfTeam(*TheGame::Current()->match.mOpposingTeam, false));
  MenuCommon::Instance().UpdateSceneName("MSG_MATCH_RESULT_D_LAYOUT_01");
  e_result->Show(day_);
  co_await e_result->TellWhoHasGrown();
  if (TheGame::Current()) e_matchTutorial->Initialize(true);
}
void MatchScene::GoToResultScene() {
  MenuCommon::Instance().SetOnButtonClickHomeCallback({this, [this] { e_result->LeaveTo(SceneName::TOP); }});
  MenuCommon::Instance().SetOnLeaveCallback({this, [this](SceneName where) { e_result->LeaveTo(where); }});
  MenuCommon::Instance().SetOnButtonClickReturnCallback(nullptr);   // one can only go on
  e_stats->object().SetActive(false);
  e_result->object().SetActive(true);
  MenuCommon::Instance().ChangeMenuType(MenuDefine::MENU_TYPE::NORETURN_NOFOOTER);
  MenuCommon::Instance().UpdateSceneName("MSG_MATCH_RESULT_D_LAYOUT_01");
}
void MatchScene::GoToStatsWindow() {
  e_result->object().SetActive(false);
  MenuCommon::Instance().ChangeMenuType(MenuDefine::MENU_TYPE::OTHER_NOFOOTER);
  MenuCommon::Instance().SetOnButtonClickReturnCallback({this, [this] { GoToResultScene(); }});
  e_stats->object().SetActive(true);
  e_stats->Show(MatchStats::Of(day_, TheGame::Current()->match));
}

void MatchScene::LeaveMatch() {
  auto& teams = TeamManager::GetInstance();
  CutSceneChain::EndMatch();
  StadiumManager::DestroyStadium();
  teams.DestroyOpposingTeam();
  GameStateManager::ClearGuildUniform();
  if (teams.mPlayerTeam) teams.mPlayerTeam->mIsUseGuildUniform = false;
  teams.LoadDefaultPlayerTeam();
}
void MatchScene::GoTo(SceneName where) {
  LeaveMatch();
  SceneChanger::Instance().SceneChange(where, true);
}
// A new club goes home after its first match.
void MatchScene::ReturnAnyMode() {
  using enum MatchDay::Type;
  const bool is_first = !HasReached(TutorialData::Define::EventFlag::V260_TUTORIAL_STATUS_COMPLETE);
  if (is_first) return GoToTopScene();
  const bool is_promoted = CareerDataManager::Instance().m_isPromoted;
  LeaveMatch();
  if (day_.type == CAREER_RAID) return (void)CareerRoad::GotoCareerScene();
  if (day_.type == PVP_TOURNAMENT || day_.type == PVP_1DAY) return (void)GoOnInTournament(day_.type == PVP_1DAY);
  if (day_.type != CAREER_OFFICIAL) return (void)SceneChanger::Instance().SceneChange(day_.Home(), true);
  if (is_promoted) SceneChanger::Instance().SceneChange(SceneName::LEAGUE_PROMOTION_RESULT, true);
  else CareerRoad::GoOn();
}

}  // namespace game
