#include "game/app/alpha_animation.h"

#include "engine/motion/animator.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"

namespace game {

COMPONENT(AlphaAnimationHelper, engine::Component, e_IsPlayAutomatically, e_From, e_To, e_EaseType, e_Time, e_Delay,
          e_LoopType, e_OnComplete, Play)
COMPONENT(PlayAutomaticTween, engine::Component, e_animationHelper, e_tween)
COMPONENT(AnimationControler, engine::Component, OnAnimationStart, OnAnimationFinish)

void AlphaAnimationHelper::OnStart() {
  if (e_IsPlayAutomatically) Play();
}
void AlphaAnimationHelper::Play() {
  playing_.Stop();
  SetAlpha(e_From);
  playing_ = engine::TweenValue(object(), e_From, e_To, [this](float alpha) { SetAlpha(alpha); },
                                {.seconds = e_Time,
                                 .ease = e_EaseType,
                                 .delay = e_Delay,
                                 .rounds = e_LoopType == LoopType::none ? 1 : 0,
                                 .to_and_fro = e_LoopType == LoopType::pingPong,
                                 .on_end = [this] { e_OnComplete.Fire(); }});
}
void AlphaAnimationHelper::Stop() {
  playing_.Stop();
  SetAlpha(1);
}
void AlphaAnimationHelper::SetAlpha(float alpha) {
  if (auto* group = Get<engine::Group>()) group->SetAlpha(alpha);
  else if (auto* graphic = Get<engine::Graphic>()) graphic->SetAlpha(alpha);
}

void PlayAutomaticTween::OnEnable() {
  if (e_animationHelper) e_animationHelper->Play();
  if (e_tween) e_tween->Play(e_tween->state());
}

AnimationControler& AnimationControler::SetOnAnimationStartCalback(Callback callback) {
  m_onAnimationStartCallback = std::move(callback);
  return *this;
}
AnimationControler& AnimationControler::SetOnAnimationFinishCalback(Callback callback) {
  m_onAnimationFinishCallback = std::move(callback);
  return *this;
}
void AnimationControler::OnAnimationStart() {
  m_IsFinish = false;
  m_onAnimationStartCallback();
}
void AnimationControler::OnAnimationFinish() {
  m_IsFinish = true;
  m_onAnimationFinishCallback();
}

}  // namespace game
