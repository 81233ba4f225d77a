#pragma once
// Fades its object's group out while a dialog is open, where both would wear a scarf.
#include "engine/core/component.h"

namespace game {

class HiddenBehindDialogs : public engine::Component {
 public:
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
};

}  // namespace game
