#pragma once
// How a match has ended that the server has played on without its player, and what it has brought.
#include <string>
#include <vector>

#include "game/data/award_item.h"
#include "game/models/club_growth.h"

namespace game {

struct LeftMatch {
  struct Found {
    AwardItem award;
    int get_result = 1;     // where the server has put it
    FIELDS(award, get_result)
  };
  std::string rival;        // empty: it has left the game; or, in a league, career has told how it ended
  int difference = 0;       // in goals; below 0: a defeat
  std::vector<Found> finds;
  ClubGrowth growth;
  bool is_of_league = false;
  int number = 0;           // by which the server knows it until he has read of it
  FIELDS(rival, difference, finds, growth, is_of_league, number)
};

}  // namespace game
