#pragma once
// A league match whose end the player may never see: phones close games in the background, and the server plays on without
// them. Career's next visit begins with it.
//
//   LastMatch::Begin(key, league);                            // the server is told of its first half
//   if (auto news = co_await LastMatch::Hear()) Tell(*news);  // all else is in career then, as after any match; the squad
//                                                             // and the bag have changed as well
//   LastMatch::Heard();                                       // he has closed the window that told of it
#include <optional>
#include <string>

#include "engine/core/step.h"
#include "game/models/left_match.h"

namespace game {

struct LastMatch {
  static void Begin(const std::string& transaction_key, int league_id);
  static void Heard();                 // unless it has led to more: then career's next page tells the rest, and ends it
  static void End();
  static bool IsUntold();              // the server may have it settled meanwhile
  static engine::Task<std::optional<LeftMatch>> Hear();   // none: there is nothing to tell, or nobody answers
};

}  // namespace game
