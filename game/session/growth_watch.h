#pragma once
// Whoever closes the game in the middle of a match hears later what it has taught his club: game/ui/result/untold_growth.h.
//
//   GrowthWatch::Begin();       // a match is on
//   GrowthWatch::TakeStock();   // club and squad have just come from the server
//   GrowthWatch::End();         // he has been told
#include "game/models/club_growth.h"

namespace game {

struct UntoldGrowth : ClubGrowth {
  int club = 0;                      // whose it is; 0: there is nothing to tell
  bool is_known = false;             // the server has told: then `squad` has only those who have risen
  FIELDS_AFTER(ClubGrowth, club, is_known)
};

struct GrowthWatch {
  static void Begin();       // what he hasn't heard of an earlier one stays to be told
  static void TakeStock();
  static void End();
  static UntoldGrowth Read();   // empty until there is something to tell
};

}  // namespace game
