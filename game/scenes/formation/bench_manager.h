#pragma once
// The seven places on the bench. They close up: whoever joins it sits down on the first free one.
#include <vector>

#include "engine/core/object.h"

namespace engine { class GridGroup; class Text; }

namespace game {

class PlayerPanel;
class Team;

class BenchManager : public engine::Component {
 public:
  void SetTeam(const Team& team);
  void SetHeaderStaminaEnable(bool on) { shows_stamina_ = on; }   // from the next side on: how tired everybody is
  void SetLarge(bool on);                  // at half time: no reserves below it, and changes count instead
  PlayerPanel& GetPanel(int index) const;
  int GetBenchNum() const;                 // who sits there

  std::vector<engine::Ref<PlayerPanel>> ePlayer;
  engine::Ref<engine::GridGroup> eGrid;
  engine::Ref<engine::Text> eCount;
  void Describe(engine::Fields& fields) override;

 private:
  bool shows_stamina_ = false;
};

}  // namespace game
