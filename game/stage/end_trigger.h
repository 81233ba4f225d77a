#pragma once
// Ends a cut scene: whoever enters its volume covers the picture, and the match goes on.
#include "engine/physics/collider.h"
#include "game/stage/cut_scene.h"

namespace game {

class EndTrigger : public engine::Component, public engine::ContactListener {
 public:
  double waitTime = 0;
  void Describe(engine::Fields& fields) override;

 private:
  void OnContact(const engine::Contact& contact) override;
  engine::Step<> End(engine::Ref<CutScene> scene);
};

}  // namespace game
