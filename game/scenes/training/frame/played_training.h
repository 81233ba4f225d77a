#pragma once
// A training that has been played, on its way to the server. It is the player who has earned it: as long as no answer comes,
// he is asked whether to send it again, and what he puts off is kept until he comes to train again, be it after a restart.
//
//   if (auto learnt = co_await PlayedTraining::Save(played)) Show(*learnt);   // the session knows him already
#include <memory>
#include <string>
#include <vector>

#include "engine/core/step.h"
#include "game/models/owned_footballer_info.h"
#include "game/net/training_requesters.h"

namespace game {

struct PlayedTraining {
  int training_id = 0;
  std::string transaction_key;
  OwnedFootballerInfo footballer;
  int score = 0;
  std::vector<DailyTrainingAction> actions;
  FIELDS(training_id, transaction_key, footballer, score, actions)

  using Footballer = std::shared_ptr<OwnedFootballerData>;
  static engine::Task<Footballer> Save(PlayedTraining played, bool asks = true);   // him as he is now; nobody: it wasn't saved
  // What was put off, if anything; it may also wait longer without a question. False: nobody has learnt by it.
  static engine::Task<bool> SaveKept(bool asks = true);

 private:
  struct Kept;
  static std::vector<Kept> Waiting();                            // until they are settled
  static void Remember(const std::vector<Kept>& waiting);
  static void Forget(const std::string& key);
};

}  // namespace game
