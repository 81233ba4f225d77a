#include "game/scenes/footballers/player_list_selection_manager.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/tables/club_tables.h"
#include "game/platform/sound.h"
#include "game/session/session_state.h"
#include "game/session/team_manager.h"
#include "game/ui/footballers/club_house.h"
#include "game/ui/kit/toasts.h"
#include "game/ui/profile/open_profile.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(PlayerListSelectionManager, LongShortSelectionManager, e_selectPercentText, e_sendToClubBtn, e_resetBtn,
          e_scroll)

static int PlacesInSquad() {
  const auto& club = SessionState::mUserData.mValue();
  return club && club->clubLevelData ? club->clubLevelData->footballer_cnt_max : 0;
}
void PlayerListSelectionManager::Begin(int in_club_house, bool leave) {
  const int at_once = GameConstantDataManager::GetOrDefault("MAX_SEND_FOOTBALLER_TO_CLUBHOUSE_NUMBER", 0);
  const int squad = SessionState::mOwnedFootballerData.mValue().size();
  in_club_house_ = in_club_house, leave_ = leave;
  if (leave) InitLink(PlacesInSquad(), squad, at_once);
  else InitLink(ClubHouse::Capacity(), in_club_house, at_once);
  ShowChoice();
}

static void Refuse(const char* key) { Toasts::Say(Say(key)); }
void PlayerListSelectionManager::ShortPress(PlayerPanelBase& panel) {
  if (!panel.player()) return;
  const Player& player = *panel.player();
  if (containsPlayer(player)) return delPanel(panel);
  if (!TeamManager::CheckStartingMemberPlayer(player.mOwnedFootballerInfo).empty()) return Refuse("MSG_SQUAD_T_IN_A_LINE_UP");
  if (is_swap || isCannotSelectFromStart()) return on_single(panel.player()->shared_from_this());
  if (isFull()) return Refuse("MSG_SQUAD_T_ENOUGH");
  addPanel(panel);
}
void PlayerListSelectionManager::LongPress(PlayerPanelBase& panel) {
  if (!panel.player()) return;
  Sound::PlayDecideSE();
  OpenProfile(panel.player()->shared_from_this(), leave_ ? ProfileFrom::CLUBHOUSE : ProfileFrom::DEFAULT,
              {this, [this](bool changed) { if (changed) e_scroll->UpdateAllPlayerPanel(); }});   // which may be others by now
}

// ---- what follows a choice

void PlayerListSelectionManager::addPanel(PlayerPanelBase& panel) {
  Sound::PlayDecideSE();
  LongShortSelectionManager::addPanel(panel);
  ShowChoice();
}
void PlayerListSelectionManager::delPanel(PlayerPanelBase& panel) {
  Sound::PlayCancelSE();
  LongShortSelectionManager::delPanel(panel);
  ShowChoice();
}
void PlayerListSelectionManager::ClearPanels() {
  LongShortSelectionManager::ClearPanels();
  ShowChoice();
}
void PlayerListSelectionManager::OnClickReset() {
  Sound::PlayCancelSE();
  ClearPanels();
}
void PlayerListSelectionManager::ShowChoice() {
  const int then = in_club_house_ + (leave_ ? -SelectedCount() : SelectedCount());
  e_selectPercentText->SetText(std::to_string(then) + " / " + std::to_string(ClubHouse::Capacity()));
  e_sendToClubBtn->Refuse(SelectedCount() > 0 ? "" : "MSG_SQUAD_T_CHOOSE");
  e_resetBtn->Refuse(SelectedCount() > 0 || is_swap ? "" : "MSG_SQUAD_T_CHOOSE");
  UpdatePanelsActiveStatus();
}
void PlayerListSelectionManager::UpdatePanelsActiveStatus() {
  const bool has_room = is_swap || isCannotSelectFromStart() || !isFull();
  for (auto* shown : e_scroll->FullList()) {
    auto* panel = dynamic_cast<PlayerPanelBase*>(shown);
    if (!panel || !panel->player()) continue;
    const int index = getPanelIndex(*panel);
    const bool is_chosen = index < SelectedCount();
    panel->updateIndexText(is_chosen, is_chosen ? std::to_string(index + 1) : "");
    panel->setPanelActive(is_chosen || has_room);
  }
}

}  // namespace game
