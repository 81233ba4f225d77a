#pragma once
// What a scene's clip can do at a moment besides moving things: change cameras, captions, its own state or the scene.
//
//   <Call at="2.2" handler="AnimatorTimelineEditorEvent.SwitchCamera(3)"/>
#include <string>
#include <vector>

#include "engine/core/component.h"

namespace engine {
class Animator;
class Text;
}  // namespace engine

namespace game {

class AnimatorTimelineEditorEvent : public engine::Component {
 public:
  engine::Ref<engine::Animator> e_Animator;                // whose states these are
  std::vector<engine::Ref<engine::Text>> e_Caption;
  std::vector<engine::Ref<engine::GameObject>> e_Camera;   // one of them looks at a time
  std::vector<engine::Ref<engine::Animator>> e_Motion;     // they hear of triggers

  void SwitchCamera(int cameraNo);                         // beyond the last: nothing changes
  // Called whenever that camera takes over, before it is shown. There is one handler.
  void SetSwitchCameraEvent(int cameraIndex, engine::Callback<void()> handler);

  void PopupCaption(int txtno, const std::string& key);    // an empty key takes it away
  void PopupCaption_0(const std::string& key) { PopupCaption(0, key); }
  void PopupCaption_1(const std::string& key) { PopupCaption(1, key); }
  void PopupCaption_2(const std::string& key) { PopupCaption(2, key); }
  void PopupCaption_3(const std::string& key) { PopupCaption(3, key); }
  void SetTrigger(const std::string& trigger);

  void ChangeAnim(const std::string& next);
  void StopAnim();
  void Loop();                                             // what ChangeAnim began last, once more
  void SetLoopFlag() { m_loopFlag = true; }
  void ResetLoopFlag() { m_loopFlag = false; }
  void ChangeAnimIfLoopEnd(const std::string& next);       // with the flag, Loop instead
  bool ChangeScene(const std::string& next);               // by its file; false: there is none, or not now
  void ChangeSceneIfLoopEnd(const std::string& next);

  // What is to follow once the player has touched something. Whoever hears of the touch asks, and acts.
  void SetChangeAnimIfInput(const std::string& next) { m_nextAnim = next; }
  bool IsWaitInputAnim() const { return !m_nextAnim.empty(); }
  const std::string& NextAnim() const { return m_nextAnim; }
  void ResetNextAnim() { m_nextAnim.clear(); }
  void SetChangeSceneIfInput(const std::string& next) { m_nextScene = next; }
  bool IsWaitInputScene() const { return !m_nextScene.empty(); }
  const std::string& NextScene() const { return m_nextScene; }
  void ResetNextScene() { m_nextScene.clear(); }
  void Describe(engine::Fields& fields) override;

 private:
  std::string m_currentAnim, m_nextAnim, m_nextScene;
  bool m_loopFlag = false;
  int m_onSwitchCameraEventIndex = -1;
  engine::Callback<void()> m_onSwitchCameraEvent;
};

}  // namespace game
