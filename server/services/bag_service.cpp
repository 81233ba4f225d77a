// Items used, sold and given away, in the older way.
#include "engine/core/json.h"
#include "game/net/legacy/requests/items.h"
#include "server/clubs.h"
#include "server/command.h"
#include "server/decks.h"
#include "server/json_records.h"
#include "server/rewards.h"

namespace game::server {
namespace {

struct Item {
  int id = 0, category = 0, other_can_present = 0, can_sell = 0, sell_price = 0, sell_result_item_id = 0;
  FIELDS(id, category, other_can_present, can_sell, sell_price, sell_result_item_id)
};
MasterRow<Item> Take(Call& call, int item_id, int count) {
  auto item = call.tables.Get<Item>("items", item_id);
  Require(item && TakeItem(call, item_id, count), StatusCode::USER_ITEM_NOT_FOUND, "item " + std::to_string(item_id));
  return item;
}

// ---- snacks, which give back match points

struct Effect {
  int id = 0, item_id = 0, amount = 0;
  std::string target;
  FIELDS(id, item_id, amount, target)
};
struct Which {
  int item_id = 0;
  FIELDS(item_id)
};
void UseItem(Call& call, const Which& ask, Nothing&) {
  int amount = 0;
  for (const Effect& effect : call.tables.All<Effect>("item_efficacy"))
    if (effect.item_id == ask.item_id && effect.target == "match_point") amount = effect.amount;
  Require(amount > 0, StatusCode::USER_ITEM_NOT_FOUND, "an item of another use");
  Require(MatchPoints(call) < MostMatchPoints(call), StatusCode::ITEM_NEED_NOT_BE_USED, "no match point is missing");
  Take(call, ask.item_id, 1);
  SetMatchPoints(call, MatchPoints(call) + amount);   // all that it names, also where fewer were missing
}

// ---- sales

struct Sale {
  std::string sell_items;   // a list within a text
  FIELDS(sell_items)
};
struct SaleReply : ClubRecords {
  std::vector<GetItem> get_items;
  FIELDS_AFTER(ClubRecords, get_items)
};
void Pay(Call& call, int item_id, int count, SaleReply& reply) {
  const int type = call.tables.Constant("TARGET_TYPE_ITEM");
  const Whereabouts went = Give(call, Reward{.target_type = type, .target_value = item_id, .cnt = count});
  reply.get_items.push_back({.get_result = static_cast<int>(went), .target_type = type, .target_value = item_id, .cnt = count});
}

struct Card {
  int id = 0, other_can_sell = 0, other_sell_price = 0, other_sell_medal = 0;
  FIELDS(id, other_can_sell, other_sell_price, other_sell_medal)
};
// The newest footballer of this card who isn't needed.
void SellFootballer(Call& call, int card, SaleReply& reply) {
  std::vector<int> ids;
  for (Rows rows = call.db.Ask("SELECT id FROM footballers WHERE user_id = ? AND footballer_id = ? ORDER BY id DESC",
                               call.user, card); rows.Next();)
    ids.push_back(static_cast<int>(rows.Int()));
  Require(!ids.empty(), StatusCode::USER_FOOTBALLER_NOT_FOUND, "no such footballer");
  auto free = std::ranges::find_if(ids, [&](int id) { return !IsInDeck(call, id); });
  Require(free != ids.end(), StatusCode::ITEM_CANNOT_SELL_ON_DECK, "he is in a deck");
  auto price = call.tables.Get<Card>("pc_footballers", card);
  Require(price && price->other_can_sell, StatusCode::ITEM_CANNOT_SELL, "he stays");
  call.db.Run("DELETE FROM footballers WHERE id = ?", *free);
  if (price->other_sell_price) Pay(call, call.tables.Constant("GAME_POINT_ITEM_ID"), price->other_sell_price, reply);
  if (price->other_sell_medal) Pay(call, call.tables.Constant("MEDAL_ITEM_ID"), price->other_sell_medal, reply);
}
void SellItems(Call& call, const Sale& ask, SaleReply& reply) {
  std::vector<game::SellItem> items;
  Require(engine::FromJson(ask.sell_items, items) && !items.empty(), StatusCode::INVALID_REQUEST_PARAMETER, "no list");
  for (auto& sold : items) {
    if (sold.sell_target_type == game::SellItem::FOOTBALLER) {
      SellFootballer(call, sold.sell_target_value, reply);
      continue;
    }
    auto item = Take(call, sold.sell_target_value, sold.sell_target_cnt);
    Require(item->can_sell, StatusCode::ITEM_CANNOT_SELL, "nobody buys it");
    Pay(call, item->sell_result_item_id, item->sell_price * sold.sell_target_cnt, reply);
  }
  reply.Fill(call);
}

// ---- presents

struct Gift {
  int to_user_id = 0, item_id = 0;
  int cnt = 1;
  FIELDS(to_user_id, item_id, cnt)
};
void SendGift(Call& call, const Gift& ask, Nothing&) {
  constexpr int kFromAnotherClub = 21;   // the reason that the present box tells
  const bool exists = call.db.Number("SELECT 1 FROM users WHERE id = ?", ask.to_user_id);
  Require(exists && ask.to_user_id != call.user, StatusCode::USER_NOT_FOUND, "no other club");
  const int64_t days = call.db.Number("SELECT min(total_login_day) FROM users WHERE id IN (?, ?)", call.user, ask.to_user_id);
  Require(days >= call.tables.Constant("PRESENT_LIMIT_LOGIN_DAY"), StatusCode::PRESENT_STATE_INVALID_USER, "one of them is too new");
  auto item = Take(call, ask.item_id, ask.cnt);
  Require(item->other_can_present, StatusCode::INCONSISTENT, "it can't be given away");
  Call friendly{call.state};
  friendly.user = ask.to_user_id;
  Give(friendly, Reward{.send_to = 1, .present_reason_id = kFromAnotherClub,
                        .target_type = call.tables.Constant("TARGET_TYPE_ITEM"), .target_value = ask.item_id, .cnt = ask.cnt});
}

const Commands commands{{Command::UseItem, UseItem}, {Command::SellItem, SellItems}, {Command::SendGift, SendGift}};

}  // namespace
}  // namespace game::server
