#pragma once
// Which rows of a table come next.
#include <vector>

#include "game/data/game_time.h"

namespace game {

// Those with the soonest of the times to come, if that is less than ten days away; `time` gives a row's, in UTC.
template <class Rows, class F> std::vector<int> Soonest(const Rows& rows, F time) {
  constexpr double kTenDays = 10 * 86400;
  const double now = GameTime::GetCurrentTime();
  double best = kTenDays;
  std::vector<int> found;
  for (int i = 0; i < rows.size(); ++i) {
    const double left = time(rows[i]) - now;
    if (left <= 0 || left >= kTenDays || left > best) continue;
    if (left < best) found.clear();
    best = left;
    found.push_back(i);
  }
  return found;
}

}  // namespace game
