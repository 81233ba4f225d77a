#include "game/features.h"
#include "game/ui/pvp/pvp_notification.h"

namespace game {

void JoinPvp() {
  ask::pvp.load_notices = [] { PvpNotificationLocalData::sInstance().GetPvpInfoAsync(); };
  ask::pvp.offer_notice = [] { PvpNotificationDialog::Create(); };
}

}  // namespace game
