#pragma once
// On the button of a way to other players' clubs: tells from which level on one's own club may go there.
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
