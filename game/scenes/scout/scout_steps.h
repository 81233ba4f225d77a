#pragma once
// How far a new club is with its first scout.
#include "game/data/tables/tutorial_define.h"
#include "game/data/tables/tutorial_tables.h"
#include "game/session/game_state_manager.h"

namespace game {

struct ScoutSteps {
  static bool IsBefore(std::string_view step) {
    return GameStateManager::TutorialStatus() < TutorialsDataManager::GetIdFromName(step);
  }
  static bool IsFirst() { return IsBefore(TutorialData::Define::V260_TUTORIAL_STATUS_PLAY_GACHA); }   // he hasn't travelled
  static bool IsGuided() { return IsBefore(TutorialData::Define::V260_TUTORIAL_STATUS_COMPLETE); }
};

}  // namespace game
