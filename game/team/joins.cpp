// What the session asks of teams.
#include "game/app/session/session_features.h"
#include "game/team/team_manager.h"

namespace game {

static const bool joined = [] {
  SessionFeatures::destroy_teams = TeamManager::DestroyManager;
  SessionFeatures::is_team_ready = [] {
    if (!TeamManager::IsExistInstance()) return true;
    auto& teams = TeamManager::GetInstance();
    return !teams.mPlayerTeam || teams.IsTeamManagerSettingFinishWithModel();
  };
  return true;
}();

}  // namespace game
