#pragma once
// Where other features join the links of pages that lead into the game. Each sets its own function from its source
// file; until then, the one given here is the truth.
#include <functional>

#include "game/app/scene_changer.h"

namespace game {

struct WebFeatures {
  // The menu's buttons for a match and for the daily training, with their locks.
  static inline std::function<void()> press_career = [] {
    SceneChanger::Instance().SceneChange(SceneName::CAREER, true);
  };
  static inline std::function<void()> press_daily_training = [] {
    SceneChanger::Instance().SceneChange(SceneName::DAILY_TRAINING, true);
  };
  // What the home screen is to open, if it is there.
  static inline std::function<void(bool training, bool achievement)> open_at_top = [](bool, bool) {};
  static inline std::function<void()> hide_arrows_at_top = [] {};
};

}  // namespace game
