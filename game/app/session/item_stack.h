#pragma once
// What a club has in its bag: so many of each item, never none.
#include <map>
#include <memory>

#include "game/app/session/game_state_param.h"
#include "game/models/item_stack.h"

namespace game {

using ItemStacks = std::map<int, ItemStack>;   // by item
using ItemStackParam = GameStateParam<std::shared_ptr<ItemStacks>>;   // none until the server has told

}  // namespace game
