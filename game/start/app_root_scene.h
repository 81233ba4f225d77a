#pragma once
// The first scene: prepares what every later one needs, asks for the launch permissions, and gives way to the title.
#include "engine/core/component.h"
#include "game/data/scene_name.h"

namespace game {

class AppRootScene : public engine::Component {
 public:
  void Describe(engine::Fields& fields) override;

 private:
  enum class STATE {
    IDLE,               // until the player has answered
    INITIALIZE, SCENE_LOAD, SCENE_TRANSITION
  };
  static constexpr SceneName m_nextScene = SceneName::TITLE;
  void OnCreate() override;
  void OnStart() override;
  void OnFrame() override;
  STATE m_state = STATE::IDLE;
};

}  // namespace game
