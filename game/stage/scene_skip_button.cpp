#include "game/stage/scene_skip_button.h"

#include "engine/ui/canvas.h"
#include "game/platform/sound.h"
#include "game/render/fader.h"
#include "game/stage/cut_scene_chain.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

using engine::GameObject;

COMPONENT(SceneSkipButton, engine::Component, eSkipButton, eAllSkipButton, eReplayButton, ButtonPushed, SkipAll, ReplayButtonPushed)

// After the match there is no next scene, but all of it can be seen again.
void SceneSkipButton::OnStart() {
  cutScene = object().GetAbove<CutScene>();
  if (!cutScene) return;
  if (eSkipButton) eSkipButton->SetActive(!cutScene->mIsResultStage);
  if (eReplayButton) eReplayButton->SetActive(cutScene->mIsResultStage);
}

bool SceneSkipButton::Push(GameObject& button) {
  if (!cutScene || std::exchange(pushed, true)) return false;
  Sound::PlayDecideSE();
  KeepDown(&button);
  return true;
}
// Above the cover, so that one sees what has been pressed.
engine::Step<> SceneSkipButton::KeepDown(engine::Ref<GameObject> button) {
  auto* canvas = button->Get<engine::Canvas>();
  (canvas ? canvas : &button->Add<engine::Canvas>())->SetOrder(FaderGame::FADER_DEFAULT_DEPTH + 1);
  co_await engine::NextFrame();   // the finger has left it by now
  if (auto* control = button->Get<UiButton>()) control->Enable(false);
  for (auto& component : button->components())
    if (auto* look = dynamic_cast<ISelectableTransition*>(component.get())) look->DoStateTransition(SelectableState::PRESSED, true);
}
// The picture may never have been uncovered, since whatever does that refuses by now.
engine::Step<> SceneSkipButton::Close() {
  constexpr double kLongest = 1;
  const double until = engine::Clock::scaled + kLongest;
  co_await engine::Until([this, until] { return !cutScene->mIsBusy || engine::Clock::scaled >= until; });
  co_await cutScene->Close();
}

void SceneSkipButton::ButtonPushed() {
  if (eSkipButton && Push(*eSkipButton)) SkipThisScene();
}
void SceneSkipButton::SkipAll() {
  if (eAllSkipButton && Push(*eAllSkipButton)) SkipAllScenes();
}
void SceneSkipButton::ReplayButtonPushed() {
  if (eReplayButton && cutScene && !cutScene->mIsBusy && Push(*eReplayButton)) ReplayAllScenes();
}
engine::Step<> SceneSkipButton::SkipThisScene() {
  co_await Close();
  CutScene::lead_on(*cutScene, cutScene->WhatFollows());
}
engine::Step<> SceneSkipButton::SkipAllScenes() {
  co_await Close();
  CutSceneChain::SkipRemainingScenes();
}
engine::Step<> SceneSkipButton::ReplayAllScenes() {
  co_await Close();
  CutSceneChain::ReplayAll();
}

}  // namespace game
