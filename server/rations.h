#pragma once
// What a club may have only so often: by the day, by the month or at all, as a club's own clock counts them.
//
//   const Ration ration{Progress::Shop, goods.id, goods.limit_type, goods.limit_number, goods.time_zone_type};
//   Require(CountIn(call, ration, count), StatusCode::BUY_LIMIT, "sold out");
#include "game/data/game_time.h"
#include "server/progress.h"

namespace game::server {

struct Ration {
  Progress kind;
  int id = 0;
  int every = 0;   // 1: a day, 2: a month; else it never begins anew
  int most = 0;    // 0: as often as one likes, and nobody counts
  GameTime::TimeZoneType clock{};
};
int HadOf(const Call& call, const Ration& ration);        // in the present day or month
bool CountIn(Call& call, const Ration& ration, int count);   // false, and nothing happens, when that would be too many
std::string EndOf(const Call& call, const Ration& ration);   // of that day or month, by the same clock; empty without one

}  // namespace game::server
