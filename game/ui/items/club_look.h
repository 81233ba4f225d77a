#pragma once
// What a club shows the world: its emblem, both kits, and who helps in its office.
//
//   ClubLook wanted = ClubLook::Worn();
//   wanted.emblem = item;
//   if (co_await SaveLook(wanted)) ...   // everybody wears it
#include "engine/core/step.h"
#include "game/data/tables/uniform_item_set.h"

namespace game {

struct ClubLook {
  int emblem = 0, assistant = 0;   // items; 0: none
  UniformItemSet field, keeper;
  bool operator==(const ClubLook&) const = default;
  static ClubLook Worn();          // by the player's club
};

// Sends what differs from what is worn. False: nothing has changed, and the player has been told why, unless `tells` is
// off: whoever waits for it has words of his own then.
engine::Task<bool> SaveLook(ClubLook wanted, bool tells = true);

}  // namespace game
