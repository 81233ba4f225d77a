#include "game/scenes/training/daily_training_player_list.h"

#include <algorithm>

#include "engine/ui/text.h"
#include "game/app/own_squad.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/tables/training_tables.h"
#include "game/models/pc_footballer_data.h"
#include "game/net/team_requesters.h"
#include "game/platform/sound.h"
#include "game/scenes/training/daily_training_define.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/session/tilk_utility.h"
#include "game/session/training_choice.h"
#include "game/ui/footballers/player_panel_manager.h"
#include "game/ui/result/training_result_ui.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

using Selection = DailyTrainingPlayerListSelectionManager;
using Choice = TrainingChoice;

COMPONENT(DailyTrainingPlayerListSelectionManager, PlayerPanelSelectionManager, e_dailyTrainingPlayerDetails, e_notSelect, e_playButton)
COMPONENT(DailyTrainingPlayerList, engine::Component, e_dailyTrainingPlayerListPanelManager, e_selManager, e_playStaminaText,
          e_currentStaminaText, e_afterStaminaText, e_stamina, e_noStamina, e_textSearchNotFind)

// ---- who is chosen

void Selection::OnCreate() {
  OnSelectPlayerPanel().Subscribe(this, [this](const Chosen& player) {
    Choice::sSelectPlayerInfo = player ? player->mOwnedFootballerInfo : OwnedFootballerInfo();
    SetPlayerDetails(player.get());
    SetPlayButton(player.get());
  });
}
void Selection::ShortPress(PlayerPanelBase& panel) {
  if (!panel.player() || !containsPlayer(*panel.player())) return PlayerPanelSelectionManager::ShortPress(panel);
  Sound::PlayDecideSE();
  Choose(nullptr);
}
void Selection::SetPlayerDetails(const Player* player) {
  e_dailyTrainingPlayerDetails->object().SetActive(player != nullptr);
  e_notSelect->SetActive(!player);
  if (!player) return;
  const bool is_at_top = player->mCurrentLevel >= player->mMaxLevel;
  auto& details = *e_dailyTrainingPlayerDetails;
  details.Setup(*GameStateManager::mOwnedFootballerData.mValue().at(player->mOwnedFootballerInfo));
  details.e_playerNameText->SetText(Say("MSG_COMMON_T_PLAYERNAME", player->mName, player->mPlayingYear));
  details.SetLevelText(player->mCurrentLevel, player->mMaxLevel);
  details.SetExpProgress(is_at_top ? 0 : player->mCurrentEXP, is_at_top ? 0 : player->mNeededEXP);
  details.e_expValueText->SetText(is_at_top ? Say("MSG_COMMON_T_PLAYER_EXP_MAX")
                                            : Say("MSG_PLAYERSTATUS_T_GROWTH", player->mCurrentEXP, player->mNeededEXP));
}
void Selection::SetPlayButton(const Player* player) {
  const bool can_pay = GameStateManager::mUserData.mValue()->match_point != 0;
  const bool is_at_top = player && player->mCurrentLevel >= player->mMaxLevel;
  e_playButton->Refuse(!player     ? "MSG_TRAINING_D_CHOOSE"
                       : is_at_top ? "MSG_ERROR_13"
                       : can_pay   ? ""
                                   : "MSG_MATCH_BEFORE_D_NO_POINTS");
}

// ---- everybody

engine::Task<> DailyTrainingPlayerList::Init() {
  engine::Ref self = this;
  Sound::Play(Sound::BGM::ID_004, true);
  Choice::sSelectPlayerInfo = Choice::sPreviousPlayerInfo;
  DailyTrainingStaminaDataManager::LoadIfEmpty();
  const auto price = DailyTrainingStaminaDataManager::GetGameSettingData(DailyTrainingDefine::FREE_KICK_SINGLE);
  const auto squad = std::make_shared<GetUserTeamApiRequester>(GameStateManager::mUserId());
  if (!price || !co_await Ask(squad) || !self) co_return;
  TakeOverSquad(*squad);
  ShowStamina(price->stamina_cost);
  ShowPlayers();
}
void DailyTrainingPlayerList::ShowStamina(int cost) {
  static const engine::Color kGrey{0.5f, 0.5f, 0.5f, 1};
  const int have = GameStateManager::mUserData.mValue()->match_point;
  const int digits = GameConstantDataManager::Get("MAX_USER_COST_DIGITS")->intValue;
  e_playStaminaText->SetText(std::to_string(cost));
  e_currentStaminaText->SetText(TilkUtility::ControlDigits(std::to_string(have), digits));
  e_afterStaminaText->SetText(TilkUtility::ControlDigits(std::to_string(have - cost), digits));
  if (have == 0) e_currentStaminaText->SetColor(kGrey);
  e_stamina->SetActive(have != 0);
  e_noStamina->SetActive(have == 0);
}

static auto Order(const Player& player) {   // the first of two comes first
  const auto constant = [](const char* name) { return GameConstantDataManager::Get(name)->intValue; };
  const auto card = PcFootballerDataManager::Get(player.m_PcFootballerID);
  const int kind = card ? card->nft_type : 0, plain = constant("NON_NFT_FOOTBALLER");
  const bool is_plain = kind == plain || kind == constant("INITIAL_NON_NFT_FOOTBALLER");
  return std::tuple(-(is_plain ? plain : constant("NFT_FOOTBALLER")), player.mPositionCategory, card ? -card->rarity_id : 0,
                    -player.mCurrentLevel, player.m_PcFootballerID);
}
std::vector<Player*> DailyTrainingPlayerList::GetSortList() {
  auto players = TeamManager::GetInstance().GetLineupFilteringPlayers(PlayerSort::Define::ELineupFilter::All);
  std::ranges::sort(players, {}, [](const Player* player) { return Order(*player); });
  return players;
}
void DailyTrainingPlayerList::ShowPlayers() {
  auto& teams = TeamManager::GetInstance();
  teams.LoadDefaultPlayerTeam();
  teams.ReloadPlayerTeamParameter();
  const auto players = GetSortList();
  e_selManager->InitLink(GameConstantDataManager::Get("MAX_FOOTBALLER_STOCK")->intValue, 0, 1);
  e_dailyTrainingPlayerListPanelManager->SetSortList(players);
  e_textSearchNotFind->SetActive(players.empty());
  const auto chosen = std::ranges::find(players, Choice::sSelectPlayerInfo, &Player::mOwnedFootballerInfo);
  e_selManager->Choose(chosen == players.end() ? nullptr : (*chosen)->shared_from_this());
  if (chosen != players.end()) e_dailyTrainingPlayerListPanelManager->ScrollTo(chosen - players.begin());
}

}  // namespace game
