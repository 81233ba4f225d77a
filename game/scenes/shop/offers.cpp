#include "game/scenes/shop/offers.h"

#include <algorithm>

#include "game/app/game_common_manager.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/tables/campaign_tables.h"
#include "game/data/tables/exchange_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/shop_tables.h"
#include "game/net/item_requesters.h"
#include "game/net/legacy/requests/items.h"
#include "game/save/save_data.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/items/item_use.h"
#include "game/ui/items/purse.h"
#include "game/ui/rewards/award_icon.h"

namespace game {

using engine::Task;

static constexpr int kMost = 99;   // at a time

int Offer::Left() const { return limit ? std::max(0, limit - had) : kMost; }
int Offer::Payment() const {
  auto enough = std::ranges::find_if(payments, [&](int item) { return HeldOf(item) >= price; });
  return enough == payments.end() ? *std::ranges::max_element(payments, {}, HeldOf) : *enough;
}

std::shared_ptr<engine::Texture> Offer::Picture() const {
  const auto medals = kind == Kind::Medals ? ExchangeMedalDataManager::Get(id) : nullptr;
  const auto tickets = kind == Kind::Tickets ? ExchangeTicketsDataManager::Get(id) : nullptr;
  return medals ? medals->LoadIcon() : tickets ? tickets->LoadIcon() : nullptr;
}

static int RoomFor(const Offer& offer) {
  int room = kMost;
  for (auto& award : offer.contents)
    if (!AwardIcon::IsFootballer(award) && award.cnt > 0) room = std::min(room, RoomFor(award.target_value) / award.cnt);
  return room;
}
static int PaidFor(const Offer& offer) {
  return offer.price ? static_cast<int>(std::min<int64_t>(kMost, HeldOf(offer.Payment()) / offer.price)) : kMost;
}
int MostOf(const Offer& offer) { return std::min({offer.Left(), RoomFor(offer), PaidFor(offer)}); }
Refusal WhyNot(const Offer& offer) {
  if (!offer.Left()) return Refusal::SoldOut;
  if (!RoomFor(offer)) return Refusal::BagIsFull;
  return PaidFor(offer) ? Refusal::None : Refusal::TooExpensive;
}

// ---- what there is

static Offer OfGoods(const ShopItemData& goods) {
  std::vector<AwardItem> contents = goods.contents;
  for (AwardItem& each : contents) each = GameCommonManager::GetSubsutituteAwardItem(each);
  const AwardItem& first = contents.front();
  auto item = ItemDataManager::Get(first.target_value);
  const bool is_on_sale = CampaignSchedulesDataManager::IsSaleItemId(goods.contents.front().target_value);
  return {.kind = Offer::Kind::Goods, .id = goods.id, .name = AwardIcon::NameOf(first), .description = item ? item->description : "",
          .contents = contents, .payments = goods.payments, .price = is_on_sale ? goods.sale_price : goods.price,
          .usual_price = goods.price, .every = static_cast<Offer::Every>(goods.limit_type), .limit = goods.limit_number,
          .sales = is_on_sale ? CampaignSchedulesDataManager::GetShopCampaignSheduleIDs() : std::nullopt};
}
static std::string WordsOf(const ExchangeMedalData& swap) {   // what the thing is good for, then what is said about it here
  const auto item = ItemDataManager::Get(swap.exchange_item.front().target_value);
  return item ? item->description + "\n" + swap.description : swap.description;
}
static Offer OfSwap(Offer::Kind kind, const ExchangeMedalData& swap, int payment, int64_t last_visit) {
  return {.kind = kind, .id = swap.id, .name = swap.name, .description = WordsOf(swap), .contents = swap.exchange_item,
          .payments = {payment}, .price = swap.exchange_num, .usual_price = swap.exchange_num,
          .every = static_cast<Offer::Every>(swap.exchange_type), .limit = swap.limit_number,
          .period = swap.PeriodMessageId(), .zone = swap.time_zone_type, .end_at = swap.end_at,
          .is_new = last_visit > 0 && swap.IsNewSince(last_visit)};
}
template <class Rows> static void KeepPresent(Rows& rows) {
  std::erase_if(rows, [](auto& row) {
    return row->exchange_item.empty() || !GameTime::IsWithinTheTime(row->time_zone_type, row->start_at, row->end_at);
  });
  std::ranges::stable_sort(rows, {}, [](auto& row) { return row->seq; });
}
static std::vector<Offer> AllSwaps() {
  const SaveData& visits = SaveDataManager::Data();
  std::vector<Offer> offers;
  auto medals = ExchangeMedalDataManager::MakeList();
  auto tickets = ExchangeTicketsDataManager::MakeList();
  KeepPresent(medals), KeepPresent(tickets);
  const int medal = GameConstantDataManager::Get("MEDAL_ITEM_ID")->intValue;
  for (auto& row : medals) offers.push_back(OfSwap(Offer::Kind::Medals, *row, medal, visits.m_MedalTradeLastOpenedUtcTimeStr.seconds));
  for (auto& row : tickets)
    offers.push_back(OfSwap(Offer::Kind::Tickets, *row, row->exchange_ticket_item_id, visits.m_ExchangeTicketLastOpenedUtcTimeStr.seconds));
  return offers;
}
bool Offers::HasNewSwaps() { return ExchangeMedalDataManager::IsNewProductExists() || ExchangeTicketsDataManager::IsNewProductExists(); }
void Offers::SeeSwaps() {
  SaveData& visits = SaveDataManager::Data();
  const SavedTime now{static_cast<int64_t>(GameTime::GetCurrentTime())};
  visits.m_MedalTradeLastOpenedUtcTimeStr = visits.m_ExchangeTicketLastOpenedUtcTimeStr = now;
  SaveDataManager::Save();
}

std::vector<Offer> Offers::On(Counter counter) const {
  std::vector<Offer> offers;
  auto& club = GameStateManager::mUserData.mValue();
  if (counter == Counter::Swaps) offers = AllSwaps();
  else for (auto& goods : ShopItemDataManager::OnSale(static_cast<ShopItemData::Category>(counter), club ? club->level : 0))
    offers.push_back(OfGoods(*goods));
  for (Offer& offer : offers) offer.had = HadOf(offer.kind, offer.id);
  return offers;
}

// ---- how often it has been had

int Offers::HadOf(Offer::Kind kind, int id) const {
  auto found = had_.find({kind, id});
  if (found == had_.end()) return 0;
  const auto& [count, until] = found->second;
  return until.empty() || GameTime::IsBeforeTimeUtc(until) ? count : 0;
}
static int IdOf(const UserShop& shop) { return shop.shop_item_id; }
static int IdOf(const UserExchangeMedal& swap) { return swap.exchange_medal_id; }
static int IdOf(const UserExchangeTickets& swap) { return swap.exchange_ticket_id; }
template <class Records> void Offers::Count(Offer::Kind kind, const Records& records) {
  std::erase_if(had_, [=](auto& each) { return each.first.first == kind; });
  for (auto& record : records) {
    if (!record) continue;
    Had& had = had_[{kind, IdOf(*record)}];
    if constexpr (requires { record->buy_count; }) had = {record->buy_count, record->shop_close_time};
    else had = {record->now_exchange_count, record->exchange_limit_end_time};
  }
}
static Task<bool> FetchBag() {
  auto bag = std::make_shared<GetUserItemStacksApiRequester>();
  const bool has_bag = co_await Ask(bag, true);
  if (has_bag) GameStateManager::mItemStack.Refresh(bag->mItems);
  co_return has_bag;
}
Task<bool> Offers::Fetch() {
  const auto self = shared_from_this();   // the player may leave meanwhile
  ShopItemDataManager::LoadIfEmpty();
  ExchangeMedalDataManager::LoadIfEmpty();
  ExchangeTicketsDataManager::LoadIfEmpty();
  auto shops = std::make_shared<MessageGetUserShops>();
  const Task<bool> asks_for_shops = Ask(shops);   // beside the other one
  const bool has_bag = co_await FetchBag();
  if (!co_await asks_for_shops || !has_bag) co_return false;
  Count(Offer::Kind::Goods, shops->mUserShops);
  co_return true;
}
Task<bool> Offers::FetchSwaps(bool in_passing) {
  const auto self = shared_from_this();
  auto medals = std::make_shared<MessageGetUserExchanges>();
  auto tickets = std::make_shared<MessageGetUserExchangeTickets>();
  medals->is_in_passing = tickets->is_in_passing = in_passing;
  if (!co_await Ask(medals) || !co_await Ask(tickets)) co_return false;
  Count(Offer::Kind::Medals, medals->mUserExchangeMedals);
  Count(Offer::Kind::Tickets, tickets->mUserExchangeTickets);
  co_return true;
}

// ---- having it

// Tokens or tickets may have gone elsewhere meanwhile: then the shop shows what is left.
template <class Order> static Task<bool> Pay(std::shared_ptr<Order> order) {
  using Network::StatusCode;
  const bool is_paid = co_await Ask(order, {StatusCode::CAMPAIGN_EXPIRED, StatusCode::NOT_ENOUGH_ITEM});
  if (order->mStatusCode == StatusCode::CAMPAIGN_EXPIRED) co_await Answer({.text = Say("MSG_ERROR_08")});
  if (order->mStatusCode == StatusCode::NOT_ENOUGH_ITEM && co_await FetchBag()) co_await Answer({.text = Say("MSG_SHOP_D_CHANGED")});
  co_return is_paid;
}
Task<bool> Offers::Buy(Offer offer, int count) {
  const auto self = shared_from_this();
  auto order = std::make_shared<MessagePurchaseShopItem>(offer.id, count, offer.Payment(), std::nullopt, offer.sales);
  if (!co_await Pay(order)) co_return false;
  GameStateManager::mItemStack.UpdateData(order->mUserItemStacks);
  Count(Offer::Kind::Goods, order->mUserShops);
  co_return true;
}
static Task<bool> Took(std::shared_ptr<ExchangeReply> reply) {
  if (!co_await Pay(reply)) co_return false;
  GameStateManager::mItemStack.UpdateData(reply->mUserItemStacks);
  TakeClub(*reply);
  co_return true;
}
Task<bool> Offers::Take(Offer offer, int count) {
  const auto self = shared_from_this();
  if (offer.kind == Offer::Kind::Goods) co_return co_await Buy(offer, count);
  if (offer.kind == Offer::Kind::Medals) {
    auto swap = std::make_shared<MessageExchangeMedalItem>(offer.id, count);
    if (!co_await Took(swap)) co_return false;
    Count(offer.kind, swap->mUserExchangeMedals);
  } else {
    auto swap = std::make_shared<MessageExchangeTicketItem>(offer.id, count);
    if (!co_await Took(swap)) co_return false;
    Count(offer.kind, swap->mUserExchangeTickets);
  }
  co_return true;
}

}  // namespace game
