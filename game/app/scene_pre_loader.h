#pragma once
// Loads screens that are often used while the player is still at home, one after the other.
#include <memory>

#include "engine/core/step.h"
#include "game/data/scene_name.h"

namespace game {

class ScenePreLoader {
 public:
  static ScenePreLoader& Instance();
  static bool IsInstance() { return static_cast<bool>(s_instance); }
  void Request() { m_isRequest = true; }
  bool IsRequest() const { return m_isRequest; }

  // Steps of the component that waits for them. INVALID: all of them; a scene that is not on the list loads nothing.
  static engine::Step<> ScenePreLoad(engine::Component& on, SceneName scene);
  static engine::Step<> Start(engine::Component& on);   // all of them, if that was requested

 private:
  static inline std::unique_ptr<ScenePreLoader> s_instance;
  bool m_isRequest = false;
};

}  // namespace game
