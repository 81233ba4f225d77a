#pragma once
// On a way to other players' clubs: something that is shown while a tournament is on that one's own club has entered.
#include "engine/core/step.h"

namespace game {

class PvpOpenMark : public engine::Component {
 public:
  engine::Ref<engine::GameObject> mark;
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override { Watch(); }
  engine::Step<> Watch();
};

}  // namespace game
