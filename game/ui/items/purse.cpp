#include "game/ui/items/purse.h"

#include <algorithm>

#include "game/data/tables/item_tables.h"
#include "game/session/game_state_manager.h"

namespace game {

int64_t HeldOf(int item_id) {
  auto& club = GameStateManager::mUserData.mValue();
  auto item = ItemDataManager::Get(item_id);
  if (!club || !item) return 0;
  switch (item->category) {
    case ItemCategoryId::POINT_CLUB_MONEY: return club->game_point;
    case ItemCategoryId::POINT_TILK_FREE: return club->free_money;
    case ItemCategoryId::POINT_TILK_TOLL: return club->toll_money;
    case ItemCategoryId::POINT_MEDAL: return club->medal;
    case ItemCategoryId::GOAL_TOKEN: return static_cast<int64_t>(club->goal_token);
    default: return GameStateManager::HaveItemStack(item_id);
  }
}
int RoomFor(int item_id) {
  auto item = ItemDataManager::Get(item_id);
  return item ? static_cast<int>(std::max<int64_t>(0, item->max_stack - HeldOf(item_id))) : 0;
}

}  // namespace game
