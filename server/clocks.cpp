#include "server/clocks.h"

#include "game/data/calendar.h"

namespace game::server {
namespace {

struct Place {   // a region, or a phase of a hometown's day
  int id = 0, time_correction = 0;
  FIELDS(id, time_correction)
};
struct Phases {
  int id = 0, hometown_id = 0, phase_id4 = 0, phase_id5 = 0;
  FIELDS(id, hometown_id, phase_id4, phase_id5)
};

int MinutesOf(const Call& call, const char* table, int id) {
  const auto place = call.tables.Get<Place>(table, id);
  return place ? place->time_correction : 0;
}
int MinutesOfPhase(const Call& call, int Phases::*phase) {
  const int64_t hometown = call.db.Number("SELECT hometown_id FROM users WHERE id = ?", call.user);
  for (const Phases& row : call.tables.All<Phases>("phase_groups"))
    if (row.hometown_id == hometown) return MinutesOf(call, "phases", row.*phase);
  return 0;
}
int MinutesAhead(const Call& call, GameTime::TimeZoneType zone) {
  switch (zone) {
    case GameTime::TimeZoneType::NATIONAL:
      return MinutesOf(call, "regions", static_cast<int>(call.db.Number("SELECT region_id FROM users WHERE id = ?", call.user)));
    case GameTime::TimeZoneType::PHASE_4: return MinutesOfPhase(call, &Phases::phase_id4);
    case GameTime::TimeZoneType::CONTINENT: return MinutesOfPhase(call, &Phases::phase_id5);
    default: return 0;
  }
}

}  // namespace

int64_t TimeIn(const Call& call, GameTime::TimeZoneType zone, int64_t time) { return time + 60 * MinutesAhead(call, zone); }
int64_t TimeIn(const Call& call, GameTime::TimeZoneType zone) { return TimeIn(call, zone, call.now); }
int64_t MomentOf(const Call& call, GameTime::TimeZoneType zone, int64_t time) { return time - 60 * MinutesAhead(call, zone); }
int64_t LoginDay(const Call& call, int64_t time) {
  return Calendar::DayOf(TimeIn(call, GameTime::TimeZoneType::NATIONAL, time), GameTime::LOGIN_HOUR);
}
bool Holds(const Call& call, GameTime::TimeZoneType zone, const std::string& start_at, const std::string& end_at) {
  const std::string now = TimeText(TimeIn(call, zone));
  return start_at <= now && now <= end_at;
}

}  // namespace game::server
