#include "game/scenes/training/free_kick/kicker.h"

#include <algorithm>

#include "engine/core/world.h"
#include "engine/motion/animator.h"
#include "game/render/avatar/avatar_controller.h"

namespace game::FreeKick {

using engine::Vec3;

COMPONENT_NAMED("FreeKickKicker", Kicker, engine::Component)

void Kicker::SetupKicker(PlayerAvatar::AvatarController& footballer, PreferredFoot foot) {
  m_avatar = &footballer;
  m_preferredFoot = foot;
}

// He runs in at an angle, so that the foot comes through beside the leg he stands on.
void Kicker::Reset(const Vec3& ball, const Vec3& goal) {
  constexpr float kBehind = 1.8f, kBeside = 1.25f;
  const bool is_left = ball.z != 0 ? ball.z < 0 : m_preferredFoot == PreferredFoot::Left;
  motion_ = is_left ? "PlaySetLeft" : "PlaySetRight";
  const Vec3 ahead = Vec3{goal.x - ball.x, 0, goal.z - ball.z}.Normalized(), right = engine::Cross({0, 1, 0}, ahead);
  start_ = Vec3{ball.x, 0, ball.z} - ahead * kBehind + right * (is_left ? kBeside : -kBeside);
  const engine::Quat turn = engine::Quat::Looking(Vec3{ball.x, 0, ball.z} - start_);
  const engine::Motion* run = engine::Motions::Find("motions")->Named(motion_).get();
  const engine::Motion::Moment* kick = run ? run->When("kick") : nullptr;
  const Vec3 foot = kick ? turn * Vec3{kick->ball.x, 0, kick->ball.z} : Vec3();
  strike_ = Vec3{ball.x, 0, ball.z} - foot;
  run_ = kick ? kick->at : 1;
  began_ = -1;
  object().SetWorldPosition(start_);
  object().SetRotation(turn);
  if (auto* animator = m_avatar ? m_avatar->GetAnimation() : nullptr) animator->Play(is_left ? "PlaySetStandLeft" : "PlaySetStandRight");
}
double Kicker::StartRun() {
  began_ = engine::Clock::scaled;
  if (auto* animator = m_avatar ? m_avatar->GetAnimation() : nullptr) animator->CrossFade(motion_, 0.1);
  return run_;
}
// The last steps are the longest, and carry him on a little.
void Kicker::OnFrame() {
  constexpr double kRunsOut = 1.3;
  if (began_ < 0) return;
  const float share = std::min((engine::Clock::scaled - began_) / run_, kRunsOut);
  const float way = share < 1 ? share * (0.6f + 0.4f * share) : 1 + (share - 1) * (1 - (share - 1));
  object().SetWorldPosition(start_ + (strike_ - start_) * way);
}

}  // namespace game::FreeKick
