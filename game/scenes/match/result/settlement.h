#pragma once
// What comes of a match once it has been played: its footballers have grown, the server settles it, and there are things to
// take home. All of it ends by itself when the player is led away.
#include <memory>
#include <string>
#include <vector>

#include "engine/core/step.h"
#include "game/net/legacy/requests/cups.h"
#include "game/ui/rewards/reward_sequences.h"

namespace game {

class TheGame;

struct Settlement {
  std::string refused;       // why the server doesn't settle it, for the player; then nothing has changed
  bool is_final = false;     // it never will: he may go on without
  int goal_tokens = 0;       // with which the league thanks
  std::vector<Gift> gifts;
  Records<WeekTotalPointAward> week_awards;
  bool is_of_league = false;
  Records<CupGift> of_cups;
};

// Shows who has risen, then the club's footballers are as the match has left them.
engine::Task<> TakeOverGrowth(std::shared_ptr<TheGame> game);
engine::Task<Settlement> Settle(std::shared_ptr<TheGame> game);
engine::Task<> HandOver(Settlement settlement);
void RememberAsTold(const Settlement& settlement);   // he has closed all its windows: a visit that ends before begins with them

}  // namespace game
