#pragma once
// How a match has ended that the server has played on without its player, and what it has brought.
#include <string>
#include <vector>

#include "game/data/award_item.h"

namespace game {

struct LeftMatch {
  struct Found {
    AwardItem award;
    int get_result = 1;     // where the server has put it
    FIELDS(award, get_result)
  };
  std::string rival;
  int difference = 0;       // in goals; below 0: a defeat
  std::vector<Found> finds;
  FIELDS(rival, difference, finds)
};

}  // namespace game
