#pragma once
// Items, and the counters that sell for what the club has: the shop, medals and tickets. Lists of the shop's own state
// stand for all of it.
#include "game/data/manager_base.h"
#include "game/models/item_stack.h"
#include "game/net/legacy/message.h"
#include "game/net/legacy/requests/footballers.h"
#include "game/net/legacy/requests/user_records.h"

namespace game {

// The tables that this device has, as requests name them.
struct HeldTable : MasterVersion {
  FIELDS(data_name, version)
};
using MasterVersions = std::optional<std::vector<MasterVersion>>;
std::optional<std::vector<HeldTable>> Described(const MasterVersions& versions);

// ---- the bag

struct MessageGetUserItemStacks : Network::Message {
  explicit MessageGetUserItemStacks(std::optional<int> category)   // none: all of them
      : Message(Command::GetUserItemStacks, {{"category", category}}), Category(category) {}
  const std::optional<int> Category;
  std::vector<ItemStack> mItems;

 private:
  void Read(const Network::Reply& reply) override { reply.Strict("items", mItems); }
};
struct MessageUseItem : Network::Message {
  explicit MessageUseItem(int itemId) : Message(Command::UseItem, {{"item_id", itemId}}) {}
};

struct SellItem {
  enum Type { ITEM = 1, FOOTBALLER = 2 };
  int sell_target_type = ITEM, sell_target_value = 0, sell_target_cnt = 1;
  FIELDS(sell_target_type, sell_target_value, sell_target_cnt)
};
struct MessageSellItem : ClubReply {
  explicit MessageSellItem(const std::vector<SellItem>& sellItems);
  Records<GetItem> mGetItems;   // what was paid

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageSendGift : Network::Message {
  MessageSendGift(int to_user_id, int item_id, std::optional<int> cnt)
      : Message(Command::SendGift, {{"to_user_id", to_user_id}, {"item_id", item_id}, {"cnt", cnt}}) {}
};

// ---- the shop

struct UserShop {
  int shop_item_id = 0, buy_count = 0;
  std::string shop_close_time;
  FIELDS(shop_item_id, buy_count, shop_close_time)
};
struct ShopHistory {
  int shop_item_id = 0, cnt = 0, cost_type = 0, cost_value = 0, my_cost_value = 0;
  std::vector<AwardItem> purchase_result;
  std::string created;
  FIELDS(shop_item_id, cnt, cost_type, cost_value, my_cost_value, purchase_result, created)
};

struct MessageGetUserShops : Network::Message {
  MessageGetUserShops() : Message(Command::GetUserShops) {}
  Records<UserShop> mUserShops;
  Records<UserItemStack> mUserItemStacks;

 protected:
  using Message::Message;
  void Read(const Network::Reply& reply) override;
};
struct MessagePurchaseShopItem : MessageGetUserShops {
  MessagePurchaseShopItem(int shop_item_id, int count, int payment_method,
                          const MasterVersions& master_versions,
                          const std::optional<std::vector<int>>& campaign_schedule_ids,
                          std::vector<std::string> version_list = {});
  Records<AwardItem> mBuyResults;

 private:
  void Read(const Network::Reply& reply) override;
};

struct PageReply : Network::Message {   // one page of something long
  int mNowPage = 0, mMaxPage = 0, mCountPerPage = 0;

 protected:
  PageReply(Command command, int page) : Message(command, {{"page", page}}) {}
  void Read(const Network::Reply& reply) override;
};
struct MessageGetShopHistories : PageReply {
  explicit MessageGetShopHistories(int page) : PageReply(Command::GetShopHistories, page) {}
  Records<ShopHistory> mShopHistories;

 private:
  void Read(const Network::Reply& reply) override;
};

// ---- medals and tickets

struct UserExchangeMedal {
  int exchange_medal_id = 0, now_exchange_count = 0;
  std::string exchange_limit_end_time;
  FIELDS(exchange_medal_id, now_exchange_count, exchange_limit_end_time)
};
struct UserExchangeTickets {
  int exchange_ticket_id = 0, now_exchange_count = 0;
  std::string exchange_limit_end_time;
  FIELDS(exchange_ticket_id, now_exchange_count, exchange_limit_end_time)
};
struct ExchangeResult {
  int exchange_result = 0, target_type = 0, target_value = 0, cnt = 0;
  FIELDS(exchange_result, target_type, target_value, cnt)
};
struct UserExchangeHistory {
  int exchange_medal_id = 0, target_type = 0, target_value = 0, cnt = 0, cost_type = 0, cost_value = 0;
  std::string created;
  FIELDS(exchange_medal_id, target_type, target_value, cnt, cost_type, cost_value, created)
};

struct MessageGetUserExchanges : Network::Message {
  MessageGetUserExchanges() : Message(Command::GetUserExchanges) {}
  Records<UserExchangeMedal> mUserExchangeMedals;
  Records<UserItemStack> mUserItemStacks;

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageGetUserExchangeTickets : Network::Message {
  MessageGetUserExchangeTickets() : Message(Command::GetUserExchangeTickets) {}
  Records<UserExchangeTickets> mUserExchangeTickets;
  Records<UserItemStack> mUserItemStacks;

 private:
  void Read(const Network::Reply& reply) override;
};
struct ExchangeReply : ClubReply {
  Records<ExchangeResult> mExchangeResults;
  Records<UserItemStack> mUserItemStacks;

 protected:
  using ClubReply::ClubReply;
  void Read(const Network::Reply& reply) override;
};
struct MessageExchangeMedalItem : ExchangeReply {
  MessageExchangeMedalItem(int exchange_medal_id, int count)
      : ExchangeReply(Command::ExchangeMedalItem, {{"exchange_medal_id", exchange_medal_id}, {"count", count}}) {}
  Records<UserExchangeMedal> mUserExchangeMedals;

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageExchangeTicketItem : ExchangeReply {
  MessageExchangeTicketItem(int exchange_ticket_id, int count)
      : ExchangeReply(Command::ExchangeTicketItem,
                      {{"exchange_ticket_id", exchange_ticket_id}, {"count", count}}) {}
  Records<UserExchangeTickets> mUserExchangeTickets;

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageGetExchangeHistories : PageReply {
  explicit MessageGetExchangeHistories(int page) : PageReply(Command::GetExchangeHistories, page) {}
  Records<UserExchangeHistory> mUserExchangeHistories;

 private:
  void Read(const Network::Reply& reply) override;
};

}  // namespace game
