#pragma once

namespace game {

// Several things can end a cut scene, and only the first of them does.
struct SceneSkipButton {
  static inline bool pushed = false;   // the scene that is shown is ending
};

}  // namespace game
