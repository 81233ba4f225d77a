#pragma once
// Stands on a panel with a side's figures and tells its neighbours when they have changed, while the panel is shown.
#include "engine/core/component.h"
#include "engine/core/event.h"
#include "game/models/team_define.h"

namespace game {

class Team;

class TeamStatus : public engine::Component {
 public:
  engine::Event TeamStatusEvent;
  void SetParam(const Team& team, TeamDefine::TEAM whose) { TeamStatusEvent.Fire(); }
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
};

}  // namespace game
