#pragma once
// Career begins with what the server knows of its areas. Whoever leads there asks already while the screen before it fades:
//
//   AreasAhead::Ask();                    // at the press
//   if (co_await AreasAhead::Take()) ...  // in career: that answer, or a new one
#include "engine/core/step.h"

namespace game {

struct AreasAhead {
  static void Ask();
  static engine::Task<bool> Take();   // false: the player has been told why not
};

}  // namespace game
