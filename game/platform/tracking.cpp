#include "game/platform/tracking.h"

#include "game/platform/event_service.h"
#include "game/save/local_login_data.h"

namespace game {

void KwtcCheckPoints::ReportByFirstUser(std::string_view check_point) {
  if (check_point == "Awake") IsFirstUser = !LocalLoginDataManager::Exists();
  if (IsFirstUser) EventService::Analytics().Record(std::string(check_point));
  if (check_point == "PostLoginWayfarer") IsFirstUser = false;
}
void KwtAttributionPoints::OnCreateUser() { EventService::Attribution().Record("af_create_user"); }
void TrackingManager::TrackEventClubLevelUp(int level) {
  if (level > 0 && level <= 200 && level % 10 == 0) EventService::Attribution().Record("LEVEL_C" + std::to_string(level));
}

}  // namespace game
