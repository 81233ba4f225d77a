// The shop: goods for what a club has. Some are sold only so often a day or a month.
#include <algorithm>

#include "game/net/legacy/requests/items.h"
#include "server/command.h"
#include "server/progress.h"
#include "server/rewards.h"

namespace game::server {
namespace {

struct Goods {
  int id = 0;
  std::string shop_item_contents, payment_item_ids;
  int price = 0, limit_type = 0, limit_number = 0, min_club_level = 0;
  std::string start_at, end_at;
  FIELDS(id, shop_item_contents, payment_item_ids, price, limit_type, limit_number, min_club_level, start_at, end_at)
};
struct Sold {
  int count = 0;
  std::string period;   // "2026-12-31", or "2026-12"
  FIELDS(count, period)
};
std::string PeriodOf(const Call& call, const Goods& goods) {
  constexpr int kDaily = 1;
  return TimeText(call.now).substr(0, goods.limit_type == kDaily ? 10 : 7);
}

struct ShopState {
  std::vector<UserShop> user_shops;
  std::vector<UserItemStack> user_item_stacks;
  FIELDS(user_shops, user_item_stacks)
  void Fill(const Call& call) {
    for (auto& [id, sold] : LoadAll<Sold>(call, Progress::Shop)) {
      auto goods = call.tables.Get<Goods>("shop_items", id);
      if (goods && sold.period == PeriodOf(call, *goods)) user_shops.push_back({id, sold.count, ""});
    }
  }
};
void GetUserShops(Call& call, const Nothing&, ShopState& reply) { reply.Fill(call); }

// ---- a purchase

struct Order {
  int shop_item_id = 0, count = 1, payment_method = 0;   // the item that pays
  FIELDS(shop_item_id, count, payment_method)
};
struct Purchase : ShopState {
  std::vector<AwardItem> buy_results;
  FIELDS_AFTER(ShopState, buy_results)
};
struct ItemKind {
  int id = 0, category = 0;
  FIELDS(id, category)
};

void CheckOrder(const Call& call, const Order& ask, const Goods& goods) {
  const std::string now = TimeText(call.now);
  Require(goods.start_at <= now && now <= goods.end_at, StatusCode::SHOP_EXPIRED, "it isn't sold now");
  constexpr int kMost = 99;
  Require(ask.count >= 1 && ask.count <= kMost, StatusCode::INVALID_REQUEST_PARAMETER, "nobody buys so many");
  const auto payments = ReadList<int>(goods.payment_item_ids);
  Require(std::ranges::count(payments, ask.payment_method) > 0, StatusCode::INVALID_PAYMENT_METHOD, "not for that");
  Require(call.db.Number("SELECT level FROM users WHERE id = ?", call.user) >= goods.min_club_level,
          StatusCode::LIMIT_LEVEL_BUY_ITEM, "for larger clubs");
}
void Count(Call& call, const Order& ask, const Goods& goods) {
  Sold sold = Load<Sold>(call, Progress::Shop, goods.id);
  if (sold.period != PeriodOf(call, goods)) sold = {.period = PeriodOf(call, goods)};
  sold.count += ask.count;
  Require(!goods.limit_number || sold.count <= goods.limit_number, StatusCode::BUY_LIMIT, "sold out");
  if (goods.limit_number) Store(call, Progress::Shop, goods.id, sold);
}
void HandOver(Call& call, AwardItem award, int count, Purchase& reply) {
  award.cnt *= count;
  Give(call, award);
  reply.buy_results.push_back(award);
  auto kind = call.tables.Get<ItemKind>("items", award.target_value);
  const bool is_item = kind && award.target_type == call.tables.Constant("TARGET_TYPE_ITEM");
  const int held = is_item ? static_cast<int>(CountOf(call, kind->id)) : 0;
  if (held > 0) reply.user_item_stacks.push_back({kind->id, kind->category, held});
}
void PurchaseShopItem(Call& call, const Order& ask, Purchase& reply) {
  auto goods = call.tables.Get<Goods>("shop_items", ask.shop_item_id);
  Require(goods != nullptr, StatusCode::SHOP_EXPIRED, "no such goods");
  CheckOrder(call, ask, *goods);
  Count(call, ask, *goods);
  Require(Pay(call, ask.payment_method, goods->price * ask.count), StatusCode::NOT_ENOUGH_GAME_POINT, "too little money");
  for (const AwardItem& award : ReadList<AwardItem>(goods->shop_item_contents)) HandOver(call, award, ask.count, reply);
  reply.Fill(call);
}

const Commands commands{{Command::GetUserShops, GetUserShops}, {Command::PurchaseShopItem, PurchaseShopItem}};

}  // namespace
}  // namespace game::server
