#include "game/scenes/footballers/player_list_selection_manager.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/platform/sound.h"
#include "game/team/team_manager.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/kit/toasts.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(PlayerListSelectionManager, LongShortSelectionManager, e_selectPercentText, e_sendToClubBtn, e_resetBtn,
          e_scroll, OnClickReset)

void PlayerListSelectionManager::InitLink(int total_limit, int already_there, int at_once) {
  LongShortSelectionManager::InitLink(total_limit, already_there, at_once);
  ShowChoice();
}

static void Say(const char* key) { Toasts::Say(TextDataManager::Change(key)); }
void PlayerListSelectionManager::ShortPress(PlayerPanelBase& panel) {
  if (!panel.player()) return;
  if (isCannotSelectFromStart()) {
    DialogManager::Instance().CallAppliDialogError(TextDataManager::Change("MSG_ERROR_SEND_DESTINATION_IS_FULL"),
                                                   BaseDialog::ButtonType::Ok, {}, 0);
    return;
  }
  const Player& player = *panel.player();
  if (containsPlayer(player)) return delPanel(panel);
  if (!TeamManager::CheckStartingMemberPlayer(player.mOwnedFootballerInfo).empty()) return Say("MSG_SQUAD_T_IN_A_LINE_UP");
  if (isFull()) return Say("MSG_SQUAD_T_ENOUGH");
  addPanel(panel);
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
  e_selectPercentText->SetText(std::to_string(m_baseCount + SelectedCount()) + " / " + std::to_string(m_maxCount));
  e_sendToClubBtn->SetInteractable(SelectedCount() > 0);
  e_resetBtn->SetInteractable(SelectedCount() > 0);
  UpdatePanelsActiveStatus();
}
void PlayerListSelectionManager::UpdatePanelsActiveStatus() {
  const bool has_room = isCannotSelectFromStart() || !isFull();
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
