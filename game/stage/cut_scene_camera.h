#pragma once
// Keeps a cut scene's camera turned to what it should show, while triggers move it. The last of the three that applies
// wins.
#include "game/stage/cut_scene.h"

namespace game {

class CutSceneCamera : public engine::Component {
 public:
  bool lookAtBall = false, lookAtShooter = false, lookAtTarget = false;
  CutScene::Actor ball, target;
  bool isFixed = false;   // turns in fixed frames, and not after each frame's movements
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
  void OnLateFrame() override;
  void OnFixedFrame() override;
  void Aim();
  void TurnTo(const engine::GameObject& what);
  CutScene::Actor shooter;
};

}  // namespace game
