#include "game/scenes/formation/select_role_window.h"

#include "engine/core/component.h"
#include "game/platform/sound.h"

namespace game {

COMPONENT(RolePlayerPanel, engine::Component, e_Role, e_removeButton, closed, OnRemove)
COMPONENT(SelectRoleWindow, engine::Component, e_RolePanel)

void RolePlayerPanel::OnRemove() {
  Sound::PlayDecideSE();
  if (auto* window = object().GetAbove<SelectRoleWindow>(); window && window->on_remove) window->on_remove(e_Role);
}

void SelectRoleWindow::SetPlayers(const Team& team) {
  for (auto& slot : e_RolePanel) {
    Player* holder = team.GetRolePlayerData(static_cast<Team::TeamRole>(slot->e_Role));
    slot->panel().ePanelCategory = PlayerPanel::Role;
    if (holder) slot->panel().SetPlayer(holder);
    else slot->panel().SetPanelObjectActive(false, false);
    slot->e_removeButton->SetActive(holder != nullptr);
  }
}
void SelectRoleWindow::ShowWhoMay(const Player* dragged) {
  for (auto& slot : e_RolePanel) slot->closed->SetActive(dragged && !CanSetRole(slot->e_Role, *dragged));
}

// A keeper may take what at least one of its attacks lets him come along for.
bool SelectRoleWindow::CanSetRole(int role, const Player& player) {
  static const std::array<std::vector<int>, TeamDefine::MAX_TEAM_ROLE> kAttacks{
      {{}, {103}, {24, 26}, {25, 27}, {102, 101}, {102}}};
  if (!player.IsKeeper() || role == Team::Captain) return true;
  const auto& attacks = kAttacks.at(role);
  return std::ranges::any_of(player.rules().finish_pattern_player_selections, [&](auto& row) {
    const bool comes_along = row.scene_type == FinishPatternPlayerSelection::IncludeGK;
    return comes_along && std::ranges::count(attacks, row.finish_pattern_id) > 0;
  });
}

}  // namespace game
