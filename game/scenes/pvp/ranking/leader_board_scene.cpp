#include "game/scenes/pvp/ranking/leader_board_scene.h"

#include "engine/core/component.h"
#include "game/data/say.h"
#include "game/net/pvp_ranking_requesters.h"
#include "game/scenes/pvp/pvp_header.h"
#include "game/scenes/pvp/ranking/leader_board.h"
#include "game/ui/switcher/switcher.h"

namespace game {

COMPONENT(PvpLeaderBoardPresenter, engine::Component, e_weeklyRankingListController, e_totalRankingListController,
          e_headerUiPresenter, e_rankingSwitcher)
COMPONENT(PvpLeaderBoardScene, PvPSceneBase, e_pvpLeaderBoardPresenter)

engine::Step<> PvpLeaderBoardPresenter::Setup() {
  e_headerUiPresenter->SetTabInfo({Say("MSG_LEADEA_BOARD_TAB_WEEKLY_RANKING"), Say("MSG_LEADEA_BOARD_TAB_TOTAL_RANKING")});
  e_headerUiPresenter->ChangeMode(PvpHeaderUiPresenter::TAB | PvpHeaderUiPresenter::TIMER,
                                  {this, [this](int tab, engine::Callback<void()> done) { ShowList(tab == 0, std::move(done)); }});
  e_rankingSwitcher->GetSwitcher().OnUpdate(is_weekly_ ? "WEEKLY" : "TOTAL");   // its tab is still open after a visit elsewhere
  co_await engine::Ended(e_weeklyRankingListController->ShowRunningWeek());
}
engine::Step<> PvpLeaderBoardPresenter::ShowList(bool is_weekly, engine::Callback<void()> done) {
  is_weekly_ = is_weekly;
  e_rankingSwitcher->GetSwitcher().OnUpdate(is_weekly ? "WEEKLY" : "TOTAL");
  if (!is_weekly && !m_isInitializeTotalRanking) {
    auto total = std::make_shared<GetTotalRankingApiRequester>();
    m_isInitializeTotalRanking = co_await Ask(total, true);
    if (m_isInitializeTotalRanking) e_totalRankingListController->Init(total->mTotalRanking, total->mUserTotalRanking);
  }
  done();
}

void PvpLeaderBoardScene::OnExpected() { e_pvpLeaderBoardPresenter->e_weeklyRankingListController->ExpectRunningWeek(); }
void PvpLeaderBoardScene::afterInit() {
  PvPSceneBase::afterInit();
  setBackground();
  setup_ = e_pvpLeaderBoardPresenter->Setup();
}

}  // namespace game
