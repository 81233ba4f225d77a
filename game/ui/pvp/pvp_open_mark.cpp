#include "game/ui/pvp/pvp_open_mark.h"

#include "engine/core/component.h"
#include "game/ui/pvp/pvp_notification.h"

namespace game {

COMPONENT(PvpOpenMark, engine::Component, mark)

engine::Step<> PvpOpenMark::Watch() {
  for (;;) {
    mark->SetActive(PvpNotificationLocalData::sInstance().IsAvailableSchedule());
    co_await engine::Seconds(1);
  }
}

}  // namespace game
