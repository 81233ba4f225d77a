#include "game/scenes/footballers/player_list_scene.h"

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/button_exclusive_control.h"
#include "game/app/own_squad.h"
#include "game/app/press.h"
#include "game/data/say.h"
#include "game/models/stockyard_data_manager.h"
#include "game/net/item_requesters.h"
#include "game/net/network_define.h"
#include "game/net/team_requesters.h"
#include "game/save/save_data.h"
#include "game/scenes/footballers/player_list_selection_manager.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/team/current_rules.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/footballers/player_facts.h"
#include "game/ui/footballers/player_panel_manager.h"
#include "game/ui/footballers/sort.h"
#include "game/ui/footballers/sort_manager.h"
#include "game/ui/guidance/simple_tutorial_manager.h"
#include "game/ui/kit/toasts.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/web/browser.h"

namespace game {

using engine::Task;
using Layer = ButtonExclusiveControl::Layer;

COMPONENT(PlayerListScene, SceneBaseInMenuCommon, e_panelManager, e_selManager, e_totalPlayer, e_sortLabel,
          e_textSearchNotFind, e_filtering, e_moveIcon, e_lineupToggles, e_tabs, e_clubHouseToggle, e_swap, e_swapText, OnLineup,
          OnClubHouse, OnClickTab, OnClickSortBtn, OnClickFormationBtn, OnClickWebInventoryButton, OnClickMove, OnClickReset)

static PlayerSort::SettingData& Saved() { return SaveDataManager::Data().m_PlayerSortSettingPlayerList; }

static void LoadSquad() {
  auto& teams = TeamManager::GetInstance();
  if (teams.mPlayerTeam) teams.LoadDefaultPlayerTeam();   // else there is no club yet
}

// ---- coming and going

void PlayerListScene::init() {
  SceneBaseInMenuCommon::init();
  auto& menu = MenuCommon::Instance();
  menu.ChangeMenuType(MenuCommon::MENU_TYPE::OTHER_NOFOOTER);
  menu.SetFooterLastScene(MenuCommon::FOOTER_MENUS::INVENTRY);
  menu.SetOnButtonClickReturnCallback({this, [this] { BackToScene(); }});
  Sound::Play(Sound::BGM::ID_004, true);
  m_sortSetting = Saved().Copy();
  leaves_for_line_up_ = false;
  e_selManager->on_single = {this, [this](auto one) { partner_ ? Swap(partner_, one) : LookForPartner(one); }};
  ShowSwap(nullptr);
  if (shows_club_house_) ShowClubHouse();   // a visit to a line-up has led away from it
  else e_lineupToggles.at(static_cast<int>(m_sortSetting.mLineupFilter))->Set(true);
  listens_ = true;
  LoadSquad();
  LinkSelection();
  ShowPlayers();
  Renew();
}
void PlayerListScene::EndLoadScene() {
  SceneBaseInMenuCommon::EndLoadScene();
  ShowTitle();
}
void PlayerListScene::exit() {
  PlayerSort::SortManager::CloseOpen();
  if (!leaves_for_line_up_) {
    Saved() = m_sortSetting;
    SaveDataManager::Save();
  }
  StockyardDataManager::mInstance().Exit();
  SceneBaseInMenuCommon::exit();
}
void PlayerListScene::BackToScene() {
  if (PlayerSort::SortManager::CloseOpen()) return;
  if (partner_) return OnClickReset();
  MenuCommon::Instance().DefaultOnButtonClickReturn();
}
void PlayerListScene::OnClickFormationBtn() {
  leaves_for_line_up_ = true;
  MenuCommon::Instance().OnButtonClickTeam(MenuCommon::SUBMENU_TEAM_PANELS::USER_TEAM);
}
void PlayerListScene::OnClickWebInventoryButton() {
  Sound::PlayDecideSE();
  OpenInBrowser(Network::NetworkDefine::GetInitialMarketUrl() + "inventory/chara");
}
void PlayerListScene::OnClickTab(int tab) {
  if (!listens_ || !e_tabs.at(tab)->on) return;
  Sound::PlayDecideSE();
  ShowTitle();
  if (tab == 0) ShowPlayers();   // in what they wear now
}
void PlayerListScene::ShowTitle() const {
  const auto open = std::ranges::find_if(e_tabs, [](auto& tab) { return tab->on; });
  MenuCommon::Instance().UpdateSceneName("MSG_HEADER_SCENE_INVENTORY_TAB_" + std::to_string(open - e_tabs.begin()));
}

Task<> PlayerListScene::Renew() {
  engine::Ref self = this;
  auto squad = std::make_shared<GetUserTeamApiRequester>(GameStateManager::mUserId());
  if (!co_await AskQuietly(squad, false) || !self) co_return;   // what the game knows is there
  TakeOverSquad(*squad);
  LoadSquad();
  ShowPlayers();
  auto bag = std::make_shared<GetUserItemStacksApiRequester>();
  if (co_await AskQuietly(bag, false)) GameStateManager::mItemStack.Refresh(bag->mItems);
  const auto count = co_await ClubHouse::AskForCount(true);
  if (!self || !count) co_return;
  in_club_house_ = *count;
  LinkSelection();
}

// ---- the list

std::vector<Player*> PlayerListScene::Players() const {
  if (!shows_club_house_) return TeamManager::GetInstance().GetLineupFilteringPlayers(m_sortSetting.mLineupFilter);
  std::vector<Player*> guests;
  for (auto& guest : guests_) guests.push_back(guest.get());
  return guests;
}
void PlayerListScene::ShowPlayers() {
  const auto shown = PlayerSort::Sort::Get(Players(), m_sortSetting);
  e_panelManager->Renew(shown);
  e_totalPlayer->SetText(std::to_string(shown.size()));
  e_filtering->SetActive(m_sortSetting.IsFiltering());
  e_textSearchNotFind->object().SetActive(shown.empty());
  const bool is_empty = shows_club_house_ && guests_.empty();
  e_textSearchNotFind->SetText(Say(is_empty ? "MSG_SQUAD_T_CLUB_HOUSE_EMPTY" : PlayerSort::Sort::WhyEmpty(m_sortSetting)));
  const bool falls = m_sortSetting.mRole == PlayerSort::Define::SortRole::Down;
  e_sortLabel->SetText(Say("MSG_SORTWINDOW_T_SORT_SETTING_02_NUM",
                           Say(PlayerSort::Define::SortLabel[static_cast<int>(m_sortSetting.mType)]),
                           Say(falls ? "MSG_SORTWINDOW_B_SORT_CONTENTS_25" : "MSG_SORTWINDOW_B_SORT_CONTENTS_24")));
}
void PlayerListScene::OnClickSortBtn() {
  PlayerSort::SortManager::Open(m_sortSetting, {this, [this](const PlayerSort::SettingData* changed) {
    if (!changed) return;
    m_sortSetting = *changed;
    ShowPlayers();
  }});
}
void PlayerListScene::OnLineup(int filter) {
  if (!listens_ || !e_lineupToggles.at(filter)->on) return;
  Sound::PlayDecideSE();
  ShowSwap(nullptr);
  m_sortSetting.mLineupFilter = static_cast<PlayerSort::Define::ELineupFilter>(filter);
  if (std::exchange(shows_club_house_, false)) ChooseAnew();
  ShowPlayers();
}

// ---- the club house

void PlayerListScene::LinkSelection() {
  e_selManager->Begin(in_club_house_, shows_club_house_);
  e_moveIcon->object().SetScale({shows_club_house_ ? -1.f : 1.f, 1, 1});   // out of the door, or in again
}
void PlayerListScene::ChooseAnew() {
  e_selManager->ClearPanels();
  LinkSelection();
}
void PlayerListScene::OnClubHouse() {
  if (shows_club_house_ || !listens_) return;
  Sound::PlayDecideSE();
  ShowSwap(nullptr);
  ShowClubHouse();
}
Task<> PlayerListScene::ShowClubHouse() {
  engine::Ref self = this;
  shows_club_house_ = true;
  ChooseAnew();
  e_textSearchNotFind->object().SetActive(false);   // nobody knows yet
  auto stays = co_await ClubHouse::AskForAll();
  if (!self || !shows_club_house_) co_return;   // he has gone on to another list
  auto& stock = StockyardDataManager::mInstance();
  stock.Init();
  guests_.clear();
  for (auto& one : stays.value_or(ClubHouse::Footballers())) {
    stock.Add(one);   // his profile finds him there, and he grows like everybody else
    guests_.push_back(Player::Make(CurrentRules(), *one));
  }
  in_club_house_ = guests_.size();
  LinkSelection();
  ShowPlayers();
  SimpleTutorialManager::CheckShow(SimpleTutorialManager::Mode::ClubHouse);
}
void PlayerListScene::OnClickMove() {
  if (!ButtonExclusiveControl::GetInstance().Lock(Layer::Global)) return;
  Sound::PlayDecideSE();
  Move();
}
Task<> PlayerListScene::Move() {
  engine::Ref self = this;
  std::vector<OwnedFootballerInfo> keys;
  for (auto& player : e_selManager->Chosen()) keys.push_back(player->mOwnedFootballerInfo);
  const bool go_back = shows_club_house_;
  ClubHouse::Footballers leaving;   // as they have grown there
  for (auto& key : keys) if (auto one = StockyardDataManager::mInstance().Get(key)) leaving.push_back(one);
  const bool has_moved = go_back ? co_await ClubHouse::CallBack(leaving) : co_await ClubHouse::Send(keys);
  ButtonExclusiveControl::GetInstance().Unlock(Layer::Global);
  if (has_moved) StockyardDataManager::mInstance().RemoveList(leaving);
  if (!self || !has_moved) co_return;
  Toasts::Praise(Say(go_back ? "MSG_SQUAD_T_CALLED_BACK" : "MSG_SQUAD_T_SENT", int(keys.size())));
  in_club_house_ += go_back ? -int(keys.size()) : int(keys.size());
  if (go_back) {
    co_await ShowClubHouse();
  } else {
    ChooseAnew();
    ShowPlayers();
  }
}

// ---- one for another, where there is no place

void PlayerListScene::ShowSwap(std::shared_ptr<Player> partner) {
  partner_ = std::move(partner);
  e_selManager->is_swap = partner_ != nullptr;
  e_swap->SetActive(partner_ != nullptr);
  if (partner_) e_swapText->SetText(Say(shows_club_house_ ? "MSG_SQUAD_T_SWAP_IN" : "MSG_SQUAD_T_SWAP_OUT", NameOf(*partner_)));
  LinkSelection();
}
void PlayerListScene::OnClickReset() {
  ShowSwap(nullptr);
  e_selManager->OnClickReset();
}
Task<> PlayerListScene::LookForPartner(std::shared_ptr<Player> one) {
  engine::Ref self = this;
  const std::string question = Say(shows_club_house_ ? "MSG_SQUAD_D_SWAP_IN" : "MSG_SQUAD_D_SWAP_OUT", NameOf(*one));
  if (co_await Answer({.text = question, .buttons = BaseDialog::ButtonType::YesNo}) != BaseDialog::Result::Yes || !self) co_return;
  (shows_club_house_ ? e_lineupToggles.at(static_cast<int>(PlayerSort::Define::ELineupFilter::ReservePlayer)) : e_clubHouseToggle)->Set(true);
  ShowSwap(one);
}
Task<> PlayerListScene::Swap(std::shared_ptr<Player> one, std::shared_ptr<Player> other) {
  engine::Ref self = this;
  const Press press;
  if (!press) co_return;
  const auto& [goes, comes] = shows_club_house_ ? std::pair(one, other) : std::pair(other, one);
  const auto back = StockyardDataManager::mInstance().Get(comes->mOwnedFootballerInfo);
  if (!back || !co_await ClubHouse::Swap(goes->mOwnedFootballerInfo, back)) co_return;
  StockyardDataManager::mInstance().Remove(back);
  if (!self) co_return;
  Toasts::Praise(Say("MSG_SQUAD_T_SWAPPED", NameOf(*comes), NameOf(*goes)));
  ShowSwap(nullptr);
  if (shows_club_house_) co_return co_await ShowClubHouse();
  ShowPlayers();
}

}  // namespace game
