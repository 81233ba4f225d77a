#include "game/ui/items/item_lists.h"

#include <algorithm>

#include "game/data/tables/item_tables.h"

namespace game {

using enum ItemCategoryId;

static bool IsWorn(const ItemData& item) { return item.category == AVATAR || item.category == EMBLEM; }

bool IsUsedAtProfile(const ItemData& item) {
  static constexpr ItemCategoryId kUsed[] = {EXP_UP_TICKET, LIMIT_BREAK, FOOTBALLER_STATUS_RESET, SKILL_OVERWRITE};
  return item.awake_point > 0 || std::ranges::count(kUsed, item.category) > 0;
}
static bool IsUseful(const ItemData& item) {
  static constexpr ItemCategoryId kUseful[] = {FOR_TRAINING, FOR_MATCH,     SKILL_EEASER,  SKILL_BALL,    SKILL_SPOIT,
                                               STATUS_RESET, STATUS_RESET6, STATUS_RESET5, STATUS_RESET4, POINT_UNION};
  return IsUsedAtProfile(item) || std::ranges::count(kUseful, item.category) > 0;
}
static bool Belongs(const ItemData& item, ItemList list) {
  const bool is_given = item.other_can_present > 0;
  switch (list) {
    case ItemList::Item: return IsUseful(item);
    case ItemList::Sell: return item.can_sell > 0;
    case ItemList::PresentItem: return is_given && !IsWorn(item);
    case ItemList::PresentEmblem: return is_given && item.category == EMBLEM;
    default: break;
  }
  const auto player = list == ItemList::PresentAvatarGK ? PlayerAvatarType::GoalKeeper : PlayerAvatarType::FieldPlayer;
  return is_given && item.category == AVATAR && item.avatar_player_type == player;
}

std::vector<ItemStack> StacksFor(ItemList list, std::vector<ItemStack> bag) {
  std::erase_if(bag, [](auto& stack) { return !ItemDataManager::Get(stack.item_id); });
  std::ranges::stable_sort(bag, {}, [](auto& stack) { return ItemDataManager::Get(stack.item_id)->seq; });
  std::vector<ItemStack> shown;
  for (ItemStack stack : bag) {
    auto item = ItemDataManager::Get(stack.item_id);
    if (IsWorn(*item)) --stack.cnt;
    if (stack.cnt > 0 && Belongs(*item, list)) shown.push_back(stack);
  }
  return shown;
}

}  // namespace game
