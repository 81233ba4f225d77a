#include "game/scenes/cup/cup_offer.h"

#include <algorithm>

#include "game/data/calendar.h"
#include "game/data/date_text.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/models/cup_info.h"
#include "game/models/cup_schedules.h"
#include "game/models/guild_cups.h"
#include "game/net/legacy/requests/cups.h"
#include "game/session/game_state_manager.h"
#include "game/session/tilk_utility.h"
#include "game/team/pvp_regulation_data.h"

namespace game {
namespace {

const PossibilityCupInfo& Possible() { return GameStateManager::mCurrentCupData.mPossibilityCup; }

std::optional<CurrentCup> EntryOf(CUP_TYPE type, int id) {
  const CurrentCup* entry = Possible().GetEntryCup(int(type), id);
  return entry ? std::optional(*entry) : std::nullopt;
}
template <class Row> CupOffer Make(CUP_TYPE type, const Row& row) {
  return {.type = type, .id = row.id, .name = row.name, .description = row.description, .rounds = CupRound::All(type, row.id),
          .entry = EntryOf(type, row.id)};
}
// The server knows who has come through the step before. All others may enter a little later.
bool IsForAll(const CupScheduleData& row) {
  const auto& [possible, with_rules] = std::tie(Possible().cup_schedule_ids, Possible().regulation_cup_schedule_ids);
  return !row.IsInCountry() && (row.IsMiddleEntry() || !(std::ranges::count(possible, row.id) + std::ranges::count(with_rules, row.id)));
}
// Whoever hasn't come through the step before begins at the lowest; whoever still plays there may reach the highest.
int GradeIn(const CupScheduleData& row) {
  if (const auto entry = EntryOf(CUP_TYPE::PVP_CUP, row.id)) return entry->rank_group;
  const auto first = std::ranges::find(Possible().first_grades, row.id, &FirstGrade::cup_schedule_id);
  if (first != Possible().first_grades.end()) return first->rank_group;
  return IsForAll(row) ? row.LowestGrade() : 0;
}
CupOffer Make(const CupScheduleData& row) {
  using Rules = PvpRegulationData;
  CupOffer cup = Make(CUP_TYPE::PVP_CUP, row);
  cup.regulation_id = row.regulation_id;
  cup.grade = GradeIn(row);
  const CupRound middle{.time_zone_type = row.time_zone_type, .start_at = row.middle_entry_start_at, .end_at = row.middle_entry_end_at};
  cup.entry_start = IsForAll(row) ? middle.StartTime() : row.EntryStartTime();
  cup.entry_end = row.IsInCountry() ? row.EntryEndTime() : middle.EndTime();   // also for those who may enter before
  cup.can_enter = IsForAll(row) ? middle.IsOn() : row.IsEntry();
  const Rules rules(RegulationDataManager::Get(row.regulation_id));
  if (!rules.CheckRegulation(Rules::Category::CLUB_LEVEL, GameStateManager::mUserData.mValue().get(), nullptr))
    cup.why_not = rules.GetRegulationDescription(Rules::Category::CLUB_LEVEL);
  return cup;
}

void Add(std::vector<CupOffer>& cups, CupOffer cup) {
  if (cup.rounds.empty() || std::ranges::any_of(cups, [&](auto& each) { return each.Is(cup.type, cup.id); })) return;
  cups.push_back(std::move(cup));
}
template <class Cups> void AddOpen(std::vector<CupOffer>& cups, CUP_TYPE type, std::optional<int> id) {
  const auto row = id ? Cups::Get(*id) : nullptr;
  if (row) Add(cups, Make(type, *row));
}
void AddById(std::vector<CupOffer>& cups, const std::vector<int>& ids, bool is_entered) {
  for (int id : ids) {
    const auto row = CupScheduleDataManager::Get(id);
    const auto entry = EntryOf(CUP_TYPE::PVP_CUP, id);
    if (row && (is_entered ? entry && entry->status != int(CurrentCup::STATUS::ALREADY) : row->IsEntry())) Add(cups, Make(*row));
  }
}

// The week that is on, or comes within a week.
void AddGuilds(std::vector<CupOffer>& cups) {
  constexpr int kWeek = 7;
  const auto& club = GameStateManager::mUserData.mValue();
  if (!club || !club->guild_id || TilkUtility::IsLockedUnion()) return;
  auto week = GuildCupSchedulesDataManager::GetHeldPeriodData(club->division_id);
  if (!week) week = GuildCupSchedulesDataManager::GetBefore_0_Data(club->division_id, kWeek);
  if (!week) return;
  CupOffer cup{.id = week->id, .name = week->name, .description = Say("MSG_CUP_T_GUILD_WEEK")};
  for (int day = 1; day <= week->kDays; ++day) {
    const auto [start, end] = week->Window(day);
    cup.rounds.push_back({.id = day, .number = day, .name = Say("MSG_CUP_T_GUILD_DAY", day), .match_point_cost = week->guild_point_cost,
                          .stadium_type = week->stadium_type, .award_win_exp = week->award_win_footballer_exp,
                          .award_lose_exp = week->award_lose_footballer_exp, .award_draw_exp = week->award_draw_footballer_exp,
                          .time_zone_type = week->time_zone_type, .start_at = start, .end_at = end});
  }
  cups.push_back(std::move(cup));
}

}  // namespace

std::vector<CupOffer> CupOffer::FindAll() {
  std::vector<CupOffer> cups;
  const PossibilityCupInfo& possible = Possible();
  for (bool is_entered : {true, false})
    for (auto* ids : {&possible.cup_schedule_ids, &possible.regulation_cup_schedule_ids}) AddById(cups, *ids, is_entered);
  AddGuilds(cups);
  AddOpen<ChallengeCupScheduleDataManager>(cups, CUP_TYPE::CHALLENGE_CUP, possible.challenge_cup_schedule_id);
  AddOpen<BeginnerCupScheduleDataManager>(cups, CUP_TYPE::BEGINNER_CUP, possible.beginner_cup_schedule_id);
  const auto& club = GameStateManager::mUserData.mValue();
  const int division = club ? club->division_id : 0;
  if (const auto open = CupScheduleDataManager::GetHeldPeriodData(division)) Add(cups, Make(*open));   // to others, so far
  for (auto& row : CupScheduleDataManager::GetNextCupEntryStartList(division)) Add(cups, Make(*row));
  for (auto& entry : possible.current_cups) {   // those that are over come last
    if (entry.cup_type == int(CUP_TYPE::PVP_CUP)) AddOpen<CupScheduleDataManager>(cups, CUP_TYPE::PVP_CUP, entry.target_schedule_value);
    else if (entry.cup_type == int(CUP_TYPE::CHALLENGE_CUP))
      AddOpen<ChallengeCupScheduleDataManager>(cups, CUP_TYPE::CHALLENGE_CUP, entry.target_schedule_value);
  }
  return cups;
}

// ---- what the player can do

const CupRound* CupOffer::RoundOn() const {
  const auto on = std::ranges::find_if(rounds, &CupRound::IsOn);
  return on == rounds.end() ? nullptr : &*on;
}
const CupRound* CupOffer::NextRound() const {
  const double now = GameTime::GetCurrentTime();
  const auto next = std::ranges::find_if(rounds, [=](auto& round) { return round.StartTime() > now; });
  return next == rounds.end() ? nullptr : &*next;
}
CupOffer::Step CupOffer::NextStep() const {
  if (IsOut()) return type == CUP_TYPE::BEGINNER_CUP ? Step::PlayLater : Step::Over;   // that one begins anew each day
  if (!HasTable()) return can_enter ? Step::Enter : GameTime::GetCurrentTime() < entry_start ? Step::EnterLater : Step::Over;
  if (is_day_played && RoundOn()) return Step::Rest;
  const bool has_matches = !entry || entry->status == int(CurrentCup::STATUS::READY);
  if (has_matches && RoundOn()) return Step::Play;
  return type == CUP_TYPE::BEGINNER_CUP || NextRound() ? Step::PlayLater : Step::Over;
}
double CupOffer::NextTime() const {
  switch (NextStep()) {
    case Step::EnterLater: return entry_start;
    case Step::Enter: return entry_end;
    case Step::PlayLater:
      return NextRound() && !IsOut() ? NextRound()->StartTime() : rounds.front().StartTime() + Calendar::kDay;   // tomorrow
    default: return rounds.back().EndTime();
  }
}
std::string DayOf(double utc, const char* text_key) {
  const int64_t local = LocalTimeZone::ConvertToLocalTime(int64_t(utc));
  return Say(text_key, Utility::DateValue{local});
}
std::string CupOffer::When() const {
  switch (NextStep()) {
    case Step::EnterLater: return why_not.empty() ? DayOf(NextTime(), "MSG_CUP_T_SIGN_UP_FROM") : why_not;
    case Step::Enter: return !why_not.empty() ? why_not : DayOf(NextTime(), "MSG_CUP_T_SIGN_UP_BY");
    case Step::Over: return Say("MSG_CUP_T_OVER");
    default: break;
  }
  return type == CUP_TYPE::BEGINNER_CUP ? Say("MSG_CUP_T_EVERY_DAY") : DayOf(rounds.back().EndTime(), "MSG_CUP_T_UNTIL");
}

std::string DaysOf(const CupRound& round) {
  const int64_t start = LocalTimeZone::ConvertToLocalTime(int64_t(round.StartTime()));
  const int64_t end = LocalTimeZone::ConvertToLocalTime(int64_t(round.EndTime()));
  const auto words = [&](const char* key) {
    const auto day = [](int64_t time) { return FormatDate(time, "dd", "en").erase(0, FormatDate(time, "dd", "en")[0] == '0'); };
    return Say(key, Utility::DateValue{start}, Utility::DateValue{end}, day(start), day(end));
  };
  if (end - start < Calendar::kDay - 3 * Calendar::kHour) return words("MSG_CUP_T_HOURS");
  if (Calendar::DayOf(start) == Calendar::DayOf(end)) return words("MSG_CUP_T_DAY");
  return words(FormatDate(start, "MM", "en") == FormatDate(end, "MM", "en") ? "MSG_CUP_T_DAYS" : "MSG_CUP_T_DAYS_OF_MONTHS");
}

// ---- what the club has reached

CupKey CupOffer::Key() const { return {int(type), id}; }
bool CupOffer::IsOf(const CupResult& result) const {
  return Is(CUP_TYPE(result.cup_type.value_or(0)), result.target_schedule_value.value_or(0));
}
int CupOffer::PresentRound(const std::optional<CupResult>& result) const {
  if (result) return result->GetCurrentPhase();
  return RoundOn() ? RoundOn()->number : 1;
}
bool CupOffer::HasEnded(const CupRound& round, const CupResult& result) const {
  const int present = result.GetCurrentPhase();
  return round.number < present || (round.number == present && result.IsMatchMax()) || IsOut();
}
std::vector<int> CupOffer::UnseenRounds(const CupResult& result) const {
  std::vector<int> unseen;
  for (const CupRound& round : rounds)
    if (!result.IsResultView(round.number) && HasEnded(round, result)) unseen.push_back(round.number);
  return unseen;
}

// ---- who goes on, and among whom

CupOffer::Lines CupOffer::LinesAfter(int round, int grade) const {
  const int last_up = rounds.at(round - 1).upper_user_count;
  const auto cup = type == CUP_TYPE::PVP_CUP ? CupScheduleDataManager::Get(id) : nullptr;
  const auto phase = CupPhaseDataManager::GetData(id, round);
  if (!cup || !phase || !grade || round == int(rounds.size())) return {last_up, 0};
  const int first_down = phase->lower_user_count;
  return {cup->GradeAfter(*phase, grade, last_up) < grade ? last_up : 0, cup->GradeAfter(*phase, grade, first_down) > grade ? first_down : 0};
}

}  // namespace game
