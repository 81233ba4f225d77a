#include "game/scenes/formation/field_player_manager.h"

#include "engine/core/component.h"
#include "game/scenes/formation/formation_pivots.h"
#include "game/team/team.h"
#include "game/ui/footballers/player_panel.h"

namespace game {

COMPONENT(FieldPlayerManager, engine::Component, ePlayer)

void FieldPlayerManager::OnCreate() {
  for (auto& panel : ePlayer) panel->SetMoveEndCallback({this, [this] { OnMoveEnded(); }});
}
PlayerPanel& FieldPlayerManager::GetPanel(int index) const { return *ePlayer.at(index); }

void FieldPlayerManager::SetTeamPlayer(const Team& team) {
  for (int slot = 0; slot < KEEPER; ++slot) GetPanel(slot).SetPlayer(team.GetFieldPlayerData(slot), PlayerPanel::Field);
  GetPanel(KEEPER).SetPlayer(team.GetGoalKeeperData(), PlayerPanel::Field);
}

void FieldPlayerManager::SetFormation(int formation_index, bool animated, engine::Callback<void()> ended) {
  moving_ = static_cast<int>(ePlayer.size());   // who was on his way hasn't arrived, and begins anew
  ended_ = std::move(ended);
  for (int slot = 0; slot < KEEPER; ++slot)
    GetPanel(slot).SetPos(FormationPivots::GetFormationPosition(formation_index, slot), animated);
  GetPanel(KEEPER).SetPos(FormationPivots::GetGKPosition(formation_index), animated);
}
void FieldPlayerManager::OnMoveEnded() {
  if (--moving_ == 0 && ended_) std::exchange(ended_, nullptr)();
}

void FieldPlayerManager::SetHeaderStaminaEnable(bool on) {
  for (auto& panel : ePlayer) panel->SetHeaderStaminaEnable(on);
}

}  // namespace game
