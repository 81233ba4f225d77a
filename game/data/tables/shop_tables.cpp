/*
 * Unpacks the JSON columns of shop rows once at setup and picks from them what a club may buy
 * right now.
 */
#include "game/data/tables/shop_tables.h"

#include <algorithm>

#include "engine/core/json.h"

namespace game {

MASTER_TABLE(ShopItemDataManager, .name = "shop_items")

void ShopItemData::AfterSetup() {
  contents = ReadAwardItems(shop_item_contents);
  payments.clear();
  // Ids stay in the column's order; a row left without them is dropped by OnSale.
  engine::FromJson(payment_item_ids, payments);
}
std::vector<MasterRow<ShopItemData>> ShopItemDataManager::OnSale(ShopItemData::Category category, int club_level) {
  auto goods = Where([=](auto& each) {
    return each.category == category && each.min_club_level <= club_level && !each.contents.empty() && !each.payments.empty() &&
           GameTime::IsWithinTheTime(each.time_zone_type, each.start_at, each.end_at);
  });
  // Stable, so goods with equal seq keep the order they were found in.
  std::ranges::stable_sort(goods, {}, [](auto& each) { return each->seq; });
  return goods;
}

}  // namespace game
