#include "server/purchases.h"

#include "game/data/tables/item_tables.h"
#include "server/command.h"

namespace game::server {
namespace {

constexpr int kMost = 99;   // at a time

StatusCode MissingOf(const Call& call, int payment) {
  auto is = [&](const char* constant) { return call.tables.Constant(constant) == payment; };
  if (is("GAME_POINT_ITEM_ID")) return StatusCode::NOT_ENOUGH_GAME_POINT;
  if (is("MEDAL_ITEM_ID")) return StatusCode::NOT_ENOUGH_MEDAL;
  if (is("FREE_MONEY_ITEM_ID") || is("TOLL_MONEY_ITEM_ID")) return StatusCode::NOT_ENOUGH_MONEY;
  return StatusCode::NOT_ENOUGH_ITEM;
}
bool IsItem(const Call& call, const AwardItem& award) { return award.target_type == call.tables.Constant("TARGET_TYPE_ITEM"); }

}  // namespace

std::vector<AwardItem> Buy(Call& call, const Bargain& bargain) {
  Require(bargain.count >= 1 && bargain.count <= kMost, StatusCode::INVALID_REQUEST_PARAMETER, "nobody buys so many");
  Require(Pay(call, bargain.payment, bargain.price * bargain.count), MissingOf(call, bargain.payment), "too little to pay with");
  std::vector<AwardItem> bought = bargain.contents;
  for (AwardItem& award : bought) {
    award.cnt *= bargain.count;
    const bool fits = !IsItem(call, award) || RoomFor(call, award.target_value) >= award.cnt;
    Require(fits, StatusCode::LIMIT_ITEM_STACK, "no room for it");
    Give(call, award);
  }
  return bought;
}

std::vector<UserItemStack> StacksOf(const Call& call, const std::vector<AwardItem>& awards, int payment) {
  std::vector<UserItemStack> stacks;
  const auto add = [&](int item) {
    const auto kind = call.tables.Get<ItemData>("items", item);
    if (kind && !IsMoney(call, item)) stacks.push_back({item, int(kind->category), int(CountOf(call, item))});
  };
  for (const AwardItem& award : awards) if (IsItem(call, award)) add(award.target_value);
  add(payment);
  return stacks;
}

}  // namespace game::server
