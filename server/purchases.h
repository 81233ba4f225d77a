#pragma once
// What the shop's counters have in common: a club pays, and gets. It never pays for what it has no room for.
//
//   reply.buy_results = Buy(call, {goods.contents, payment, goods.price, count});
#include "game/models/item_stack.h"
#include "server/rewards.h"

namespace game::server {

struct Bargain {
  std::vector<AwardItem> contents;
  int payment = 0;            // the item, or the kind of money
  int price = 0, count = 1;   // of one, and how many
};
std::vector<AwardItem> Buy(Call& call, const Bargain& bargain);   // all that it brought; refuses otherwise

// What the bag now has of these, and of what paid for them. None of something is told, too; money is in the club's record.
std::vector<UserItemStack> StacksOf(const Call& call, const std::vector<AwardItem>& awards, int payment);

}  // namespace game::server
