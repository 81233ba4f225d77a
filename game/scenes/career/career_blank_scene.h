#pragma once
// The way from a match to the next one, and from career's page to itself: an empty screen that leads on at once.
#include "game/app/scene_base.h"

namespace game {

class CareerBlankScene : public SceneBase {
 public:
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override { m_isDone = false; }
  void OnFrame() override;
  bool m_isDone = false;
};

}  // namespace game
