#pragma once
// How far the attack is ahead of the defence: a number that rolls to each new value, and a gauge.
#include "engine/core/component.h"
#include "engine/motion/tween.h"

namespace engine { class Text; }

namespace game {

class ExGauge;

class DegreesOfSuccess : public engine::Component {
 public:
  engine::Ref<engine::Text> label;
  engine::Ref<ExGauge> gauge;          // or none
  int number = 0;                          // that it shows or rolls to
  void UpdateTheNumber(int next);
  void ShowValueChanging(float value);
  void Describe(engine::Fields& fields) override;

 private:
  engine::Tween rolling_;
};

class SuccessRateController : public engine::Component {
 public:
  engine::Ref<engine::GameObject> eSuccessRateBase;
  engine::Ref<engine::Text> eDegreeOfSuccessLabel;
  engine::Ref<DegreesOfSuccess> eDegreeOfSuccessRate;
  void Activate();
  void UpdateTheNumber(int rate);          // nothing happens while it is hidden
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
