#pragma once
// What a player is given: so many of a thing of some type. Tables hold lists of them as JSON.
#include <string_view>
#include <vector>

#include "engine/core/field_list.h"

namespace game {

struct AwardItem {
  int target_type = 0;    // a game constant: TARGET_TYPE_ITEM, ...
  int target_value = 0;   // which one: the item's id, ...
  int cnt = 0;
  FIELDS(target_type, target_value, cnt)
};

// Up to the first that isn't whole. Throws std::runtime_error when the text is no list.
std::vector<AwardItem> ReadAwardItems(std::string_view json);

}  // namespace game
