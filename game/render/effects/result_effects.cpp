#include "game/render/effects/result_effects.h"

#include "engine/motion/animator.h"

namespace game {

COMPONENT(ShotSparkEffectTrigger, engine::Component, eActivateObject, eActivateDelayTime)
COMPONENT(GoalEffectManage, engine::Component, eEffect, eEffectSE)
COMPONENT(GradeEffectManage, engine::Component, eGrade, eGradeSE, eGradeAnim)

static void Show(const engine::Ref<engine::GameObject>& effect, bool on) {
  if (effect) effect->SetActive(on);
}

void ShotSparkEffectTrigger::OnCreate() { Show(eActivateObject, false); }
void ShotSparkEffectTrigger::OnContact(const engine::Contact& contact) {
  if (contact.begins) Light();
}
engine::Step<> ShotSparkEffectTrigger::Light() {
  if (eActivateDelayTime > 0) co_await engine::Seconds(eActivateDelayTime);
  Show(eActivateObject, true);
}

void GoalEffectManage::StartEffect() {
  Show(eEffect, true);
  Sound::Play(eEffectSE);
}
void GoalEffectManage::ResetEffect() { Show(eEffect, false); }

void GradeEffectManage::StartEffect(GRADE grade) {
  static constexpr const char* kStates[] = {"Miss", "Good", "Great", "Great"};
  m_grade = grade;
  const size_t number = static_cast<size_t>(grade);
  if (number >= eGrade.size() || !eGrade[number]) return;
  Show(eGrade[number], true);
  Sound::Play(eGradeSE[number]);
  if (eGradeAnim) eGradeAnim->Play(kStates[number]);
}
void GradeEffectManage::ResetEffect(GRADE grade) {
  const size_t number = static_cast<size_t>(grade == GRADE::ALL ? m_grade : grade);
  if (number < eGrade.size()) Show(eGrade[number], false);
}
void GradeEffectManage::Reset() {
  for (auto& effect : eGrade) Show(effect, false);
}

}  // namespace game
