#pragma once
// So many of one item.
#include "engine/core/fields.h"

namespace game {

struct ItemStack {
  int item_id = 0;
  int category = 0;   // an ItemCategoryId
  int cnt = 1;
  FIELDS(item_id, category, cnt)
};
using UserItemStack = ItemStack;   // as replies call it

struct UserTicket {   // how many the club holds of a kind
  int item_id = 0, cnt = 0;
  FIELDS(item_id, cnt)
};

}  // namespace game
