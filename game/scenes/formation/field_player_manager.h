#pragma once
// The eleven panels on the pitch.
//
//   field->SetTeamPlayer(team, rules);
//   field->SetFormation(team.SelectedFormationIndex(), true, {this, [this] { FreeInput(); }});   // they walk to their places
#include "engine/core/callback.h"
#include "engine/core/object.h"

namespace game {

class Player;
class PlayerPanel;
class PvpRegulationData;
class Team;

class FieldPlayerManager : public engine::Component {
 public:
  static constexpr int KEEPER = 10;             // the last panel; those before it are the field slots
  // A place that nobody has shows nobody. Whom the rules don't admit has a mark.
  void SetTeamPlayer(const Team& team, const PvpRegulationData& rules);
  // `ended` is called once: when all eleven stand, however often they were sent elsewhere meanwhile.
  void SetFormation(int formation_index, bool animated, engine::Callback<void()> ended);
  PlayerPanel& GetPanel(int index) const;
  void SetHeaderStaminaEnable(bool on);

  std::vector<engine::Ref<PlayerPanel>> ePlayer;
  void Describe(engine::Fields& fields) override;

 private:
  void Show(int index, Player* player, const PvpRegulationData& rules);
  void OnCreate() override;
  void OnMoveEnded();
  int moving_ = 0;
  engine::Callback<void()> ended_;
};

}  // namespace game
