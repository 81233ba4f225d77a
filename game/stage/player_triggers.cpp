/*
 * Starts ways, turns, numbered motions and animator bools on a trigger's target from afterWaiting.
 * Each override runs its base's part before it touches the target; a reversed wait in
 * AnimationTrigger puts that part off too. Numbered motions go through Play, which settles the
 * machine before it fades to the motion's label. In a reversed cutScene motions and bools change
 * only if useReverseAnimation is set, while turns are mirrored regardless. MoveTriggerSwitcher
 * stands apart and swaps one set of objects for another.
 */
#include "game/stage/player_triggers.h"

#include "engine/core/log.h"
#include "engine/motion/animator.h"
#include "engine/motion/path.h"
#include "engine/physics/rigid_body.h"
#include "game/app/scene_changer.h"
#include "game/data/bundles/asset_bundle_loader.h"
#include "game/stage/player_body.h"

namespace game {

using engine::Animator;
using engine::GameObject;
using engine::TweenEvent;

COMPONENT(MotionTrigger, PlayerTriggerBase, animationID, useReverseAnimation, revAnimationID, revAnimWait, crossFadeTime,
          e_fieldPlayerAnimator, e_goalKeeperAnimator)
COMPONENT(MoveTrigger, MotionTrigger, pathName, speed, easeType, orientToPath, moveToPath, m_LookTime, rotationOn, rotateTo,
          rotationTime, rotationEaseType, loop, animationPlay, isPlayBackwords)
COMPONENT(AnimationTrigger, MotionTrigger)
COMPONENT(AnimatorTrigger, PlayerTriggerBase, eAnimator, e_AnimatorName, eParameterName, eRevParameterName,
          useReverseAnimation)
COMPONENT(MoveTriggerSwitcher, engine::Component, eRootMoveTriggers, eBrunchMoveTriggers, eDebugOn)

static Animator* FindAnimator(const CutScene::Actor& target) { return target ? target->GetBelow<Animator>() : nullptr; }
// An empty name keeps the machine that is loaded, but fixed is set either way; RestBodies takes it
// off again for both teams.
static void Install(Animator& animator, const std::string& machine) {
  if (!machine.empty()) animator.SetFile(machine);
  animator.fixed = true;
}

// ---- motions

// Whoever holds his head doesn't smile.
static void ShowMood(const CutScene::Actor& footballer, std::string_view motion) {
  auto* body = footballer ? footballer->Get<PlayerBody>() : nullptr;
  if (body && motion == "Decline") body->MakeFaceLook(PlayerAvatar::AvatarDefine::FaceLookType::SAD, 0, 0.2);
}
void MotionTrigger::Play(Animator& animator) {
  // The length must be read before Install, since the share is of the motion being left: 0.25 of a
  // length of 2 makes a fade of 0.5.
  const double seconds = crossFadeTime * animator.length();
  Install(animator, PlayerAvatar::IsKeepers(animationID) ? e_goalKeeperAnimator : e_fieldPlayerAnimator);
  const auto motion = LabelAttributeExtensions::GetLabel(animationID);
  animator.CrossFade(motion, seconds);
  ShowMood(m_targetObj, motion);
}

// The reversed ID replaces animationID before Play, which picks the machine by it as well. With a
// wait only the flag is set, and OnFixedFrame calls PlayNow when the time is up.
void AnimationTrigger::afterWaiting() {
  if (IsReversed()) {
    animationID = revAnimationID;
    if (revAnimWait > 0) return void(m_isRevWaitStart = true);
  }
  PlayNow();
}
void AnimationTrigger::OnFixedFrame() {
  if (m_isRevWaitStart) {
    m_nowRevAnimWait += engine::World::kFixedSeconds;
    // kNearly makes up for rounding in the sum of steps, which could otherwise cost one step more.
    // Until then the return holds back the base's fixed frame as well.
    if (m_nowRevAnimWait + kNearly < revAnimWait) return;
    m_isRevWaitStart = false;
    PlayNow();
  }
  MotionTrigger::OnFixedFrame();
}
void AnimationTrigger::PlayNow() {
  MotionTrigger::afterWaiting();
  Animator* animator = FindAnimator(m_targetObj);
  if (!animator) return;
  Play(*animator);
  if (!mIsReturnBreak) ShowWhatIsKnown();
}

// ---- ways

void MoveTrigger::afterWaiting() {
  MotionTrigger::afterWaiting();
  if (mIsReturnBreak) return;
  canStart = false;
  // Without both components the target isn't sent, but its motion can still play.
  if (m_targetObj && m_targetObj->Get<engine::Collider>() && m_targetObj->Get<engine::RigidBody>()) Send(*m_targetObj);
  if (animationPlay) PlayAnimation();
  ShowWhatIsKnown();
}
void MoveTrigger::Send(GameObject& target) {
  // An empty name means a turn without a way. A name that isn't found is logged, and the turn
  // below still goes ahead.
  const engine::Path* path = pathName.empty() ? nullptr : engine::Path::Find(pathName);
  if (path) {
    engine::Course course{.speed = speed, .even = false, .from_here = moveToPath, .face_ahead = orientToPath};
    course.turn_seconds = std::max(m_LookTime, 0.0);
    engine::Follow(target, *path, course, {.ease = easeType});
  } else if (!pathName.empty()) {
    engine::LogError(name(), "there is no path called " + pathName);
  }
  if (!rotationOn) return;
  // This writes to the field itself, so it counts on running once: a y of 90 becomes -90, and a
  // second run would make it 90 again.
  if (cutScene->mIsReversed) rotateTo.y = -rotateTo.y;
  engine::Timing timing{.seconds = rotationTime, .ease = rotationEaseType};
  Repeat(timing, loop);
  engine::TurnBy(target, rotateTo, timing);
}
engine::Step<> MoveTrigger::PlayAnimation() {
  if (IsReversed()) {
    if (revAnimWait > 0) co_await engine::Seconds(revAnimWait);
    animationID = revAnimationID;
  }
  Animator* animator = FindAnimator(m_targetObj);
  if (!animator) co_return;
  // The sign is set afresh from the magnitude, so a speed of -1.5 left by a backward motion
  // becomes 1.5 for a forward one.
  animator->speed = isPlayBackwords ? -std::abs(animator->speed) : std::abs(animator->speed);
  Play(*animator);
}

// ---- machines

// Where scenes keep machines of their own.
static std::string BundleOf(SceneName scene) {
  using enum SceneName;
  static const std::map<SceneName, const char*> bundles{
      {R_SHORTCORNER, "animator_r_shortcorner"},
      {L_INDIRECT_FREEKICK, "animator_l_indirectfreekick"},
      {LTOL_ONETWOTHREE, "animator_ltol_onetwothree"},
      {LTOC_VOLLEY, "animator_ltoc_volley"},
      {LTOC_GROUNDER_CROSS, "animator_ltoc_groundercross"},
      {LTOR_FARSIDE_VOLLEY, "animator_ltor_farsidevolley"},
      {LTOC_DECOY, "animator_ltoc_decoy"},
      {PERFORMANCE_COLLECTBALL, "animator_goalperformance"},
      {PERFORMANCE_HEAD_SLIDING, "animator_goalperformance"},
      {PERFORMANCE_KNEE_SLIDING, "animator_goalperformance"},
      {PERFORMANCE_OVERLAP, "animator_goalperformance"},
      {PERFORMANCE_VICTORY_POSE, "animator_goalperformance"},
      {RESULT_DRAW, "animator_result_draw"},
      {RESULT_LOSE, "animator_result_lose"},
      {RESULT_WIN, "animator_result_win"}};
  auto found = bundles.find(scene);
  return found == bundles.end() ? "" : found->second;
}
void AnimatorTrigger::InstallFromBundle(Animator& animator) {
  if (e_AnimatorName.empty() || animator.File() == e_AnimatorName || m_AssetBundleStr.empty()) return;
  AssetBundleRef bundle = AssetBundleLoader::Instance().LoadAssetBundleFromLocal(m_AssetBundleStr);
  if (!bundle) return;
  std::string machine = bundle->Read(e_AnimatorName);
  // SetFile is given only the name, so the machine has to be registered under it first.
  if (!machine.empty()) engine::AddStateMachine(e_AnimatorName, machine);
  animator.SetFile(machine.empty() ? "" : e_AnimatorName);
}

void AnimatorTrigger::StartUp() {
  PlayerTriggerBase::StartUp();
  if (!e_AnimatorName.empty()) m_AssetBundleStr = BundleOf(SceneChanger::Instance().GetNowScene());
  // PlayTweens starts copies of these on the target, so the originals must not run here.
  for (auto* event : object().All<TweenEvent>()) event->Stop();   // they are only models
}
void AnimatorTrigger::afterWaiting() {
  PlayerTriggerBase::afterWaiting();
  if (Animator* animator = FindAnimator(m_targetObj)) {
    if (eAnimator.empty()) InstallFromBundle(*animator);
    // eAnimator goes before the bundle; if it is empty, this changes no file and only sets fixed.
    Install(*animator, eAnimator);
    const std::string& parameter = cutScene->mIsReversed && useReverseAnimation ? eRevParameterName : eParameterName;
    if (!parameter.empty()) animator->SetBool(parameter, true);
    animator->Advance(0);   // it begins now
  }
  PlayTweens();
  ShowWhatIsKnown();
}
void AnimatorTrigger::PlayTweens() {
  if (!m_targetObj) return;
  for (auto* event : object().All<TweenEvent>()) {
    TweenEvent& copy = event->CopyTo(*m_targetObj);
    // Only the copy is mirrored, so the model keeps its amount: {10, 90, 5} turns into {-10, -90,
    // 5}.
    if (cutScene->mIsReversed && copy.kind == TweenEvent::Kind::RotateAdd)
      copy.amount = {-copy.amount.x, -copy.amount.y, copy.amount.z};
    copy.Play();
  }
}

// An object in both lists ends up inactive, because the root runs are handled last.
void MoveTriggerSwitcher::SwitchMoveTrigger() {
  for (auto& run : eBrunchMoveTriggers) if (run) run->SetActive(true);
  for (auto& run : eRootMoveTriggers) if (run) run->SetActive(false);
}
void MoveTriggerSwitcher::OnStart() {
  const auto* scene = object().GetAbove<CutScene>();
  if (eDebugOn && scene && scene->mIsStandalone) SwitchMoveTrigger();
}

}  // namespace game
