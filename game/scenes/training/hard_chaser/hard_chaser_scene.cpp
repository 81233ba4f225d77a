#include "game/scenes/training/hard_chaser/hard_chaser_scene.h"

#include <algorithm>

#include "game/scenes/training/frame/mini_game_manager.h"
#include "game/scenes/training/hard_chaser/chase.h"
#include "game/scenes/training/hard_chaser/gauge.h"

namespace game {

using engine::Clock;
using engine::Step;
using AnimState = HardChase::AnimState;
using Button = MiniGame::ButtonManager::Type;

COMPONENT(HardChaserScene, TrainingGameScene, eChanceBallFlag, eNoShootFlag, eClearStamina, eButtonTimeSpan, eEndTimeSpan,
          eDeadLinePos, ePressLinePos, chase, gauge, stamina, strength)

// ---- coming, and from ball to ball

void HardChaserScene::afterInit() {
  TrainingGameScene::afterInit();
  chase->SetupCharacter(random);
  rules_ = {};
  eGameLevel = 1;
  auto& frame = SetUpFrame(MiniGameDefine::GAMES::HARD_CHASER);
  constexpr int kLastBall = 2, kFullScore = 500;   // balls count from 0
  frame.header->life->SetLife(kLastBall);
  frame.header->score->eFullScore = kFullScore;
  frame.buttons->SetButtonCallback(Button::SHOOT, {this, [this] { OnClickPressButton(); }});
  frame.buttons->ShowButton(Button::SHOOT);
  frame.buttons->object().SetActive(false);
  Reset();
}
bool HardChaserScene::waitInit() {
  if (!TrainingGameScene::waitInit()) return false;
  Reset();
  Play();
  return true;
}
void HardChaserScene::Reset() {
  m_state = STATE::IDLE;
  m_grade = GRADE::MISS;
  tackle_ = {};
  m_isChanceBall = eChanceBallFlag || rules_.IsChanceBall(random);
  Gild(*chase->eBall, m_isChanceBall);
  chase->AnimAllReset();
  strength->SetActive(false);
  m_minigameManager->grade_effect->ResetEffect();
  m_minigameManager->header->HideGetPoint();
}
Step<> HardChaserScene::Play() {
  auto& frame = *m_minigameManager;
  frame.StartPlay();
  co_await engine::Until([&frame] { return frame.IsPlaying(); });
  frame.buttons->object().SetActive(true);
  Explain(true);
  for (;;) {
    StartRun();
    co_await engine::Until([this] { return m_state == STATE::GAME_END; });
    if (frame.header->IsGameOver()) break;
    co_await ChangeBall();
  }
  frame.buttons->object().SetActive(false);
  if (frame.header->GetScore() == 0) frame.Earn({});
  frame.StartFinish();
}

// ---- a ball

void HardChaserScene::StartRun() {
  strength->SetActive(true);
  stamina->Reset();
  m_minigameManager->buttons->SetButtonEnable(Button::SHOOT, true);
  chase->Play(AnimState::CHASE);
  GoOn(STATE::GAME_WAIT, eButtonTimeSpan);   // until the defender has caught up with him
}
void HardChaserScene::GameLottery() {
  rules_.Draw(tackle_, eGameLevel, m_grade, random);
  gauge->StartMove(tackle_.pattern, tackle_.move_time, random.RandomInt(0, 100) < 50);
  gauge->Fade(true);
  m_state = STATE::GAME_HOLD;
}
void HardChaserScene::GoOn(STATE state, double seconds) {
  m_state = state;
  next_at_ = Clock::scaled + seconds;
}
void HardChaserScene::OnFixedFrame() {
  if (m_state == STATE::GAME_HOLD) {
    if (IsAtDeadLine()) ReachDeadLine();
    return;
  }
  if (Clock::scaled < next_at_) return;
  if (m_state == STATE::GAME_WAIT) EndTackle();
  else if (m_state == STATE::GAME_CLEAR || m_state == STATE::GAME_MISS) TellResult();
  else if (m_state == STATE::GAME_NEXT) EndBall();
}
void HardChaserScene::OnClickPressButton() {
  if (m_state != STATE::GAME_HOLD) return;
  Explain(false);
  m_grade = gauge->Stop();
  if (m_grade > GRADE::MISS && chase->AnimStartPressCheck() && chase->Reached() < ePressLinePos) {
    chase->Play(AnimState::PRESS);
    Sound::Play(Sound::SE::ID_032);
  }
  AddScorePoint(m_grade);
  stamina->Damage(HardChaser::Rules::StaminaDamage(m_grade));
  m_minigameManager->TellGrade(m_grade, "MSG_MINIGAME_T_MISS");
  GoOn(STATE::GAME_WAIT, eButtonTimeSpan);
}
void HardChaserScene::EndTackle() {
  m_minigameManager->grade_effect->ResetEffect();
  m_minigameManager->header->HideGetPoint();
  if (stamina->GetStamina() > 0) return IsAtDeadLine() ? ReachDeadLine() : GameLottery();   // nobody is held up for ever
  chase->Reserve(AnimState::CLEAR);
  Decide(GRADE::EXELLENT, TIME_GAUGECLEAR_FADE);
}

// ---- its end

bool HardChaserScene::IsAtDeadLine() const { return !eNoShootFlag && chase->Reached() >= eDeadLinePos; }
void HardChaserScene::ReachDeadLine() {
  const int left = stamina->GetStamina();
  const bool is_tired = left <= stamina->eMaxStamina / 2;   // then he shoots weakly
  if (left <= eClearStamina) chase->Reserve(AnimState::SLIDING);
  else chase->Play(is_tired ? AnimState::SAVE : AnimState::SHOT);
  lost_ = is_tired ? "MSG_MINIGAME_T_SAVED" : "MSG_MINIGAME_T_CONCEDED";
  Decide(left <= eClearStamina ? GRADE::GOOD : GRADE::MISS, TIME_GAUGE_FADE);
}
void HardChaserScene::Decide(GRADE grade, double told_after) {
  m_grade = grade;
  AddScorePoint(grade);
  strength->SetActive(false);
  gauge->Fade(false);
  m_minigameManager->buttons->SetButtonEnable(Button::SHOOT, false);
  Explain(false);
  GoOn(grade > GRADE::MISS ? STATE::GAME_CLEAR : STATE::GAME_MISS, told_after);
}
void HardChaserScene::TellResult() {
  if (m_grade > GRADE::MISS) Cheer(m_grade, chase->eDefender->object());
  m_minigameManager->TellGrade(m_grade, lost_);
  const double told_after = m_grade == GRADE::EXELLENT ? TIME_GAUGECLEAR_FADE : TIME_GAUGE_FADE;
  GoOn(STATE::GAME_NEXT, eEndTimeSpan + TIME_GAUGE_FADE_WAIT - told_after);
}
void HardChaserScene::EndBall() {
  const int change = m_grade > GRADE::MISS ? 2 : -2;
  eGameLevel = std::clamp(eGameLevel + change, 1, HardChaser::Rules::kLevels);
  m_minigameManager->header->life->Add(-1);
  m_state = STATE::GAME_END;
}
void HardChaserScene::AddScorePoint(GRADE grade) {
  auto& combo = *m_minigameManager->combo;
  combo.Set(grade > GRADE::MISS ? combo.GetCount() + 1 : 0);
  const int in_a_row = combo.GetCount();
  const int earned = m_minigameManager->Earn({.point = rules_.Points(grade), .combo_bonus = rules_.ComboBonus(in_a_row), .combo = in_a_row,
                                              .grade = grade, .is_chance_ball = m_isChanceBall,
                                              .chance_ball_rate = rules_.ChanceBallRate[m_isChanceBall]});
  if (earned == 0) m_minigameManager->header->HideGetPoint();
}

}  // namespace game
