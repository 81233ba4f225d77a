#include "game/scenes/training/hard_chaser/chase.h"

#include <algorithm>

#include "engine/motion/animator.h"
#include "engine/motion/path.h"
#include "game/platform/sound.h"
#include "game/render/avatar/avatar_controller.h"
#include "game/render/avatar/kits.h"
#include "game/scenes/training/free_kick/cast.h"
#include "game/stage/avatar_slot.h"

namespace game {

using engine::Step;
using engine::Vec3;
using engine::World;

COMPONENT(HardChaserPlayer, engine::Component, e_PositionType, e_AnimationName)
COMPONENT(HardChase, engine::Component, eStart, eSpeed, eAttacker, eDefender, eKeeper, eMove, eCamera, eBall, eFeet, OnTackle,
          OnKick)

// ---- footballers

static PlayerAvatar::AvatarController& Make(HardChaserPlayer::PositionType type, engine::GameObject& place, GameRandom& random) {
  using enum HardChaserPlayer::PositionType;
  using FreeKick::Cast;
  if (type == GOALKEEPER) return Cast::MakeKeeper(place, random);
  if (type != ATTACKER) return Cast::MakeKicker(place, random);
  auto& attacker = Cast::MakeHelper(place, random);
  const bool is_guest = place.Get<AdvertisePlayerSetting>();
  const Kit ours = Kit::OfClub(false), away = Kit::OfOpponent(ours.uniform.ToItemSet(), false);
  if (!is_guest) attacker.UpdateUniform(away.uniform, away.image);   // one sees who is who
  return attacker;
}
void HardChaserPlayer::Init(GameRandom& random) {
  e_Animator = Make(e_PositionType, object(), random).GetAnimation();
  if (!e_Animator) return;
  e_Animator->fixed = true;
  e_Animator->SetFile(e_AnimationName);
}
void HardChaserPlayer::Play(const char* state) {
  if (e_Animator) e_Animator->CrossFade(state, 0.15);
}
bool HardChaserPlayer::IsIn(const char* state) const { return !e_Animator || e_Animator->IsIn(state); }

// ---- all together

static constexpr std::array<const char*, static_cast<int>(HardChase::AnimState::MAX)> animName{
    "dummy", "Start", "Chase", "Press", "Sliding", "Clear", "Shot", "Save"};

void HardChase::SetupCharacter(GameRandom& random) {
  for (auto& player : {eDefender, eAttacker, eKeeper}) player->Init(random);   // he who trains comes first
}
void HardChase::AnimAllReset() {
  m_run = eStart;
  m_speed = 0;
  m_reserveAnimState = AnimState::NONE;
  m_carrier = eFeet;
  StopSteps();
  engine::StopTweens(*eBall);
  Play(AnimState::START);
  eMove->Play("Start");
  eCamera->Play("Start");
  OnFrame();
}
void HardChase::Play(AnimState state) {
  m_animState = state;
  const char* name = animName[static_cast<int>(state)], *others = state == AnimState::SAVE ? "Shot" : name;
  eMove->CrossFade(others, state == AnimState::CHASE ? 0.8 : 0.15);
  eAttacker->Play(others);
  eDefender->Play(others);
  if (state != AnimState::PRESS) eCamera->CrossFade(others, 0.8);
  const bool is_keeper_in = state == AnimState::START || state == AnimState::CLEAR || state == AnimState::SLIDING;
  if (is_keeper_in) eKeeper->Play(name);   // for a shot, only once it comes
}
void HardChase::Reserve(AnimState state) { m_reserveAnimState = state; }
bool HardChase::AnimStartPressCheck() const { return eAttacker->IsIn("Chase") && eDefender->IsIn("Chase"); }

// ---- the run

// Who is pushed loses pace, and who has lost the ball stops.
double HardChase::WantedSpeed() const {
  constexpr double kStumbles = 0.6;
  if (m_animState == AnimState::PRESS && !AnimStartPressCheck()) return eSpeed * kStumbles;
  return m_animState == AnimState::CHASE || m_animState == AnimState::PRESS ? eSpeed : 0;
}
void HardChase::OnFixedFrame() {
  constexpr float kChange = 7 * World::kFixedSeconds;
  m_speed += std::clamp<float>(WantedSpeed() - m_speed, -kChange, kChange);
  m_run += m_speed * World::kFixedSeconds;
  if (m_reserveAnimState != AnimState::NONE && AnimStartPressCheck()) Play(std::exchange(m_reserveAnimState, AnimState::NONE));
  object().SetPosition({m_run, 0, 0});
}
void HardChase::OnFrame() { object().SetPosition({m_run + m_speed * static_cast<float>(engine::Clock::since_fixed), 0, 0}); }

// ---- the ball

void HardChase::OnLateFrame() {
  if (m_carrier) RollBall(m_carrier->WorldPosition());
}
void HardChase::RollBall(const Vec3& to) {
  constexpr float kRadius = 0.11f;
  const Vec3 way = to - eBall->WorldPosition(), axis = engine::Cross({0, 1, 0}, way.Normalized());
  const float degrees = way.Length() / kRadius * 180 / M_PIf;
  if (way.Length() < 1) eBall->SetRotation(engine::Quat::About(axis, degrees) * eBall->placement().rotation);   // else it was put there
  eBall->SetWorldPosition(to);
}
void HardChase::OnTackle() { Sound::Play(Sound::SE::ID_015); }
void HardChase::OnKick() {
  Sound::Play(Sound::SE::ID_014);
  m_carrier = nullptr;
  if (m_animState == AnimState::SAVE) Save();
  else Score();
}
Step<> HardChase::Score() {
  constexpr double kSeconds = 1.3, kCrosses = 0.5;   // until it lies in the net, and until it is behind the line
  const engine::Course course{.even = false, .from_here = true, .face_ahead = false};
  if (auto* way = engine::Path::Find("Into the goal")) Follow(*eBall, *way, course, {.seconds = kSeconds});
  eKeeper->Play("Shot");
  co_await engine::Seconds(kCrosses);
  eAttacker->Play("Joy");
  eDefender->Play("Decline");
}
// He throws himself so that his hands are there when the ball is.
Step<> HardChase::Save() {
  constexpr float kSpeed = 22;
  const engine::Motion* dive = engine::Motions::Find("motions")->Named("(Save)Keeper").get();
  const auto* caught = dive ? dive->When("catch") : nullptr;
  if (!caught) co_return;
  const Vec3 from = eBall->WorldPosition(), to = eKeeper->object().ToWorld() * caught->ball;
  const double seconds = (to - from).Length() / kSpeed;
  engine::TweenValue(*eBall, from, to, [this](const Vec3& at) { RollBall(at); }, {.seconds = seconds});
  co_await engine::Seconds(std::max(0.0, seconds - caught->at));
  eKeeper->Play("Save");
  co_await engine::Seconds(caught->at);
  m_carrier = eKeeper->object().FindBelow("BallPlace");
  eAttacker->Play("Frustrated");
  eDefender->Play("StandB");
}

}  // namespace game
