#pragma once
// Small movements that scene files place on objects.
#include "engine/core/component.h"
#include "engine/motion/tween.h"

namespace engine { class Animator; }

namespace game {

// Moves the opacity of its object: of the whole group, where it is one.
class AlphaAnimationHelper : public engine::Component {
 public:
  enum class LoopType { none, loop, pingPong };
  bool e_IsPlayAutomatically = true;   // when it is first shown
  float e_From = 0, e_To = 1;
  engine::Ease e_EaseType = engine::Ease::Linear;
  float e_Time = 0, e_Delay = 0;
  LoopType e_LoopType = LoopType::none;
  engine::Event e_OnComplete;
  void Play();
  void Stop();                         // all of it is seen again
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
  void SetAlpha(float alpha);
  engine::Tween playing_;
};

// Plays both, or the one that it has, each time that its object is shown.
class PlayAutomaticTween : public engine::Component {
 public:
  engine::Ref<AlphaAnimationHelper> e_animationHelper;
  engine::Ref<engine::Animator> e_tween;
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override;
};

// Tells code of the calls in an animation's clip.
class AnimationControler : public engine::Component {
 public:
  using Callback = engine::Callback<void()>;
  AnimationControler& SetOnAnimationStartCalback(Callback callback);
  AnimationControler& SetOnAnimationFinishCalback(Callback callback);
  bool m_IsFinish = false;
  void OnAnimationStart();
  void OnAnimationFinish();
  void Describe(engine::Fields& fields) override;

 private:
  Callback m_onAnimationStartCallback, m_onAnimationFinishCallback;
};

}  // namespace game
