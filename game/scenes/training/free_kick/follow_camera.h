#pragma once
// Looks from behind the ball to the goal; once the ball flies, it goes after it and keeps both in sight.
#include "engine/core/component.h"

namespace game::FreeKick {

class FollowCamera : public engine::Component {
 public:
  void Wait(const engine::Vec3& ball, const engine::Vec3& goal);
  void StartFollow(engine::GameObject& ball) { ball_ = &ball; }
  void StopFollow() { ball_ = nullptr; }             // stays where it is
  float e_CameraDistance = 15, e_CameraHeight = 2;   // behind the waiting ball
  float e_Distance = 26, e_Height = 1.8f;            // behind the flying one
  float e_Lead = 0.5f;                               // it looks so far from the ball to the goal, as a share
  float e_Smooth = 0.25f;                            // seconds that it lags behind
  void Describe(engine::Fields& fields) override;

 private:
  void OnLateFrame() override;
  engine::Ref<engine::GameObject> ball_;
  engine::Vec3 goal_, back_, looks_at_, m_velocity, looks_velocity_;
};

}  // namespace game::FreeKick
