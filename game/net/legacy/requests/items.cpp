#include "game/net/legacy/requests/items.h"

#include "engine/core/json.h"

namespace game {

using Network::Command;
using Network::OrNull;
using Network::Reply;

std::optional<std::vector<HeldTable>> Described(const MasterVersions& versions) {
  if (!versions) return {};
  std::vector<HeldTable> tables;
  for (auto& version : *versions) tables.push_back({version});
  return tables;
}

// The server takes this list as a text.
MessageSellItem::MessageSellItem(const std::vector<SellItem>& sellItems)
    : ClubReply(Command::SellItem, {{"sell_items", engine::ToJson(sellItems)}}) {}
void MessageSellItem::Read(const Reply& reply) {
  ClubReply::Read(reply);
  reply.Plain("get_items", mGetItems);
}

void MessageGetUserShops::Read(const Reply& reply) {
  reply.Plain("user_shops", mUserShops);
  reply.Plain("user_item_stacks", mUserItemStacks);
}
MessagePurchaseShopItem::MessagePurchaseShopItem(int shop_item_id, int count, int payment_method,
                                                 const MasterVersions& master_versions,
                                                 const std::optional<std::vector<int>>& campaign_schedule_ids,
                                                 std::vector<std::string> version_list)
    : MessageGetUserShops(Command::PurchaseShopItem,
                          Network::Body{{"shop_item_id", shop_item_id},
                                        {"count", count},
                                        {"payment_method", payment_method},
                                        {"master_versions", OrNull(Described(master_versions))},
                                        {"campaign_schedule_ids", OrNull(campaign_schedule_ids)}},
                          Network::RequestOptions{.version_list = std::move(version_list)}) {}
void MessagePurchaseShopItem::Read(const Reply& reply) {
  MessageGetUserShops::Read(reply);
  reply.Plain("buy_results", mBuyResults);
}

void PageReply::Read(const Reply& reply) {
  reply.Get("now_page", mNowPage);
  reply.Get("max_page", mMaxPage);
  reply.Get("count_per_page", mCountPerPage);
}
void MessageGetShopHistories::Read(const Reply& reply) {
  PageReply::Read(reply);
  reply.Plain("shop_histories", mShopHistories);
}
void MessageGetExchangeHistories::Read(const Reply& reply) {
  PageReply::Read(reply);
  reply.Plain("user_exchange_histories", mUserExchangeHistories);
}

void MessageGetUserExchanges::Read(const Reply& reply) {
  reply.Plain("user_exchange_medals", mUserExchangeMedals);
  reply.Plain("user_item_stacks", mUserItemStacks);
}
void MessageGetUserExchangeTickets::Read(const Reply& reply) {
  reply.Plain("user_exchange_tickets", mUserExchangeTickets);
  reply.Plain("user_item_stacks", mUserItemStacks);
}
void ExchangeReply::Read(const Reply& reply) {
  reply.Plain("exchange_results", mExchangeResults);
  ClubReply::Read(reply);
  reply.Plain("user_item_stacks", mUserItemStacks);
}
void MessageExchangeMedalItem::Read(const Reply& reply) {
  reply.Plain("user_exchange_medals", mUserExchangeMedals);
  ExchangeReply::Read(reply);
}
void MessageExchangeTicketItem::Read(const Reply& reply) {
  reply.Plain("user_exchange_tickets", mUserExchangeTickets);
  ExchangeReply::Read(reply);
}

}  // namespace game
