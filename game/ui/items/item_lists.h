#pragma once
// Which of the club's things each list of items shows.
#include <vector>

#include "game/models/item_stack.h"

namespace game {

struct ItemData;

enum class ItemList { Item, Sell, PresentItem, PresentAvatarFP, PresentAvatarGK, PresentEmblem };

// With as many pieces as may go: of what a club wears, one always stays.
std::vector<ItemStack> StacksFor(ItemList list, std::vector<ItemStack> bag);

bool IsUsedAtProfile(const ItemData& item);   // drinks, pins, alarm clocks and the like: by whoever is chosen first

}  // namespace game
