// Cups in the older way: which there are, the entry, a round's group, and its matches.
#include "game/models/cup_schedules.h"
#include "proto/team.pb.h"
#include "server/clubs.h"
#include "server/command.h"
#include "server/cup_prizes.h"
#include "server/decks.h"
#include "server/draw.h"
#include "server/json_records.h"
#include "server/opponents.h"
#include "server/played_halves.h"
#include "server/progress.h"
#include "server/regulations.h"
#include "server/rules.h"
#include "server/sides.h"
#include "server/untold.h"

namespace game::server {
namespace {

struct WhichCup {
  int cup_type = 0, target_schedule_value = 0, limit = 5;
  FIELDS(cup_type, target_schedule_value, limit)
  CupName Name() const { return CupName::Checked(cup_type, target_schedule_value); }
};

int RegulationOf(const Call& call, const CupName& cup) {
  const auto row = cup.cup_type == int(CUP_TYPE::PVP_CUP) ? call.tables.Get<CupScheduleData>("cup_schedules", cup.schedule) : nullptr;
  return row ? row->regulation_id : 0;
}

// ---- which there are

struct Possible {
  std::vector<CurrentCup> current_cups;
  std::vector<FirstGrade> first_grades;
  std::vector<int> cup_schedule_ids, regulation_cup_schedule_ids;
  std::optional<int> challenge_cup_schedule_id, beginner_cup_schedule_id;
  std::vector<CupGift> get_campaign_items;
  std::vector<int> cup_all_play_campaign_award_world_cup_groups;
  FIELDS(current_cups, first_grades, cup_schedule_ids, regulation_cup_schedule_ids, challenge_cup_schedule_id,
         beginner_cup_schedule_id, get_campaign_items, cup_all_play_campaign_award_world_cup_groups)
};
CurrentCup::STATUS StatusOf(const Call& call, const Cup& cup) {
  if (cup.place) return CurrentCup::STATUS::ALREADY;
  const auto rounds = RoundsOf(call, cup.Name());
  const bool can_play = cup.round && !cup.rivals.empty() && cup.day < rounds.at(cup.round - 1).max_games;
  return can_play ? CurrentCup::STATUS::READY : CurrentCup::STATUS::CALCULATE;
}
void EndLeftMatch(Call& call);
void GetPossibilityCup(Call& call, const Nothing&, Possible& reply) {
  EndLeftMatch(call);
  reply.get_campaign_items = UntoldGifts(call);
  for (const Cup& cup : EnteredCups(call))
    reply.current_cups.push_back({.cup_type = *cup.result.cup_type, .target_schedule_value = cup.result.target_schedule_value,
                                  .target_phase_id = cup.result.target_phase_id, .rank_group = cup.result.target_rank_group,
                                  .is_halfway = cup.is_halfway, .status = int(StatusOf(call, cup))});
  std::vector<CupName> cups = FindCups(call);
  for (const CupName& next : FindNextSteps(call)) cups.push_back(next);
  for (const CupName& name : cups) {
    if (const int grade = FirstGradeIn(call, name)) reply.first_grades.push_back({name.schedule, grade});
    if (name.cup_type == int(CUP_TYPE::CHALLENGE_CUP)) reply.challenge_cup_schedule_id = name.schedule;
    else if (name.cup_type == int(CUP_TYPE::BEGINNER_CUP)) reply.beginner_cup_schedule_id = name.schedule;
    else (RegulationOf(call, name) ? reply.regulation_cup_schedule_ids : reply.cup_schedule_ids).push_back(name.schedule);
  }
}

struct Entered {
  std::vector<CupGift> get_campaign_items;
  FIELDS(get_campaign_items)
};
void SaveEntryCup(Call& call, const WhichCup& ask, Entered& reply) { reply.get_campaign_items = EnterCup(call, ask.Name()); }
void CancelCupEntry(Call& call, const WhichCup& ask, ClubRecords& reply) {
  LeaveCup(call, ask.Name());
  reply.Fill(call);
}

// ---- how the club stands

struct Standing {
  std::optional<CupResult> current_cup_result;
  FIELDS(current_cup_result)
};
void GetCupInfo(Call& call, const WhichCup& ask, Standing& reply) {
  reply.current_cup_result = ReadCup(call, ask.Name()).result;
}
struct Results {
  std::vector<CupResult> cup_results;
  FIELDS(cup_results)
};
void GetUserCupResults(Call& call, const Nothing&, Results& reply) {
  for (auto& [key, cup] : LoadAll<Cup>(call, Progress::Cup)) if (cup.result.cup_type) reply.cup_results.push_back(cup.result);
}

OtherResult ToResult(const LeagueRanking& row) { return {row.ranking, row.win, row.draw, row.lose, row.goal_diff}; }
struct Table {
  std::optional<CupResult> cup_result;
  std::vector<CupRanking> cup_rankings;
  int ranking_total_page = 1, page = 1, is_own_rank = 1;
  std::vector<AwardItem> result_awards;   // that he gets once he has seen how rounds have ended
  FIELDS(cup_result, cup_rankings, ranking_total_page, page, is_own_rank, result_awards)
};
void GetCupRankUsers(Call& call, const WhichCup& ask, Table& reply) {
  const Cup cup = ReadCup(call, ask.Name());
  reply.cup_result = cup.result;
  reply.result_awards = WaitingPrizes(call, cup);
  for (const LeagueRanking& row : Ranked(cup.table)) {
    const bool is_own = row.opponent_type == LeagueRanking::USER;
    reply.cup_rankings.push_back({row.ranking, is_own ? ReadOtherUser(call, call.user) : ReadRival(call, row.opponent_id), ToResult(row)});
  }
}

struct SeenCup : WhichCup {
  std::vector<int> gifts;   // or these alone: what cups have brought besides
  FIELDS_AFTER(WhichCup, gifts)
};
struct Seen : Standing {
  std::vector<AwardItem> result_awards;
  FIELDS_AFTER(Standing, result_awards)
};
void SaveCupResultViewed(Call& call, const SeenCup& ask, Seen& reply) {
  if (!ask.gifts.empty()) return ForgetUntold(call, ask.gifts);
  Cup cup = ReadCup(call, ask.Name());
  reply.result_awards = TakePrizes(call, cup);
  reply.current_cup_result = cup.result;
}

// ---- before a match

struct Draw {
  std::optional<Opponent> opponent;
  std::optional<OtherResult> other_result;
  std::string transaction_key;
  int club_power = 0;   // how strong a club of the tables is to be
  FIELDS(opponent, other_result, transaction_key, club_power)
};
void GetCupMatchOpponent(Call& call, const WhichCup& ask, Draw& reply) {
  EndLeftMatch(call);
  CallOff(call, Contest::Cup);   // one that never began may still hold up a round
  const Cup cup = ReadCup(call, ask.Name());
  const auto rounds = RoundsOf(call, cup.Name());
  const CupRound& round = PresentRound(rounds, cup);
  Require(IsOn(call, round), StatusCode::CUP_NOT_OPEN, "its time is over");
  const int rival = cup.rivals.at(cup.Rival());
  reply.opponent = OpponentOfTables(call, rival);
  reply.club_power = cup.powers.at(cup.Rival());
  const GroupTable ranked = Ranked(cup.table);
  reply.other_result = ToResult(*std::ranges::find_if(ranked, [=](auto& row) { return row.opponent_type == LeagueRanking::NPC && row.opponent_id == rival; }));
  reply.transaction_key = Arrange(call, {Contest::Cup, cup.Name().Key(), ClubOfTables, rival});
}

struct Helping {
  std::vector<LentFootballer> helpers;
  FIELDS(helpers)
};
// Each time, whoever comes first from some number on: nobody reads all clubs for a few.
std::set<int> DrawPlayers(const Call& call, size_t count) {
  const auto first_from = [&](int64_t number) {
    return static_cast<int>(call.db.Number("SELECT id FROM users WHERE id >= ? AND id != ? AND club_name != '' "
                                           "ORDER BY id LIMIT 1", number, call.user));
  };
  const auto first = static_cast<int>(call.db.Number("SELECT min(id) FROM users"));
  const auto last = static_cast<int>(call.db.Number("SELECT max(id) FROM users"));
  std::set<int> clubs;
  for (size_t i = 0; i < 4 * count && clubs.size() < count; ++i) {
    const int drawn = first_from(GameRandom().RandomInt(first, last + 1)), club = drawn ? drawn : first_from(0);
    if (club) clubs.insert(club);
  }
  return clubs;
}
void GetCupHelpers(Call& call, const WhichCup& ask, Helping& reply) {
  for (int club : DrawPlayers(call, std::clamp(ask.limit, 0, 20)))
    if (auto lent = LentBy(call, club)) reply.helpers.push_back(std::move(*lent));
}

// ---- matches

// False: the reply tells why the cup refuses the deck.
bool CheckRules(Call& call, const Told& half, const CupName& cup, std::vector<RegulationCheck>& broken) {
  constexpr int kEleven = 11;   // where the half was played here, all others are known to be lent
  const int lent = half.is_played_here ? kEleven : static_cast<int>(std::max(half.use_friend_ids.size(), half.helpers.size()));
  broken = BrokenRules(call, RegulationOf(call, cup), half.deck, half.user_formation, lent);
  if (!broken.empty()) Refuse(call, StatusCode::CUP_REGULATION_VIOLATION);
  return broken.empty();
}

struct Checked {
  std::vector<RegulationCheck> regulation_check;
  FIELDS(regulation_check)
};
void StartCupMatch(Call& call, const Told& half, Checked& reply) {
  const bool is_paid = HasFirstHalf(call, Contest::Cup, half.transaction_key);
  const CupName name = CupName::Of(TellFirstHalf(call, Contest::Cup, half).contest_id);
  if (!CheckRules(call, half, name, reply.regulation_check)) return;
  const auto rounds = RoundsOf(call, name);
  const CupRound& round = PresentRound(rounds, ReadCup(call, name));
  Require(is_paid || TakeMatchPoints(call, round.match_point_cost), StatusCode::NOT_ENOUGH_MATCH_POINT, "too few match points");
}

struct Result : Standing, Checked {
  std::vector<OwnedFootballerData> user_footballers;
  std::vector<CupGift> get_campaign_items;
  std::optional<GetItem> result_drop_items;
  FIELDS(current_cup_result, regulation_check, user_footballers, get_campaign_items, result_drop_items)
};
// A match may end after its round: it counts as long as nobody has played on without the club.
Cup CupOf(Call& call, const Fixture& match) {
  Cup cup = ReadCup(call, CupName::Of(match.contest_id));
  PresentRound(RoundsOf(call, cup.Name()), cup);
  Require(cup.rivals.at(cup.Rival()) == match.opponent_id, StatusCode::INVALID_TRANSACTION_PARAM, "a match of another day");
  return cup;
}
void CountMatch(Call& call, std::string_view key, const FinalScore& score, const std::vector<RivalScore>& others, Result& reply) {
  Cup cup = CupOf(call, score.fixture);
  Settle(call, key, score);
  reply.get_campaign_items = EndDay(call, cup, {score.user_score, score.opponent_score}, others);
  reply.current_cup_result = cup.result;
  reply.user_footballers = SquadRecords(call);
}
std::vector<RivalScore> PlayOthersOf(Call& call, std::string_view key) {
  return PlayOthers(call, CupName::Of(FixtureOf(call, Contest::Cup, key).contest_id));
}
Lesson LessonOfCup(Call& call, const Fixture& match) {
  const CupName name = CupName::Of(match.contest_id);
  const auto rounds = RoundsOf(call, name);
  const CupRound& round = PresentRound(rounds, ReadCup(call, name));
  return {round.award_win_exp, round.award_lose_exp, round.award_draw_exp};
}
void SaveCupMatch(Call& call, const Told& half, Result& reply) {
  const std::string& key = half.transaction_key;
  const auto others = PlayOthersOf(call, key);
  if (!half.HasGivenUp()) {
    const Fixture match = TellWholeMatch(call, Contest::Cup, half, [&](auto& fixture) { return LessonOfCup(call, fixture); });
    if (!CheckRules(call, half, CupName::Of(match.contest_id), reply.regulation_check)) return;
  }
  CountMatch(call, key, Ready(call, Contest::Cup, key, {half.HasGivenUp()}), others, reply);
}

MakeSides SidesOf(const Call& call, const Cup& cup) {
  return [&state = call.state, cup](auto& deck) {
    return Sides{MakeSide(RulesOf(state), deck, 0), MakeRival(state, cup, cup.Rival())};
  };
}
PlayedHalf Play(Call& call, const NamedSide& side, Half half) {
  const Fixture match = FixtureOf(call, Contest::Cup, side.transaction_key);
  const Cup cup = CupOf(call, match);
  call.db.Keep();   // the next round may have begun, with the same rival
  return PlayHalf(call, match, side, half, SidesOf(call, cup), LessonOfCup(call, match));
}
void StartCupMatchServer(Call& call, const NamedSide& side, WithHalf<Checked>& reply) {
  reply.Tell(call, Play(call, side, Half::First), StartCupMatch);
}
void SaveCupMatchServer(Call& call, const NamedSide& side, WithHalf<Result>& reply) {
  reply.Tell(call, Play(call, side, Half::Second), SaveCupMatch);
}

void EndLeftMatch(Call& call) {
  const auto left = FindLeft(call, Contest::Cup);
  if (!left) return;
  const auto others = PlayOthersOf(call, left->key);
  try {
    const Cup cup = CupOf(call, FixtureOf(call, Contest::Cup, left->key));
    call.db.Keep();
    const team::UserTeamDummy deck = ReadMainSide(call);
    const auto sides = [&] { return SidesOf(call, cup)(deck); };
    if (!PlayOn(call, Contest::Cup, left->key, sides, [&](auto& match) { return LessonOfCup(call, match); })) return;
    Result untold;
    const FinalScore score = Ready(call, Contest::Cup, left->key, {});
    CountMatch(call, left->key, score, others, untold);
    TellOfLeftMatch(call, score);   // its gifts wait by themselves
  } catch (const Refusal&) {   // the others have played on without the club
    CallOff(call, Contest::Cup);
  }
  call.db.Keep();
}

struct Key {
  std::string transaction_key;
  FIELDS(transaction_key)
};
void GiveUpCupMatch(Call& call, const Key& ask, Result& reply) {
  const auto others = PlayOthersOf(call, ask.transaction_key);
  CountMatch(call, ask.transaction_key, Ready(call, Contest::Cup, ask.transaction_key, {1}), others, reply);
}

const Commands commands{
    {Command::GetPossibilityCup, GetPossibilityCup},
    {Command::SaveEntryCup, SaveEntryCup},
    {Command::CancelCupEntry, CancelCupEntry},
    {Command::GetCupInfo, GetCupInfo},
    {Command::GetUserCupResults, GetUserCupResults},
    {Command::GetCupRankUsers, GetCupRankUsers},
    {Command::SaveCupResultViewed, SaveCupResultViewed},
    {Command::GetCupMatchOpponent, GetCupMatchOpponent},
    {Command::GetCupHelpers, GetCupHelpers},
    {Command::StartCupMatch, StartCupMatch},
    {Command::StartCupMatchServer, StartCupMatchServer},
    {Command::SaveCupMatch, SaveCupMatch},
    {Command::SaveCupMatchServer, SaveCupMatchServer},
    {Command::GiveUpCupMatch, GiveUpCupMatch},
};

}  // namespace
}  // namespace game::server
