#pragma once
// What all screens know of the game that is being played.
#include "game/data/game_time.h"

namespace game {

class GameStateManager : public GameTime {
 public:
  static inline bool mIsClubInformation = false;   // the formation screen is opened from a club's page
};

}  // namespace game
