#pragma once
// Who leads the side, and who takes its corners, penalties and free kicks: a place for each, that a footballer from the
// pitch is dropped on.
#include <array>

#include "engine/core/callback.h"
#include "game/team/team.h"
#include "game/ui/footballers/player_panel.h"

namespace game {

class RolePlayerPanel : public engine::Component {   // beside the panel of who has it
 public:
  PlayerPanel& panel() const { return *Get<PlayerPanel>(); }
  int e_Role = Team::None;
  engine::Ref<engine::GameObject> e_removeButton, closed;   // `closed`: while a keeper is dragged who can't take it
  void OnRemove();
  void Describe(engine::Fields& fields) override;
};

class SelectRoleWindow : public engine::Component {
 public:
  void SetPlayers(const Team& team);
  void ShowWhoMay(const Player* dragged);                    // none: nobody is dragged any more
  static bool CanSetRole(int role, const Player& player);    // some are closed to keepers
  engine::Callback<void(int role)> on_remove;

  std::vector<engine::Ref<RolePlayerPanel>> e_RolePanel;     // by Team::TeamRole
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
