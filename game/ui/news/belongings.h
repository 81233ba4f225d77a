#pragma once
// What the club has, after something has come that no reply describes whole.
#include <vector>

#include "engine/core/step.h"
#include "game/data/award_item.h"

namespace game {

// Asks the server for the bag, and for the squad with its formations and line-ups when a footballer or a formation came, or
// when nobody knows what came (none).
engine::Task<> RenewBelongings(std::vector<AwardItem> received);
// After the server has played on without the player: what he should hear of it is told by TellUntoldGrowth. Otherwise it asks
// nothing, and has ended at once.
engine::Task<> RenewAfterLeftMatch();

}  // namespace game
