/*
 * Reads a club's standing in a cup and keeps the list of cups it has entered. Figures are reached
 * through a table of member pointers, so one reader serves the like-named fields of four phases.
 * GetRound matches the result's ids against the round tables, and the number it finds tells the
 * GetCurrent functions which phase to read. The ids must therefore be filled in first: an absent
 * cup_type, or an absent id that the lookup needs, throws std::bad_optional_access. The entry
 * functions change current_cups in place, without touching the results.
 */
#include "game/models/cups.h"

#include <algorithm>

#include "game/models/cup_info.h"
#include "game/models/cup_rounds.h"
#include "game/models/cup_schedules.h"

namespace game {

// ---- how the club stands

#define PHASE(n) {&CupResult::phase_##n##_point, &CupResult::phase_##n##_goal_diff, &CupResult::phase_##n##_ranking, \
                  &CupResult::phase_##n##_win, &CupResult::phase_##n##_lose, &CupResult::phase_##n##_draw, \
                  &CupResult::phase_##n##_result_viewed}
// Clamping keeps the index inside the table: 0 gives the fields of phase 1 and 7 those of phase 4.
// A caller that must tell a wrong phase from a real one has to ask IsPhase as well.
const CupResult::Phase& CupResult::Of(int phase) {
  static constexpr Phase all[] = {PHASE(1), PHASE(2), PHASE(3), PHASE(4)};
  return all[std::clamp(phase, 1, 4) - 1];
}
#undef PHASE

static bool IsPhase(int phase) { return phase >= 1 && phase <= 4; }
// Two pointers are followed: figure picks a column of Phase, and that column points to a field of
// this result. The range check comes first, so phase 5 gives 0 and not the figure of phase 4.
int CupResult::Value(int phase, Figure Phase::*figure) const {
  return IsPhase(phase) ? (this->*(Of(phase).*figure)).value_or(0) : 0;
}
int CupResult::GetRanking(int phase) const { return Value(phase, &Phase::ranking); }
int CupResult::GetPoints(int phase) const { return Value(phase, &Phase::point); }
int CupResult::GetGoalDiff(int phase) const { return Value(phase, &Phase::goal_diff); }
int CupResult::GetWin(int phase) const { return Value(phase, &Phase::win); }
int CupResult::GetLose(int phase) const { return Value(phase, &Phase::lose); }
int CupResult::GetDraw(int phase) const { return Value(phase, &Phase::draw); }
int CupResult::GetResultViewed(int phase) const { return Value(phase, &Phase::result_viewed); }

// Games count only when wins, losses and draws are all present. With 3 wins, 1 loss and no draw
// field this is 0, although GetWin still gives 3.
int CupResult::GetGames(int phase) const {
  const Phase& of = Of(phase);
  const bool is_whole = IsPhase(phase) && this->*of.win && this->*of.lose && this->*of.draw;
  return is_whole ? GetWin(phase) + GetLose(phase) + GetDraw(phase) : 0;
}
// with_next adds 1 for the game about to be played, and the limit holds it back: 2 of 5 shows as
// 3, 5 of 5 stays 5.
int CupResult::GetDispGameCount(int phase, int max_games, bool with_next) const {
  return std::min(max_games, GetGames(phase) + with_next);
}
// An absent flag counts as seen here, while GetResultViewed gives 0 for it. Only a stored value
// other than 1 means that a result still waits.
bool CupResult::IsResultView(int phase) const {
  return !IsPhase(phase) || (this->*Of(phase).result_viewed).value_or(1) == 1;
}

// ---- which cup it is

static bool HasPhases(CUP_TYPE type) { return type == CUP_TYPE::PVP_CUP || type == CUP_TYPE::BEGINNER_CUP; }
std::optional<CupRound> CupResult::GetRound() const {
  const CUP_TYPE type{cup_type.value()};
  if (type != CUP_TYPE::CHALLENGE_CUP && !HasPhases(type)) return {};
  const auto rounds = CupRound::All(type, target_schedule_value.value());
  // A challenge cup has no phase id, so its schedule value also serves as the id of the round.
  const int id = HasPhases(type) ? target_phase_id.value() : target_schedule_value.value();
  const auto round = std::ranges::find(rounds, id, &CupRound::id);
  return round == rounds.end() ? std::nullopt : std::optional(*round);
}
// Without a round the GetCurrent figures fall back to phase 1.
int CupResult::GetCurrentPhase() const {
  const auto round = GetRound();
  return round ? round->number : 1;
}
template <class Cups> static std::string NameOf(int schedule_id) {
  const auto cup = Cups::Get(schedule_id);
  return cup ? cup->name : "";
}
std::string CupResult::GetCupName() const {
  switch (CUP_TYPE{cup_type.value()}) {
    case CUP_TYPE::PVP_CUP: return NameOf<CupScheduleDataManager>(target_schedule_value.value());
    case CUP_TYPE::CHALLENGE_CUP: return NameOf<ChallengeCupScheduleDataManager>(target_schedule_value.value());
    case CUP_TYPE::BEGINNER_CUP: return NameOf<BeginnerCupScheduleDataManager>(target_schedule_value.value());
    default: return "";
  }
}
std::string CupResult::GetCupPhaseName() const {
  const auto round = GetRound();
  return round ? round->GetPhaseName() : "";
}
int CupResult::GetCurrentMatchPointCost() const {
  const auto round = GetRound();
  return round ? round->match_point_cost : 0;
}
int CupResult::GetCurrentTimeZoneType() const {
  const auto round = GetRound();
  return round ? int(round->time_zone_type) : 0;
}
std::optional<std::string> CupResult::GetCurrentPhaseEndTimeStr() const {
  const auto round = GetRound();
  return round ? std::optional(round->end_at) : std::nullopt;
}
int CupResult::GetMatchMax() const {
  const auto round = GetRound();
  return round ? round->max_games : 0;
}
// The round is tested first because GetMatchMax gives 0 without one, and 0 games would then
// already reach the limit.
bool CupResult::IsMatchMax() const {
  const auto round = GetRound();
  return round && GetGames(round->number) >= round->max_games;
}

// ---- out of it

bool CupResult::IsLost() const { return CUP_TYPE{cup_type.value()} == CUP_TYPE::PVP_CUP && isLostNormalCup(); }
// Decides only for cups within the country whose schedule and present phase are in the tables;
// whatever is missing means not lost.
bool CupResult::isLostNormalCup() const {
  if (!target_schedule_value || !target_phase_id) return false;
  const auto cup = CupScheduleDataManager::Get(*target_schedule_value);
  const auto present = CupPhaseDataManager::Get(*target_phase_id);
  if (!cup || !cup->IsInCountry() || !present || !IsPhase(present->phase_number)) return false;
  // No ranking means not out, and ranking 0 means out even without a table row. Otherwise the
  // row's upper_user_count is the last place that goes on: with 16, place 16 stays in and 17 is
  // out.
  const auto is_out = [&](int phase) {
    const auto row = CupPhaseDataManager::GetData(cup->id, phase);
    const auto& ranking = this->*Of(phase).ranking;
    return ranking && (*ranking == 0 || (row && *ranking > row->upper_user_count));
  };
  // Earlier phases count whether or not they were viewed. The present one counts only once its
  // result was seen, so the player doesn't learn of the defeat beforehand.
  for (int phase = 1; phase < present->phase_number; ++phase) if (is_out(phase)) return true;
  return IsResultView(present->phase_number) && is_out(present->phase_number);
}

// ---- which cups it plays in

std::optional<int> PossibilityCupInfo::GetTargetPhaseId(int cup_type, std::optional<int> schedule_id) {
  // Only the first cup type has a phase id here. For that type an absent schedule_id throws; for
  // the others it isn't read.
  if (cup_type != int(CUP_TYPE::PVP_CUP)) return {};
  const auto phase = CupPhaseDataManager::GetData(schedule_id.value(), 1);
  return phase ? std::optional(phase->id) : std::nullopt;
}
void PossibilityCupInfo::RegistCurrentCups(int cup_type, std::optional<int> schedule_id) {
  const auto entered = std::ranges::find(current_cups, int(CUP_TYPE::PVP_CUP), &CurrentCup::cup_type);
  if (entered == current_cups.end()) {
    current_cups.push_back({.cup_type = cup_type, .target_schedule_value = schedule_id,
                            .target_phase_id = GetTargetPhaseId(cup_type, schedule_id)});
  } else if (cup_type != int(CUP_TYPE::PVP_CUP) || schedule_id != entered->target_schedule_value) {
    entered->cup_type = cup_type;
    entered->target_schedule_value = schedule_id;
    entered->target_phase_id = GetTargetPhaseId(cup_type, schedule_id);
  }
}
// Removes at most one entry, the last that matches both values; two absent schedule ids count as
// equal. Testing i before lowering it lets the unsigned index stop at 0 without wrapping round.
void PossibilityCupInfo::CancelCurrentCups(int cup_type, std::optional<int> schedule_id) {
  for (size_t i = current_cups.size(); i-- > 0;) {
    if (current_cups[i].cup_type != cup_type || current_cups[i].target_schedule_value != schedule_id) continue;
    current_cups.erase(current_cups.begin() + i);
    return;
  }
}
// The pointer leads into the vector itself, so adding or erasing an entry may leave it dangling.
// Don't keep it across RegistCurrentCups or CancelCurrentCups.
template <class F> static const CurrentCup* Find(const std::vector<CurrentCup>& cups, F fits) {
  const auto found = std::ranges::find_if(cups, fits);
  return found == cups.end() ? nullptr : &*found;
}
const CurrentCup* PossibilityCupInfo::GetEntryCup(int cup_type, std::optional<int> schedule_id) const {
  return Find(current_cups, [=](auto& cup) { return cup.cup_type == cup_type && cup.target_schedule_value == schedule_id; });
}
const CurrentCup* PossibilityCupInfo::GetEntryCup(int cup_type) const {
  return Find(current_cups, [=](auto& cup) { return cup.cup_type == cup_type; });
}

CUP_STEP CupInfoAll::GetCupGrade() const {
  // The order matters: each test guards the dereference after it, and the schedule id is read
  // below only when all three hold. In all other cases the grade is IN_COUNTRY.
  const bool is_known = mCurrentResult && mCurrentResult->cup_type == int(CUP_TYPE::PVP_CUP) && mCurrentResult->target_schedule_value;
  const auto cup = is_known ? CupScheduleDataManager::Get(*mCurrentResult->target_schedule_value) : nullptr;
  return cup ? CUP_STEP(cup->world_cup_type) : CUP_STEP::IN_COUNTRY;
}

}  // namespace game
