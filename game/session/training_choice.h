#pragma once
// What the training's screen and its games leave for each other. The screen is unloaded while a game runs, so it is kept
// here, beside GameStateManager's SelectedTrainingId and mDailyTrainingGameId.
#include <string>

#include "game/models/owned_footballer_info.h"

namespace game {

struct TrainingChoice {
  static inline OwnedFootballerInfo sSelectPlayerInfo;     // who trains; nobody: none is chosen
  static inline OwnedFootballerInfo sPreviousPlayerInfo;   // who has trained last, to be chosen again
  static inline int sPreviousNumber = 2;                   // on his shirt: who comes again wears the same
  static bool BeginsNewDay();                              // since it was last asked: today's points count from 0
  static void Forget();                                    // another club is played

 private:
  static std::string last_asked_;
};

}  // namespace game
