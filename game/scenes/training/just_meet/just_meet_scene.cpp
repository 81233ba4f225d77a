#include "game/scenes/training/just_meet/just_meet_scene.h"

#include "engine/motion/animator.h"
#include "engine/render/camera.h"
#include "game/scenes/training/frame/mini_game_manager.h"
#include "game/scenes/training/free_kick/cast.h"
#include "game/scenes/training/odds.h"
#include "game/ui/widgets/target_ring.h"

namespace game {

using engine::Clock;
using engine::Step;
using Button = MiniGame::ButtonManager::Type;

COMPONENT(JustMeetScene, TrainingGameScene, eEndTimeSpan, eAssist, eKicker, eBall, eCamera, m_cameraAnim)

// ---- coming and going

void JustMeetScene::afterInit() {
  TrainingGameScene::afterInit();
  eKicker->Enter(FreeKick::Cast::MakeKicker(eKicker->object(), random));
  eAssist->Enter(FreeKick::Cast::MakeHelper(eAssist->object(), random));
  define_ = {};
  define_.InitMasterData();
  m_currentStage = 1;
  InitMiniGameManager();
  Reset();
}
void JustMeetScene::InitMiniGameManager() {
  auto& frame = SetUpFrame(MiniGameDefine::GAMES::JUST_MEET);
  frame.buttons->SetButtonCallback(Button::PASS, {this, [this] { OnClickStartAssist(); }});
  frame.buttons->SetButtonCallback(Button::SHOOT, {this, [this] { OnClickStartShot(); }});
  frame.buttons->object().SetActive(false);
  frame.target_ring->SetChangeInfo(std::vector<float>(JustMeetDefine::TIME_TBL.begin(), JustMeetDefine::TIME_TBL.end()));
}
bool JustMeetScene::waitInit() {
  if (!TrainingGameScene::waitInit()) return false;
  Reset();
  Play();
  return true;
}

// ---- from ball to ball

void JustMeetScene::Reset() {
  m_state = STATE::READY;
  m_grade.reset();
  is_ball_played_ = false;
  PlayCamera("Start");
  eAssist->ResetAssist();
  eKicker->ResetKicker();
  eBall->ResetBall();
  m_isChanceBall = Drawn(define_.ChanceBallLottery, random) == 1;
  Gild(eBall->object(), m_isChanceBall);
  m_minigameManager->grade_effect->ResetEffect();
  m_minigameManager->header->HideGetPoint();
  m_minigameManager->target_ring->EndTargetRing();
}
Step<> JustMeetScene::Play() {
  constexpr double kFlies = 0.7;   // until one sees what has become of the ball
  auto& frame = *m_minigameManager;
  frame.StartPlay();
  co_await engine::Until([&] { return frame.IsPlaying(); });
  frame.buttons->object().SetActive(true);
  Explain(true);
  for (;;) {
    frame.buttons->ShowButton(Button::PASS);
    co_await engine::Until([this] { return m_state == STATE::AFTER; });
    Explain(false);
    co_await engine::Seconds(kFlies);
    eKicker->Play(eBall->mShoot ? "Joy" : "Frustrated");
    if (eBall->mShoot) Cheer(m_grade.value_or(GRADE::GOOD), eKicker->object());
    co_await engine::Seconds(eEndTimeSpan);
    if (frame.header->IsGameOver()) break;
    co_await ChangeBall();
  }
  frame.buttons->object().SetActive(false);
  frame.StartFinish();
}

// ---- a ball

void JustMeetScene::OnClickStartAssist() {
  if (m_state != STATE::READY || !m_minigameManager->IsPlaying()) return;
  CourseSetting();
  m_state = STATE::KICK_START;
  played_at_ = Clock::scaled + JustMeet::Assist::BALL_START_TIME;
  eAssist->StartAssist();
  m_minigameManager->buttons->SetButtonEnable(Button::SHOOT, true);
  m_minigameManager->buttons->ShowButton(Button::SHOOT);
}
void JustMeetScene::CourseSetting() {
  if (auto course = Drawn(define_.COURSE_TBL[m_currentStage], random)) mState = static_cast<JustMeet::COURSE>(*course);
  const auto& speeds = define_.DIFFICULT_TBL[m_currentStage][static_cast<int>(mState)];
  if (auto speed = Drawn(speeds, random)) eTimeScale = JustMeetDefine::SPEED_TBL[*speed];
}
void JustMeetScene::OnFixedFrame() {
  const double arrives_at = played_at_ + eBall->CenteringTime(mState, eTimeScale);
  const bool is_under_way = m_state == STATE::KICK_START || m_state == STATE::CENTERING;
  if (is_under_way && !is_ball_played_ && Clock::scaled >= played_at_) StartBall();
  if (m_state == STATE::KICK_START && Clock::scaled >= arrives_at - eKicker->Seconds(mState)) {
    eKicker->StartKicker(mState);
    m_state = STATE::CENTERING;
  }
  if (m_state == STATE::CENTERING && Clock::scaled >= arrives_at) Arrive();
}
void JustMeetScene::PlayCamera(const char* state, double speed) {
  m_cameraAnim->speed = speed;
  m_cameraAnim->Play(state);
}
void JustMeetScene::StartBall() {
  is_ball_played_ = true;
  Sound::Play(Sound::SE::ID_015);
  eBall->StartBall(mState, eTimeScale);
  PlayCamera("Cross", 1 / eTimeScale);
  if (!m_grade) m_minigameManager->target_ring->StartTargetRing(&eBall->object(), eBall->CenteringTime(mState, eTimeScale), eCamera.Get());
}
void JustMeetScene::OnClickStartShot() {
  m_minigameManager->buttons->SetButtonEnable(Button::SHOOT, false);
  if (m_grade || (m_state != STATE::KICK_START && m_state != STATE::CENTERING)) return;
  const auto timing = JustMeetDefine::Judge(Clock::scaled - played_at_, eTimeScale);
  if (timing) m_grade = JustMeetDefine::GRADE_TBL[static_cast<int>(*timing)];
  eBall->mShoot = m_grade != GRADE::MISS;
  if (m_grade) m_minigameManager->target_ring->EndTargetRing();
}
void JustMeetScene::Arrive() {
  eBall->AssistEnd();
  if (eBall->mShoot) PlayCamera("Shoot");
  const GRADE grade = m_grade.value_or(GRADE::MISS);
  if (grade > GRADE::MISS) {
    Sound::Play(Sound::SE::ID_014);
    m_currentStage = std::min(m_currentStage + 1, JustMeetDefine::STAGE - 1);
  }
  m_minigameManager->buttons->SetButtonEnable(Button::SHOOT, false);
  m_minigameManager->target_ring->EndTargetRing();
  m_minigameManager->header->life->Add(-1);
  m_minigameManager->TellGrade(grade, m_grade ? "MSG_MINIGAME_T_EARLY" : "MSG_MINIGAME_T_LATE");
  AddScore(grade);
  m_state = STATE::AFTER;
}
void JustMeetScene::AddScore(GRADE grade) {
  m_minigameManager->Earn({.point = define_.SCORE_TBL.at(static_cast<int>(grade)), .grade = grade, .is_chance_ball = m_isChanceBall,
                           .chance_ball_rate = define_.ChanceBallRate[m_isChanceBall]});
}

}  // namespace game
