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

// A week in which the guilds of a division play, day by day.
struct GuildCupSchedulesData : DataBasis {
  int id = 0, division_id = 0;
  std::string name;
  GameTime::TimeZoneType time_zone_type{};
  std::string day_1_start_at, day_1_end_at, day_2_start_at, day_2_end_at, day_3_start_at, day_3_end_at, day_4_start_at;
  std::string day_4_end_at, day_5_start_at, day_5_end_at, day_6_start_at, day_6_end_at, day_7_start_at, day_7_end_at;
  FIELDS(id, division_id, name, time_zone_type, day_1_start_at, day_1_end_at, day_2_start_at, day_2_end_at,
         day_3_start_at, day_3_end_at, day_4_start_at, day_4_end_at, day_5_start_at, day_5_end_at, day_6_start_at,
         day_6_end_at, day_7_start_at, day_7_end_at)

  static constexpr int kDays = 7;
  std::pair<const std::string&, const std::string&> Window(int day) const;   // as written, from 1 to 7
  int GetDay(int64_t date) const;   // on which day a time falls, as the table writes it; 0: on none
};
class GuildCupSchedulesDataManager : public ManagerBase<GuildCupSchedulesDataManager, GuildCupSchedulesData> {
 public:
  GuildCupSchedulesDataManager() : ManagerBase({.name = "guild_cup_schedules", .by_language = true}) {}
  static MasterRow<GuildCupSchedulesData> GetOpeningData(int division, int& day);   // now; none, and 0: none is on
};

}  // namespace game
