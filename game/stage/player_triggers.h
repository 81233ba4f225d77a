#pragma once
// Triggers that send footballers and the ball on their ways, and change how they move.
#include "engine/motion/tween_event.h"
#include "game/match/animation_id.h"
#include "game/stage/triggers.h"

namespace engine { class Animator; }

namespace game {

// What both kinds that play a numbered motion know of it.
class MotionTrigger : public PlayerTriggerBase {
 public:
  PlayerAvatar::AnimationId animationID = PlayerAvatar::AnimationId::F_Stand;
  bool useReverseAnimation = false;   // in a mirrored scene
  PlayerAvatar::AnimationId revAnimationID = PlayerAvatar::AnimationId::F_Stand;
  double revAnimWait = 0;             // because the other motion comes to its point earlier
  double crossFadeTime = 0;           // as a share of the motion that he leaves
  std::string e_fieldPlayerAnimator, e_goalKeeperAnimator;   // files of machines; none: he keeps his
  void Describe(engine::Fields& fields) override;

 protected:
  bool ActsOnce() const override { return true; }
  bool IsReversed() const { return cutScene->mIsReversed && useReverseAnimation; }
  void Play(engine::Animator& animator);
};

// Sends whoever comes in along a way of the scene.
class MoveTrigger : public MotionTrigger {
 public:
  std::string pathName;
  float speed = 0;
  engine::Ease easeType = engine::Ease::Linear;
  bool orientToPath = true, moveToPath = false;
  double m_LookTime = -1;             // to turn round in; below 0: at once
  bool rotationOn = false;
  engine::Vec3 rotateTo;
  double rotationTime = 0;
  engine::Ease rotationEaseType = engine::Ease::Linear;
  engine::LoopType loop = engine::LoopType::None;
  bool animationPlay = false, isPlayBackwords = false;
  void Describe(engine::Fields& fields) override;

 private:
  void afterWaiting() override;
  void Send(engine::GameObject& target);
  engine::Step<> PlayAnimation();
};

class AnimationTrigger : public MotionTrigger {
 public:
  void Describe(engine::Fields& fields) override;

 private:
  void afterWaiting() override;
  void OnFixedFrame() override;
  void PlayNow();
  double m_nowRevAnimWait = 0;
  bool m_isRevWaitStart = false;
};

// For motions without a number: sets a bool of the animator. The TweenEvents beside it are begun on whoever comes in.
class AnimatorTrigger : public PlayerTriggerBase {
 public:
  std::string eAnimator;              // the file of a machine; or
  std::string e_AnimatorName;         // of one in the scene's own bundle; neither: he keeps his
  std::string eParameterName, eRevParameterName;
  bool useReverseAnimation = false;
  void Describe(engine::Fields& fields) override;

 private:
  void StartUp() override;
  bool ActsOnce() const override { return true; }
  void afterWaiting() override;
  void InstallFromBundle(engine::Animator& animator);
  void PlayTweens();
  std::string m_AssetBundleStr;
};

// Two runs of the same footballer, of which a skill chooses the second.
class MoveTriggerSwitcher : public engine::Component {
 public:
  std::vector<engine::Ref<engine::GameObject>> eRootMoveTriggers, eBrunchMoveTriggers;
  bool eDebugOn = false;              // chosen at once, without a match
  void SwitchMoveTrigger();
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
};

}  // namespace game
