#pragma once
// Plays each part of a chase by a button, without any game around it: for those who change its motions. Debug/ChaseBench has
// the buttons.
#include "engine/core/component.h"

namespace game {

class HardChase;

class HardChaserTest : public engine::Component {
 public:
  engine::Ref<HardChase> chase;
  void ClickRestartButton();
  void ClickChaseButton();
  void ClickPressButton();
  void ClickSlidingButton();
  void ClickClearButton();
  void ClickSaveButton();
  void ClickShotButton();
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
};

}  // namespace game
