#pragma once
// Matches whose end the player hasn't seen: how they have ended without him, who has risen, and the club's new level with all
// that it brings. He hears of it once. The server tells what it has played itself, and growth_watch.h remembers the others.
#include "engine/core/step.h"

namespace game {

struct LeftMatch;
engine::Task<> TellHowItEnded(LeftMatch match);

engine::Task<> TellUntoldGrowth();           // ends at once when there is nothing
// The same once the squad is up to date, and the screen lies open: for that nobody waits.
engine::Task<> HearOfLeftMatch();

}  // namespace game
