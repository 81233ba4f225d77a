#pragma once
// What a club has in its bag: so many of each item, never none.
#include <map>
#include <memory>

#include "game/app/session/game_state_param.h"

namespace game {

struct ItemStack {
  int item_id = 0;
  int category = 0;   // an ItemCategoryId, as the server told it; 0 for a stack that the game made itself
  int cnt = 1;
};
using ItemStacks = std::map<int, ItemStack>;   // by item
using ItemStackParam = GameStateParam<std::shared_ptr<ItemStacks>>;   // none until the server has told

}  // namespace game
