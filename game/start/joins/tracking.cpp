#include "game/features.h"
#include "game/platform/tracking.h"

namespace game {

void JoinTracking() {
  ask::tracking.report = [](const char* check_point) { KwtcCheckPoints::ReportByFirstUser(check_point); };
  ask::tracking.report_founded = KwtAttributionPoints::OnCreateUser;
}

}  // namespace game
