/*
 * Tells which cups a club can enter, which steps surround a cup, and when its windows open and
 * close. The queries narrow table rows by division and region, then by times read in the row's own
 * zone. Steps of a cup are linked by a shared group and a step number, not by ids. Daily phases
 * store times of day, which are turned into dated windows before anything can compare them with a
 * clock.
 */
#include "game/models/cup_schedules.h"

#include <algorithm>

#include "game/data/calendar.h"
#include "game/data/date_text.h"
#include "game/data/record_list.h"
#include "game/data/string_format.h"
#include "game/models/cup_rounds.h"
#include "game/models/soonest.h"
#include "game/save/utility.h"

namespace game {

MASTER_TABLE(CupScheduleDataManager, .name = "cup_schedules", .by_language = true)
MASTER_TABLE(CupPhaseDataManager, .name = "cup_phases", .by_language = true)
MASTER_TABLE(BeginnerCupScheduleDataManager, .name = "beginner_cup_schedules", .by_language = true)
MASTER_TABLE(BeginnerCupPhaseDataManager, .name = "beginner_cup_phases", .by_language = true)
MASTER_TABLE(ChallengeCupScheduleDataManager, .name = "challenge_cup_schedules", .by_language = true)
MASTER_TABLE(TutorialCupOpponentDataManager, .name = "tutorial_cup_opponents")

static double Utc(GameTime::TimeZoneType zone, std::string_view text) {
  // A text without a moment becomes kNoDateTime, unlike in CupRound, where it becomes 0.
  return GameTime::MomentOf(zone, text).value_or(static_cast<double>(kNoDateTime));
}
template <class Cup> static bool IsFor(const Cup& cup, int division) {
  // A cup for every division must still pass the region test.
  return (cup.division_id == 0 || cup.division_id == division) && cup.IsOkRegionGroup();
}
template <class Cup> static bool IsHeld(const Cup& cup, int division) {
  return IsFor(cup, division) && GameTime::IsWithinTheTime(cup.time_zone_type, cup.start_at, cup.end_at);
}

// ---- one cup

void CupScheduleData::AfterSetup() { description = Utility::WithLineBreaks(description); }
void BeginnerCupScheduleData::AfterSetup() { description = Utility::WithLineBreaks(description); }
void ChallengeCupScheduleData::AfterSetup() { description = Utility::WithLineBreaks(description); }

int CupScheduleData::GetAwardGroupId(int grade) const {
  int group = -1;
  // The loop runs to the end, so the last of several records for one grade counts.
  for (auto& award : ReadRecords<CupScheAward>(cup_award_groups, Faulty::SpoilsList))
    if (award.rank_group == grade) group = award.cup_award_group;
  return group;
}
int CupScheduleData::GetDispAwardGroupId(int grade, int /*phase_number*/) const {
  // In the country the grade is ignored and group 0 is read. Beyond it, a grade below 1 reads the
  // prizes of grade 1.
  return GetAwardGroupId(IsInCountry() ? 0 : std::max(grade, 1));
}
int CupScheduleData::LowestGrade() const {
  // Any step other than WORLD takes the continental limit.
  return int(world_cup_type == int(CUP_STEP::WORLD) ? CUP_GRADE::WORLD_CUP_MOST_LOW_GRADE : CUP_GRADE::CONTINENT_CUP_MOST_LOW_GRADE);
}
int CupScheduleData::GradeAfter(const CupPhaseData& phase, int grade, int ranking) const {
  // A lower number is a better grade. With upper 2, lower 5 and grade 3, place 2 leads to grade 2,
  // place 4 stays at 3 and place 5 falls to 4, as far as the best and lowest grades allow. Rising
  // is tested first, so it wins if the two ranges overlap.
  if (ranking <= phase.upper_user_count) return std::max(grade - 1, int(CUP_GRADE::GRADE_S));
  return ranking >= phase.lower_user_count ? std::min(grade + 1, LowestGrade()) : grade;
}
bool CupScheduleData::IsMiddleEntry() const {
  return !IsInCountry() && GameTime::IsWithinTheTime(time_zone_type, middle_entry_start_at, middle_entry_end_at);
}
bool CupScheduleData::IsEntry() const {
  return GameTime::IsWithinTheTime(time_zone_type, entry_start_at, entry_end_at) || IsMiddleEntry();
}
double CupScheduleData::EntryStartTime() const { return Utc(time_zone_type, entry_start_at); }
double CupScheduleData::EntryEndTime() const { return Utc(time_zone_type, entry_end_at); }
double CupScheduleData::EndTime() const {
  // The end is read in the zone of the last phase, which is number 4 in the country and 2 beyond
  // it.
  auto last = CupPhaseDataManager::GetData(id, GetPhaseMax());
  return last ? Utc(last->time_zone_type, last->end_at) : EntryEndTime();
}

// ---- from step to step

static bool IsOfChain(const CupScheduleData& cup, const CupScheduleData& current) {
  // A 0 in the candidate's region or division fits any current cup, but the world cup group must
  // match exactly.
  return (cup.region_group == 0 || cup.region_group == current.region_group) &&
         (cup.division_id == 0 || cup.division_id == current.division_id) && cup.world_cup_group == current.world_cup_group;
}
auto CupScheduleDataManager::GetListBeforeCup(const CupScheduleData* current) -> std::vector<Row> {
  if (!current) return {};
  auto before = Where([=](auto& cup) { return IsOfChain(cup, *current) && cup.world_cup_type < current->world_cup_type; });
  // This reverses the rows as Where yields them and doesn't sort by step, so the last step comes
  // first just when the rows arrive in ascending order of step.
  std::ranges::reverse(before);
  return before;
}
auto CupScheduleDataManager::GetNextCup(const CupScheduleData* current) -> Row {
  if (!current) return nullptr;
  // The step must be exactly one higher: a gap in the chain gives none, even if a later step
  // exists.
  return First([=](auto& cup) { return IsOfChain(cup, *current) && cup.world_cup_type == current->world_cup_type + 1; });
}

// ---- what is on

auto CupScheduleDataManager::GetHeldPeriodData(int division) -> Row {
  return First([=](auto& cup) { return IsFor(cup, division) && cup.IsEntry(); });
}
template <class F> static std::vector<CupScheduleDataManager::Row> NextCups(int division, F time) {
  const auto cups = CupScheduleDataManager::AllData();
  std::vector<CupScheduleDataManager::Row> next;
  // Soonest returns positions in `cups`, so the list can't be filtered beforehand without breaking
  // Share(i). Cups that aren't for the club get time 0 instead.
  for (int i : Soonest(cups, [&](auto& cup) { return IsFor(cup, division) ? time(cup) : 0; })) next.push_back(cups.Share(i));
  return next;
}
auto CupScheduleDataManager::GetNextCupEntryStartList(int division) -> std::vector<Row> {
  return NextCups(division, [](auto& cup) { return cup.EntryStartTime(); });
}
auto CupScheduleDataManager::GetNextCupEntryEndBeforeList(int division, int minutes_before) -> std::vector<Row> {
  // Moves the moment forward by whole minutes: 30 makes it 1800 seconds before the entry ends.
  return NextCups(division, [=](auto& cup) { return cup.EntryEndTime() - 60 * minutes_before; });
}
auto CupScheduleDataManager::AllDataToArrayCheckRegion() -> std::vector<Row> {
  return Where([](auto& cup) { return cup.IsOkRegionGroup(); });
}

std::string CupPhaseData::GetPhaseName() const { return CupRound::GetPhaseName(name, phase_number); }
int CupPhaseDataManager::GetPhaseNumber(int id) {
  auto phase = Get(id);
  return phase ? phase->phase_number : 1;
}

// ---- beginners'

MasterRow<BeginnerCupScheduleData> BeginnerCupScheduleDataManager::GetHeldPeriodData(int division) {
  return First([=](auto& cup) { return IsHeld(cup, division); });
}
std::string BeginnerCupPhaseData::GetPhaseName() const { return CupRound::GetPhaseName(name, phase_number); }
int BeginnerCupPhaseDataManager::GetPhaseNumber(int id) {
  auto phase = Get(id);
  return phase ? phase->phase_number : 1;
}

using Calendar::kDay;
// The fixed date makes the result the seconds since midnight: "01:30:00" gives 5400. A time that
// can't be parsed counts as midnight.
static int64_t SecondsOfDay(const std::string& time) { return ParseDateTime("1970-01-01 " + time).value_or(0); }
void BeginnerCupPhaseData::GetBeginnerCupStartEndTime(int64_t now, std::string& start, std::string& end) const {
  const int64_t from = SecondsOfDay(start_time);
  int64_t until = SecondsOfDay(end_time), today = Calendar::DayOf(now) * kDay;
  // An end before the start means the window runs past midnight. From 22:00 to 02:00, `from` is
  // 79200 and `until` grows from 7200 to 93600.
  if (until < from) until += kDay;
  // At 01:00 that window is still open from yesterday, since yesterday's midnight plus 93600 is
  // 02:00 today; at 03:00 it isn't, and today's is given. The end itself still counts as open.
  // Without the step back, a club playing after midnight would be shown the coming evening's
  // window.
  if (now <= today - kDay + until) today -= kDay;   // since yesterday, and still on
  start = Utility::DateText(today + from);
  end = Utility::DateText(today + until);
}
void BeginnerCupPhaseData::GetBeginnerCupStartEndTime(std::string& start, std::string& end) const {
  GetBeginnerCupStartEndTime(int64_t(GameTime::GetTimeZoneTypeTime(time_zone_type)), start, end);
}

// ---- challenges

MasterRow<ChallengeCupScheduleData> ChallengeCupScheduleDataManager::GetHeldPeriodData(int division) {
  return First([=](auto& cup) { return IsHeld(cup, division); });
}
MasterRow<ChallengeCupScheduleData> ChallengeCupScheduleDataManager::GetNextOpeningData(double date, int division) {
  // Starting at 365 days drops cups that open a year or more ahead; each hit then narrows the
  // limit, so the nearest remains and the first one wins a tie.
  double soonest = 365 * double(kDay);
  MasterRow<ChallengeCupScheduleData> next;
  for (auto& cup : Where([=](auto& cup) { return IsFor(cup, division); })) {
    // The text is parsed without its time zone, so `date` must be by the same clock as start_at. A
    // cup that opens exactly at `date` is passed over.
    const auto start = ParseDateTime(cup->start_at);
    if (!start || *start <= date || *start - date >= soonest) continue;
    soonest = *start - date;
    next = cup;
  }
  return next;
}

// ---- a new club's first cup

namespace {
// The JSON holds records with one id each, not bare numbers, so reading them needs this type.
struct NpcClubId {
  int npc_club_id = 0;
  FIELDS(npc_club_id)
};
}  // namespace
std::vector<int> TutorialCupOpponentData::GetListNpcClubId() const {
  std::vector<int> ids;
  // Ids are kept as listed, duplicates included.
  for (auto& club : ReadRecords<NpcClubId>(npc_club_ids, Faulty::SpoilsList)) ids.push_back(club.npc_club_id);
  return ids;
}

}  // namespace game
