#pragma once
// Which rows of a table come next.
#include <vector>

#include "game/data/game_time.h"

namespace game {

// Those with the soonest of the times to come, if that is no more than ten days away; `time` gives a row's, in UTC.
inline constexpr double kTenDays = 10 * 86400;
template <class Rows, class F> std::vector<int> Soonest(const Rows& rows, F time) {
  const double now = GameTime::GetCurrentTime();
  double best = kTenDays;
  std::vector<int> found;
  for (int i = 0; i < rows.size(); ++i) {
    const double left = time(rows[i]) - now;
    if (left <= 0 || left > best) continue;
    if (left < best) found.clear();
    best = left;
    found.push_back(i);
  }
  return found;
}

}  // namespace game
