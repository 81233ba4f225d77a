#include "game/app/game_state_manager.h"

#include "game/data/date_text.h"
#include "game/data/tables/region_tables.h"
#include "game/save/save_data.h"

namespace game {

int64_t GameStateManager::ConvertTimeToUTCZero(TimeZoneType zone, int64_t time) {
  if (zone == TimeZoneType::UTC) return time;
  if (zone == TimeZoneType::NATIONAL && RegionDataManager::LoadIfEmpty())
    if (auto region = RegionDataManager::Get(SaveDataManager::Data().region_id))
      return time - region->time_correction * 60;
  return 2 * time - LocalTimeZone::ConvertToLocalTime(time);
}

}  // namespace game
