/*
 * Writes a trade offer into a request body and reads the trade replies. The replies share
 * ReadClub, which insists on the player's footballers; the trade itself and the friends are read
 * where a reply has them.
 */
#include "game/net/legacy/requests/trade.h"

namespace game {

using Network::Body;
using Network::Reply;

// The same offer serves two requests: key is "to_user_id" for a proposal and "trade_id" for an
// acceptance, and whom is the matching id.
Body TradeOffer::ToBody(std::string_view key, int whom) const {
  return {{key, whom},
          {"user_footballer_id1", user_footballer_ids[0]},
          {"user_footballer_id2", user_footballer_ids[1]},
          {"user_footballer_id3", user_footballer_ids[2]},
          {"user_trade_item_list", items},
          {"user_box_trade_footballer_list", box_footballers}};
}

void TradeReply::ReadClub(const Reply& reply) {
  mUserFootballers = ReadFootballers(reply);
  if (!mUserFootballers) throw std::runtime_error("a club without footballers");
}
void TradeReply::Read(const Reply& reply) {
  reply.Get("trade", mTrade);
  ReadClub(reply);
}
void MessageGetTrade::Read(const Reply& reply) {
  TradeReply::Read(reply);
  reply.Plain("friends", mFriends);
  reply.Get("trade_notify", mTradeNotify);
  reply.Plain("user_item_stacks", mUserItemStacks);
}
void MessageAcceptTrade::Read(const Reply& reply) {
  TradeReply::Read(reply);
  reply.Plain("friends", mFriends);
}
// Bypasses TradeReply::Read on purpose of its content: no trade is asked for, so mTrade stays
// empty, but the footballers are still required.
void MessageCancelTrade::Read(const Reply& reply) {
  reply.Plain("friends", mFriends);
  ReadClub(reply);
}

}  // namespace game
