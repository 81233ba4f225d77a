#pragma once
// A new club is founded here: the assistant greets, the form asks for home and names, emblem and kits are chosen, and
// the title leads on into the game.
#include "game/app/scene_base.h"

namespace game {

class RegistrationForm;

class InitialRegistrationScene : public SceneBase {
 public:
  engine::Ref<RegistrationForm> e_RegistrationForm;
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override { Found(); }
  engine::Step<> Found();
  engine::Step<> Introduce();
  engine::Step<> SaveProgress();
};

}  // namespace game
