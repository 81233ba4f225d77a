/*
 * Carries out what a clip calls for at its moments. Cameras and captions are chosen by index, and
 * an index outside the list is ignored. States go through m_currentAnim, which ChangeAnim sets and
 * Loop replays; the loop flag decides whether the clip plays again or makes way for the next state
 * or scene.
 */
#include "game/scenes/scout/reveal/timeline_event.h"

#include "engine/motion/animator.h"
#include "engine/ui/text.h"
#include "game/app/scene_changer.h"
#include "game/data/say.h"

namespace game {

COMPONENT(AnimatorTimelineEditorEvent, engine::Component, e_Animator, e_Caption, e_Camera, e_Motion, SwitchCamera,
          PopupCaption_0, PopupCaption_1, PopupCaption_2, PopupCaption_3, SetTrigger, ChangeAnim, StopAnim, Loop,
          SetLoopFlag, ResetLoopFlag, ChangeAnimIfLoopEnd, ChangeSceneIfLoopEnd, SetChangeAnimIfInput,
          SetChangeSceneIfInput)

template <class T> static T* At(const std::vector<engine::Ref<T>>& list, int index) {
  return index >= 0 && index < std::ssize(list) ? list[index].Get() : nullptr;
}

void AnimatorTimelineEditorEvent::SwitchCamera(int cameraNo) {
  if (cameraNo < 0 || cameraNo >= std::ssize(e_Camera)) return;
  // All are switched off before the new one is on, so two cameras never overlap. The handler runs
  // in between, and again if the same camera is chosen again.
  for (auto& camera : e_Camera) if (camera) camera->SetActive(false);
  if (cameraNo == m_onSwitchCameraEventIndex && m_onSwitchCameraEvent) m_onSwitchCameraEvent();
  if (auto* camera = At(e_Camera, cameraNo)) camera->SetActive(true);
}
void AnimatorTimelineEditorEvent::SetSwitchCameraEvent(int cameraIndex, engine::Callback<void()> handler) {
  // The start value -1 matches no camera, since SwitchCamera turns negative numbers away first.
  m_onSwitchCameraEventIndex = cameraIndex;
  m_onSwitchCameraEvent = std::move(handler);
}

void AnimatorTimelineEditorEvent::PopupCaption(int txtno, const std::string& key) {
  if (auto* caption = At(e_Caption, txtno)) caption->SetText(key.empty() ? "" : Say(key));
}
void AnimatorTimelineEditorEvent::SetTrigger(const std::string& trigger) {
  for (auto& motion : e_Motion) if (motion) motion->SetTrigger(trigger);
}

void AnimatorTimelineEditorEvent::ChangeAnim(const std::string& next) {
  m_currentAnim = next;
  Loop();
}
void AnimatorTimelineEditorEvent::StopAnim() {
  if (e_Animator) e_Animator->Enable(false);
}
void AnimatorTimelineEditorEvent::Loop() {
  if (e_Animator) e_Animator->Play(m_currentAnim);
}
void AnimatorTimelineEditorEvent::ChangeAnimIfLoopEnd(const std::string& next) {
  // The flag is read, not cleared: the clip repeats until ResetLoopFlag.
  if (m_loopFlag) Loop();
  else ChangeAnim(next);
}
bool AnimatorTimelineEditorEvent::ChangeScene(const std::string& next) {
  const int scene = SceneChanger::SceneNameIndexOf(next);
  // A negative index means that no scene has that name, so it is tested before the cast.
  return scene >= 0 && SceneChanger::Instance().SceneChange(static_cast<SceneName>(scene), true);
}
void AnimatorTimelineEditorEvent::ChangeSceneIfLoopEnd(const std::string& next) {
  if (m_loopFlag) Loop();
  else ChangeScene(next);
}

}  // namespace game
