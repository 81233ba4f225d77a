#pragma once
// A new club is founded here: the assistant greets, the form asks for home and names, emblem and kits are chosen, and
// the title leads on into the game.
#include "game/app/scene_base.h"

namespace game {

class RegistrationForm;
class SaveUserApiRequester;

class InitialRegistrationScene : public SceneBase {
 public:
  enum class STATE {
    INITIALIZING, START_INTRODUCTION, INTRODUCING, SIGNING, START_CUSTOMIZATION, CUSTOMIZING, CUSTOMIZED_WAITING,
    FINISHED
  };
  STATE state() const { return m_state; }

  engine::Ref<RegistrationForm> e_RegistrationForm;
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override { Begin(); }
  void OnFrame() override;
  engine::Step<> Begin();
  void Introduce();
  void SaveProgress();
  void finish();
  STATE m_state = STATE::INITIALIZING;
};

}  // namespace game
