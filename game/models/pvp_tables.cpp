/*
 * Answers which tournament can be entered, played or shown at the moment, and what it pays.
 * AfterSetup turns a row's date texts into seconds once, and the queries that sort rows or compare
 * them with the clock read those numbers, while some window tests hand the texts to GameTime as
 * UTC. Awards and entry presents hang on a schedule by a pattern id, so several schedules can
 * share one set. Where nothing fits, a query for one row gives null and a query for several gives
 * an empty list.
 */
#include "game/models/pvp_tables.h"

#include <algorithm>

#include "game/data/constants.h"
#include "game/data/date_text.h"
#include "game/data/game_time.h"
#include "game/data/string_format.h"
#include "game/data/tables/item_tables.h"
#include "game/models/field_effect_tables.h"
#include "game/models/soonest.h"

namespace game {

MASTER_TABLE(PvpScheduleDataManager, .name = "pvp_schedules", .by_language = true)
MASTER_TABLE(PvpAwardsDataManager, .name = "pvp_awards")
MASTER_TABLE(PvpExpDataManager, .name = "pvp_exp")
MASTER_TABLE(BigPvpScheduleDataManager, .name = "big_pvp_schedules", .by_language = true)
MASTER_TABLE(BigPvpAwardDataManager, .name = "big_pvp_awards")
MASTER_TABLE(BigPvpEntryPresentDataManager, .name = "big_pvp_entry_presents")

static constexpr auto kUtc = GameTime::TimeZoneType::UTC;

// Has to run before EntryStartAt, EntryEndAt or GetFieldEffectGroup are used, as until then both
// times are 0.
void PvpScheduleData::AfterSetup() {
  description = Utility::WithLineBreaks(description);
  entry_start_ = ParseDateTime(entry_start_at).value_or(kNoDateTime);
  entry_end_ = ParseDateTime(entry_end_at).value_or(kNoDateTime);
}
// Looks up the schedule of effects at the start of entry, not at the present time, so the answer
// doesn't change while the tournament runs.
int PvpScheduleData::GetFieldEffectGroup() const {
  auto schedule = FieldEffectScheduleDataManager::Instance().GetCurrent(entry_start_);
  return schedule ? schedule->field_effect_group : FieldEffectsData::NONEXISTENT_GROUP;
}

// The member pointers choose the window, entry or play. `remaining` is cleared first, so that it
// is 0 for an unknown id or an empty end.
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

// Both ends are excluded: in the very second when entry starts or ends, the tournament isn't open.
// BigPvpScheduleData::InEntry includes them.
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

// Soonest gives indices into `rows`, so they are good only for this same AllData result. Only the
// first is looked at, and it must be less than kTenDays away.
PvpScheduleDataManager::Row PvpScheduleDataManager::GetNextPvpTournamentEntryStartList() {
  const auto rows = AllData();
  const auto next = Soonest(rows, [](auto& row) { return row.EntryStartAt(); });
  const bool is_near = !next.empty() && rows[next[0]].EntryStartAt() - GameTime::GetCurrentTime() < kTenDays;
  return is_near ? rows.Share(next[0]) : nullptr;
}
std::vector<PvpScheduleDataManager::Row> PvpScheduleDataManager::GetNextCupEntryEndBeforeList(int minutes_before) {
  const auto rows = AllData();
  std::vector<Row> next;
  // Ranks each row by the moment of its reminder: entry that ends at 12:00 with 30 minutes_before
  // counts as 11:30, 1800 seconds earlier.
  for (int i : Soonest(rows, [=](auto& row) { return row.EntryEndAt() - 60 * minutes_before; }))
    next.push_back(rows.Share(i));
  return next;
}
bool PvpScheduleDataManager::IsEntryPvpTournament() {
  return First([](auto& row) { return GameTime::IsWithinTheTime(kUtc, row.entry_start_at, row.entry_end_at); }) !=
         nullptr;
}

PvpAwardsDataManager::Rows PvpAwardsDataManager::GetPvpAwardsDataByPatternId(int pattern_id, int rank) {
  return Where([=](auto& row) { return row.pattern_id == pattern_id && row.rank == rank; });
}
PvpAwardsDataManager::Rows PvpAwardsDataManager::GetPvpAwardByPatternId(int pattern_id) {
  return Where([=](auto& row) { return row.pattern_id == pattern_id; });
}

// ---- of one day

std::vector<MasterRow<BigPvpAwardData>> BigPvpAwardDataManager::GetPattern(int pattern_id) {
  return Where([=](auto& row) { return row.pattern_id == pattern_id; });
}
std::vector<MasterRow<BigPvpEntryPresentData>> BigPvpEntryPresentDataManager::GetPattern(int pattern_id) {
  return Where([=](auto& row) { return row.pattern_id == pattern_id; });
}

void BigPvpScheduleData::AfterSetup() {
  entry_start_ = ParseDateTime(entry_start_at).value_or(kNoDateTime);
  entry_end_ = ParseDateTime(entry_end_at).value_or(kNoDateTime);
  play_start_ = ParseDateTime(start_at).value_or(kNoDateTime);
  play_end_ = ParseDateTime(end_at).value_or(kNoDateTime);
}
// Entry is tested first and so wins an overlap. With entry from 100 to 200 and play from 150 to
// 300, 180 is InEntry, 250 is InProgress and 301 is Interval. Interval also stands for the time
// before entry; None is not returned.
BigPvpScheduleData::EStatus BigPvpScheduleData::GetStatus(double time) const {
  if (InEntry(time)) return EStatus::InEntry;
  return InProgress(time) ? EStatus::InProgress : EStatus::Interval;
}
MasterRow<ItemData> BigPvpAwardData::Item() const { return ItemDataManager::Get(item_id); }
MasterRow<ItemData> BigPvpEntryPresentData::GetItem() const { return ItemDataManager::Get(item_id); }
std::vector<MasterRow<FieldEffectsData>> BigPvpScheduleData::FieldEffects() const {
  return FieldEffectsDataManager::GetFieldEffectsByGroup(field_effect_group);
}
// The maps keep the bands in order of rank, best first. One prize for 1-1 and two for 2-5 give one
// entry in bands[1][1] and two in bands[2][5]; 2-3 would be a band of its own.
BigPvpScheduleData::Bands BigPvpScheduleData::Awards() const {
  Bands bands;
  for (auto& award : BigPvpAwardDataManager::GetPattern(big_pvp_award_pattern_id))
    bands[award->upper_rank][award->lower_rank].push_back(award);
  return bands;
}
std::vector<MasterRow<BigPvpEntryPresentData>> BigPvpScheduleData::GetEntryPresents() const {
  return BigPvpEntryPresentDataManager::GetPattern(big_pvp_present_pattern_id);
}

using OneDay = BigPvpScheduleDataManager::Row;
// The fitting row whose play starts latest; on a tie the earlier one in the table's order stays,
// and null comes back if none fits.
template <class F> OneDay BigPvpScheduleDataManager::LastThat(F fits) {
  OneDay last;
  for (auto& row : Where(fits))
    if (!last || row->PlayStartAt() > last->PlayStartAt()) last = row;
  return last;
}
// Play under way goes before open entry, and within each status the earliest start of play wins,
// which is why the rows are sorted first. Rows between entry and play are Interval, so neither
// pass takes them. Failing both, it falls back on the tournament that began last among those
// already over.
OneDay BigPvpScheduleDataManager::GetCurrent() {
  const double now = GameTime::GetCurrentTime();
  auto running = Where([=](auto& row) { return row.EntryStartAt() <= now && now <= row.PlayEndAt(); });
  std::ranges::stable_sort(running, {}, [](auto& row) { return row->PlayStartAt(); });
  for (auto status : {BigPvpScheduleData::EStatus::InProgress, BigPvpScheduleData::EStatus::InEntry})
    for (auto& row : running) if (row->GetStatus(now) == status) return row;
  return LastThat([=](auto& row) { return row.PlayEndAt() < now; });
}
// Without a base this is GetCurrent. The comparison is strict, so the base itself is left out, as
// is any other that starts at the same second; feeding each result back in therefore steps
// steadily into the past.
OneDay BigPvpScheduleDataManager::GetPrevious(const Row& base) {
  if (!base) return GetCurrent();
  return LastThat([start = base->PlayStartAt()](auto& row) { return row.PlayStartAt() < start; });
}
OneDay BigPvpScheduleDataManager::GetNext() {
  const auto rows = AllData();
  const auto next = Soonest(rows, [](auto& row) { return row.EntryStartAt(); });
  return next.empty() ? nullptr : rows.Share(next[0]);
}

}  // namespace game
