#pragma once
// The roots of scenes. A scene's file has one on its outermost object; it registers with the scene changer, hides
// itself, and then hears of each time that the scene is entered and left:
//
//   init, shown, afterInit, waitInit until true, EndLoadScene ... exit, hidden ... terminate
#include "engine/core/component.h"

namespace game {

enum class SceneName : int;

// Features override these and call the base's own from theirs.
class SceneBase : public engine::Component {
 public:
  SceneBase();   // of the scene whose file it is in
  explicit SceneBase(SceneName scene) : scene_(scene) {}
  virtual void EndLoadScene() {}            // all is in place; the fade-in follows
  virtual void init() {}
  virtual void afterInit();
  virtual bool waitInit() { return true; }  // asked at once and then each frame; the screen stays covered until true
  virtual void exit() {}
  virtual void terminate() {}               // before the scene is unloaded
  virtual void SetActive(bool active) { object().SetActive(active); }

  void Show(bool active);                          // by SetActive; when that fails, the object at least obeys
  void ActivateScene(bool active, bool is_call);   // is_call: with the hooks
  bool InitWaitProc();
  void EndLoad() { Call("EndLoadScene", &SceneBase::EndLoadScene); }
  bool IsActiveScene() const { return object().active_self(); }
  void DestroyScene();
  void Describe(engine::Fields& fields) override;

 protected:
  void OnCreate() override;

 private:
  void Call(const char* hook, void (SceneBase::*call)());
  SceneName scene_;
};

// Screens under the common header and footer.
class SceneBaseInMenuCommon : public SceneBase {
 public:
  void EndLoadScene() override;
  void init() override;
  void afterInit() override;
  void exit() override;
  void OnFrame() override;   // the back key is the header's return button, unless the screen knows better
  void Describe(engine::Fields& fields) override;
};

// What the player of a match's cut scenes tells their roots.
struct CutSceneState {
  static SceneName current;                // INVALID: none
  static inline bool is_leaving = false;   // the match goes on outside of them
};

// A match's cut scene: unloaded instead of hidden when the match leaves them.
class SceneBaseForCut : public SceneBase {
 public:
  using SceneBase::SceneBase;
  void SetActive(bool active) override;
  void Describe(engine::Fields& fields) override;

 private:
  bool m_deleteRequest = false;
};

}  // namespace game
