#include "game/models/pvp_tables.h"

#include "game/data/constants.h"
#include "game/data/date_text.h"
#include "game/data/game_time.h"
#include "game/data/string_format.h"
#include "game/models/field_effect_tables.h"

namespace game {

MASTER_TABLE(PvpScheduleDataManager)
MASTER_TABLE(BigPvpScheduleDataManager)

static constexpr auto kUtc = GameTime::TimeZoneType::UTC;
static constexpr double kTenDays = 10 * 86400;

void PvpScheduleData::AfterSetup() {
  description = Utility::WithLineBreaks(description);
  entry_start_ = ParseDateTime(entry_start_at).value_or(kNoDateTime);
  entry_end_ = ParseDateTime(entry_end_at).value_or(kNoDateTime);
}
int PvpScheduleData::GetFieldEffectGroup() const {
  auto schedule = FieldEffectScheduleDataManager::Instance().GetCurrent(entry_start_);
  return schedule ? schedule->field_effect_group : FieldEffectsData::NONEXISTENT_GROUP;
}

static bool HoldsNow(int id, std::string PvpScheduleData::*start, std::string PvpScheduleData::*end, double& remaining) {
  remaining = 0;
  auto schedule = PvpScheduleDataManager::Get(id);
  return schedule && !((*schedule).*end).empty() &&
         GameTime::IsWithinTheTime(kUtc, (*schedule).*start, (*schedule).*end, remaining);
}
bool PvpScheduleDataManager::GetEntryLimitTime(double& remaining, int id) {
  return HoldsNow(id, &PvpScheduleData::entry_start_at, &PvpScheduleData::entry_end_at, remaining);
}
bool PvpScheduleDataManager::GetPlayLimitTime(double& remaining, int id) {
  return HoldsNow(id, &PvpScheduleData::start_at, &PvpScheduleData::end_at, remaining);
}

static bool IsOpen(const PvpScheduleData& schedule) {
  const double now = GameTime::GetCurrentTime();
  return schedule.EntryStartAt() < now && now < schedule.EntryEndAt();
}
PvpScheduleDataManager::Row PvpScheduleDataManager::GetHeldPeriodData() { return First(IsOpen); }
std::vector<PvpScheduleDataManager::Row> PvpScheduleDataManager::GetHeldPeriodDataList() { return Where(IsOpen); }
std::vector<PvpScheduleDataManager::Row> PvpScheduleDataManager::GetPvpScheduleDatas() {
  const int hours = GameConstantDataManager::Get("PVP_SCHEDULE_RANGE_HOURS")->intValue;
  return Where([=](auto& row) { return GameTime::IsWithinTheTimeRange(kUtc, row.start_at, row.end_at, hours); });
}

// The soonest of the times to come, and every row that has it.
template <class Rows, class F> static std::vector<int> Soonest(const Rows& rows, F time) {
  const double now = GameTime::GetCurrentTime();
  double best = kTenDays;
  std::vector<int> found;
  for (int i = 0; i < rows.size(); ++i) {
    const double left = time(rows[i]) - now;
    if (left <= 0 || left > best || (found.empty() && left == best)) continue;
    if (left < best) found.clear();
    best = left;
    found.push_back(i);
  }
  return found;
}
PvpScheduleDataManager::Row PvpScheduleDataManager::GetNextPvpTournamentEntryStartList() {
  const auto rows = AllData();
  const auto next = Soonest(rows, [](auto& row) { return row.EntryStartAt(); });
  return next.empty() ? nullptr : rows.Share(next[0]);
}
std::vector<PvpScheduleDataManager::Row> PvpScheduleDataManager::GetNextCupEntryEndBeforeList(int minutes_before) {
  const auto rows = AllData();
  std::vector<Row> next;
  for (int i : Soonest(rows, [=](auto& row) { return row.EntryEndAt() - 60 * minutes_before; }))
    next.push_back(rows.Share(i));
  return next;
}
bool PvpScheduleDataManager::IsEntryPvpTournament() {
  return First([](auto& row) { return GameTime::IsWithinTheTime(kUtc, row.entry_start_at, row.entry_end_at); }) !=
         nullptr;
}

}  // namespace game
