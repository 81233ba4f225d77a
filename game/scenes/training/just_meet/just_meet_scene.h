#pragma once
// A training of timing: Pass has a team-mate cross from the wing, and Shoot must be pressed as the ball arrives. The ring round
// it tells when. A faster cross leaves less time, by the same share.
#include "game/scenes/training/just_meet/actors.h"
#include "game/scenes/training/training_game_scene.h"

namespace engine { class Camera; }

namespace game {

class JustMeetScene : public TrainingGameScene {
 public:
  enum class STATE { READY, KICK_START, CENTERING, AFTER };   // a cross is awaited, asked for, met by whoever runs in, over
  void afterInit() override;
  bool waitInit() override;
  void OnClickStartAssist();                 // Pass
  void OnClickStartShot();                   // Shoot

  STATE m_state = STATE::READY;
  JustMeet::COURSE mState = JustMeet::COURSE::LOW;   // of the cross
  float eTimeScale = JustMeetDefine::SPEED_TBL[0];   // how many times as long it takes
  bool m_isChanceBall = false;                       // a golden one

  double eEndTimeSpan = 1.2;                 // after each ball, seconds
  engine::Ref<JustMeet::Assist> eAssist;
  engine::Ref<JustMeet::Kicker> eKicker;
  engine::Ref<JustMeet::Ball> eBall;
  engine::Ref<engine::Camera> eCamera;
  engine::Ref<engine::Animator> m_cameraAnim;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFixedFrame() override;
  void InitMiniGameManager();
  void Reset() override;
  engine::Step<> Play();
  void CourseSetting();                      // draws the next cross
  void StartBall();
  void PlayCamera(const char* state, double speed = 1);
  void Arrive();
  void AddScore(GRADE grade);

  JustMeetDefine define_;
  int m_currentStage = 1;
  double played_at_ = 0;                     // when the ball is, or will be
  std::optional<GRADE> m_grade;              // of the press, once there was one
  bool is_ball_played_ = false;
};

}  // namespace game
