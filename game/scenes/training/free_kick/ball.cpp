#include "game/scenes/training/free_kick/ball.h"

#include <cmath>

#include "engine/render/emitter.h"
#include "engine/render/ribbon.h"

namespace game::FreeKick {

using engine::Vec3;

COMPONENT_NAMED("FreeKickBall", Ball, engine::Component, sparks)

static bool IsOn(const engine::GameObject& o, const char* layer) { return o.layer() == engine::GameObject::Layer(layer); }

void Ball::Lie(const Vec3& at) {
  object().SetWorldPosition(at);
  body().SetVelocity({});
  body().SetSpin({});
  shot_ = {};
  flies_ = is_caught_ = false;
  if (auto* trail = Get<engine::Trail>()) trail->Enable(false);
}
void Ball::Kick(const Flight& flight) {
  before_ = object().WorldPosition();
  flies_ = true;
  body().SetVelocity(flight.velocity);
  body().SetSpin(flight.spin);
  if (auto* trail = Get<engine::Trail>()) trail->Enable(true);
}
void Ball::Steer(const Vec3& impulse) {
  if (flies_ && !shot_.is_blocked) body().Push(impulse);
}

void Ball::OnFixedFrame() {
  if (!flies_) return;
  PassZones();
  FeelNet();
}

static bool IsClose(const Vec3& at) {
  constexpr float kPost = 3.72f, kBar = 2.5f, kClose = 1;   // from the scene's goal
  return std::hypot(std::max(std::abs(at.z) - kPost, 0.f), std::max(at.y - kBar, 0.f)) < kClose;
}
// In a fixed frame it flies further than a zone is deep.
void Ball::PassZones() {
  constexpr float kHeart = 0.05f;   // whatever only brushes a ring hasn't hit it
  const Vec3 now = object().WorldPosition();
  const engine::Layers zones = 1u << engine::GameObject::Layer("Zone");
  for (auto& hit : engine::SphereCast(std::exchange(before_, now), now, kHeart, zones)) {
    const std::string& zone = hit.collider->name();
    if (shot_.IsOver()) break;
    if (zone == "Goal") shot_.is_in = true;
    else if (zone == "Wide") shot_.is_wide = true, shot_.is_close |= IsClose(now);
    else shot_.hit = std::max(shot_.hit, zone == "Outer" ? GRADE::GOOD : zone == "Middle" ? GRADE::GREAT : GRADE::EXELLENT);
  }
}
// It catches the ball, hangs with it for a moment, and lets it drop.
void Ball::FeelNet() {
  constexpr float kLine = 52.5f, kDepth = 2, kSlope = 0.49f, kRadius = 0.11f, kPull = 14, kCatch = 0.35f, kHold = 0.9f;
  const Vec3 at = object().WorldPosition(), out{1, kSlope, 0}, velocity = body().Velocity();
  const float pushed = at.x + kRadius - (kLine + kDepth - kSlope * at.y);
  if (!shot_.is_in || pushed <= 0) return;
  if (!std::exchange(is_caught_, true)) Sound::Play(Sound::SE::ID_017);
  body().SetVelocity(velocity * (engine::Dot(velocity, out) > 0 ? kCatch : kHold));
  body().Force(out * (-kPull * pushed));
}

// Whoever gets a hand behind it pushes it away; fingertips don't.
void Ball::Parry(float push) {
  constexpr float kFirm = 4, kBack = 0.2f;
  Sound::Play(Sound::SE::ID_019);
  Vec3 velocity = body().Velocity();
  if (push < kFirm) return;
  velocity.x = std::min(velocity.x, -kBack * push / body().mass);
  body().SetVelocity(velocity);
}
void Ball::OnContact(const engine::Contact& contact) {
  if (!flies_ || !contact.begins || !contact.solid) return;
  constexpr float kSoft = 0.4f;     // a ball that only rolls against something isn't heard
  const engine::GameObject& other = contact.other->object();
  const bool is_frame = IsOn(other, "Frame"), is_keeper = IsOn(other, "Keeper");
  shot_.is_blocked |= is_frame || is_keeper;
  shot_.is_saved |= is_keeper;
  shot_.is_close |= is_frame;
  if (contact.push < kSoft) return;
  if (is_frame) Sound::Play(Sound::SE::ID_032);
  if (is_keeper) Parry(contact.push);
  if (IsOn(other, "Net") && !is_caught_) Sound::Play(Sound::SE::ID_017);
  if (!is_frame) return;
  sparks->object().SetWorldPosition(contact.at);
  sparks->Play();
}

}  // namespace game::FreeKick
