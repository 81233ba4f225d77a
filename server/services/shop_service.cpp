// The shop: goods for what a club has. Some are sold only so often a day or a month, and some cost less for a while.
#include <algorithm>

#include "game/data/tables/shop_tables.h"
#include "game/net/legacy/requests/items.h"
#include "server/campaigns.h"
#include "server/clocks.h"
#include "server/command.h"
#include "server/purchases.h"
#include "server/rations.h"

namespace game::server {
namespace {

Ration RationOf(const ShopItemData& goods) {
  return {Progress::Shop, goods.id, goods.limit_type, goods.limit_number, goods.time_zone_type};
}

struct ShopState {
  std::vector<UserShop> user_shops;
  std::vector<UserItemStack> user_item_stacks;
  FIELDS(user_shops, user_item_stacks)
  void Fill(const Call& call) {
    for (const ShopItemData& goods : call.tables.All<ShopItemData>("shop_items"))
      if (const int bought = goods.limit_number ? HadOf(call, RationOf(goods)) : 0)
        user_shops.push_back({goods.id, bought, EndOf(call, RationOf(goods))});
  }
};
void GetUserShops(Call& call, const Nothing&, ShopState& reply) { reply.Fill(call); }

// ---- a purchase

struct Order {
  int shop_item_id = 0, count = 1, payment_method = 0;     // the item that pays
  std::optional<std::vector<int>> campaign_schedule_ids;   // the sales that the player has seen
  FIELDS(shop_item_id, count, payment_method, campaign_schedule_ids)
};
struct Purchase : ShopState {
  std::vector<AwardItem> buy_results;
  FIELDS_AFTER(ShopState, buy_results)
};

// Nobody pays more than he was told: when the sale that he saw is over, he is asked again.
int PriceOf(const Call& call, const Order& ask, const ShopItemData& goods) {
  const auto names_it = [&](const CampaignSchedulesData& sale) {
    return std::ranges::count(goods.contents, sale.target_value, &AwardItem::target_value) > 0;
  };
  for (auto& sale : RunningCampaigns(call, "CAMPAIGN_TYPE_SHOP_SALE")) if (names_it(*sale)) return goods.sale_price;
  for (int seen : ask.campaign_schedule_ids.value_or(std::vector<int>())) {
    const auto sale = call.tables.Get<CampaignSchedulesData>("campaign_schedules", seen);
    Require(!sale || !names_it(*sale), StatusCode::CAMPAIGN_EXPIRED, "the sale is over");
  }
  return goods.price;
}
void PurchaseShopItem(Call& call, const Order& ask, Purchase& reply) {
  const auto goods = call.tables.Get<ShopItemData>("shop_items", ask.shop_item_id);
  const bool is_sold = goods && Holds(call, goods->time_zone_type, goods->start_at, goods->end_at);
  Require(is_sold, StatusCode::SHOP_EXPIRED, "it isn't sold now");
  Require(std::ranges::count(goods->payments, ask.payment_method) > 0, StatusCode::INVALID_PAYMENT_METHOD, "not for that");
  Require(call.db.Number("SELECT level FROM users WHERE id = ?", call.user) >= goods->min_club_level,
          StatusCode::LIMIT_LEVEL_BUY_ITEM, "for larger clubs");
  reply.buy_results = Buy(call, {goods->contents, ask.payment_method, PriceOf(call, ask, *goods), ask.count});
  Require(CountIn(call, RationOf(*goods), ask.count), StatusCode::BUY_LIMIT, "sold out");
  reply.user_item_stacks = StacksOf(call, reply.buy_results, ask.payment_method);
  reply.Fill(call);
}

const Commands commands{{Command::GetUserShops, GetUserShops}, {Command::PurchaseShopItem, PurchaseShopItem}};

}  // namespace
}  // namespace game::server
