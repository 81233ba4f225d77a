#include "game/scenes/pvp/ranking/ranking_scenes.h"

#include "engine/core/component.h"
#include "game/app/press.h"
#include "game/data/constants.h"
#include "game/net/pvp_ranking_requesters.h"
#include "game/platform/sound.h"
#include "game/scenes/pvp/pvp_header.h"
#include "game/scenes/pvp/ranking/league_details.h"
#include "game/scenes/pvp/tournament_list.h"
#include "game/session/game_state_manager.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(PvpRankingTournamentSelectionScene, PvPSceneBase, e_pvpTournamentListController, e_leaderBoardButton, OnClickLeaderBoard)
COMPONENT(PvpRankingDetailsScene, PvPSceneBase, e_pvpRankingPanelController, e_headerUiPresenter)
COMPONENT(PvpRankingDetailsLeagueOnlyScene, PvPSceneBase, e_leagueDetailsPresenter)

static PvpTournamentInfo& Chosen() { return GameStateManager::mCurrentPvpTournamentData; }

// ---- those that are over

void PvpRankingTournamentSelectionScene::init() {
  PvPSceneBase::init();
  setBackground();
  const bool has_board = GameConstantDataManager::Get("ENABLE_PVP_LEADER_BOARD_BUTTON")->intValue != 0;
  e_leaderBoardButton->Refuse(has_board ? "" : "MSG_PVP_T_WHY_NO_BOARD");
}
void PvpRankingTournamentSelectionScene::afterInit() {
  PvPSceneBase::afterInit();
  loading_ = Load();
}
engine::Step<> PvpRankingTournamentSelectionScene::Load() {
  auto past = std::make_shared<GetPvpRankingHistoriesApiRequester>(e_pvpTournamentListController->NowPage);   // the one that he has left
  if (!co_await Ask(past, true)) co_return;
  e_pvpTournamentListController->MaxPage = past->mMaxPageNum;
  e_pvpTournamentListController->Init(past->mTargetScheduleValues, {this, [this](auto& chosen) { OnButtonClickTournament(chosen); }});
}
engine::Step<> PvpRankingTournamentSelectionScene::Open(int schedule_id) {
  Press press;
  if (!press) co_return;
  Sound::PlayDecideSE();
  auto table = std::make_shared<GetPvpRankingDetailHistoriesApiRequester>(schedule_id);
  if (!co_await Ask(table, true)) co_return;
  Chosen().mSelectCupType = CUP_TYPE::PVP_CUP;
  Chosen().mSelectCupScheId = schedule_id;
  Chosen().mCurrentPvpRanking = table->mCurrentPvpRanking;
  press.LeadTo(SceneName::PVP_RANKING_DETAILS);
}
void PvpRankingTournamentSelectionScene::OnClickLeaderBoard() {
  Press press;
  if (!press) return;
  Sound::PlayDecideSE();
  press.LeadTo(SceneName::PVP_LEADER_BOARD_SCENE);
}

// ---- one of them

void PvpRankingDetailsScene::afterInit() {
  PvPSceneBase::afterInit();
  setBackground();
  e_pvpRankingPanelController->Init(Chosen().mCurrentPvpRanking);
  e_headerUiPresenter->ChangeMode(PvpHeaderUiPresenter::LEAGUE_INFO | PvpHeaderUiPresenter::TIMER);
  if (auto schedule = PvpScheduleDataManager::Get(Chosen().mSelectCupScheId))
    e_headerUiPresenter->SetLeagueInfo(schedule->name, schedule->start_at, schedule->end_at);
}

// ---- the one that is being played

void PvpRankingDetailsLeagueOnlyScene::afterInit() {
  PvPSceneBase::afterInit();
  e_leagueDetailsPresenter->Initialize({Chosen().mCurrentResult, Chosen().mCurrentPvpRanking});
}

}  // namespace game
