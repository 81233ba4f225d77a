#pragma once
// Who has risen in matches whose end the player hasn't seen, and the club's new level with all that it brings. He hears of
// it once; what is to be told is remembered by game/session/growth_watch.h.
#include "engine/core/step.h"

namespace game {

struct LeftMatch;
engine::Task<> TellHowItEnded(LeftMatch match);

engine::Task<> TellUntoldGrowth();           // ends at once when there is nothing
engine::Task<> TellUntoldGrowthWhenFree();   // nobody waits for it: it comes as soon as the screen lies open

}  // namespace game
