#pragma once
// When cups take place, and by which rules.
#include "game/data/game_time.h"
#include "game/data/manager_base.h"

namespace game {

struct CupScheduleData : DataBasis {
  int id = 0;
  std::string name;
  int world_cup_type = 0, regulation_id = 0;
  std::string entry_start_at, entry_end_at;
  GameTime::TimeZoneType time_zone_type{};
  FIELDS(id, name, world_cup_type, regulation_id, entry_start_at, entry_end_at, time_zone_type)
  int GetPhaseMax() const { return world_cup_type == 1 ? 4 : 2; }
  // UTC. Without a row for its last phase, it is over when the entry ends.
  double EntryStartTime() const;
  double EndTime() const;
};
class CupScheduleDataManager : public ManagerBase<CupScheduleDataManager, CupScheduleData> {
 public:
  CupScheduleDataManager() : ManagerBase({.name = "cup_schedules", .by_language = true}) {}
};

struct CupPhaseData : DataBasis {
  int id = 0, cup_schedule_id = 0, phase_number = 0;
  std::string name, start_at, end_at;
  GameTime::TimeZoneType time_zone_type{};
  FIELDS(id, cup_schedule_id, phase_number, name, start_at, end_at, time_zone_type)
};
class CupPhaseDataManager : public ManagerBase<CupPhaseDataManager, CupPhaseData> {
 public:
  CupPhaseDataManager() : ManagerBase({.name = "cup_phases", .by_language = true}) {}
  static MasterRow<CupPhaseData> Find(int cup, int phase) {
    return First([=](auto& row) { return row.cup_schedule_id == cup && row.phase_number == phase; });
  }
};

// What the other kinds of cups and their rounds are called.
struct CupNameData : DataBasis {
  int id = 0;
  std::string name;
  FIELDS(id, name)
};
struct BeginnerCupPhaseData : DataBasis {
  int id = 0, phase_number = 0;
  std::string name;
  FIELDS(id, phase_number, name)
};
class BeginnerCupScheduleDataManager : public ManagerBase<BeginnerCupScheduleDataManager, CupNameData> {
 public:
  BeginnerCupScheduleDataManager() : ManagerBase({.name = "beginner_cup_schedules", .by_language = true}) {}
};
class BeginnerCupPhaseDataManager : public ManagerBase<BeginnerCupPhaseDataManager, BeginnerCupPhaseData> {
 public:
  BeginnerCupPhaseDataManager() : ManagerBase({.name = "beginner_cup_phases", .by_language = true}) {}
};
class ChallengeCupScheduleDataManager : public ManagerBase<ChallengeCupScheduleDataManager, CupNameData> {
 public:
  ChallengeCupScheduleDataManager() : ManagerBase({.name = "challenge_cup_schedules", .by_language = true}) {}
};
class GuildCupSchedulesDataManager : public ManagerBase<GuildCupSchedulesDataManager, CupNameData> {
 public:
  GuildCupSchedulesDataManager() : ManagerBase({.name = "guild_cup_schedules", .by_language = true}) {}
};

}  // namespace game
