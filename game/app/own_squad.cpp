#include "game/app/own_squad.h"

#include "game/net/team_requesters.h"
#include "game/session/game_state_manager.h"

namespace game {

void TakeOverSquad(const GetUserTeamApiRequester& squad) {
  GameStateManager::OwnedFootballerDataReSetup(squad.mUserFootballers);
  GameStateManager::mFomationData.UpdateData(squad.mFormationIds);
  GameStateManager::UpdateTeamData(squad.mUserTeams);
}

}  // namespace game
