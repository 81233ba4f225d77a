#pragma once
// What a club's clock shows when a table names a time: each is written in one of four time bases (game/data/game_time.h).
//
//   if (Holds(call, cup.time_zone_type, cup.start_at, cup.end_at)) ...
#include "game/data/game_time.h"
#include "server/call.h"

namespace game::server {

int64_t TimeIn(const Call& call, GameTime::TimeZoneType zone, int64_t time);     // seconds since 1970, as it shows them
int64_t TimeIn(const Call& call, GameTime::TimeZoneType zone);                   // now
int64_t MomentOf(const Call& call, GameTime::TimeZoneType zone, int64_t time);   // the reverse: when it shows this
// Which day of logins a moment belongs to: they begin at four in the morning of the national time. Whoever remembers one keeps
// the day and not the moment, as a club's country may change.
int64_t LoginDay(const Call& call, int64_t time);
// Both ends belong to it. A period without an end never holds.
bool Holds(const Call& call, GameTime::TimeZoneType zone, const std::string& start_at, const std::string& end_at);

}  // namespace game::server
