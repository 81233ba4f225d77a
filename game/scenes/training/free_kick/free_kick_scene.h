#pragma once
// Free kicks as a training: flick the ball past the keeper at the target, until the balls are used up. The ball flies to where
// the finger ended, on a way as bent as the finger's; what it then meets decides, by physics alone.
//
// All that decides happens in fixed frames, so that the same flick does the same on every phone.
#include "engine/motion/path.h"
#include "game/scenes/training/free_kick/ball.h"
#include "game/scenes/training/free_kick/rules.h"
#include "game/scenes/training/free_kick/stroke.h"
#include "game/scenes/training/training_game_scene.h"

namespace engine { class Camera; }

namespace game {

class Flick;
class FlickLocus;

namespace FreeKick {
class FollowCamera;
class HitMark;
class Keeper;
class Kicker;
class Target;
}  // namespace FreeKick

class FreeKickScene : public TrainingGameScene {
 public:
  void afterInit() override;
  bool waitInit() override;
  void ResetPlay();                      // the first kick again, of the first stage

  float e_FlickTimeLimit = 0.2f;         // seconds; what the finger does after that doesn't count
  float e_FlickAngleLimit = 75;          // from straight up
  float e_FlickPickupSize = 256;         // of the ring round the ball, canvas units
  float e_KickPower = 15.5f;             // the impulse that the foot gives the ball
  float e_Curl = 150;                    // how fast a bent flick makes the ball spin
  float e_SteerForce = 30;               // of a flick in mid-flight
  double e_PerformanceTime = 1.5, e_ResultTime = 1.5;
  engine::Vec3 e_GoalPoint{52.45f, 0, 0};
  engine::PathPoints e_KickPoints;       // by Attempt::VARIATION
  int e_CustomVariation = -1;            // to try one of them: all kicks are taken there
  engine::Ref<FreeKick::Ball> ball;
  engine::Ref<FreeKick::Kicker> kicker;
  engine::Ref<FreeKick::Keeper> keeper;
  engine::Ref<FreeKick::Target> target;
  engine::Ref<FreeKick::HitMark> mark;
  engine::Ref<FreeKick::FollowCamera> camera;
  engine::Ref<Flick> flick;
  engine::Ref<FlickLocus> locus;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFixedFrame() override;
  void Reset() override;
  engine::Step<> Play();
  void Invite();
  bool CheckFlick();
  bool IsKick() const;
  void Aim();
  engine::Vec3 UnderFinger(engine::Vec2 place) const;   // on the goal's plane
  void Strike();
  void Watch();
  void SteerBall();
  void SettleResult();
  void Count(GRADE grade, bool is_in);
  void ClearWords();

  FreeKick::Rules rules_;
  FreeKick::Attempt attempt_;
  FreeKick::Stroke stroke_;
  FreeKick::Flight flight_;
  FreeKick::Ball::Shot seen_;            // what the picture shows of the kick
  int m_stage = 0;
  double strikes_at_ = -1, struck_at_ = -1;
  bool is_decided_ = false;
};

}  // namespace game
