#pragma once
// The eleven panels on the pitch.
//
//   field->SetTeamPlayer(team);
//   field->SetFormation(team.SelectedFormationIndex(), true, {this, [this] { FreeInput(); }});   // they walk to their places
#include "engine/core/callback.h"
#include "engine/core/object.h"

namespace game {

class PlayerPanel;
class Team;

class FieldPlayerManager : public engine::Component {
 public:
  static constexpr int KEEPER = 10;             // the last panel; those before it are the field slots
  void SetTeamPlayer(const Team& team);         // a place that nobody has shows nobody
  // `ended` is called once: when all eleven stand, however often they were sent elsewhere meanwhile.
  void SetFormation(int formation_index, bool animated, engine::Callback<void()> ended);
  PlayerPanel& GetPanel(int index) const;
  void SetHeaderStaminaEnable(bool on);

  std::vector<engine::Ref<PlayerPanel>> ePlayer;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnMoveEnded();
  int moving_ = 0;
  engine::Callback<void()> ended_;
};

}  // namespace game
