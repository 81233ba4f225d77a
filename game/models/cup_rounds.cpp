/*
 * Turns rows of three differently shaped cup tables into one CupRound, so that callers need not
 * know the kind of cup. Each Of takes the shared columns through Common, then adds what differs:
 * values picked from JSON by rank group, or a daily window worked out as dates. All collects the
 * rounds of a schedule in order of their number, and the other methods derive moments and display
 * names from a round filled this way.
 */
#include "game/models/cup_rounds.h"

#include <algorithm>

#include "game/data/record_list.h"
#include "game/data/tables/region_tables.h"
#include "game/features.h"
#include "game/models/cup_schedules.h"

namespace game {
namespace {

struct GroupSize {
  int rank_group = 0, group_user_count = 0;
  FIELDS(rank_group, group_user_count)
};
struct GroupAward {
  int rank_group = 0, cup_phase_award_group = 0;
  FIELDS(rank_group, cup_phase_award_group)
};
// That of the rank group, or of the first one.
template <class T> int Choose(const std::string& json, int rank_group, int T::*value) {
  const auto all = ReadRecords<T>(json);
  // A rank group that isn't listed takes the first record: with groups 1 and 2 listed, the default
  // 0 of CupRound::Of gets the value of group 1. An empty list gives 0.
  const auto found = std::ranges::find(all, rank_group, &T::rank_group);
  return all.empty() ? 0 : (found == all.end() ? all.front() : *found).*value;
}

// Fits any row type with these column names. Fields not set here keep their defaults, which is why
// a challenge has number 1.
template <class Row> CupRound Common(const Row& row) {
  return {.id = row.id, .name = row.name, .max_games = row.max_games, .match_point_cost = row.match_point_cost,
          .stadium_type = row.stadium_type, .award_win_exp = row.award_win_footballer_exp,
          .award_lose_exp = row.award_lose_footballer_exp, .award_draw_exp = row.award_draw_footballer_exp,
          .time_zone_type = row.time_zone_type};
}

constexpr std::string_view kPart = "$phase_name";

}  // namespace

CupRound CupRound::Of(const CupPhaseData& phase, int rank_group) {
  CupRound round = Common(phase);
  round.number = phase.phase_number;
  round.clubs = Choose(phase.group_user_counts, rank_group, &GroupSize::group_user_count);
  round.upper_user_count = phase.upper_user_count;
  round.award_group = Choose(phase.cup_phase_award_groups, rank_group, &GroupAward::cup_phase_award_group);
  round.start_at = phase.start_at, round.end_at = phase.end_at;
  return round;
}
CupRound CupRound::Of(const ChallengeCupScheduleData& cup) {
  CupRound round = Common(cup);
  round.clubs = cup.group_user_count;
  round.award_group = cup.challenge_cup_award_group;
  round.start_at = cup.start_at, round.end_at = cup.end_at;
  return round;
}
CupRound CupRound::Of(const BeginnerCupPhaseData& phase, int64_t now) {
  CupRound round = Common(phase);
  round.number = phase.phase_number;
  round.clubs = phase.group_user_count;
  round.upper_user_count = phase.upper_user_count;
  round.award_group = phase.beginner_cup_phase_award_group;
  // The row has times of day, while IsOn and the moments need dated texts, so the window around
  // `now` is written out here.
  phase.GetBeginnerCupStartEndTime(now, round.start_at, round.end_at);
  return round;
}

static std::vector<CupRound> RoundsOfCup(int schedule_id) {
  std::vector<CupRound> rounds;
  // Counting stops at the first number without a row, so phases 1, 2 and 4 would give two rounds.
  for (int number = 1; auto phase = CupPhaseDataManager::GetData(schedule_id, number); ++number)
    rounds.push_back(CupRound::Of(*phase));
  return rounds;
}
static std::vector<CupRound> RoundsOfDay(int schedule_id) {
  std::vector<CupRound> rounds;
  // The clock is read anew for each phase, because each row names its own time zone and `now` must
  // be by that zone.
  for (int number = 1; auto phase = BeginnerCupPhaseDataManager::GetData(schedule_id, number); ++number)
    rounds.push_back(CupRound::Of(*phase, int64_t(GameTime::GetTimeZoneTypeTime(phase->time_zone_type))));
  return rounds;
}
std::vector<CupRound> CupRound::All(CUP_TYPE type, int schedule_id) {
  if (type == CUP_TYPE::PVP_CUP) return RoundsOfCup(schedule_id);
  if (type == CUP_TYPE::BEGINNER_CUP) return RoundsOfDay(schedule_id);
  // A challenge is a single round. An unknown id, or a type not handled here, gives an empty list.
  const auto challenge = type == CUP_TYPE::CHALLENGE_CUP ? ChallengeCupScheduleDataManager::Get(schedule_id) : nullptr;
  return challenge ? std::vector{Of(*challenge)} : std::vector<CupRound>();
}

// A text that yields no moment gives 0.
double CupRound::StartTime() const { return GameTime::MomentOf(time_zone_type, start_at).value_or(0); }
double CupRound::EndTime() const { return GameTime::MomentOf(time_zone_type, end_at).value_or(0); }

std::string CupRound::GetPhaseName(std::string name, int phase_number) {
  const int hometown = ask::session.hometown();
  // Without a hometown the name is returned with its placeholder intact; with one but no matching
  // phase row, the placeholder is replaced by nothing.
  const size_t at = hometown ? name.find(kPart) : name.npos;
  if (at == name.npos) return name;
  const auto part = PhasesDataManager::Get(PhaseGroupsDataManager::GetPhaseId(phase_number, hometown));
  return name.replace(at, kPart.size(), part ? part->name : "");
}
std::string CupRound::GetShortName() const {
  if (!name.starts_with(kPart)) return name;
  std::string own = name.substr(kPart.size());
  // The separator must go before the capital is set: "$phase_name, first round" becomes ", first
  // round", then "first round", then "First round". Just the letters a to z are raised, so names
  // that begin with other characters stay as they are.
  for (std::string_view between : {", ", "・"}) if (own.starts_with(between)) own.erase(0, between.size());
  if (!own.empty() && own[0] >= 'a' && own[0] <= 'z') own[0] += 'A' - 'a';
  return own;
}

}  // namespace game
