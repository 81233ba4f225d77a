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
  enum class STATE { READY, KICK_START, CENTERING, AFTER };   // a cross is awaited, asked for, under way, over
  static constexpr double BALL_START_TIME = 1.04;             // from the crosser's first step until his foot meets the ball
  void afterInit() override;
  bool waitInit() override;                  // until the footballers stand there
  void exit() override;
  void OnClickStartAssist();                 // Pass
  void OnClickStartShot();                   // Shoot

  GameRandom random;                         // draws the crosses
  STATE state() const { return m_state; }
  const JustMeet::Cross& cross() const { return cross_; }

  int eStadiumId = 7;
  double eEndTimeSpan = 1.6;                 // after each ball, seconds
  engine::Ref<JustMeet::Runner> eAssist, eKicker;
  engine::Ref<JustMeet::Ball> eBall;
  engine::Ref<engine::Camera> eCamera;
  engine::Ref<engine::Animator> m_cameraAnim;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFixedFrame() override;
  void SetUpFrame();
  void Reset();                              // everybody back, and a new ball
  engine::Step<> Play();
  engine::Step<> GameReset();
  void StartBall();
  void Arrive();
  void AddScore(GRADE grade);

  engine::Ref<MiniGameManager> m_minigameManager;
  JustMeet::Rules rules_;
  JustMeet::Cross cross_;
  STATE m_state = STATE::READY;
  int m_currentStage = 1;
  double played_at_ = 0;                     // when the ball is, or will be
  std::optional<GRADE> m_grade;              // of the press, once there was one
  bool is_ball_played_ = false;
};

}  // namespace game
