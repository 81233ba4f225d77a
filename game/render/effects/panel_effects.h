#pragma once
// Effects on the line-up's panels: what all of them pulse to, and what flies to the tactics button.
#include <vector>

#include "engine/core/component.h"

namespace engine { class Animator; }

namespace game {

// The footballers' panels read from it, so that all of them move as one.
class PanelEffectManage : public engine::Component {
 public:
  static inline engine::Ref<PanelEffectManage> Instance;   // none before a screen has brought one
  engine::Ref<engine::Animator> mFriendEffect, mFootEffect;
  std::vector<engine::Ref<engine::GameObject>> ePositionFrames;
  float mNationalityFlagAlphaColor = 0;                    // of the flag, from 0 to 1
  bool mNationalityFlagEffectEnable = false;

  float mFriendEffFrame() const;                           // how far each has come, in clips; 0 without an animator
  float mFootEffFrame() const;
  engine::GameObject* GetPositionFrame(int id) const;      // or none
  void StartNationalityFlagEffect();                       // goes on if it runs
  void StopNationalityFlagEffect();
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override { Instance = this; }
};

// Leads what flies from one object to another. A clip moves `m_animPos`, the share of the way in each direction.
class TacticsSkillChangeEffectMover : public engine::Component {
 public:
  engine::Ref<engine::GameObject> e_startPosObj, e_endPosObj;
  engine::Vec3 m_animPos;
  void SetPosObject(engine::GameObject& start, engine::GameObject& end);
  void Describe(engine::Fields& fields) override;

 private:
  void OnLateFrame() override { Move(); }
  void Move();
};

// The team's tactics skill has changed: something flies from the footballer who brought it to the button, and glows there.
class TacticsSkillChangeEffect : public engine::Component {
 public:
  static constexpr const char *START_ANIM_CLIP_NAME = "start", *END_ANIM_CLIP_NAME = "end", *LOOP_ANIM_CLIP_NAME = "loop";
  engine::Ref<engine::GameObject> e_fireAnimatorObj, e_loopAnimatorObj;   // the first is copied for each flight
  void PlayFireAnimation(engine::GameObject& start, engine::GameObject& end);
  void PlayLoopAnimation();
  void StopAllAnimation();
  engine::Animator* FirstFireAnimator() const { return m_firstFireAnimator.Get(); }   // none: nothing has flown since
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override { StopAllAnimation(); }
  engine::Step<> AwaitArrival(engine::Ref<engine::Animator> flight);
  engine::Ref<engine::Animator> m_firstFireAnimator;
};

}  // namespace game
