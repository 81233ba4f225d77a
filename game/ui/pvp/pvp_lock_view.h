#pragma once
// The cover over a way to other players' clubs, until one's own has the level for it.
#include "engine/core/object.h"

namespace engine { class Text; }

namespace game {

class SwitcherBehaviour;

class PvpLockView : public engine::Component {
 public:
  void Refresh();   // also each time that it is shown
  engine::Ref<SwitcherBehaviour> m_pvpSwitcher;   // "On": open
  engine::Ref<engine::Text> m_pvpLockText;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnEnable() override { Refresh(); }
};

}  // namespace game
