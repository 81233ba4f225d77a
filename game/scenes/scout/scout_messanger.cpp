#include "game/scenes/scout/scout_messanger.h"

#include <algorithm>

#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/tables/campaign_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/scenes/scout/reveal/scout_effects.h"
#include "game/scenes/scout/trip_price.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/news/belongings.h"

namespace game {

using engine::Task;

// ---- tickets

// The server lists those that the club has; all others that scouts take are used up.
static void TakeTickets(const std::vector<UserTicket>& held) {
  std::map<int, ItemStack> stacks;
  for (auto& scout : GachaSchedulesDataManager::AllData())
    if (scout.ticket_item_category)
      stacks[scout.view_have_ticket_type] = {scout.view_have_ticket_type, scout.ticket_item_category, 0};
  for (auto& ticket : held)
    if (auto stack = stacks.find(ticket.item_id); stack != stacks.end()) stack->second.cnt = ticket.cnt;
  std::vector<ItemStack> changed;
  for (auto& [id, stack] : stacks) changed.push_back(stack);
  GameStateManager::mItemStack.UpdateData(changed);
}
Task<bool> Messanger::GetPlayGachas(bool is_awaited) {
  auto reply = std::make_shared<GetPlayGachasApiRequester>();
  if (!co_await Ask(reply, is_awaited)) co_return false;
  TakeTickets(reply->mUserTickets);
  scouts = std::move(reply->mScouts);
  co_return true;
}

// ---- a trip

// Bonuses that come with the price are no prizes.
static bool IsAddition(const GachaResult& result) {
  const auto is = [&](const char* place) { return result.Result == GameConstantDataManager::Get(place)->intValue; };
  return is("ADD_FOOTBALLER_TO_PRESENT_BOX3") || is("ADD_ITEM_TO_PRESENT_BOX2");
}

using Footballer = std::shared_ptr<OwnedFootballerData>;
static Footballer Join(OwnedFootballers& squad, const Footballer& footballer) {
  auto inside = GameStateManager::OverwriteOwnedFootballerData(*footballer);   // whoever shows him sees it
  if (!inside) squad[footballer->OwnedFootballerInfo()] = inside = footballer;
  return inside;
}
static bool ComesFirst(const Newcomer& a, const Newcomer& b) {
  const auto place = [](const Newcomer& one) {
    const CommonFootballerData* common = one.footballer->commonData.get();
    return std::tuple(common ? -common->rarity_id : 0, common ? static_cast<int>(common->position_id) : 0,
                      -one.footballer->level, -one.footballer->GetTotal());
  };
  return place(a) < place(b);
}
static std::vector<Newcomer> TakeIn(const PlayGachaApiRequester& reply) {
  OwnedFootballers squad = GameStateManager::mOwnedFootballerData.mValue();
  std::erase_if(squad, [&](auto& one) { return reply.mGoneHome.contains(one.second->id); });
  std::vector<Newcomer> newcomers;
  for (auto& [key, footballer] : reply.mUserFootballers) {
    const bool is_guest = reply.mInClubHouse.contains(footballer->id), has_risen = reply.mRisen.contains(footballer->id);
    const bool was_in_squad = squad.contains(key);
    const char* place = is_guest ? "ADD_FOOTBALLER_TO_CLUB_HOUSE" : "ADD_FOOTBALLER_TO_USER_FOOTBALLER";
    newcomers.push_back({is_guest ? footballer : Join(squad, footballer), has_risen ? footballer->level - 1 : 0,
                         was_in_squad ? 0 : GameConstantDataManager::Get(place)->intValue});
  }
  GameStateManager::OwnedFootballerDataReSetup(std::move(squad));
  std::ranges::stable_sort(newcomers, ComesFirst);
  return newcomers;
}

static Task<> TellShortage(int schedule_id) {
  auto scout = GachaSchedulesDataManager::Get(schedule_id);
  co_await Answer({.text = scout ? TooExpensive(*scout) : Say("MSG_GACHA_D_CHECK02")});
  GameStateManager::GotoTitle(false, false);   // there the club hears what it really has
}

Task<std::optional<GachaTrip>> Messanger::PlayGacha(int schedule_id, bool is_retry) {
  const auto campaigns = CampaignSchedulesDataManager::GetGachaCampaignScheduleIDs();
  auto reply = std::make_shared<PlayGachaApiRequester>(schedule_id, campaigns.value_or(std::vector<int>()), is_retry);
  const bool has_come = co_await Send<PlayGachaApiRequester>(
      nullptr, reply, {.onSuccessListener = [](auto&) {},
                       .onFailureListener = [](ResultCode code) { return code == ResultCode::NotEnoughGachaPlayCost; },
                       .showConnection = true});
  if (!has_come) {
    if (reply->mResultCode == ResultCode::NotEnoughGachaPlayCost) co_await TellShortage(schedule_id);
    co_return std::nullopt;
  }
  TakeTickets(reply->mUserTickets);
  scouts[schedule_id] = reply->mScout;
  GachaTrip trip{reply->mGachaResults, TakeIn(*reply), reply->mGifts, reply->mStep};
  for (int item : trip.gifts) GameStateManager::IncItemStack(item, 1);
  std::erase_if(trip.results, IsAddition);
  for (const GachaResult& found : trip.results)
    if (IsItem(found)) RenewBelongings({{found.TargetType, found.TargetValue, found.Cnt}});
  co_return trip;
}

// ---- earlier trips

Task<std::optional<GachaHistoryPage>> Messanger::GachaFootballerHistories(int page, GachaHistoryType type) {
  auto reply = std::make_shared<GetGachaHistoriesApiRequester>(page, type);
  const bool has_come = co_await Send<GetGachaHistoriesApiRequester>(
      nullptr, reply, {.onSuccessListener = [](auto&) {},
                       .onFailureListener = [](ResultCode code) { return code == ResultCode::GachaHistoryPageOutOfRange; },
                       .showConnection = true});
  if (has_come) co_return GachaHistoryPage{reply->mNowPage, reply->mMaxPage, reply->mGachaHistories};
  if (reply->mResultCode == ResultCode::GachaHistoryPageOutOfRange)
    co_await Answer({.text = Say("MSG_GACHAHISTORY_D_PAGEOUTRANGE")});
  co_return std::nullopt;
}

}  // namespace game
