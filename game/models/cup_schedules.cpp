#include "game/models/cup_schedules.h"

namespace game {

MASTER_TABLE(CupScheduleDataManager)
MASTER_TABLE(CupPhaseDataManager)
MASTER_TABLE(BeginnerCupScheduleDataManager)
MASTER_TABLE(BeginnerCupPhaseDataManager)
MASTER_TABLE(ChallengeCupScheduleDataManager)
MASTER_TABLE(GuildCupSchedulesDataManager)

static double Utc(GameTime::TimeZoneType zone, std::string_view text) {
  std::optional<int64_t> read;
  return GameTime::ConvertTimeToUTCZero(zone, GetCachedDateTime(read, text));
}
double CupScheduleData::EntryStartTime() const { return Utc(time_zone_type, entry_start_at); }
double CupScheduleData::EndTime() const {
  auto last = CupPhaseDataManager::Find(id, GetPhaseMax());
  return last ? Utc(last->time_zone_type, last->end_at) : Utc(time_zone_type, entry_end_at);
}

}  // namespace game
