#pragma once
// Goes with the ball as long as a skill lights it.
#include "engine/core/component.h"

namespace game {

class BallEffectController : public engine::Component {
 public:
  static constexpr float MIN_BALL_POSY = 0.23f;
  engine::Ref<engine::GameObject> m_Ball;
  engine::Ref<engine::GameObject> e_BodyEffect;   // a part of it that never sinks lower; or none
  bool m_IsOffenceSkill = false;                  // of the attacking side
  bool is_ours = true;
  void Describe(engine::Fields& fields) override;

 private:
  void OnLateFrame() override;
};

}  // namespace game
