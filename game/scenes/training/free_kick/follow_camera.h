#pragma once
// Looks from behind the ball to the goal, and down to the ball while somebody runs up; once that flies, it goes after it and
// keeps both in sight.
#include "engine/core/component.h"

namespace game::FreeKick {

class FollowCamera : public engine::Component {
 public:
  void Wait(const engine::Vec3& ball, const engine::Vec3& goal);
  void Approach(const engine::Vec3& ball);
  void StartFollow(engine::GameObject& ball);
  void StopFollow() { ball_ = nullptr; }             // comes to rest
  void Shake() { looks_velocity_.y += e_Shake; }
  float e_CameraDistance = 15, e_CameraHeight = 2;   // behind the waiting ball
  float e_Distance = 12, e_Height = 2.5f;            // behind the flying one
  float e_Shake = 6;                                 // metres a second, of what it looks at
  float e_Lead = 0.5f;                               // it looks so far from the ball to the goal, as a share
  float e_Smooth = 0.25f;                            // seconds that it lags behind the flying one,
  float e_ApproachSmoothTime = 1.05f;                // and turns to the waiting one
  void Describe(engine::Fields& fields) override;

 private:
  void OnLateFrame() override;
  void GoAfterBall();
  engine::Ref<engine::GameObject> ball_;
  engine::Vec3 goal_, back_, looks_at_, m_velocity, looks_velocity_;
  engine::Vec3 m_goal, sight_;                       // where it is going, and what it will look at there
  float smooth_ = 1;
};

}  // namespace game::FreeKick
