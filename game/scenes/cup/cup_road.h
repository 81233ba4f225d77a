#pragma once
// From a cup to its next match.
#include "engine/core/step.h"
#include "game/scenes/cup/cup_offer.h"

namespace game {

struct CupRoad {
  // Asks for the opponent, and opens the screen of the match. Ends with false when the player stays: he has been told why.
  static engine::Task<bool> GoToMatch(CupOffer cup);
  static engine::Task<bool> GoToGuildMatch(CupOffer week);
};

}  // namespace game
