#pragma once
// On a button that leads to tournaments of one day: whether one can be entered or played now.
#include "engine/core/step.h"

namespace game {

class SwitcherBehaviour;

class Pvp1DaySwitcher : public engine::Component {
 public:
  engine::Ref<SwitcherBehaviour> m_pvp1DaySwitcher;   // "Lock", "InEntry", "InProgress" or "Off"
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override { Watch(); }
  engine::Step<> Watch();
};

}  // namespace game
