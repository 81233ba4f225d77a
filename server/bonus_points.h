#pragma once
// The points that levels bring: they go into abilities, and come back.
#include "game/data/tables/ability_columns.h"
#include "server/call.h"

namespace footballer { class UserFootballer; }

namespace game::server {

// From those that he has free, by ability. Anything but Success says why nothing has changed.
ResultCode AddPoints(Call& call, const footballer::UserFootballer& footballer, const AbilityArray& added);
int64_t TakeBackPoints(Call& call, int64_t footballer);   // all that were allocated, and how many they were

}  // namespace game::server
