#pragma once
// What missions count. Whoever answers a call in which such a thing happens says so here, and nowhere else.
#include "server/call.h"

namespace game::server {

enum class Deed { RoadMatch = 1, DayTicket, Training, RivalMatch, Mission };   // as the table's types
void CountDeed(Call& call, Deed deed, int times = 1);   // Mission counts by itself

}  // namespace game::server
