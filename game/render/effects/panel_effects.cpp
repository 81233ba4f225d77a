#include "game/render/effects/panel_effects.h"

#include "engine/motion/animator.h"
#include "engine/motion/tween.h"

namespace game {

using engine::GameObject;

COMPONENT(PanelEffectManage, engine::Component, mFriendEffect, mFootEffect, ePositionFrames, mNationalityFlagAlphaColor)
COMPONENT(TacticsSkillChangeEffectMover, engine::Component, e_startPosObj, e_endPosObj, m_animPos)
COMPONENT(TacticsSkillChangeEffect, engine::Component, e_fireAnimatorObj, e_loopAnimatorObj)

// ---- what the panels share

static float FrameOf(const engine::Ref<engine::Animator>& animator) { return animator ? animator->normalized_time() : 0; }
float PanelEffectManage::mFriendEffFrame() const { return FrameOf(mFriendEffect); }
float PanelEffectManage::mFootEffFrame() const { return FrameOf(mFootEffect); }
GameObject* PanelEffectManage::GetPositionFrame(int id) const {
  return id >= 0 && size_t(id) < ePositionFrames.size() ? ePositionFrames[id].Get() : nullptr;
}
void PanelEffectManage::StartNationalityFlagEffect() {
  if (std::exchange(mNationalityFlagEffectEnable, true)) return;
  mNationalityFlagAlphaColor = 0;
  engine::StopTweens(object());
  engine::FieldTo(*this, "mNationalityFlagAlphaColor", 1, {.seconds = 0.41, .rounds = 0, .to_and_fro = true});
}
void PanelEffectManage::StopNationalityFlagEffect() {
  if (!std::exchange(mNationalityFlagEffectEnable, false)) return;
  engine::StopTweens(object());
  mNationalityFlagAlphaColor = 0;
}

// ---- the way to the tactics button

void TacticsSkillChangeEffectMover::SetPosObject(GameObject& start, GameObject& end) {
  e_startPosObj = &start;
  e_endPosObj = &end;
  Move();
}
void TacticsSkillChangeEffectMover::Move() {
  if (!e_startPosObj || !e_endPosObj) return;
  const engine::Vec3 start = e_startPosObj->WorldPosition();
  object().SetWorldPosition(start + (e_endPosObj->WorldPosition() - start) * m_animPos);
}

void TacticsSkillChangeEffect::StopAllAnimation() {
  for (GameObject* child : object().Children())
    if (child != e_fireAnimatorObj.Get() && child != e_loopAnimatorObj.Get()) child->DestroyNow();
  for (auto& effect : {e_fireAnimatorObj, e_loopAnimatorObj}) if (effect) effect->SetActive(false);
  m_firstFireAnimator = nullptr;
}
void TacticsSkillChangeEffect::PlayFireAnimation(GameObject& start, GameObject& end) {
  if (!e_fireAnimatorObj || !e_loopAnimatorObj) return;
  GameObject& flight = e_fireAnimatorObj->Clone(&object());
  flight.SetActive(true);
  if (auto* mover = flight.Get<TacticsSkillChangeEffectMover>()) mover->SetPosObject(start, end);
  auto* animator = flight.Get<engine::Animator>();
  if (animator) animator->Play(START_ANIM_CLIP_NAME);
  e_loopAnimatorObj->SetWorldPosition(end.WorldPosition());
  m_firstFireAnimator = animator;
  AwaitArrival(animator);
}
engine::Step<> TacticsSkillChangeEffect::AwaitArrival(engine::Ref<engine::Animator> flight) {
  co_await engine::Until([&] { return !flight || flight->IsIn(END_ANIM_CLIP_NAME); });
  if (!flight) co_return;
  flight->object().DestroyNow();
  PlayLoopAnimation();
}
void TacticsSkillChangeEffect::PlayLoopAnimation() {
  if (!e_loopAnimatorObj || e_loopAnimatorObj->active_self()) return;
  e_loopAnimatorObj->SetActive(true);
  if (auto* animator = e_loopAnimatorObj->Get<engine::Animator>()) animator->Play(LOOP_ANIM_CLIP_NAME);
}

}  // namespace game
