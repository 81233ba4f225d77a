#pragma once
// A training of defending: an attacker runs for the goal, and a press at the right moment is a good tackle, which tires him.
// Once he has no strength left the ball is won; if he comes near the goal with too much of it, he shoots.
//
// All that decides happens in fixed frames, so that the same thumb does the same on every phone.
#include "game/scenes/training/hard_chaser/rules.h"
#include "game/scenes/training/training_game_scene.h"

namespace game {

class HardChase;
class HardChaserGauge;
class HardChaserStamina;

class HardChaserScene : public TrainingGameScene {
 public:
  // GAME_HOLD: the marker runs. GAME_WAIT: the next one is awaited. Then one sees how the ball is won (GAME_CLEAR) or lost
  // (GAME_MISS), is told so (GAME_NEXT), and it is over.
  enum class STATE { IDLE, GAME_HOLD, GAME_WAIT, GAME_CLEAR, GAME_MISS, GAME_NEXT, GAME_END };
  static constexpr double TIME_GAUGE_FADE = 1.7, TIME_GAUGECLEAR_FADE = 1.2, TIME_GAUGE_FADE_WAIT = 2;
  void afterInit() override;
  bool waitInit() override;
  void OnClickPressButton();

  STATE state() const { return m_state; }
  int level() const { return eGameLevel; }
  const HardChaser::Tackle& tackle() const { return tackle_; }

  bool eChanceBallFlag = false, eNoShootFlag = false;   // for developers: golden balls only; he never shoots
  int eClearStamina = 6;                 // with so much left or less, he doesn't get to shoot
  double eButtonTimeSpan = 0.7;          // after a press, seconds
  double eEndTimeSpan = 1;               // after a ball
  float eDeadLinePos = 37, ePressLinePos = 34;   // where he shoots, and from where on nobody pushes him
  engine::Ref<HardChase> chase;
  engine::Ref<HardChaserGauge> gauge;
  engine::Ref<HardChaserStamina> stamina;
  engine::Ref<engine::GameObject> strength;      // the stamina with its line
  void Describe(engine::Fields& fields) override;

 private:
  void OnFixedFrame() override;
  void Reset() override;
  engine::Step<> Play();
  void StartRun();
  void GameLottery();
  void EndTackle();
  bool IsAtDeadLine() const;
  void ReachDeadLine();
  void Decide(GRADE grade, double told_after);   // MISS: the ball is lost
  void TellResult();
  void EndBall();
  void AddScorePoint(GRADE grade);
  void GoOn(STATE state, double seconds);

  HardChaser::Rules rules_;
  HardChaser::Tackle tackle_;
  STATE m_state = STATE::IDLE;
  GRADE m_grade = GRADE::MISS;           // of the last press, then of the ball
  int eGameLevel = 1;
  const char* lost_ = "";                // how the ball was
  bool m_isChanceBall = false;
  double next_at_ = 0;                   // when the state goes on
};

}  // namespace game
