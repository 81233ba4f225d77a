#pragma once
// The buttons over a match's scenes: on to the next one, on to the result, or all of it once more.
//
// Several things can end a scene, and only the first of them does: whoever sets `pushed`.
#include "engine/core/step.h"
#include "game/stage/cut_scene.h"

namespace game {

class SceneSkipButton : public engine::Component {
 public:
  static inline bool pushed = false;   // the scene that is shown is ending
  engine::Ref<engine::GameObject> eSkipButton, eAllSkipButton, eReplayButton;
  void ButtonPushed();
  void SkipAll();
  void ReplayButtonPushed();           // not while the picture is still covered
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
  bool Push(engine::GameObject& button);
  engine::Step<> KeepDown(engine::Ref<engine::GameObject> button);
  engine::Step<> Close();
  engine::Step<> SkipThisScene();
  engine::Step<> SkipAllScenes();
  engine::Step<> ReplayAllScenes();
  engine::Ref<CutScene> cutScene;
};

}  // namespace game
