// Scouts travel for a price and bring home footballers, or items.
#include <random>
#include <set>

#include "game/data/tables/item_tables.h"
#include "proto/gacha.pb.h"
#include "server/clocks.h"
#include "server/clubs.h"
#include "server/decks.h"
#include "server/growth.h"
#include "server/lots.h"
#include "server/missions.h"
#include "server/progress.h"
#include "server/rewards.h"

namespace game::server {
namespace {

struct Trip {
  MasterRow<GachaSchedulesData> scout;
  GachaStepsData price, step;   // what it costs, and what it brings
};

bool IsOpen(const Call& call, const GachaSchedulesData& scout) {
  constexpr int kLeeway = 300;   // who has chosen him in time takes a moment to send him off
  const int64_t now = TimeIn(call, scout.time_zone_type);
  return scout.start_at <= TimeText(now + kLeeway) && TimeText(now - kLeeway) <= scout.end_at;
}
int64_t TripsWith(const Call& call, int scout) {
  return call.db.Number("SELECT count(*) FROM draws WHERE user_id = ? AND gacha_schedule_id = ? AND place = 0",
                        call.user, scout);
}
void RequireWelcome(const Call& call, const GachaSchedulesData& scout) {
  Require(IsOpen(call, scout), ResultCode::UnknownError, "the scout isn't travelling");
  if (scout.id == call.tables.Constant("TUTORIAL_FIVE_GACHA_SCHEDULE_ID"))
    Require(TripsWith(call, scout.id) == 0, ResultCode::UnknownError, "the first scout comes once");
  if (scout.ex_gacha_type != GachaSchedulesData::LIMIT) return;
  const int64_t level = call.db.Number("SELECT level FROM users WHERE id = ?", call.user);
  Require(scout.limit_level <= 0 || level <= scout.limit_level, ResultCode::UnknownError, "the club has grown too much");
  Require(scout.limit_number <= 0 || TripsWith(call, scout.id) < scout.limit_number, ResultCode::UnknownError,
          "the scout has come often enough");
}
GachaStepsData StepOf(const Call& call, int schedule, int number) {
  for (const GachaStepsData& step : call.tables.All<GachaStepsData>("kwt_gacha_steps"))
    if (step.gacha_schedule_id == schedule && step.step == number) return step;
  throw Refusal{ResultCode::UnknownError, "a scout without a step " + std::to_string(number)};
}
Trip Plan(const Call& call, int schedule, bool of_items) {
  Trip trip{call.tables.Get<GachaSchedulesData>("kwt_gacha_schedules", schedule)};
  Require(trip.scout && trip.scout->IsItemGacha() == of_items, ResultCode::UnknownError, "no such scout");
  RequireWelcome(call, *trip.scout);
  const int steps = trip.scout->step_num;
  trip.price = StepOf(call, schedule, steps);
  trip.step = steps > GachaStepsData::PLANE_STEP ? StepOf(call, schedule, TripsWith(call, schedule) % steps + 1) : trip.price;
  return trip;
}

// ---- the price: tickets when there are enough, else money

int MoneyFor(const Call& call, GachaCostType type) {   // its item; 0: tickets alone will do
  switch (type) {
    case GachaCostType::GAME_POINT: return call.tables.Constant("GAME_POINT_ITEM_ID");
    case GachaCostType::MEDAL: return call.tables.Constant("MEDAL_ITEM_ID");
    case GachaCostType::MONEY:
    case GachaCostType::ITEM_GACHA_GOAL: return call.tables.Constant("GOAL_TOKEN_ITEM_ID");
    default: return 0;
  }
}
struct Price {
  int money = 0, ticket = 0, tickets = 0;
};
Price PayFor(Call& call, const Trip& trip) {
  const int ticket = trip.scout->view_have_ticket_type, tickets = trip.price.ticket_value;
  if (trip.scout->ticket_item_category && Pay(call, ticket, tickets)) {
    if (ticket == ItemDataManager::GachaTicketItemId) CountDeed(call, Deed::DayTicket, tickets);
    return {.ticket = ticket, .tickets = tickets};
  }
  const int money = MoneyFor(call, trip.scout->cost_type);
  Require(money && Pay(call, money, trip.price.cost_value), ResultCode::NotEnoughGachaPlayCost, "the price");
  return {.money = trip.price.cost_value};
}

void ReadTickets(const Call& call, google::protobuf::RepeatedPtrField<item::UserTicket>& tickets) {
  std::set<int> known;
  for (const GachaSchedulesData& scout : call.tables.All<GachaSchedulesData>("kwt_gacha_schedules"))
    if (scout.ticket_item_category) known.insert(scout.view_have_ticket_type);
  for (int id : known) {
    const int64_t count = CountOf(call, id);
    if (!count) continue;
    auto* ticket = tickets.Add();
    ticket->set_item_id(id);
    ticket->set_category(static_cast<int>(call.tables.Get<ItemData>("items", id)->category));
    ticket->set_cnt(static_cast<int>(count));
  }
}

// ---- second tries, with some scouts: whoever is new of the last trip goes home, and somebody else comes for the same price

struct SecondTries {
  int left = 0;
  std::vector<int> newcomers;
  FIELDS(left, newcomers)
};
// None once somebody new is in a deck or under lock, has learnt something, got another name or been sold: the club has chosen.
SecondTries TriesWith(const Call& call, int scout) {
  auto tries = Load<SecondTries>(call, Progress::SecondTries, scout);
  const auto may_go = [&](int id) {
    return !IsInDeck(call, id) && call.db.Number("SELECT count(*) FROM footballers WHERE id = ? AND user_id = ? "
                                                 "AND NOT other_protect AND experience = 0 AND own_name = ''", id, call.user);
  };
  return std::ranges::all_of(tries.newcomers, may_go) ? tries : SecondTries();
}
int SendHome(Call& call, int scout, gacha::PlayGachaResponse& reply) {   // tells how many tries are left
  const SecondTries tries = TriesWith(call, scout);
  Require(tries.left > 0, ResultCode::UnknownError, "no second try is left");
  for (int id : tries.newcomers) {
    call.db.Run("DELETE FROM footballers WHERE id = ?", id);
    reply.add_gone_home(id);
  }
  return tries.left - 1;
}
void TellOf(const Call& call, int scout, gacha::UserGacha& told) {
  const SecondTries tries = TriesWith(call, scout);
  told.set_gacha_schedule_id(scout);
  told.set_play_total(static_cast<int>(TripsWith(call, scout)));
  told.set_retry_num(tries.left);
  for (int id : tries.newcomers)
    told.add_newcomers(static_cast<int>(call.db.Number("SELECT footballer_id FROM footballers WHERE id = ?", id)));
}

// ---- the trip

// Straight from the system: who has seen any number of trips still knows nothing of the next one.
int64_t Chance(int64_t below) {
  std::random_device random;
  return std::uniform_int_distribution<int64_t>(0, below - 1)(random);
}

void WriteDown(Call& call, const Trip& trip, const Price& price, const Lots::Prizes& prizes) {
  for (size_t place = 0; place < prizes.size(); ++place)
    call.db.Run("INSERT INTO draws(user_id, gacha_schedule_id, of_items, place, target_type, target_value, target_count, "
                "cost_type, cost_value, ticket_item_id, ticket_value, created_at) VALUES(?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)",
                call.user, trip.scout->id, trip.scout->IsItemGacha(), place, prizes[place]->target_type,
                prizes[place]->target_value, prizes[place]->cnt_min, int(trip.scout->cost_type), price.money,
                price.ticket, price.tickets, call.now);
}

// So that nobody has come in vain.
void Bring(Call& call, int64_t footballer, int item, gacha::PlayGachaResponse& reply) {
  Give(call, AwardItem{call.tables.Constant("TARGET_TYPE_ITEM"), item, 1});
  auto* gift = reply.add_gifts();
  gift->set_user_footballer_id(static_cast<int>(footballer));
  gift->set_item_id(item);
}

struct Card {
  int id = 0, rarity_id = 0;
  FIELDS(id, rarity_id)
};
// They come out in this order: worth waiting for.
void PutBestLast(const Call& call, Lots::Prizes& prizes) {
  const int footballer = call.tables.Constant("TARGET_TYPE_PC_FOOTBALLER");
  const auto rarity = [&](const GachaUnitsData* prize) {
    return prize->target_type == footballer ? call.tables.Get<Card>("pc_footballers", prize->target_value)->rarity_id : 0;
  };
  const auto best = std::ranges::max_element(prizes, {}, rarity);
  if (best != prizes.end()) std::rotate(best, best + 1, prizes.end());
}

void Welcome(Call& call, int card, SecondTries& tries, gacha::PlayGachaResponse& reply) {
  const auto [guest, has_risen, is_at_top] = TakeIn(call, card);
  const int id = static_cast<int>(guest);
  if (has_risen) reply.add_risen(id);
  else if (is_at_top) Bring(call, id, PinOf(call, card), reply);
  else tries.newcomers.push_back(id);
  *reply.add_user_footballers() = FindFootballer(call, id);
  if (IsInClubHouse(call, id)) reply.add_in_club_house(id);
}

void PlayGacha(Call& call, const gacha::PlayGachaRequest& ask, gacha::PlayGachaResponse& reply) {
  const Trip trip = Plan(call, ask.gacha_schedule_id(), false);
  const Price price = ask.is_retry() ? Price() : PayFor(call, trip);
  SecondTries tries{.left = ask.is_retry() ? SendHome(call, trip.scout->id, reply) : trip.scout->retry_num};
  const Lots lots(call.tables, trip.step);
  Lots::Prizes prizes = lots.Draw(Chance);
  PutBestLast(call, prizes);
  const int footballer = call.tables.Constant("TARGET_TYPE_PC_FOOTBALLER");
  for (const GachaUnitsData* prize : prizes) {
    auto* result = reply.add_gacha_results();
    result->set_target_type(prize->target_type);
    result->set_target_value(prize->target_value);
    if (prize->target_type == footballer) Welcome(call, prize->target_value, tries, reply);
    else Give(call, AwardItem{prize->target_type, prize->target_value, prize->cnt_min});
  }
  for (const AwardItem& bonus : trip.step.addition_item_data) Give(call, bonus);
  WriteDown(call, trip, price, prizes);
  if (trip.scout->retry_num > 0) Store(call, Progress::SecondTries, trip.scout->id, tries);
  TellOf(call, trip.scout->id, *reply.mutable_user_gacha());
  reply.set_step(trip.step.step);
  ReadTickets(call, *reply.mutable_user_tickets());
  ReachStep(call, StepId(call, "V260_TUTORIAL_STATUS_PLAY_GACHA"));
}

void PlayItemGacha(Call& call, const gacha::PlayGachaRequest& ask, gacha::PlayItemGachaResponse& reply) {
  const Trip trip = Plan(call, ask.gacha_schedule_id(), true);
  const Price price = PayFor(call, trip);
  const Lots lots(call.tables, trip.step);
  const Lots::Prizes prizes = lots.Draw(Chance);
  Require(!prizes.empty(), ResultCode::UnknownError, "a scout with nothing to win");
  const GachaUnitsData& won = *prizes[0];
  Give(call, AwardItem{won.target_type, won.target_value, won.cnt_min});
  WriteDown(call, trip, price, {&won});
  reply.mutable_gacha_result()->set_target_type(won.target_type);
  reply.mutable_gacha_result()->set_target_value(won.target_value);
  reply.mutable_gacha_result()->set_target_count(won.cnt_min);
  ReadTickets(call, *reply.mutable_user_tickets());
}

void GetPlayGachas(Call& call, const gacha::GetPlayGachasRequest&, gacha::GetPlayGachasResponse& reply) {
  ReadTickets(call, *reply.mutable_user_tickets());
  for (const GachaSchedulesData& scout : call.tables.All<GachaSchedulesData>("kwt_gacha_schedules")) {
    const bool is_special = scout.ex_gacha_type == GachaSchedulesData::LIMIT || scout.retry_num > 0;
    if (is_special && IsOpen(call, scout)) TellOf(call, scout.id, *reply.add_user_gachas());
  }
}

// ---- earlier trips, the last one first, and of each its best

void GetGachaHistories(Call& call, const gacha::GetGachaHistoriesRequest& ask, gacha::GetGachaHistoriesResponse& reply) {
  constexpr int kOfItems = 2;
  const bool of_items = ask.target_type() == kOfItems;
  const int most = call.tables.Constant("GACHA_HISTORY_NUMBER");
  const int64_t lines = call.db.Number("SELECT count(*) FROM draws WHERE user_id = ? AND of_items = ?", call.user, of_items);
  const int64_t pages = (lines + most - 1) / most;
  const bool exists = ask.page() >= 1 && ask.page() <= std::max<int64_t>(1, pages);
  Require(exists, ResultCode::GachaHistoryPageOutOfRange, "page " + std::to_string(ask.page()));
  reply.set_now_page(ask.page());
  reply.set_max_page(static_cast<int>(pages));
  reply.set_count_per_page(most);
  Rows rows = call.db.Ask("SELECT created_at, * FROM draws WHERE user_id = ? AND of_items = ? "
                          "ORDER BY id DESC LIMIT ? OFFSET ?",
                          call.user, of_items, most, (ask.page() - 1) * most);
  while (rows.Next()) {
    auto* trip = reply.add_gacha_histories();
    rows.To(*trip);
    trip->set_created(TimeText(rows.Int()));
  }
}

const Service service("gacha.GachaService", {{"GetPlayGachas", GetPlayGachas},
                                             {"PlayGacha", PlayGacha},
                                             {"PlayItemGacha", PlayItemGacha},
                                             {"GetGachaHistories", GetGachaHistories}});

}  // namespace
}  // namespace game::server
