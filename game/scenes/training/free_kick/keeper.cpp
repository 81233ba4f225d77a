#include "game/scenes/training/free_kick/keeper.h"

#include <algorithm>
#include <cmath>

#include "engine/core/world.h"
#include "engine/motion/animator.h"
#include "engine/physics/collider.h"
#include "game/render/avatar/avatar_controller.h"

namespace game::FreeKick {

using engine::Vec3;

COMPONENT_NAMED("FreeKickKeeper", Keeper, engine::Component, COLLIDER_INFO)

struct Skill {
  float distance;       // from the target, where he stands
  double late;          // seconds that he loses
  float reads;          // how much of a ball's spin he sees
  float sure;           // how much of what is missing to the ball he makes good by a step and a jump
};
static constexpr Skill kSkills[] = {{2.0f, 0.1, 0, 0.5f}, {1.6f, 0.01, 0.5f, 0.9f}, {1.3f, 0, 0.85f, 1}};
static constexpr float SIZE_SCALES[] = {0.9f, 1, 1.15f};

// ---- who stands there

void Keeper::SetupKeeper(Size size, PlayerAvatar::AvatarController& footballer) {
  m_avatars[static_cast<int>(size)] = &footballer;
  engine::GameObject* body = footballer.GetPlayerAvatar();
  if (!body) return;
  body->SetScale({1, 1, 1});   // his size is the game's
  footballer.GetAnimation()->fixed = true;
  for (auto& limb : COLLIDER_INFO) {
    auto* bone = body->Find("HighModel/root" + (limb.name.empty() ? "" : "/" + limb.name));
    if (!bone) continue;
    engine::GameObject& round = bone->AddChild("Limb");
    round.SetLayer(engine::GameObject::Layer("Keeper"));
    auto& collider = round.Add<engine::Collider>();
    collider.shape = engine::Collider::Shape::Sphere;
    collider.center = limb.center;
    collider.radius = limb.radius;
    collider.bounce = 0.35f;   // hands are soft
    collider.Refresh();
  }
  footballer.object().SetActive(false);
}
engine::Animator* Keeper::Body() const {
  auto& avatar = m_avatars[static_cast<int>(m_body)];
  return avatar ? avatar->GetAnimation() : nullptr;
}

void Keeper::SetupAttempt(int setting, const Vec3& target, const Vec3& ball) {
  static constexpr Size SETTING_SIZES[kSettings] = {Size::Small, Size::Small, Size::Small, Size::Large, Size::Large};
  static constexpr Level SETTING_LEVELS[kSettings] = {Level::Low, Level::Middle, Level::High, Level::Low, Level::High};
  constexpr float kBeforeGoal = 0.7f;
  setting = std::clamp(setting, 0, kSettings - 1);
  m_body = SETTING_SIZES[setting];
  level_ = SETTING_LEVELS[setting];
  for (int i = 0; i < static_cast<int>(Size::NUM); ++i)
    if (m_avatars[i]) m_avatars[i]->object().SetActive(i == static_cast<int>(m_body));
  const float scale = SIZE_SCALES[static_cast<int>(m_body)], to_middle = target.z < 0 ? 1 : -1;
  object().SetScale({scale, scale, scale});
  stood_ = {target.x - kBeforeGoal, 0, target.z + to_middle * kSkills[static_cast<int>(level_)].distance};
  object().SetWorldPosition(stood_);
  object().SetRotation(engine::Quat::Looking(Vec3{ball.x, 0, ball.z} - stood_));
  dive_ = nullptr;
  m_diving = false;
  if (auto* body = Body()) body->Play("Ready");
}

// ---- what he does about a ball

// He takes the motion whose hands come nearest to where he expects it, and is there when it is: unless he is too slow.
void Keeper::Predict(Flight ball) {
  const Skill& skill = kSkills[static_cast<int>(level_)];
  ball.spin = ball.spin * skill.reads;
  const double arrives = ball.Reach(stood_.x);
  const engine::Matrix place = object().ToWorld();
  float nearest = 1e9f;
  for (const char* name : {"JumpLeft", "JumpRight", "HighJumpLeft", "HighJumpRight", "VerticalJump", "CatchFront", "CatchLeft", "CatchRight"}) {
    const engine::Motion* motion = engine::Motions::Find("motions")->Named(name).get();
    if (!motion) continue;
    for (auto& moment : motion->moments) {
      if (!moment.has_ball) continue;
      const Vec3 way = ball.at - place * moment.ball;
      const float far = std::abs(way.y) + 0.5f * std::abs(way.z);
      if (far >= nearest) continue;
      nearest = far;
      dive_ = motion;
      takes_ = moment.at;
      constexpr float kStep = 1.2f, kSink = -0.2f, kJump = 0.45f;
      travel_ = std::clamp(way.z * skill.sure, -kStep, kStep);
      lift_ = std::clamp(way.y * skill.sure, name == std::string_view("VerticalJump") || moment.ball.y < 1.2f ? 0 : kSink, kJump);
    }
  }
  constexpr double kReaction = 0.45;
  starts_ = engine::Clock::scaled + std::max(kReaction, arrives - takes_) + skill.late;
}
void Keeper::OnFixedFrame() {
  if (!dive_) return;
  if (!m_diving && engine::Clock::scaled >= starts_) Dive();
  StandAt(engine::Clock::scaled);
  if (auto* body = Body()) body->Advance(0);   // his limbs, too, stand where they are now and not in the picture
}
void Keeper::OnFrame() {
  if (dive_) StandAt(engine::Clock::scaled);
}
void Keeper::Dive() {
  m_diving = true;
  if (auto* body = Body()) body->CrossFade(dive_->name, 0.06);
}
void Keeper::StandAt(double now) {
  const float share = std::clamp((now - starts_) / takes_, 0., 2.), gone = std::min(share, 1.f);
  object().SetWorldPosition({stood_.x, lift_ * share * (2 - share), stood_.z + travel_ * gone * (2 - gone)});
}

}  // namespace game::FreeKick
