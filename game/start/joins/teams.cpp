#include "game/features.h"
#include "game/render/avatar/avatar_generator.h"
#include "game/session/team_manager.h"

namespace game {

static bool AreReady() {
  if (!TeamManager::IsExistInstance()) return true;
  auto& teams = TeamManager::GetInstance();
  return !teams.mPlayerTeam || teams.IsTeamManagerSettingFinishWithModel();
}

static bool AreBodiesReady() { return !AvatarGenerator::IsInstance() || AvatarGenerator::Instance().IsCompleted(); }

void JoinTeams() {
  TeamManager::are_bodies_ready = AreBodiesReady;
  ask::teams.are_ready = AreReady;
  ask::teams.destroy = TeamManager::DestroyManager;
}

}  // namespace game
