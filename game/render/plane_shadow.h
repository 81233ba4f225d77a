#pragma once
// Shadows that lie flat on the ground, for scenes whose footballers bring none: one under each of them, one under the ball.
//
//   PlaneShadow::setCaster(&footballer);
//   PlaneShadow::setBallCaster("Ball");
//   PlaneShadow::terminate();              // when the scene ends
#include <string_view>

#include "engine/core/component.h"

namespace game {

class PlaneShadow : public engine::Component {
 public:
  static constexpr const char *RESOURCE = "Scene/CutScene/Prefab/PlaneShadow", *BALL_SHADOW_NAME = "BallShadow";
  static constexpr float BALL_SCALE_FACTOR = 0.5f, DROP_COORD_Y = 0;   // the ground's height
  static void setCaster(engine::GameObject* footballer);
  static void setBallCaster(std::string_view name);                    // of an object that is shown
  static void terminate();
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
  void OnLateFrame() override;
  static inline engine::Ref<engine::GameObject> sBallTransform;
  engine::Ref<engine::GameObject> m_playerRoot;
};

}  // namespace game
