/*
 * Passes the game's milestones on as named events: first-run checkpoints to analytics, and
 * accounts, purchases and club events to attribution.
 */
#include "game/platform/tracking.h"

#include <algorithm>
#include <array>

#include "game/platform/event_service.h"
#include "game/save/local_login_data.h"

namespace game {

void KwtcCheckPoints::ReportByFirstUser(std::string_view check_point) {
  // Decided once and remembered, so login data saved along the way doesn't end the series.
  if (check_point == "Awake") IsFirstUser = !LocalLoginDataManager::Exists();
  if (IsFirstUser) EventService::Analytics().Record(std::string(check_point));
  // Comes after the recording, so that the last checkpoint is still counted.
  if (check_point == "PostLoginWayfarer") IsFirstUser = false;
}
void KwtAttributionPoints::OnCreateUser() { EventService::Attribution().Record("af_create_user"); }
void KwtAttributionPoints::OnPurchase(const std::string& currency, const std::string& price) {
  EventService::Attribution().Record("af_purchase", {{"af_currency", currency}, {"af_revenue", price}});
}

void TrackingManager::TrackEventCreateClub() { EventService::Attribution().Record("CREATE_CLUB"); }
void TrackingManager::TrackEventBilling(int price, int tier, const std::string& type) {
  static constexpr std::array kTiers{1, 3, 6, 10, 25, 50, 54};   // others have no event of their own
  // Tier 10 is recorded as BILLING_10, tier 5 as plain BILLING.
  const std::string own = std::ranges::count(kTiers, tier) ? "_" + std::to_string(tier) : "";
  EventService::Attribution().Record("BILLING" + own, {{"price", std::to_string(price)}, {"type", type}});
}
void TrackingManager::TrackEventClubLevelUp(int level) {
  // Level 30 gives LEVEL_C30; levels 0, 35 and 210 give nothing.
  if (level > 0 && level <= 200 && level % 10 == 0) EventService::Attribution().Record("LEVEL_C" + std::to_string(level));
}

}  // namespace game
