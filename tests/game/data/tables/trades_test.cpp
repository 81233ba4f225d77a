// Nobody grows rich by trading alone, and nothing is sold that something beside it makes needless.
#include <gtest/gtest.h>

#include <map>

#include "game/data/tables/exchange_tables.h"
#include "game/data/tables/gacha_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/shop_tables.h"
#include "game/models/pvp_tables.h"
#include "server/tables.h"

namespace game {
namespace {

// Ids of the items that people pay with.
constexpr int kMoney = 1, kMedal = 3, kToken = 105;

// Reads from a footballer's row just what selling him brings.
struct Card {
  int id = 0, other_can_sell = 0, other_sell_price = 0, other_sell_medal = 0;
  FIELDS(id, other_can_sell, other_sell_price, other_sell_medal)
};

using Worth = std::map<int, double>;   // of one of each item

struct Trade {
  std::string row;                 // of which table
  int payment = 0, price = 0;      // an item, and how many
  std::map<int, double> brings;    // of each item, on average
  std::string start_at, end_at;
  // Items that worth doesn't list count as nothing, so the sum never overrates a trade. Three of
  // an item worth 2 and one unlisted item make 6.
  double WorthBy(const Worth& worth) const {
    double sum = 0;
    for (auto& [item, count] : brings) if (auto found = worth.find(item); found != worth.end()) sum += count * found->second;
    return sum;
  }
};

// Turns shop goods, swaps, scouts, entry fees and sales of items into one kind of record: so many
// of one item given, so many of others received on average. The tests can then follow any chain of
// trades without knowing which table a step came from.
class Market {
 public:
  Market() {
    // This has to come first: it copies the trades made so far into counters, and scouts or fees
    // added earlier would get in there.
    AddCounters();
    AddScouts();
    AddFees();
    // Selling is a trade as well: one of the item is paid, and sell_price of another comes back.
    for (const ItemData& item : tables.All<ItemData>("items"))
      if (item.can_sell) Add("items", item.id, item.id, 1).brings[item.sell_result_item_id] = item.sell_price;
  }
  // Declared before lots_, which is read from it; members are made in the order of their
  // declaration.
  const server::Tables tables{"content"};
  std::vector<Trade> counters, trades;   // where one knows what one gets; all

  // What each thing is worth to whoever may trade once more than before.
  Worth TradeOn(const Worth& worth) const {
    Worth better = worth;
    // The right side reads worth and not better, so one call adds a single trade to each chain,
    // whatever the order of the rows. If 10 of an item buy something worth 15, each is worth at
    // least 1.5. The price must not be 0.
    for (const Trade& trade : trades) better[trade.payment] = std::max(better[trade.payment], trade.WorthBy(worth) / trade.price);
    return better;
  }

 private:
  // The reference points into a vector that may move when it grows, so callers finish with one
  // trade before they add the next.
  Trade& Add(const std::string& table, int row, int payment, int price) {
    return trades.emplace_back(table + " " + std::to_string(row), payment, price);
  }
  void Put(Trade& trade, int type, int value, double count) const {   // footballers are as good as what they sell for
    if (type == tables.Constant("TARGET_TYPE_ITEM")) trade.brings[value] += count;
    if (type != tables.Constant("TARGET_TYPE_PC_FOOTBALLER")) return;
    const auto card = tables.Get<Card>("pc_footballers", value);
    // With other_can_sell at 0, both products are 0 and the footballer counts as worthless.
    trade.brings[kMoney] += card->other_can_sell * card->other_sell_price * count;
    trade.brings[kMedal] += card->other_can_sell * card->other_sell_medal * count;
  }
  template <class Offer> void AddCounter(const char* table, const Offer& offer, int payment, int price,
                                         const std::vector<AwardItem>& contents) {
    // Goods that can be paid for in two ways come here twice and become two trades.
    Trade& trade = Add(table, offer.id, payment, price);
    for (const AwardItem& award : contents) Put(trade, award.target_type, award.target_value, award.cnt);
    trade.start_at = offer.start_at, trade.end_at = offer.end_at;
  }
  void AddCounters() {
    for (const ShopItemData& goods : tables.All<ShopItemData>("shop_items"))
      for (int payment : goods.payments) AddCounter("shop_items", goods, payment, goods.price, goods.contents);
    for (const ExchangeMedalData& swap : tables.All<ExchangeMedalData>("exchange_medals"))
      AddCounter("exchange_medals", swap, kMedal, swap.exchange_num, swap.exchange_item);
    for (const ExchangeTicketsData& swap : tables.All<ExchangeTicketsData>("exchange_tickets"))
      AddCounter("exchange_tickets", swap, swap.exchange_ticket_item_id, swap.exchange_num, swap.exchange_item);
    // Taken before the sale prices below, so counters has ordinary prices only, while trades has
    // both.
    counters = trades;
    for (const ShopItemData& goods : tables.All<ShopItemData>("shop_items"))   // when there is a sale
      for (int payment : goods.payments) AddCounter("shop_items", goods, payment, goods.sale_price, goods.contents);
  }
  // Shares out the draws by weight: with 10 draws and weights of 1 and 3, the lots count 2.5 and
  // 7.5 times, each with its cnt_min.
  void PutLots(Trade& trade, int group, double count) const {
    double all = 0;
    for (const GachaUnitsData& lot : lots_) if (lot.gacha_group == group) all += lot.weight;
    for (const GachaUnitsData& lot : lots_)
      if (lot.gacha_group == group) Put(trade, lot.target_type, lot.target_value, count * lot.cnt_min * lot.weight / all);
  }
  void AddScouts() {
    for (const GachaStepsData& step : tables.All<GachaStepsData>("kwt_gacha_steps")) {
      const auto scout = tables.Get<GachaSchedulesData>("kwt_gacha_schedules", step.gacha_schedule_id);
      const bool takes_tickets = scout->ticket_item_category != 0;
      const int price = takes_tickets ? step.ticket_value : step.cost_value;
      // Besides, TradeOn divides by the price.
      if (!price) continue;   // the first one
      Trade& trade = Add("kwt_gacha_steps", step.id, takes_tickets ? scout->view_have_ticket_type : kToken, price);
      // A step with a gacha_eleven_id takes one of its draws from the rare group, so 11 draws are
      // 1 rare and 10 ordinary.
      const int rare = step.gacha_eleven_id ? 1 : 0;
      if (rare) PutLots(trade, step.eleven_gacha_rare_group, rare);
      PutLots(trade, step.gacha_group, step.continue_num - rare);
    }
  }
  void AddFees() {   // of who enters and comes last
    constexpr int kFieldOfDay = 24;
    for (const PvpScheduleData& week : tables.All<PvpScheduleData>("pvp_schedules")) {
      // Free entry costs nothing to repeat in this sum and would make a price of 0.
      if (!week.entry_token_cost) continue;
      Trade& trade = Add("pvp_schedules", week.id, kToken, week.entry_token_cost);
      // The last place is the rank equal to the number of players needed, so this counts what a
      // loser surely gets.
      for (const PvpAwardsData& prize : tables.All<PvpAwardsData>("pvp_awards"))
        if (prize.pattern_id == week.pvp_award_pattern_id && prize.rank == week.required_user_count)
          trade.brings[prize.item_id] += prize.cnt;
    }
    for (const BigPvpScheduleData& day : tables.All<BigPvpScheduleData>("big_pvp_schedules")) {
      if (!day.entry_token_cost) continue;
      Trade& trade = Add("big_pvp_schedules", day.id, kToken, day.entry_token_cost);
      // Ranks come in spans here; the one that holds place 24 counts.
      for (const BigPvpAwardData& prize : tables.All<BigPvpAwardData>("big_pvp_awards"))
        if (prize.pattern_id == day.big_pvp_award_pattern_id && prize.upper_rank <= kFieldOfDay && kFieldOfDay <= prize.lower_rank)
          trade.brings[prize.item_id] += prize.item_count;
      // Presents for entering come on top of the prize.
      for (const BigPvpEntryPresentData& present : tables.All<BigPvpEntryPresentData>("big_pvp_entry_presents"))
        if (present.pattern_id == day.big_pvp_present_pattern_id) trade.brings[present.item_id] += present.item_count;
    }
  }
  // Kept because PutLots goes through all lots twice for each group.
  const MasterRows<GachaUnitsData> lots_ = tables.All<GachaUnitsData>("kwt_gacha_units");
};

TEST(Trades, InACircleBringLessThanTheyTook) {
  const Market market;
  // Each currency gets its own table of worths, in which one of it is worth 1 and all else nothing
  // yet. Tokens are put in by hand, so they are followed even if no counter takes them.
  std::map<int, Worth> worths{{kToken, {{kToken, 1}}}};   // in each currency
  for (const Trade& trade : market.counters) worths[trade.payment] = {{trade.payment, 1}};
  constexpr int kLongestWay = 12;
  for (int i = 0; i < kLongestWay && !testing::Test::HasFailure(); ++i)   // the shortest circles tell which row is wrong
    for (auto& [currency, worth] : worths) {
      // In the first round only trades that return the currency itself count; each later round
      // allows one trade more, up to 12 in a circle. Paying 10 may bring back 9.9, but 10 already
      // fails.
      for (const Trade& trade : market.trades)
        if (trade.payment == currency)
          EXPECT_LT(trade.WorthBy(worth), trade.price) << trade.row << " ends with more of item " << currency;
      // Done after the check, so that a circle is reported in the round of its own length.
      worth = market.TradeOn(worth);
    }
}

// What does the same thing more or less: experience, match points, talents that wake up.
struct Dose {
  std::string effect;
  double amount = 0;
};
Dose DoseOf(const Market& market, const Trade& trade) {
  // Only the item with the lowest id is looked at, as a map is sorted by its keys. The trade must
  // bring at least one item.
  const auto& [item, count] = *trade.brings.begin();
  if (const int points = market.tables.Get<ItemData>("items", item)->awake_point) return {"awake", points * count};
  for (const ItemEfficacy& effect : market.tables.All<ItemEfficacy>("item_efficacy"))
    if (effect.item_id == item) return {effect.target, effect.amount * count};
  // The amount of 0 keeps such a trade out of the comparison.
  return {};
}

TEST(Trades, OfLargerThingsCostMoreButNotForEachBit) {
  const Market market;
  std::vector<std::pair<Trade, Dose>> offers;
  for (const Trade& trade : market.counters)
    if (const Dose dose = DoseOf(market, trade); dose.amount > 0) offers.emplace_back(trade, dose);
  for (auto& [small, little] : offers)
    for (auto& [large, much] : offers) {
      // Two offers compete when they take the same payment, do the same thing and overlap in time.
      // The dates are compared as text, which works while they are written alike with the year
      // first.
      const bool is_choice = small.payment == large.payment && little.effect == much.effect && little.amount <= much.amount &&
                             small.start_at < large.end_at && large.start_at < small.end_at;
      if (!is_choice) continue;
      // Multiplying crosswise compares the price of each bit without a division. With 100 for 10
      // and 500 for 45, it is 4500 against 5000, which passes. Offers of equal amount meet in both
      // orders, so their prices must be equal.
      EXPECT_LE(large.price * little.amount, small.price * much.amount) << "why " << large.row << ", when there is " << small.row << "?";
      // If the larger offer cost no more, nobody would need the smaller one.
      if (little.amount < much.amount) EXPECT_LT(small.price, large.price) << "why " << small.row << ", when there is " << large.row << "?";
    }
}

}  // namespace
}  // namespace game
