#pragma once
// Career begins with what the server knows of its areas. Whoever leads there asks already while the screen before it fades:
//
//   AreasAhead::Ask();                    // at the press
//   if (co_await AreasAhead::Take()) ...  // in career: that answer, or a new one
//
// Where the club is in a league, the first list is that of its area: this is asked for right after the areas.
#include "engine/core/step.h"

namespace game {

// Ends with false when the player has been told why not.
struct AreasAhead {
  static void Ask();
  static engine::Task<bool> Take();
  static engine::Task<bool> TakeLeagues(int area_id);   // with how the club stands in the one that is under way
};

}  // namespace game
