#pragma once
// What a club's clock shows when a table names a time: each is written in one of four time bases (game/data/game_time.h).
//
//   if (Holds(call, cup.time_zone_type, cup.start_at, cup.end_at)) ...
#include "game/data/game_time.h"
#include "server/call.h"

namespace game::server {

int64_t TimeIn(const Call& call, GameTime::TimeZoneType zone);   // seconds since 1970, as it shows them
// Both ends belong to it. A period without an end never holds.
bool Holds(const Call& call, GameTime::TimeZoneType zone, const std::string& start_at, const std::string& end_at);

}  // namespace game::server
