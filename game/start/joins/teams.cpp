#include "game/features.h"
#include "game/team/team_manager.h"

namespace game {

static bool AreReady() {
  if (!TeamManager::IsExistInstance()) return true;
  auto& teams = TeamManager::GetInstance();
  return !teams.mPlayerTeam || teams.IsTeamManagerSettingFinishWithModel();
}

void JoinTeams() {
  ask::teams.are_ready = AreReady;
  ask::teams.destroy = TeamManager::DestroyManager;
}

}  // namespace game
