#pragma once
// The way to other players' clubs, from wherever there is a button for it: first to how the last tournaments have ended,
// and then to those that are on.
#include <memory>
#include <string>

#include "engine/core/step.h"

namespace game {

class GetPvPInfoApiRequester;

struct PvpWay {
  static std::string WhyNot();     // from when on it is open to the club; empty: it is
  static bool Admit();             // whether it is; else the player is told
  static engine::Task<> Enter();   // the player stays where he is when it isn't open, or no answer comes
  // What the server has said on this way a moment ago, for the screen that begins with it. None: whoever needs it asks.
  static std::shared_ptr<GetPvPInfoApiRequester> TakeAnswer();
};

}  // namespace game
