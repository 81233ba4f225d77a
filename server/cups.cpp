#include "server/cups.h"

#include <bit>

#include "game/data/date_text.h"
#include "game/models/cup_schedules.h"
#include "server/campaigns.h"
#include "server/clocks.h"
#include "server/command.h"
#include "server/cup_prizes.h"
#include "server/draw.h"
#include "server/json_records.h"
#include "server/matches.h"
#include "server/notices.h"
#include "server/opponents.h"
#include "server/progress.h"
#include "server/regulations.h"
#include "server/rewards.h"
#include "server/rules.h"

namespace game::server {
namespace {

using Step = CUP_STEP;

template <class Row> bool IsFor(const Call& call, const Row& cup) { return IsMeant(call, cup.division_id, cup.region_group); }

}  // namespace

CupName CupName::Checked(int cup_type, int schedule) {
  const bool is_type = cup_type > 0 && cup_type <= int(CUP_TYPE::BEGINNER_CUP);
  Require(is_type && schedule > 0 && schedule < kTypes, StatusCode::CUP_SCHEDULE_NOT_FOUND, "no such cup");
  return {cup_type, schedule};
}

// ---- rounds

std::vector<CupRound> RoundsOf(const Call& call, const CupName& cup) {
  std::vector<CupRound> rounds;
  switch (CUP_TYPE{cup.cup_type}) {
    case CUP_TYPE::PVP_CUP:
      for (const CupPhaseData& phase : call.tables.All<CupPhaseData>("cup_phases"))
        if (phase.cup_schedule_id == cup.schedule) rounds.push_back(CupRound::Of(phase));
      break;
    case CUP_TYPE::BEGINNER_CUP:
      for (const BeginnerCupPhaseData& phase : call.tables.All<BeginnerCupPhaseData>("beginner_cup_phases"))
        if (phase.beginner_cup_schedule_id == cup.schedule) rounds.push_back(CupRound::Of(phase, TimeIn(call, phase.time_zone_type)));
      break;
    case CUP_TYPE::CHALLENGE_CUP:
      if (auto row = call.tables.Get<ChallengeCupScheduleData>("challenge_cup_schedules", cup.schedule)) rounds = {CupRound::Of(*row)};
      break;
    default: break;
  }
  std::ranges::sort(rounds, {}, &CupRound::number);
  return rounds;
}
bool IsOn(const Call& call, const CupRound& round) { return Holds(call, round.time_zone_type, round.start_at, round.end_at); }
static bool HasBegun(const Call& call, const CupRound& round) { return TimeText(TimeIn(call, round.time_zone_type)) >= round.start_at; }
// One that was left at half time, until it is played to its end and counted.
static bool HasLeftMatch(const Call& call, const CupName& cup) {
  const auto is_here = [&](const std::optional<Unsettled>& match) { return match && match->contest_id == cup.Key(); };
  return is_here(FindLeft(call, Contest::Cup)) || is_here(FindPlayed(call, Contest::Cup));
}
// A match that began in time may end a little later, and one that was left waits for its player.
constexpr int kStoppageTime = 900;
static bool IsPast(const Call& call, const CupName& cup, const CupRound& round) {
  const int64_t now = TimeIn(call, round.time_zone_type);
  if (HasLeftMatch(call, cup)) return false;
  return TimeText(IsPlaying(call, Contest::Cup, cup.Key()) ? now - kStoppageTime : now) > round.end_at;
}

const CupRound& PresentRound(const std::vector<CupRound>& rounds, const Cup& cup) {
  Require(cup.round > 0 && !cup.rivals.empty(), StatusCode::CUP_NOT_OPEN, "no round has begun for the club");
  const CupRound& round = rounds.at(cup.round - 1);
  Require(!cup.place && cup.day < round.max_games, StatusCode::CUP_GAMES_OVER, "all matches are over");
  return round;
}

// ---- a group

int PowerOf(const Call& call) {
  const RulesPtr rules = RulesOf(call.state);
  auto squad = SquadRecords(call);
  int power = 0;
  for (const TeamData& deck : DeckRecords(call)) {
    if (!deck.main_deck_flag) continue;
    for (int place = 0; place < TeamDefine::FIELD_PLAYER_NUM + 1; ++place) {
      const auto& slot = deck.*kDeckSlots[place];
      const auto footballer = std::ranges::find_if(squad, [&](auto& each) { return slot && each.OwnedFootballerInfo() == *slot; });
      if (footballer == squad.end()) continue;
      footballer->AfterSetup(rules->Growth());
      power += footballer->GetTotal();
    }
  }
  return power;
}
// From a little weaker than the club to a little stronger; each round brings better ones.
static std::vector<int> DrawPowers(int own, int round, int count) {
  constexpr float kWeakest = 0.84f, kSpread = 0.14f, kPerRound = 0.03f;
  std::vector<int> powers;
  for (int i = 0; i < count; ++i)
    powers.push_back(int(own * (kWeakest + kPerRound * float(round - 1) + kSpread * float(i + 1) / float(count))));
  return powers;
}
struct ClubOfCountry {
  int id = 0, nationality_id = 0;
  FIELDS(id, nationality_id)
};
std::vector<int> DrawRivals(const Call& call, bool is_in_country, int count) {
  const int64_t country = call.db.Number("SELECT nationality_id FROM users WHERE id = ?", call.user);
  std::vector<ClubOfCountry> clubs;
  for (const ClubOfCountry& club : call.tables.All<ClubOfCountry>("npc_clubs")) clubs.push_back(club);
  Shuffle(clubs);
  if (is_in_country) std::ranges::stable_partition(clubs, [=](auto& club) { return club.nationality_id == country; });
  std::vector<int> rivals;
  for (int i = 0; i < count; ++i) rivals.push_back(clubs.at(i).id);
  return rivals;
}
std::shared_ptr<Team> MakeRival(State& state, const Cup& cup, int rival) {
  return MakeRival(state.tables, RulesOf(state), cup.rivals.at(rival), {.club_power = cup.powers.at(rival)});
}

static std::optional<int>& Figure(Cup& cup, CupResult::Figure CupResult::Phase::*figure) {
  return cup.result.*(CupResult::Of(cup.round).*figure);
}
static void TellStanding(Cup& cup) {
  using Phase = CupResult::Phase;
  const GroupTable ranked = Ranked(cup.table);
  const LeagueRanking& own = OwnRow(ranked);
  Figure(cup, &Phase::point) = own.point, Figure(cup, &Phase::goal_diff) = own.goal_diff;
  Figure(cup, &Phase::win) = own.win, Figure(cup, &Phase::lose) = own.lose, Figure(cup, &Phase::draw) = own.draw;
  Figure(cup, &Phase::ranking) = own.ranking;
}
static void Begin(const Call& call, Cup& cup, const CupRound& round) {
  const auto row = cup.result.cup_type == int(CUP_TYPE::PVP_CUP) ? call.tables.Get<CupScheduleData>("cup_schedules", cup.Name().schedule) : nullptr;
  const int rivals = std::max(round.clubs - 1, 1);
  cup.round = round.number, cup.day = 0;
  cup.result.target_phase_id = round.id;
  cup.rivals = DrawRivals(call, row && row->IsInCountry(), rivals);
  cup.powers = DrawPowers(PowerOf(call), round.number, rivals);
  cup.table = {RowOf(LeagueRanking::USER, ReadOtherUser(call, call.user))};
  for (int rival : cup.rivals) cup.table.push_back(RowOf(LeagueRanking::NPC, ReadRival(call, rival)));
  TellStanding(cup);
  Figure(cup, &CupResult::Phase::result_viewed) = 0;
}

// ---- the end of a round

// Among all clubs of the cup: those of later rounds are before it.
static int PlaceAmongAll(const std::vector<CupRound>& rounds, int number, int ranking) {
  if (number == int(rounds.size())) return ranking;
  int going_on = rounds.back().clubs, groups = 1;
  for (int i = int(rounds.size()) - 2; i >= number - 1; --i) {
    groups = going_on / std::max(rounds[i].upper_user_count, 1);
    if (i > number - 1) going_on = groups * rounds[i].clubs;
  }
  return going_on + groups * (ranking - rounds[number - 1].upper_user_count - 1) + 1;
}
// Beyond the country everybody plays all rounds, and moves up or down between them.
static bool IsKnockedOut(const Call& call, const Cup& cup, const CupRound& round, int ranking) {
  if (cup.result.cup_type != int(CUP_TYPE::PVP_CUP)) return ranking > round.upper_user_count;
  return call.tables.Get<CupScheduleData>("cup_schedules", cup.Name().schedule)->IsInCountry() && ranking > round.upper_user_count;
}
static void Regrade(const Call& call, Cup& cup, int ranking) {
  const auto phase = call.tables.Get<CupPhaseData>("cup_phases", *cup.result.target_phase_id);
  int& grade = cup.result.target_rank_group;
  if (phase && grade) grade = call.tables.Get<CupScheduleData>("cup_schedules", cup.Name().schedule)->GradeAfter(*phase, grade, ranking);
}
static void EndRound(const Call& call, Cup& cup, const std::vector<CupRound>& rounds) {
  const CupRound& round = rounds.at(cup.round - 1);
  const int ranking = cup.result.GetRanking(cup.round);
  const bool is_last = cup.round == int(rounds.size());
  if (is_last || IsKnockedOut(call, cup, round, ranking)) cup.place = PlaceAmongAll(rounds, cup.round, ranking);
  else Regrade(call, cup, ranking);
}

std::vector<RivalScore> PlayOthers(Call& call, const CupName& name) {
  const Cup cup = Load<Cup>(call, Progress::Cup, name.Key());
  std::vector<RivalScore> others;
  if (cup.rivals.empty()) return others;
  call.Aside([&] {
    others = PlayOthers(int(cup.rivals.size()), cup.day, [&](int rival) { return MakeRival(call.state, cup, rival); });
  });
  return others;
}
static void CountDay(Cup& cup, OwnScore own, const std::vector<RivalScore>& others) {
  CountDay(cup.table, cup.day, own, others);
  ++cup.day;
  TellStanding(cup);
}
std::vector<CupGift> EndDay(Call& call, Cup& cup, OwnScore own, const std::vector<RivalScore>& others) {
  CountDay(cup, own, others);
  const auto rounds = RoundsOf(call, cup.Name());
  std::vector<CupGift> given;
  GiveCampaign(call, cup, CUP_CAMPAIGN_TYPE::MATCH_COUNT, ++cup.games, given);
  if (own.goals > own.against) GiveCampaign(call, cup, CUP_CAMPAIGN_TYPE::WIN_COUNT, ++cup.wins, given);
  if (cup.day == rounds.at(cup.round - 1).max_games) {
    GiveCampaign(call, cup, CUP_CAMPAIGN_TYPE::ALL_MATCH, 1, given);
    EndRound(call, cup, rounds);
  }
  Store(call, Progress::Cup, cup.Name().Key(), cup);
  return given;
}

// ---- time passes

// Nobody has come to the rest of the round: the others play it, and win where they would have met the club.
static void PlayWithout(const Call& call, Cup& cup, const std::vector<CupRound>& rounds) {
  const auto team = [&](int rival) { return MakeRival(call.state, cup, rival); };
  while (cup.day < rounds.at(cup.round - 1).max_games)
    CountDay(cup, {0, 3}, PlayOthers(int(cup.rivals.size()), cup.day, team));
  EndRound(call, cup, rounds);
}
// Who has signed up, or played, finds a line about what went on while he wasn't there.
static void TellOfRound(const Call& call, const Cup& cup, const char* what, int round) {
  if (cup.Name().cup_type != int(CUP_TYPE::PVP_CUP) && !cup.games) return;
  Notify(call, call.user, {.type = what, .value = cup.Name().Key(), .round = round});
}
static bool BringUpToDate(const Call& call, Cup& cup, bool is_over = false) {   // true: something has changed
  const auto rounds = RoundsOf(call, cup.Name());
  const int round_before = cup.round, day_before = cup.day;
  int ended = 0;   // the last round that he hasn't come to
  for (const CupRound& round : rounds) {
    const bool is_missed = round.number == cup.round && cup.rivals.empty();
    if (cup.place || round.number < cup.round || is_missed) continue;
    if (round.number > cup.round && !is_over && !HasBegun(call, round)) break;
    if (round.number > cup.round) Begin(call, cup, round);
    if (cup.day >= round.max_games) continue;
    if (!is_over && !IsPast(call, cup.Name(), round)) break;
    PlayWithout(call, cup, rounds);
    ended = round.id;
  }
  if (ended) TellOfRound(call, cup, "NOTICE_TYPE_CUP_RESULT", ended);
  if (cup.round > round_before && !cup.day) TellOfRound(call, cup, "NOTICE_TYPE_CUP_START", *cup.result.target_phase_id);
  return cup.round != round_before || cup.day != day_before;
}

// ---- entries

static std::string EndOf(const Call& call, const std::vector<CupRound>& rounds) {
  const CupRound& last = rounds.back();
  return TimeText(MomentOf(call, last.time_zone_type, ParseDateTime(last.end_at).value_or(0)) + kStoppageTime);
}
// Who comes late begins with the round that is on, or with the next one.
static Cup MakeCup(const Call& call, const CupName& name) {
  const auto rounds = RoundsOf(call, name);
  Require(!rounds.empty(), StatusCode::CUP_SCHEDULE_NOT_FOUND, "no such cup");
  Cup cup{.result = {.cup_type = name.cup_type, .target_schedule_value = name.schedule, .target_phase_id = rounds[0].id},
          .ends_at = EndOf(call, rounds)};
  while (cup.round < int(rounds.size()) && IsPast(call, name, rounds[cup.round])) ++cup.round;
  return cup;
}

static std::optional<Cup> Find(const Call& call, const CupName& name) {
  Cup cup = Load<Cup>(call, Progress::Cup, name.Key());
  return cup.result.cup_type ? std::optional(std::move(cup)) : std::nullopt;
}
static std::optional<Cup> FindStepBefore(const Call& call, const CupScheduleData& row) {
  for (const CupScheduleData& before : call.tables.All<CupScheduleData>("cup_schedules"))
    if (before.world_cup_group == row.world_cup_group && before.world_cup_type == row.world_cup_type - 1)
      return Find(call, {int(CUP_TYPE::PVP_CUP), before.id});
  return {};
}
// By what it has reached on the step before, also when it comes late: then others begin at the lowest. 0: it may not enter.
static int FirstGrade(const Call& call, const CupScheduleData& row, bool is_halfway) {
  if (row.IsInCountry()) return 0;
  const auto cup = FindStepBefore(call, row);
  if (!cup || !cup->place) return is_halfway ? row.LowestGrade() : 0;
  const bool is_world = row.world_cup_type == int(Step::WORLD);
  const int grade = is_world ? cup->result.target_rank_group + (cup->place > 4) : std::bit_width(unsigned(cup->place - 1)) + 1;
  return std::min(grade, row.LowestGrade());
}
static bool IsEntry(const Call& call, const CupScheduleData& row) { return Holds(call, row.time_zone_type, row.entry_start_at, row.entry_end_at); }
static bool IsMiddleEntry(const Call& call, const CupScheduleData& row) {
  return !row.IsInCountry() && Holds(call, row.time_zone_type, row.middle_entry_start_at, row.middle_entry_end_at);
}
// Beyond the country, the first hours are for those who have come through the step before; then everybody may enter.
static bool IsForOthers(const Call& call, const CupScheduleData& row) {
  return !row.IsInCountry() && IsEntry(call, row) && !Find(call, {int(CUP_TYPE::PVP_CUP), row.id}) && !FirstGrade(call, row, false);
}
static StatusCode WhyNotEnter(const Call& call, const CupScheduleData& row) {   // SUCCESS: it may
  const bool is_halfway = IsMiddleEntry(call, row);
  if (!IsEntry(call, row) && !is_halfway) return StatusCode::CUP_ENTRY_OUT_OF_PERIOD;
  if (!IsLevelAllowed(call, row.regulation_id)) return StatusCode::CUP_REGULATION_VIOLATION;
  const bool has_come_through = row.IsInCountry() || FirstGrade(call, row, is_halfway) > 0;   // the step before
  return has_come_through ? StatusCode::SUCCESS : StatusCode::CUP_USER_NOT_JOINED;
}
std::vector<CupGift> EnterCup(Call& call, const CupName& name) {
  if (Find(call, name)) return {};
  const auto row = name.cup_type == int(CUP_TYPE::PVP_CUP) ? call.tables.Get<CupScheduleData>("cup_schedules", name.schedule) : nullptr;
  Require(row && IsFor(call, *row), StatusCode::CUP_SCHEDULE_NOT_FOUND, "no such cup");
  const StatusCode why_not = WhyNotEnter(call, *row);
  Require(why_not == StatusCode::SUCCESS, why_not, "the club can't enter now");
  Cup cup = MakeCup(call, name);
  cup.is_halfway = IsMiddleEntry(call, *row);
  cup.result.target_rank_group = FirstGrade(call, *row, cup.is_halfway);
  const bool is_back = Load<Cup>(call, Progress::Cup, name.Key()).is_left;
  Store(call, Progress::Cup, name.Key(), cup);
  std::vector<CupGift> given;
  if (!is_back) GiveCampaign(call, cup, CUP_CAMPAIGN_TYPE::ENTRY, 1, given);
  return given;
}
void LeaveCup(Call& call, const CupName& name) {
  const Cup cup = ReadCup(call, name);
  Require(!cup.round, StatusCode::CUP_ENTRY_OUT_OF_PERIOD, "it has begun");
  Store(call, Progress::Cup, name.Key(), Cup{.is_left = true});
}

static bool IsOver(const Call& call, const Cup& cup) { return cup.ends_at < TimeText(call.now); }
// Yesterday's makes room for today's. Prizes that nobody has fetched come by post. False: it isn't yesterday's.
static bool ClearAwayYesterdays(Call& call, Cup& cup) {
  if (cup.Name().cup_type != int(CUP_TYPE::BEGINNER_CUP) || !IsOver(call, cup) || HasLeftMatch(call, cup.Name())) return false;
  if (cup.games) BringUpToDate(call, cup, true);
  SendPrizes(call, cup);
  Forget(call, Progress::Cup, cup.Name().Key());
  return true;
}
// Whoever needs no entry takes part from his first match on: a round that ends before leaves him free for the next.
static bool HasOnlyLooked(const Call& call, const Cup& cup) {
  if (cup.Name().cup_type == int(CUP_TYPE::PVP_CUP) || cup.games || cup.rivals.empty()) return false;
  return IsPast(call, cup.Name(), RoundsOf(call, cup.Name()).at(cup.round - 1));
}
Cup ReadCup(Call& call, const CupName& name) {
  auto found = Find(call, name);
  Require(!found || !RoundsOf(call, name).empty(), StatusCode::CUP_SCHEDULE_NOT_FOUND, "the tables no longer have it");
  if (found && (ClearAwayYesterdays(call, *found) || HasOnlyLooked(call, *found))) found.reset();
  Require(found || name.cup_type != int(CUP_TYPE::PVP_CUP), StatusCode::CUP_USER_NOT_JOINED, "the club isn't in it");
  Cup cup = found ? *found : MakeCup(call, name);
  if (BringUpToDate(call, cup) || !found) Store(call, Progress::Cup, name.Key(), cup);
  return cup;
}

// ---- all of them

template <class Row> static std::optional<CupName> FirstOpen(const Call& call, CUP_TYPE type, const char* table) {
  for (const Row& row : call.tables.All<Row>(table))
    if (IsFor(call, row) && Holds(call, row.time_zone_type, row.start_at, row.end_at)) return CupName{int(type), row.id};
  return {};
}
std::vector<CupName> FindCups(const Call& call) {
  std::array<std::string, 4> now;   // by each zone's clock
  for (size_t zone = 0; zone < now.size(); ++zone) now[zone] = TimeText(TimeIn(call, GameTime::TimeZoneType(zone)));
  std::set<int> unfinished;
  for (const CupPhaseData& phase : call.tables.All<CupPhaseData>("cup_phases"))
    if (now.at(size_t(phase.time_zone_type)) <= phase.end_at) unfinished.insert(phase.cup_schedule_id);
  std::vector<CupName> cups;
  for (const CupScheduleData& row : call.tables.All<CupScheduleData>("cup_schedules"))
    if (unfinished.contains(row.id) && row.entry_start_at <= now.at(size_t(row.time_zone_type)) && IsFor(call, row) && !IsForOthers(call, row))
      cups.push_back({int(CUP_TYPE::PVP_CUP), row.id});
  if (auto challenge = FirstOpen<ChallengeCupScheduleData>(call, CUP_TYPE::CHALLENGE_CUP, "challenge_cup_schedules")) cups.push_back(*challenge);
  if (auto daily = FirstOpen<BeginnerCupScheduleData>(call, CUP_TYPE::BEGINNER_CUP, "beginner_cup_schedules")) cups.push_back(*daily);
  return cups;
}
std::vector<CupName> FindNextSteps(const Call& call) {
  std::vector<CupName> cups;
  for (const CupScheduleData& row : call.tables.All<CupScheduleData>("cup_schedules"))
    if (!row.IsInCountry() && TimeText(TimeIn(call, row.time_zone_type)) < row.entry_start_at && IsFor(call, row) && FindStepBefore(call, row))
      cups.push_back({int(CUP_TYPE::PVP_CUP), row.id});
  return cups;
}
int FirstGradeIn(const Call& call, const CupName& name) {
  const auto row = name.cup_type == int(CUP_TYPE::PVP_CUP) ? call.tables.Get<CupScheduleData>("cup_schedules", name.schedule) : nullptr;
  return row ? FirstGrade(call, *row, false) : 0;
}
std::vector<Cup> EnteredCups(Call& call) {
  std::vector<Cup> cups;
  for (auto& [key, stored] : LoadAll<Cup>(call, Progress::Cup)) {
    if (stored.place && IsOver(call, stored) && !WaitsForItsPlayer(call, stored)) continue;   // most, after some years
    const bool is_known = stored.result.cup_type && !RoundsOf(call, CupName::Of(key)).empty();   // tables change
    if (!is_known || ClearAwayYesterdays(call, stored)) continue;
    const Cup cup = ReadCup(call, CupName::Of(key));
    if (!IsOver(call, cup) || WaitsForItsPlayer(call, cup)) cups.push_back(cup);
  }
  return cups;
}

// Also of cups that are over by now.
static void TellOfPrizes(const Call& call, UserBadges& badges) {
  for (auto& [key, cup] : LoadAll<Cup>(call, Progress::Cup)) {
    if (!cup.result.cup_type || !WaitsForItsPlayer(call, cup)) continue;
    switch (const CupName name = cup.Name(); CUP_TYPE{name.cup_type}) {
      case CUP_TYPE::CHALLENGE_CUP: badges.is_challenge_cup_award = 1; break;
      case CUP_TYPE::BEGINNER_CUP: badges.is_beginner_cup_award = 1; break;
      default: {
        const bool has_rules = call.tables.Get<CupScheduleData>("cup_schedules", name.schedule)->regulation_id != 0;
        (has_rules ? badges.is_regulation_cup_award : badges.is_cup_award) = 1;
      }
    }
  }
}
// Once for each cup, if there are cups for the club yet.
static void TellOfEntry(const Call& call, const CupName& name) {
  constexpr int kCups = 6;   // among the parts of the game that open one after the other
  constexpr std::string_view kEntry = "NOTICE_TYPE_CUP_ENTRY";
  const bool is_open = call.db.Number("SELECT content_status FROM users WHERE id = ?", call.user) >= kCups;
  const bool is_told = call.db.Number("SELECT count(*) FROM notices WHERE user_id = ? AND notice_type = ? AND notice_value1 = ?",
                                      call.user, call.tables.Constant(kEntry), name.Key()) > 0;
  if (is_open && !is_told) Notify(call, call.user, {.type = kEntry, .value = name.Key()});
}
void TellOfCups(Call& call, UserBadges& badges) {
  EnteredCups(call);   // rounds end also when their player doesn't come
  TellOfPrizes(call, badges);
  for (const CupName& name : FindCups(call)) {
    switch (CUP_TYPE{name.cup_type}) {
      case CUP_TYPE::CHALLENGE_CUP: badges.is_challenge_cup_open = 1; break;
      case CUP_TYPE::BEGINNER_CUP: badges.is_beginner_cup_open = 1; break;
      default: {
        const auto row = call.tables.Get<CupScheduleData>("cup_schedules", name.schedule);
        const bool can_enter = !Find(call, name) && WhyNotEnter(call, *row) == StatusCode::SUCCESS;   // else there is nothing to do for the player
        (row->regulation_id ? badges.is_regulation_cup_entry_open : badges.is_cup_entry_open) |= can_enter;
        if (can_enter) TellOfEntry(call, name);
        (row->regulation_id ? badges.is_regulation_cup_open : badges.is_cup_open) |= !IsEntry(call, *row);
      }
    }
  }
}

}  // namespace game::server
