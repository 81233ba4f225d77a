#pragma once
// A training of timing: Pass has a team-mate cross from the wing, and Shoot must be pressed as the ball arrives. The ring round
// it tells when. A faster cross leaves less time, by the same share.
#include "game/app/scene_base.h"
#include "game/scenes/training/just_meet/actors.h"
#include "game/team/game_random.h"

namespace engine { class Animator; class Camera; }

namespace game {

class MiniGameManager;

class JustMeetScene : public SceneBase {
 public:
  using GRADE = MiniGameDefine::GRADE;
  enum class STATE { READY, KICK_START, CENTERING, AFTER };   // a cross is awaited, asked for, met by whoever runs in, over
  void afterInit() override;
  bool waitInit() override;                  // until the footballers stand there
  void exit() override;
  void OnClickStartAssist();                 // Pass
  void OnClickStartShot();                   // Shoot

  GameRandom random;                         // draws the crosses
  STATE m_state = STATE::READY;
  JustMeet::COURSE mState = JustMeet::COURSE::LOW;   // of the cross
  float eTimeScale = JustMeetDefine::SPEED_TBL[0];   // how many times as long it takes
  bool m_isChanceBall = false;                       // a golden one

  int eStadiumId = 7;
  double eEndTimeSpan = 1.2;                 // after each ball, seconds
  engine::Ref<JustMeet::Assist> eAssist;
  engine::Ref<JustMeet::Kicker> eKicker;
  engine::Ref<JustMeet::Ball> eBall;
  engine::Ref<engine::Camera> eCamera;
  engine::Ref<engine::Animator> m_cameraAnim;
  engine::Ref<engine::Animator> how;         // words that help with the first ball
  void Describe(engine::Fields& fields) override;

 private:
  void OnFixedFrame() override;
  void InitMiniGameManager();
  void Reset();                              // everybody back, and a new ball
  engine::Step<> Play();
  void Celebrate();                          // or not
  engine::Step<> GameReset();
  void CourseSetting();                      // draws the next cross
  void StartBall();
  void PlayCamera(const char* state, double speed = 1);
  void Arrive();
  void AddScore(GRADE grade);

  engine::Ref<MiniGameManager> m_minigameManager;
  JustMeetDefine define_;
  int m_currentStage = 1;
  double played_at_ = 0;                     // when the ball is, or will be
  std::optional<GRADE> m_grade;              // of the press, once there was one
  bool is_ball_played_ = false;
  engine::Ref<engine::GameObject> confetti_;
};

}  // namespace game
