#include "game/app/scene_base.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/scene/scenes.h"
#include "game/app/back_button.h"
#include "game/app/button_exclusive_control.h"
#include "game/app/scene_changer.h"
#include "game/features.h"

namespace game {

COMPONENT(SceneBase, engine::Component)
COMPONENT(SceneBaseInMenuCommon, SceneBase)
COMPONENT(SceneBaseForCut, SceneBase)

SceneName CutSceneState::current = SceneName::INVALID;

SceneBase::SceneBase() : SceneBase(SceneName::INVALID) {}

void SceneBase::OnCreate() {
  if (scene_ == SceneName::INVALID) scene_ = static_cast<SceneName>(engine::Scenes::NumberOf(object()));
  SceneChanger::Instance().SetSceneObject(scene_, *this);
  ActivateScene(false, false);
}

void SceneBase::afterInit() { ButtonExclusiveControl::GetInstance().Unlock(ButtonExclusiveControl::Layer::Global); }

// An error in a screen's own hook costs that hook, and not the way out of a covered screen.
void SceneBase::Call(const char* hook, void (SceneBase::*call)()) {
  try {
    (this->*call)();
  } catch (const std::exception& e) {
    engine::LogError(name() + "." + hook, e.what());
  }
}

void SceneBase::Show(bool active) {
  const engine::Ref<SceneBase> self = this;
  try {
    SetActive(active);
  } catch (const std::exception& e) {
    engine::LogError("a scene's SetActive", e.what());
    if (self) object().SetActive(active);
  }
}

void SceneBase::ActivateScene(bool active, bool is_call) {
  if (is_call) active ? Call("init", &SceneBase::init) : Call("exit", &SceneBase::exit);
  Show(active);
  if (active && is_call) Call("afterInit", &SceneBase::afterInit);
}

bool SceneBase::InitWaitProc() {
  try {
    return waitInit();
  } catch (const std::exception& e) {
    engine::LogError(name() + ".waitInit", e.what());
    return true;
  }
}

void SceneBase::DestroyScene() {
  Call("terminate", &SceneBase::terminate);
  object().Destroy();
}

void SceneBaseInMenuCommon::init() {
  auto& back = BackButtonManager::Instance();
  if (back.mIsAddBackButton) back.AddList(&object(), false);
  back.mIsAddBackButton = true;
  ask::menu.start();
}
void SceneBaseInMenuCommon::afterInit() {
  SceneBase::afterInit();
  ask::menu.started();
}
void SceneBaseInMenuCommon::exit() {
  BackButtonManager::Instance().DeleteList(&object());
  ask::menu.exit();
}
void SceneBaseInMenuCommon::OnFrame() { BackButtonManager::Instance().BackButtonProc(&object()); }
void SceneBaseInMenuCommon::EndLoadScene() {
  ask::menu.set_title("MSG_HEADER_SCENE_" + std::string(engine::EnumName(SceneChanger::Instance().GetNowScene())));
}

void SceneBaseForCut::SetActive(bool active) {
  if (active || !CutSceneState::is_leaving || CutSceneState::current == SceneName::INVALID) return SceneBase::SetActive(active);
  if (!std::exchange(m_deleteRequest, true)) SceneChanger::Instance().DeleteScene(CutSceneState::current);
}

}  // namespace game
