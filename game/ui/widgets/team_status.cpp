#include "game/ui/widgets/team_status.h"

#include "game/session/team_manager.h"

namespace game {

COMPONENT(TeamStatus, engine::Component, TeamStatusEvent)

void TeamStatus::OnStart() {
  TeamManager::mOnStatus.Subscribe(this, [this](const Team& team) {
    if (object().active()) SetParam(team, team.mTeamType);
  });
}

}  // namespace game
