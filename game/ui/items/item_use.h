#pragma once
// Using an item: whom it is for, what the player is asked, the request, and what the club is told afterwards.
//
//   if (co_await CheckItemUse(stack) == UseEnd::Used) FetchTheBagAnew();
#include "engine/core/step.h"
#include "game/models/item_stack.h"

namespace game {

struct ClubReply;

enum class UseEnd {
  Left,   // nothing has happened
  Back,   // the same, and he returns to the item's dialog
  Used    // the server has one less of it
};
engine::Task<UseEnd> CheckItemUse(ItemStack stack);

// Footballers and decks as a reply brings them: the squad, all decks and the side on the pitch.
void TakeClub(const ClubReply& reply);

}  // namespace game
