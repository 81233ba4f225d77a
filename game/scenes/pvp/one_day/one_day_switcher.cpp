#include "game/scenes/pvp/one_day/one_day_switcher.h"

#include "engine/core/component.h"
#include "game/data/constants.h"
#include "game/data/game_time.h"
#include "game/models/pvp_tables.h"
#include "game/session/app_locker.h"
#include "game/ui/switcher/switcher.h"

namespace game {

COMPONENT(Pvp1DaySwitcher, engine::Component, m_pvp1DaySwitcher)

static const char* State() {
  if (!AppLocker::CanPlayPvp() || GameConstantDataManager::GetOrDefault("PVP1DAY_IS_LOCK", 1) >= 1) return "Lock";
  BigPvpScheduleDataManager::LoadIfEmpty();
  const auto edition = BigPvpScheduleDataManager::GetCurrent();
  switch (edition ? edition->GetStatus(GameTime::GetCurrentTime()) : BigPvpScheduleData::EStatus::Interval) {
    case BigPvpScheduleData::EStatus::InEntry: return "InEntry";
    case BigPvpScheduleData::EStatus::InProgress: return "InProgress";
    default: return "Off";
  }
}
engine::Step<> Pvp1DaySwitcher::Watch() {
  for (;;) {
    m_pvp1DaySwitcher->GetSwitcher().OnUpdate(State());
    co_await engine::Seconds(1);
  }
}

}  // namespace game
