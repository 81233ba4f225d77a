#include "game/scenes/training/free_kick/follow_camera.h"

#include <algorithm>
#include <cmath>

#include "engine/core/world.h"

namespace game::FreeKick {

using engine::Vec3;

COMPONENT_NAMED("FreeKickCamera", FollowCamera, engine::Component, e_CameraDistance, e_CameraHeight, e_Distance, e_Height,
                e_Shake, e_Lead, e_Smooth, e_ApproachSmoothTime)

// A spring that never swings over, solved exactly: the same way whatever the frames.
static Vec3 Damp(const Vec3& from, const Vec3& to, Vec3& velocity, float smooth, float seconds) {
  const float pace = 2 / smooth, rest = std::exp(-pace * seconds);
  const Vec3 away = from - to, pull = (velocity + away * pace) * seconds;
  velocity = (velocity - pull * pace) * rest;
  return to + (away + pull) * rest;
}

void FollowCamera::Wait(const Vec3& ball, const Vec3& goal) {
  back_ = Vec3{ball.x - goal.x, 0, ball.z - goal.z}.Normalized();
  Vec3 at = Vec3{ball.x, 0, ball.z} + back_ * e_CameraDistance;
  at.y = e_CameraHeight;
  goal_ = looks_at_ = sight_ = goal;
  m_goal = at;
  m_velocity = looks_velocity_ = {};
  StopFollow();
  object().SetWorldPosition(at);
  object().SetRotation(engine::Quat::Looking(goal - at));
}
void FollowCamera::Approach(const Vec3& ball) {
  sight_ = ball;
  smooth_ = e_ApproachSmoothTime;
}
void FollowCamera::StartFollow(engine::GameObject& ball) {
  ball_ = &ball;
  smooth_ = e_Smooth;
}
// However wide the ball flies, the goal stays in the picture.
void FollowCamera::GoAfterBall() {
  constexpr float kMostAside = 2.5f;
  const Vec3 across = engine::Cross({0, 1, 0}, back_);
  Vec3 ball = ball_->WorldPosition();
  const float aside = engine::Dot(ball - goal_, across);
  ball += across * (std::clamp(aside, -kMostAside, kMostAside) - aside);
  Vec3 behind = Vec3{ball.x, 0, ball.z} + back_ * e_Distance;
  behind.y = e_Height;
  if ((behind - goal_).Length() < (m_goal - goal_).Length()) m_goal = behind;   // never backwards
  sight_ = ball + (goal_ + Vec3{0, 1, 0} - ball) * e_Lead;
}
void FollowCamera::OnLateFrame() {
  if (ball_) GoAfterBall();
  const float seconds = engine::Clock::delta;
  const Vec3 at = Damp(object().WorldPosition(), m_goal, m_velocity, smooth_, seconds);
  looks_at_ = Damp(looks_at_, sight_, looks_velocity_, smooth_, seconds);
  object().SetWorldPosition(at);
  object().SetRotation(engine::Quat::Looking(looks_at_ - at));
}

}  // namespace game::FreeKick
