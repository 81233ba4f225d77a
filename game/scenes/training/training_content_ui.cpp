#include "game/scenes/training/training_content_ui.h"

#include "engine/ui/text.h"
#include "game/app/own_squad.h"
#include "game/data/say.h"
#include "game/net/team_requesters.h"
#include "game/scenes/training/daily_training_cost_view.h"
#include "game/session/game_state_manager.h"
#include "game/session/match_points.h"
#include "game/session/training_choice.h"
#include "game/team/player.h"
#include "game/ui/footballers/player_facts.h"
#include "game/ui/footballers/player_list_view.h"
#include "game/ui/profile/parameters.h"
#include "game/ui/profile/status_viewer.h"

namespace game {

COMPONENT(TrainingChosen, engine::Component, card, level, abilities, he, nobody)
COMPONENT(TrainingContentUi, engine::Component, e_selectPlayerPanel, e_listView, m_singlePlay, m_multiPlay)

void TrainingChosen::Show(const Player& player) {
  he->SetActive(true);
  nobody->SetActive(false);
  card->Show(FactsOf(player));
  level->SetText(Say("MSG_COMMON_T_LEVEL") +
                 Say("MSG_PLAYERSTATUS_T_LEVEL_NUM", player.mCurrentLevel, player.mMaxLevel));
  PlayerParameter::GetPlayerParameters(player, false);
  abilities->SetPlayerParams(player);
}

// ---- the squad

void TrainingContentUi::OnCreate() {
  e_listView->OnSelectPlayer().Subscribe(this, [this](auto& player) { SetSelectPlayerPanel(player); });
  GameStateManager::mUserData.mOnSetup().Subscribe(this, [this](auto&) { ShowCosts(); });
  MatchPoints::came_back.Subscribe(this, [this] { ShowCosts(); });
}
// Who comes back from another club's line-up finds the one whom he has chosen.
void TrainingContentUi::Setup() {
  TrainingChoice::sSelectPlayerInfo = m_selectPlayer ? m_selectPlayer->mOwnedFootballerInfo : TrainingChoice::sPreviousPlayerInfo;
  ShowCosts();
  ShowSquad();
  Renew();
}
void TrainingContentUi::ShowSquad() {
  e_listView->Setup();
  e_listView->Choose(TrainingChoice::sSelectPlayerInfo);
}
engine::Task<> TrainingContentUi::Renew() {
  engine::Ref self = this;
  auto squad = std::make_shared<GetUserTeamApiRequester>(GameStateManager::mUserId());
  if (!co_await AskQuietly(squad, false) || !self) co_return;   // what the game knows is there
  TakeOverSquad(*squad);
  ShowSquad();
}

// ---- who trains

void TrainingContentUi::SetSelectPlayerPanel(const std::shared_ptr<Player>& player) {
  m_selectPlayer = player;
  TrainingChoice::sSelectPlayerInfo = player->mOwnedFootballerInfo;
  e_selectPlayerPanel->Show(*player);
  ShowCosts();
}
std::string TrainingContentUi::WhyNot() const {
  if (!m_selectPlayer) return "MSG_TRAINING_D_CHOOSE";
  return m_selectPlayer->mCurrentLevel < m_selectPlayer->mMaxLevel ? "" : "MSG_ERROR_13";
}
void TrainingContentUi::ShowCosts() {
  if (!GameStateManager::mUserData.mValue()) return;
  m_singlePlay->Setup(DailyTrainingDefine::FREE_KICK_SINGLE);
  m_multiPlay->Setup(DailyTrainingDefine::FREE_KICK_MULTIPLE);
  for (auto& view : {m_singlePlay, m_multiPlay}) view->OnUpdatePlayableStatus(WhyNot());
}

}  // namespace game
