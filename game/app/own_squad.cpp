#include "game/app/own_squad.h"

#include "game/app/session/game_state_manager.h"
#include "game/net/team_requesters.h"

namespace game {

void TakeOverSquad(const GetUserTeamApiRequester& squad) {
  GameStateManager::OwnedFootballerDataReSetup(squad.mUserFootballers);
  GameStateManager::mFomationData.UpdateData(squad.mFormationIds);
  GameStateManager::UpdateTeamData(squad.mUserTeams);
}

}  // namespace game
