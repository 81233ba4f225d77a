#include "game/scenes/training/free_kick/free_kick_scene.h"

#include <cmath>

#include "engine/render/camera.h"
#include "game/scenes/training/frame/mini_game_manager.h"
#include "game/scenes/training/free_kick/cast.h"
#include "game/scenes/training/free_kick/follow_camera.h"
#include "game/scenes/training/free_kick/hit_mark.h"
#include "game/scenes/training/free_kick/keeper.h"
#include "game/scenes/training/free_kick/kicker.h"
#include "game/scenes/training/free_kick/target.h"
#include "game/ui/widgets/flick.h"
#include "game/ui/widgets/flick_locus.h"

namespace game {

using engine::Clock;
using engine::Step;
using engine::Vec2;
using engine::Vec3;

COMPONENT(FreeKickScene, TrainingGameScene, e_FlickTimeLimit, e_FlickAngleLimit, e_FlickPickupSize, e_KickPower, e_Curl,
          e_SteerForce, e_PerformanceTime, e_ResultTime, e_GoalPoint, e_KickPoints, e_CustomVariation, ball, kicker, keeper,
          target, mark, camera, flick, locus)

// ---- coming and going

void FreeKickScene::afterInit() {
  using namespace FreeKick;
  TrainingGameScene::afterInit();
  kicker->SetupKicker(Cast::MakeKicker(kicker->object(), random), static_cast<Kicker::PreferredFoot>(Cast::FootOfKicker()));
  const auto keepers = Cast::MakeKeepers(keeper->object(), static_cast<size_t>(Keeper::Size::NUM), random);
  for (size_t i = 0; i < keepers.size(); ++i) keeper->SetupKeeper(static_cast<Keeper::Size>(i), *keepers[i]);
  rules_ = {};
  auto& frame = SetUpFrame(MiniGameDefine::GAMES::FREE_KICK);
  frame.flick_notice->Reset();
  frame.touch_ring->SetSize({e_FlickPickupSize, e_FlickPickupSize});
  frame.touch_ring->StartTouchRing(&ball->object(), camera->Get<engine::Camera>());
  frame.touch_ring->SetVisible(false);
  ResetPlay();
}
bool FreeKickScene::waitInit() {
  if (!TrainingGameScene::waitInit()) return false;
  Play();
  return true;
}

// ---- from kick to kick

void FreeKickScene::ResetPlay() {
  attempt_ = {};
  m_stage = 0;
  Reset();
}
void FreeKickScene::Reset() {
  ClearWords();
  rules_.Draw(attempt_, m_stage, m_minigameManager->header->life->IsLastLife(), random);
  if (e_CustomVariation >= 0 && e_CustomVariation < std::ssize(e_KickPoints))
    attempt_.variation = static_cast<FreeKick::Attempt::VARIATION>(e_CustomVariation);
  const Vec3 lies = e_KickPoints.at(static_cast<int>(attempt_.variation));
  target->SetupAttempt(attempt_, random);
  ball->Lie(lies);
  Gild(ball->object(), attempt_.chance > 0);
  kicker->Reset(lies, e_GoalPoint);
  keeper->SetupAttempt(attempt_.keeper, target->object().WorldPosition(), lies);
  camera->Wait(lies, e_GoalPoint);
  mark->Reset();
  seen_ = {};
  is_decided_ = false;
  strikes_at_ = struck_at_ = -1;
}

Step<> FreeKickScene::Play() {
  m_minigameManager->StartPlay();
  co_await engine::Until([this] { return m_minigameManager->IsPlaying(); });
  for (;;) {
    Invite();
    co_await engine::Until([this] { return CheckFlick(); });
    co_await engine::Until([this] { return SteerBall(), is_decided_; });
    SettleResult();
    co_await engine::Seconds(e_ResultTime);
    if (m_minigameManager->header->IsGameOver()) break;
    co_await ChangeBall();
  }
  ClearWords();
  Sound::Play(Sound::SE::ID_013);
  m_minigameManager->StartFinish();
}
void FreeKickScene::Invite() {
  flick->Init(true);
  locus->Reset();
  stroke_.Begin();
  m_minigameManager->touch_ring->SetVisible(true);
  m_minigameManager->flick_notice->ShowGuide(true);
  if (attempt_.moves) target->Move(FreeKick::Rules::TargetSpeed(m_stage) * (attempt_.speed + 1));
  Sound::Play(Sound::SE::ID_012);
}
void FreeKickScene::ClearWords() {
  m_minigameManager->header->HideGetPoint();
  m_minigameManager->grade_effect->ResetEffect();
  m_minigameManager->goal_effect->ResetEffect();
}

// ---- the flick

// True once the kicker runs. Each frame until then.
bool FreeKickScene::CheckFlick() {
  if (!flick->IsTouching() && !flick->IsTouched()) return false;
  if (stroke_.Start() != flick->GetSwipeStartPosition()) {
    stroke_.Begin();
    stroke_.Add(Clock::scaled, flick->GetSwipeStartPosition());
  }
  stroke_.Add(Clock::scaled, flick->GetTouchPosition());
  locus->SetColorRatio(flick->IsFlicking() ? std::min(flick->GetFlickTime() / e_FlickTimeLimit, 1.f) : 0);
  const bool is_over = stroke_.CutAfter(e_FlickTimeLimit, flick->e_FlickRange) || flick->IsTouched();
  if (is_over && IsKick()) {
    Aim();
    return true;
  }
  if (flick->IsTouched()) {
    flick->Init(true);
    locus->Reset();
    stroke_.Begin();
  }
  return false;
}
bool FreeKickScene::IsKick() const {
  const Vec2 way = stroke_.End() - stroke_.Start();
  const float angle = std::abs(std::atan2(way.x, way.y)) * 180 / M_PIf;
  const Vec2 lies = camera->Get<engine::Camera>()->ToScreen(ball->object().WorldPosition()).xy();
  return way.Length() >= flick->e_FlickRange && angle < e_FlickAngleLimit && flick->IsPickupCircle(lies, e_FlickPickupSize);
}
Vec3 FreeKickScene::UnderFinger(Vec2 place) const {
  const auto& lens = *camera->Get<engine::Camera>();
  const Vec2 canvas = flick->GetCanvasSize(), screen = engine::Camera::screen;
  const Vec2 pixel{place.x / canvas.x * screen.x, place.y / canvas.y * screen.y};
  const Vec3 near = lens.ToWorld(pixel, 1), way = lens.ToWorld(pixel, 2) - near;
  return near + way * ((target->object().WorldPosition().x - near.x) / way.x);
}
void FreeKickScene::Aim() {
  constexpr float kMostSpin = 40;
  const float spin = std::clamp(-stroke_.Bend() * e_Curl, -kMostSpin, kMostSpin);
  const auto lying = FreeKick::Flight::Of(ball->body(), ball->object().WorldPosition());
  flight_ = FreeKick::Flight::Through(lying, UnderFinger(stroke_.End()), e_KickPower / ball->body().mass, spin);
  strikes_at_ = Clock::scaled + kicker->StartRun();
  camera->Approach(ball->object().WorldPosition());
  m_minigameManager->touch_ring->SetVisible(false);
  m_minigameManager->flick_notice->ShowGuide(false);
  flick->Init(false);
}

// ---- the ball's way

void FreeKickScene::OnFixedFrame() {
  if (strikes_at_ >= 0 && Clock::scaled >= strikes_at_) Strike();
  if (struck_at_ >= 0 && !is_decided_) Watch();
}
void FreeKickScene::Strike() {
  strikes_at_ = -1;
  struck_at_ = Clock::scaled;
  ball->Kick(flight_);
  keeper->Predict(flight_);
  camera->StartFollow(ball->object());
  m_minigameManager->flick_notice->ShowTelop(true);
  Sound::Play(Sound::SE::ID_014);
}
void FreeKickScene::Watch() {
  mark->Follow(ball->object().WorldPosition());
  const auto& shot = ball->shot();
  if (shot != seen_) target->Move(0);
  if (shot.hit > seen_.hit) target->ShowGrade(shot.hit);
  if (shot.is_blocked && !seen_.is_blocked) {   // it is beyond all steering: the eye stays with the goal
    m_minigameManager->flick_notice->ShowTelop(false);
    camera->StopFollow();
    camera->Shake();
  }
  seen_ = shot;
  is_decided_ = shot.IsOver() || Clock::scaled - struck_at_ > e_PerformanceTime;
}
// A flick in mid-flight pushes the ball aside, or down.
void FreeKickScene::SteerBall() {
  if (struck_at_ < 0 || !flick->IsFlicked()) return;
  const Vec2 way = flick->GetFlickPosition() * (1 / flick->GetFlickDistance());
  const Vec3 ahead = (e_GoalPoint - e_KickPoints.at(static_cast<int>(attempt_.variation))).Normalized();
  const Vec3 right = engine::Cross({0, 1, 0}, ahead);
  const float push = e_SteerForce * engine::World::kFixedSeconds;
  ball->Steer(right * (way.x * push) + Vec3{0, std::min(way.y, 0.f) * push, 0});
  flick->Init(false);
}

// ---- what it was worth

static const char* NameOfMiss(const FreeKick::Ball::Shot& shot) {
  if (shot.is_saved) return "MSG_MINIGAME_T_SAVED";
  return shot.is_close ? "MSG_MINIGAME_T_MISS" : "MSG_MINIGAME_T_WIDE";
}
void FreeKickScene::SettleResult() {
  const auto& shot = ball->shot();
  const GRADE grade = shot.is_in && shot.hit > GRADE::MISS ? shot.hit : GRADE::MISS;
  const bool is_hit = grade > GRADE::MISS;
  m_minigameManager->flick_notice->ShowTelop(false);
  camera->StopFollow();
  mark->Show(is_hit);
  m_stage = std::min(m_stage + is_hit, FreeKick::Rules::kStages - 1);
  if (shot.is_in && !is_hit) m_minigameManager->goal_effect->StartEffect();
  else m_minigameManager->TellGrade(grade, NameOfMiss(shot));
  if (is_hit) Sound::Play(grade == GRADE::EXELLENT ? Sound::SE::ID_033 : Sound::SE::ID_029);
  if (shot.is_in) Cheer(grade, target->object());
  Count(grade, shot.is_in);
}
void FreeKickScene::Count(GRADE grade, bool is_in) {
  const bool is_hit = grade > GRADE::MISS;
  const int combo = is_hit ? m_minigameManager->combo->GetCount() + 1 : 0;
  m_minigameManager->combo->Set(combo);
  m_minigameManager->Earn({.point = rules_.Points(grade, is_in), .combo_bonus = rules_.ComboBonus(combo), .combo = combo,
                           .grade = grade, .is_chance_ball = attempt_.chance > 0,
                           .chance_ball_rate = rules_.ChanceRate(attempt_.chance), .scored_miss = is_in && !is_hit});
  m_minigameManager->header->life->Add(-1);
}

}  // namespace game
