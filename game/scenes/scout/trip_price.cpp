#include "game/scenes/scout/trip_price.h"

#include "engine/ui/image.h"
#include "game/data/say.h"
#include "game/data/tables/item_tables.h"
#include "game/save/utility.h"
#include "game/scenes/scout/scout_messanger.h"
#include "game/session/game_state_manager.h"
#include "game/ui/kit/colors.h"

namespace game {

using enum ItemCategoryId;

// ---- money and tickets

static bool IsGoalToken(const ItemData& item) { return item.category == GOAL_TOKEN; }

int64_t HeldOf(const ItemData& item) {
  const auto& club = GameStateManager::mUserData.mValue();
  if (!club) return 0;
  switch (item.category) {
    case POINT_CLUB_MONEY: return club->game_point;
    case POINT_MEDAL: return club->medal;
    case GACHA_TICKET_BRONZE: return club->total_ticket_number;
    case GOAL_TOKEN:
    case POINT_TILK_FREE:
    case POINT_TILK_TOLL: return static_cast<int64_t>(std::min<uint64_t>(club->goal_token, INT64_MAX));
    default: return GameStateManager::HaveItemStack(item.id);
  }
}
std::string NumberOf(const ItemData& item, int64_t count) {
  return IsGoalToken(item) ? Utility::GetGoalTokenStr(count) : std::to_string(count);
}

static const char* SignOf(const ItemData& item) {   // none: it isn't in the header
  switch (item.category) {
    case POINT_CLUB_MONEY: return "icon_coins";
    case POINT_MEDAL: return "icon_medal";
    case GOAL_TOKEN: return "icon_goal";
    case GACHA_TICKET_BRONZE: return "icon_ticket";
    default: return nullptr;
  }
}
void TripPrice::ShowIcon(engine::Image& icon) const {
  const char* sign = item ? SignOf(*item) : "icon_ticket";
  icon.SetSprite(sign ? sign : item->image);
  icon.SetColor(sign ? Colors::kInk : Colors::kChalk);
}
std::string TripPrice::Amount() const { return item ? NumberOf(*item, amount) : ""; }
std::string TripPrice::Words() const {
  const bool is_ticket = item && (item->category == GACHA_TICKET || item->category == GACHA_TICKET_BRONZE);
  return is_ticket ? item->name + " " + Amount() : Amount();
}
std::string TripPrice::Held() const {
  return item ? Say("MSG_GACHA_T_MAIN_13_HAVE", NumberOf(*item, held)) : "";
}

// ---- the price

static bool TakesMoney(const GachaSchedulesData& scout) {
  return scout.cost_type != GachaCostType::TICKET && scout.cost_type != GachaCostType::ITEM_GACHA;
}
static TripPrice In(MasterRow<ItemData> item, int amount) {
  TripPrice price{std::move(item), amount};
  if (price.item) price.held = HeldOf(*price.item);
  return price;
}
TripPrice PriceOf(const GachaSchedulesData& scout) {
  const auto step = scout.GetStep(scout.step_num);
  if (!step) return {};
  if (scout.ticket_item_category) {
    TripPrice tickets = In(ItemDataManager::Get(scout.view_have_ticket_type), step->ticket_value);
    if (tickets.IsEnough() || !TakesMoney(scout)) return tickets;
  }
  return In(scout.GetCostItem(), step->cost_value);
}

// ---- may it?

std::string TooExpensive(const GachaSchedulesData& scout) {
  const TripPrice price = PriceOf(scout);
  const std::string missing = price.item ? price.item->name : "";
  switch (scout.cost_type) {
    case GachaCostType::GAME_POINT: return Say("MSG_COMMON_D_SHORTAGE_MONEY");
    case GachaCostType::MEDAL: return Say("MSG_GACHA_D_CHECK35");
    case GachaCostType::MONEY: return Say("MSG_GACHA_D_CHECK04", Say("MSG_COMMON_B_MONEY"));
    case GachaCostType::ITEM_GACHA:
    case GachaCostType::ITEM_GACHA_GOAL: return Say("MSG_ITEM_GACHA_COST_IS_NOT_ENOUGH", missing);
    default: return Say("MSG_GACHA_D_SHORTAGE_TICKET_ITEM", missing);
  }
}
std::optional<TripRefusal> WhyNotSend(const GachaSchedulesData& scout) {
  const auto& club = GameStateManager::mUserData.mValue();
  const bool is_limited = scout.ex_gacha_type == GachaSchedulesData::LIMIT;
  if (club && is_limited && scout.limit_level > 0 && club->level > scout.limit_level)
    return TripRefusal{Say("MSG_GACHA_D_CHECK32", scout.name, scout.limit_level), true};
  if (is_limited && scout.limit_number > 0 && Messanger::scouts[scout.id].trips >= scout.limit_number)
    return TripRefusal{Say("MSG_GACHA_D_CHECK33", scout.name), true};
  if (!PriceOf(scout).IsEnough()) return TripRefusal{TooExpensive(scout)};
  return std::nullopt;
}

}  // namespace game
