#pragma once
// The screen of cups begins with what the server knows of them. Whoever leads there asks already while the screen before it
// fades:
//
//   CupsAhead::Ask();                                               // at the press
//   if (const CupsAhead told = co_await CupsAhead::Take()) ...      // in the screen: that answer, or a new one
#include <memory>

#include "engine/core/step.h"

namespace game {

struct MessageGetPossibilityCup;
struct MessageGetUserCupResults;

struct CupsAhead {
  std::shared_ptr<MessageGetPossibilityCup> cups;
  std::shared_ptr<MessageGetUserCupResults> results;
  explicit operator bool() const { return cups != nullptr; }   // false: the player has been told why not
  static void Ask();
  static bool IsAsked();   // a moment ago
  static engine::Task<CupsAhead> Take();
};

}  // namespace game
