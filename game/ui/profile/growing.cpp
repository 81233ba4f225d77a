#include "game/ui/profile/growing.h"

#include "game/session/footballer_names.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"

namespace game {

void TakeOver(Player& player, OwnedFootballerData now) {
  now.other_user_footballer_name = FootballerNames::Of(now.OwnedFootballerInfo());
  if (!now.user_id) now.user_id = GameStateManager::mUserId();
  TeamManager::UpdateOwnedFootballer(now);
  player.SetParameter(now);
  if (TeamManager::IsExistInstance()) {
    auto& teams = TeamManager::GetInstance();
    teams.ReloadPlayerTeamParameter();
    teams.ApplyEffects();
  }
  if (!player.mHisTeam) player.Positioning();
}

bool IsOwnedPlayer(const Player& player) {
  if (player.IsHelper()) return false;
  return !player.mHisTeam || player.mHisTeam->mTeamType == TeamDefine::PLAYER;
}

}  // namespace game
