// The shop's counter for swaps: what cup medals and tickets are exchanged for.
#include <algorithm>

#include "game/data/tables/exchange_tables.h"
#include "game/net/legacy/requests/items.h"
#include "server/clocks.h"
#include "server/command.h"
#include "server/json_records.h"
#include "server/purchases.h"
#include "server/rations.h"

namespace game::server {
namespace {

// What medals and tickets differ in.
struct Medals {
  using Offer = ExchangeMedalData;
  using Had = UserExchangeMedal;
  static constexpr const char* kTable = "exchange_medals";
  static constexpr Progress kKind = Progress::MedalSwap;
  static int PaymentOf(const Call& call, const Offer&) { return call.tables.Constant("MEDAL_ITEM_ID"); }
};
struct Tickets {
  using Offer = ExchangeTicketsData;
  using Had = UserExchangeTickets;
  static constexpr const char* kTable = "exchange_tickets";
  static constexpr Progress kKind = Progress::TicketSwap;
  static int PaymentOf(const Call&, const Offer& offer) { return offer.exchange_ticket_item_id; }
};
template <class Kind> Ration RationOf(const typename Kind::Offer& offer) {
  return {Kind::kKind, offer.id, offer.exchange_type, offer.limit_number, offer.time_zone_type};
}
template <class Kind> std::vector<typename Kind::Had> AllHad(const Call& call) {
  std::vector<typename Kind::Had> all;
  for (auto& offer : call.tables.All<typename Kind::Offer>(Kind::kTable))
    if (const int had = offer.limit_number ? HadOf(call, RationOf<Kind>(offer)) : 0)
      all.push_back({offer.id, had, EndOf(call, RationOf<Kind>(offer))});
  return all;
}

// ---- earlier swaps, the last one first

struct Swaps {
  std::vector<UserExchangeHistory> latest;
  FIELDS(latest)
};
void WriteDown(Call& call, int offer, const std::vector<AwardItem>& brought, int payment, int paid) {
  constexpr size_t kKept = 100;
  Swaps swaps = Load<Swaps>(call, Progress::Swaps, 0);
  for (auto& award : brought)
    swaps.latest.insert(swaps.latest.begin(), {offer, award.target_type, award.target_value, award.cnt, payment, paid, TimeText(call.now)});
  swaps.latest.resize(std::min(swaps.latest.size(), kKept));
  Store(call, Progress::Swaps, 0, swaps);
}

struct Page {
  int page = 1;
  FIELDS(page)
};
struct Histories {
  int now_page = 0, max_page = 0, count_per_page = 10;
  std::vector<UserExchangeHistory> user_exchange_histories;
  FIELDS(now_page, max_page, count_per_page, user_exchange_histories)
};
void GetHistories(Call& call, const Page& ask, Histories& reply) {
  const auto all = Load<Swaps>(call, Progress::Swaps, 0).latest;
  const int lines = static_cast<int>(all.size()), most = reply.count_per_page;
  reply.now_page = ask.page;
  reply.max_page = (lines + most - 1) / most;
  Require(ask.page >= 1 && ask.page <= std::max(1, reply.max_page), StatusCode::INVALID_REQUEST_PARAMETER, "no such page");
  const int from = (ask.page - 1) * most;
  reply.user_exchange_histories.assign(all.begin() + from, all.begin() + std::min(from + most, lines));
}

// ---- a swap

struct Swapped : ClubRecords {
  std::vector<ExchangeResult> exchange_results;
  std::vector<UserItemStack> user_item_stacks;
  FIELDS_AFTER(ClubRecords, exchange_results, user_item_stacks)
};
template <class Kind> void Swap(Call& call, int id, int count, Swapped& reply) {
  const auto offer = call.tables.Get<typename Kind::Offer>(Kind::kTable, id);
  const bool is_on = offer && !offer->exchange_item.empty() && Holds(call, offer->time_zone_type, offer->start_at, offer->end_at);
  Require(is_on, StatusCode::EXCHANGE_EXPIRED, "nobody swaps that now");
  const int payment = Kind::PaymentOf(call, *offer);
  const auto brought = Buy(call, {offer->exchange_item, payment, offer->exchange_num, count});
  Require(CountIn(call, RationOf<Kind>(*offer), count), StatusCode::EXCHANGE_LIMIT, "often enough");
  WriteDown(call, id, brought, payment, offer->exchange_num * count);
  for (auto& award : brought)
    reply.exchange_results.push_back({int(Whereabouts::Held), award.target_type, award.target_value, award.cnt});
  reply.user_item_stacks = StacksOf(call, brought, payment);
  reply.ClubRecords::Fill(call);
}

struct WhichMedal {
  int exchange_medal_id = 0, count = 1;
  FIELDS(exchange_medal_id, count)
};
struct MedalSwapped : Swapped {
  std::vector<UserExchangeMedal> user_exchange_medals;
  FIELDS_AFTER(Swapped, user_exchange_medals)
};
void SwapMedals(Call& call, const WhichMedal& ask, MedalSwapped& reply) {
  Swap<Medals>(call, ask.exchange_medal_id, ask.count, reply);
  reply.user_exchange_medals = AllHad<Medals>(call);
}
struct WhichTicket {
  int exchange_ticket_id = 0, count = 1;
  FIELDS(exchange_ticket_id, count)
};
struct TicketSwapped : Swapped {
  std::vector<UserExchangeTickets> user_exchange_tickets;
  FIELDS_AFTER(Swapped, user_exchange_tickets)
};
void SwapTickets(Call& call, const WhichTicket& ask, TicketSwapped& reply) {
  Swap<Tickets>(call, ask.exchange_ticket_id, ask.count, reply);
  reply.user_exchange_tickets = AllHad<Tickets>(call);
}

// ---- how often each has been had

struct MedalState {
  std::vector<UserExchangeMedal> user_exchange_medals;
  std::vector<ItemStack> user_item_stacks;
  FIELDS(user_exchange_medals, user_item_stacks)
};
void GetMedals(Call& call, const Nothing&, MedalState& reply) { reply = {AllHad<Medals>(call), ItemRecords(call)}; }
struct TicketState {
  std::vector<UserExchangeTickets> user_exchange_tickets;
  std::vector<ItemStack> user_item_stacks;
  FIELDS(user_exchange_tickets, user_item_stacks)
};
void GetTickets(Call& call, const Nothing&, TicketState& reply) { reply = {AllHad<Tickets>(call), ItemRecords(call)}; }

const Commands commands{{Command::GetUserExchanges, GetMedals},        {Command::ExchangeMedalItem, SwapMedals},
                        {Command::GetExchangeHistories, GetHistories}, {Command::GetUserExchangeTickets, GetTickets},
                        {Command::ExchangeTicketItem, SwapTickets}};

}  // namespace
}  // namespace game::server
