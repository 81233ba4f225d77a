// Cups in the older way. Whoever asks for an opponent in a round that is being played takes part.
#include "game/net/legacy/requests/cup_matches.h"
#include "server/clubs.h"
#include "server/command.h"
#include "server/json_records.h"
#include "server/matches.h"
#include "server/opponents.h"
#include "server/progress.h"
#include "server/regulations.h"

namespace game::server {
namespace {

struct Schedule {
  int id = 0, regulation_id = 0;
  FIELDS(id, regulation_id)
};
struct Phase {
  int id = 0, cup_schedule_id = 0, phase_number = 0, max_games = 0, match_point_cost = 0;
  int award_win_footballer_exp = 0, award_lose_footballer_exp = 0, award_draw_footballer_exp = 0;
  std::string start_at, end_at;
  FIELDS(id, cup_schedule_id, phase_number, max_games, match_point_cost, award_win_footballer_exp,
         award_lose_footballer_exp, award_draw_footballer_exp, start_at, end_at)
};

// The club's figures in one phase.
struct Figures { std::optional<int> *point, *goal_diff, *win, *lose, *draw; };
#define PHASE(n) {&cup.phase_##n##_point, &cup.phase_##n##_goal_diff, &cup.phase_##n##_win, &cup.phase_##n##_lose, \
                  &cup.phase_##n##_draw}
Figures FiguresOf(CupResult& cup, int phase) {
  const Figures all[] = {PHASE(1), PHASE(2), PHASE(3), PHASE(4)};
  return all[std::clamp(phase, 1, 4) - 1];
}
#undef PHASE

std::vector<Phase> PhasesNow(const Call& call) {
  const std::string now = TimeText(call.now);
  std::vector<Phase> playing;
  for (const Phase& phase : call.tables.All<Phase>("cup_phases"))
    if (phase.start_at <= now && now <= phase.end_at) playing.push_back(phase);
  return playing;
}
Phase PhaseOf(const Call& call, int schedule) {
  for (auto& phase : PhasesNow(call)) if (phase.cup_schedule_id == schedule) return phase;
  throw Refusal{static_cast<ResultCode>(StatusCode::CUP_SCHEDULE_NOT_FOUND), "the cup isn't played now"};
}
CupResult ReadCup(const Call& call, const Phase& phase) {
  CupResult cup = Load<CupResult>(call, Progress::Cup, phase.cup_schedule_id);
  cup.cup_type = 1;
  cup.target_schedule_value = phase.cup_schedule_id;
  cup.target_phase_id = phase.id;
  const Figures figures = FiguresOf(cup, phase.phase_number);
  for (auto* figure : {figures.point, figures.goal_diff, figures.win, figures.lose, figures.draw})
    if (!*figure) *figure = 0;
  return cup;
}

struct Possible {
  std::vector<CurrentCup> current_cups;
  std::vector<int> cup_schedule_ids, regulation_cup_schedule_ids;
  std::optional<int> challenge_cup_schedule_id, beginner_cup_schedule_id;
  std::vector<GetCampaignItem> get_campaign_items;
  std::vector<int> cup_all_play_campaign_award_world_cup_groups;
  FIELDS(current_cups, cup_schedule_ids, regulation_cup_schedule_ids, challenge_cup_schedule_id,
         beginner_cup_schedule_id, get_campaign_items, cup_all_play_campaign_award_world_cup_groups)
};
void GetPossibilityCup(Call& call, const Nothing&, Possible& reply) {
  const auto entered = LoadAll<CupResult>(call, Progress::Cup);
  for (auto& phase : PhasesNow(call)) {
    auto cup = call.tables.Get<Schedule>("cup_schedules", phase.cup_schedule_id);
    if (!cup) continue;
    (cup->regulation_id ? reply.regulation_cup_schedule_ids : reply.cup_schedule_ids).push_back(cup->id);
    if (entered.contains(cup->id))
      reply.current_cups.push_back({.cup_type = 1, .target_schedule_value = cup->id, .target_phase_id = phase.id,
                                    .status = int(CurrentCup::STATUS::READY)});
  }
}

// ---- before a match

struct WhichCup {
  int cup_type = 0, target_schedule_value = 0, limit = 5;
  FIELDS(cup_type, target_schedule_value, limit)
};
struct Standing {
  std::optional<CupResult> current_cup_result;
  FIELDS(current_cup_result)
};
void GetCupInfo(Call& call, const WhichCup& ask, Standing& reply) {
  if (LoadAll<CupResult>(call, Progress::Cup).contains(ask.target_schedule_value))
    reply.current_cup_result = Load<CupResult>(call, Progress::Cup, ask.target_schedule_value);
}

struct Draw {
  std::optional<Opponent> opponent;
  std::optional<OtherResult> other_result;
  std::string transaction_key;
  FIELDS(opponent, other_result, transaction_key)
};
void GetCupMatchOpponent(Call& call, const WhichCup& ask, Draw& reply) {
  const Phase phase = PhaseOf(call, ask.target_schedule_value);
  CupResult cup = ReadCup(call, phase);
  const Figures figures = FiguresOf(cup, phase.phase_number);
  const int played = **figures.win + **figures.lose + **figures.draw;
  Require(played < phase.max_games, StatusCode::CUP_GAMES_OVER, "all matches are over");
  Require(MatchPoints(call) >= phase.match_point_cost, StatusCode::NOT_ENOUGH_MATCH_POINT, "too few match points");
  Store(call, Progress::Cup, phase.cup_schedule_id, cup);
  const auto player = DrawPlayer(call);
  const int other = player ? *player : 1 + phase.id % 50;   // nobody else plays here: a club of the tables
  reply.opponent = player ? OpponentOfPlayer(call, other) : OpponentOfTables(call, other);
  reply.transaction_key = Arrange(call, {Contest::Cup, phase.cup_schedule_id, player ? ClubOfPlayer : ClubOfTables, other});
}

struct Helping {
  std::vector<LentFootballer> helpers;
  FIELDS(helpers)
};
void GetCupHelpers(Call& call, const WhichCup& ask, Helping& reply) {   // each club lends its most experienced
  Rows clubs = call.db.Ask("SELECT id FROM users WHERE id != ? AND club_name != '' ORDER BY random() LIMIT ?", call.user,
                           std::clamp(ask.limit, 0, 20));
  while (clubs.Next()) {
    const int club = static_cast<int>(clubs.Int());
    Opponent friendly = OpponentOfPlayer(call, club);
    if (friendly.user_footballers.empty()) continue;
    auto best = std::ranges::max_element(friendly.user_footballers, {}, &OwnedFootballerData::experience);
    reply.helpers.push_back({.other_user = friendly.other_user, .user_footballer = *best});
  }
}

// ---- matches

struct Half : Told {
  PlayedDeck deck;
  template <class Into> void EachField(Into& each) { Told::EachField(each), deck.EachField(each); }
};
// False: the reply tells why the cup refuses the deck.
bool IsAllowed(Call& call, const Half& half, int schedule, std::vector<RegulationCheck>& broken) {
  const int regulation = call.tables.Get<Schedule>("cup_schedules", schedule)->regulation_id;
  broken = BrokenRules(call, regulation, half.deck, half.user_formation);
  if (!broken.empty()) Refuse(call, StatusCode::CUP_REGULATION_VIOLATION);
  return broken.empty();
}

struct Checked {
  std::vector<RegulationCheck> regulation_check;
  FIELDS(regulation_check)
};
void StartCupMatch(Call& call, const Half& half, Checked& reply) {
  const Fixture match = TellFirstHalf(call, Contest::Cup, half);
  if (!IsAllowed(call, half, match.contest_id, reply.regulation_check)) return;
  Require(TakeMatchPoints(call, PhaseOf(call, match.contest_id).match_point_cost), StatusCode::NOT_ENOUGH_MATCH_POINT,
          "too few match points");
}

struct Result : Standing, Checked {
  std::vector<OwnedFootballerData> user_footballers;
  std::vector<GetCampaignItem> get_campaign_items;
  std::optional<GetItem> result_drop_items;
  FIELDS(current_cup_result, regulation_check, user_footballers, get_campaign_items, result_drop_items)
};
void CountMatch(Call& call, std::string_view key, const FinalScore& score, Result& reply) {
  Settle(call, key, score);
  const Phase phase = PhaseOf(call, score.fixture.contest_id);
  CupResult cup = ReadCup(call, phase);
  const Figures figures = FiguresOf(cup, phase.phase_number);
  const int sign = score.Sign();
  **figures.point += sign > 0 ? 3 : sign == 0;
  **figures.goal_diff += score.user_score - score.opponent_score;
  ++**(sign > 0 ? figures.win : sign < 0 ? figures.lose : figures.draw);
  Store(call, Progress::Cup, phase.cup_schedule_id, cup);
  reply.current_cup_result = cup;
  reply.user_footballers = SquadRecords(call);
}
void SaveCupMatch(Call& call, const Half& half, Result& reply) {
  GivenUp given_up;
  if (HasFirstHalf(call, Contest::Cup, half.transaction_key)) {
    const Fixture match = TellWholeMatch(call, Contest::Cup, half, [&](const Fixture& fixture) -> Lesson {
      const Phase phase = PhaseOf(call, fixture.contest_id);
      return {phase.award_win_footballer_exp, phase.award_lose_footballer_exp, phase.award_draw_footballer_exp};
    });
    if (!IsAllowed(call, half, match.contest_id, reply.regulation_check)) return;
  } else {   // whoever saves before the pause gives up
    given_up = {1, half.user_score, half.opponent_score};
  }
  CountMatch(call, half.transaction_key, Ready(call, Contest::Cup, half.transaction_key, given_up), reply);
}

struct Key {
  std::string transaction_key;
  FIELDS(transaction_key)
};
void GiveUpCupMatch(Call& call, const Key& ask, Result& reply) {
  CountMatch(call, ask.transaction_key, Ready(call, Contest::Cup, ask.transaction_key, {1, 0, 0}), reply);
}

const Commands commands{
    {Command::GetPossibilityCup, GetPossibilityCup},
    {Command::GetCupInfo, GetCupInfo},
    {Command::GetCupMatchOpponent, GetCupMatchOpponent},
    {Command::GetCupHelpers, GetCupHelpers},
    {Command::StartCupMatch, StartCupMatch},
    {Command::SaveCupMatch, SaveCupMatch},
    {Command::GiveUpCupMatch, GiveUpCupMatch},
};

}  // namespace
}  // namespace game::server
