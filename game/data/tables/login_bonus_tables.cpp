/*
 * Follows the login bonus from a schedule to its presents, one for a day, and from a present to
 * its items, each step matching the parent's id in the child's rows.
 */
#include "game/data/tables/login_bonus_tables.h"

namespace game {

MASTER_TABLE(JqxLoginBonusSchedulesDataManager, .name = "jqx_login_bonus_schedules", .by_language = true)
MASTER_TABLE(JqxLoginBonusPresentsDataManager, .name = "jqx_login_bonus_presents", .by_language = true)
MASTER_TABLE(JqxLoginBonusItemsDataManager, .name = "jqx_login_bonus_items")

bool JqxLoginBonusSchedule::IsPickedUp(int day) const {
  // With Pickup14 and a period of 14 only day 14 stands out; with Pickup30 days 10, 20 and 30 do,
  // whatever the period says. The flat types pick out no day.
  switch (login_bonus_type) {
    case ELoginBonusType::Pickup7:
    case ELoginBonusType::Pickup14: return day == period;
    case ELoginBonusType::Pickup30: return day % 10 == 0;
    default: return false;
  }
}

std::vector<MasterRow<JqxLoginBonusPresent>> JqxLoginBonusPresentsDataManager::GetBonusPresents(int schedule_id) {
  return Where([=](auto& present) { return present.jqx_login_bonus_schedule_id == schedule_id; });
}
MasterRow<JqxLoginBonusItem> JqxLoginBonusItemsDataManager::GetItem(int present_id) {
  return First([=](auto& item) { return item.jqx_login_bonus_present_id == present_id; });
}
std::vector<MasterRow<JqxLoginBonusItem>> JqxLoginBonusItemsDataManager::GetItems(int present_id) {
  return Where([=](auto& item) { return item.jqx_login_bonus_present_id == present_id; });
}

}  // namespace game
