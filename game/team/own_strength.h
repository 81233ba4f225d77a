#pragma once
// What regulations take a side's strength for: whoever comes, and whatever changes at half time, it stays as it was when
// the side was admitted.
#include "game/team/team.h"

namespace game {

int StrengthByItself(const Team& side);   // on the same pitch, without habits of the other side and of substitutes

}  // namespace game
