#include "game/scenes/training/free_kick/follow_camera.h"

#include <cmath>

#include "engine/core/world.h"

namespace game::FreeKick {

using engine::Vec3;

COMPONENT_NAMED("FreeKickCamera", FollowCamera, engine::Component, e_CameraDistance, e_CameraHeight, e_Distance, e_Height, e_Lead, e_Smooth)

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
  goal_ = looks_at_ = goal;
  m_velocity = looks_velocity_ = {};
  StopFollow();
  object().SetWorldPosition(at);
  object().SetRotation(engine::Quat::Looking(goal - at));
}
void FollowCamera::OnLateFrame() {
  if (!ball_) return;
  const Vec3 ball = ball_->WorldPosition(), eye = object().WorldPosition();
  Vec3 wanted = Vec3{ball.x, 0, ball.z} + back_ * e_Distance;
  wanted.y = e_Height;
  if ((wanted - goal_).Length() > (eye - goal_).Length()) wanted = eye;   // never backwards
  const float seconds = engine::Clock::delta;
  const Vec3 at = Damp(eye, wanted, m_velocity, e_Smooth, seconds);
  looks_at_ = Damp(looks_at_, ball + (goal_ + Vec3{0, 1, 0} - ball) * e_Lead, looks_velocity_, e_Smooth, seconds);
  object().SetWorldPosition(at);
  object().SetRotation(engine::Quat::Looking(looks_at_ - at));
}

}  // namespace game::FreeKick
