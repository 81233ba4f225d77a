/*
 * Declares the records of a trade and the messages that look one up, propose, accept or cancel it.
 * A TradeOffer holds one side's goods and becomes the body of a proposal or an acceptance. The
 * replies build on TradeReply, which keeps the trade and the player's footballers as they are
 * afterwards.
 */
#pragma once
// Trades between two clubs: each offers up to three footballers, items, and footballers who wait in its present box.
#include <array>

#include "game/net/legacy/requests/friends.h"

namespace game {

struct UserTradeItem {
  int trade_type = 0, item_id = 0, item_count = 0;
  FIELDS(trade_type, item_id, item_count)
};
struct UserBoxTradeFootballer {
  int trade_type = 0, user_box_id = 0;
  int target_type = 0, target_value = 0, cnt = 0;   // as AwardItem
  FIELDS(trade_type, user_box_id, target_type, target_value, cnt)
};

struct Trade {   // "from" has proposed it to "to"
  int id = 0, advance = 0, alive = 0, from_user_id = 0;
  std::optional<int> from_user_notify;
  // Owned footballers have 64-bit ids, the pc ids below are plain ints, so the two can't be
  // swapped or narrowed. Number 1 here belongs with number 1 there, and a place left free in the
  // offer is an empty optional.
  std::optional<int64_t> from_user_footballer_id1, from_user_footballer_id2, from_user_footballer_id3;
  std::optional<int> from_pc_footballer_id1, from_pc_footballer_id2, from_pc_footballer_id3;
  std::vector<UserTradeItem> from_user_trade_items;
  std::vector<UserBoxTradeFootballer> from_user_box_trade_footballers;
  // The second side mirrors the first, except that to_user_viewed has no counterpart there.
  int to_user_id = 0, to_user_viewed = 0;
  std::optional<int> to_user_notify;
  std::optional<int64_t> to_user_footballer_id1, to_user_footballer_id2, to_user_footballer_id3;
  std::optional<int> to_pc_footballer_id1, to_pc_footballer_id2, to_pc_footballer_id3;
  std::vector<UserTradeItem> to_user_trade_items;
  std::vector<UserBoxTradeFootballer> to_user_box_trade_footballers;
  std::optional<OtherUser> other_user;
  std::vector<OwnedFootballerData> user_footballers;   // those who change clubs
  // The order differs from the declarations: each owned id is followed by the pc id of the same
  // place.
  FIELDS(id, advance, alive, from_user_id, from_user_notify, from_user_footballer_id1, from_pc_footballer_id1,
         from_user_footballer_id2, from_pc_footballer_id2, from_user_footballer_id3, from_pc_footballer_id3,
         from_user_trade_items, from_user_box_trade_footballers, to_user_id, to_user_viewed, to_user_notify,
         to_user_footballer_id1, to_pc_footballer_id1, to_user_footballer_id2, to_pc_footballer_id2,
         to_user_footballer_id3, to_pc_footballer_id3, to_user_trade_items, to_user_box_trade_footballers, other_user,
         user_footballers)
};
struct TradeNotify {
  int id = 0, alive = 0, type = 0;
  std::string target_club_name;
  FIELDS(id, alive, type, target_club_name)
};
struct TradeStatus {
  int alive = 0;
  std::string created_at;
  FIELDS(alive, created_at)
};
struct TradeOtherUser {
  // Both parts are optional on their own, so one being there says nothing about the other.
  std::optional<OtherUser> other_user;
  std::optional<TradeStatus> status;
  FIELDS(other_user, status)
};

struct TradeOffer {   // what isn't given stays out
  // The index counts from 0 but the keys from 1: the footballer at index 1 goes out as
  // user_footballer_id2. ToBody names the three places one by one, so another size means changing
  // it as well.
  std::array<std::optional<int64_t>, 3> user_footballer_ids;
  // No list and an empty list are different values here, and ToBody passes the difference on.
  std::optional<std::vector<UserTradeItem>> items;
  std::optional<std::vector<UserBoxTradeFootballer>> box_footballers;
  Network::Body ToBody(std::string_view key, int whom) const;
};
struct TradeReply : Network::Message {
  std::optional<Trade> mTrade;
  // Set once a Read has succeeded, because ReadClub throws if the reply has no footballers. Before
  // that it is empty.
  std::optional<OwnedFootballers> mUserFootballers;   // all that the player has now

 protected:
  using Message::Message;
  // Kept apart from Read so that MessageCancelTrade can take the footballers without looking for a
  // trade.
  void ReadClub(const Network::Reply& reply);
  void Read(const Network::Reply& reply) override;
};

struct MessageGetTrade : TradeReply {
  explicit MessageGetTrade(std::optional<int> target_user_id)
      : TradeReply(Command::GetTrade, {{"target_user_id", target_user_id}}) {}
  Records<Friend> mFriends;
  std::optional<TradeNotify> mTradeNotify;
  Records<UserItemStack> mUserItemStacks;

 private:
  void Read(const Network::Reply& reply) override;
};
// Has no Read of its own: the new trade arrives in mTrade through TradeReply::Read.
struct MessageProposeTrade : TradeReply {
  MessageProposeTrade(int to_user_id, const TradeOffer& offer)
      : TradeReply(Command::ProposeTrade, offer.ToBody("to_user_id", to_user_id)) {}
};
struct MessageAcceptTrade : TradeReply {
  // Accepting sends an offer too, the goods of the accepting side. The trade is named by its id,
  // so the partner's user id isn't needed.
  MessageAcceptTrade(int trade_id, const TradeOffer& offer)
      : TradeReply(Command::AcceptTrade, offer.ToBody("trade_id", trade_id)) {}
  Records<Friend> mFriends;

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageCancelTrade : TradeReply {   // no trade is left
  explicit MessageCancelTrade(int trade_id) : TradeReply(Command::CancelTrade, {{"trade_id", trade_id}}) {}
  Records<Friend> mFriends;

 private:
  void Read(const Network::Reply& reply) override;
};

}  // namespace game
