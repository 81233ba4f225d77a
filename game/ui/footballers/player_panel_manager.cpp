#include "game/ui/footballers/player_panel_manager.h"

#include "engine/core/component.h"
#include "game/team/player.h"

namespace game {

COMPONENT(PlayerPanelManager, engine::Component, ePlayerPanel, eScroll, category)

void PlayerPanelManager::SetSortList(const std::vector<Player*>& players) {
  ResetList();
  for (Player* player : players) if (player) SetPlayer(player);
}
void PlayerPanelManager::SetPlayer(Player* player) {
  if (eScroll->IsPanelLimitOver()) return eScroll->AddPlayer(player);
  engine::GameObject& panel = ePlayerPanel->Clone(eScroll->mRectTransform());
  panel.Get<PlayerPanelBase>()->SetPlayer(player, category);
  eScroll->AddPanel(&panel);
}
void PlayerPanelManager::UpdateParam() {
  for (auto* panel : eScroll->FullList()) if (panel->player()) panel->UpdateParam();
}

}  // namespace game
