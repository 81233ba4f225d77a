#pragma once
// Whoever closes the game in the middle of a match hears later what it has taught his club: game/ui/result/untold_growth.h.
//
//   GrowthWatch::Begin();       // a match is on
//   GrowthWatch::TakeStock();   // club and squad have just come from the server
//   GrowthWatch::End();         // he has been told
#include <cstdint>
#include <vector>

#include "game/models/left_match.h"

namespace game {

struct UntoldGrowth {
  struct Learnt {
    int level = 0, level_experience = 0;
    int64_t experience = 0;
    FIELDS(level, level_experience, experience)
  };
  struct Footballer {
    int64_t id = 0;
    int nft_type = 0;
    Learnt before, now;
    FIELDS(id, nft_type, before, now)
  };
  int club = 0;                      // whose it is; 0: there is nothing to tell
  int level = 0, new_level = 0;      // the club's own
  bool is_known = false;             // the server has told: then `squad` has only those who have risen
  std::vector<Footballer> squad;
  std::vector<LeftMatch> matches;    // how they have ended
  FIELDS(club, level, new_level, is_known, squad, engine::MayLack(matches))
};

struct GrowthWatch {
  static void Hear(std::vector<LeftMatch> matches);   // that the server has ended
  static void Begin();       // what he hasn't heard of an earlier one stays to be told
  static void TakeStock();
  static void End();
  static UntoldGrowth Read();   // empty until there is something to tell
};

}  // namespace game
