// Tournaments of a single day: one deck, a few matches against whoever is near, and one table for all.
#include "proto/big_pvp.pb.h"
#include "server/decks.h"
#include "server/opponents.h"
#include "server/rewards.h"
#include "server/tournament_matches.h"

namespace game::server {
namespace {

constexpr Contest kDay = Contest::OneDay;

void Fill(big_pvp::UserBigPvpResult& result, const Entrant& entrant) {
  result.set_big_pvp_schedule_id(entrant.schedule), result.set_user_id(entrant.club);
  result.set_ranking(entrant.ranking), result.set_point(entrant.point);
  result.set_goal_for(entrant.goal_for), result.set_goal_against(entrant.goal_against), result.set_goal_diff(entrant.goal_diff);
  result.set_win(entrant.win), result.set_lose(entrant.lose), result.set_draw(entrant.draw);
}

// ---- entering

struct Present {
  int id = 0, pattern_id = 0, item_type = 0, item_id = 0, item_count = 0;
  FIELDS(id, pattern_id, item_type, item_id, item_count)
};
struct Edition {
  int id = 0, big_pvp_present_pattern_id = 0;
  FIELDS(id, big_pvp_present_pattern_id)
};
void Welcome(Call& call, int edition) {
  const int pattern = call.tables.Get<Edition>("big_pvp_schedules", edition)->big_pvp_present_pattern_id;
  for (const Present& present : call.tables.All<Present>("big_pvp_entry_presents")) {
    const char* kind = present.item_type == 1 ? "TARGET_TYPE_PC_FOOTBALLER" : "TARGET_TYPE_ITEM";
    if (present.pattern_id == pattern)
      Give(call, Reward{.target_type = call.tables.Constant(kind), .target_value = present.item_id, .cnt = present.item_count});
  }
}
void SaveBigPvpEntry(Call& call, const big_pvp::SaveBigPvpEntryRequest& ask, big_pvp::SaveBigPvpEntryResponse& reply) {
  const Tournament tournament = FindTournament(call, kDay, ask.target_schedule_value());
  Require(tournament.MayEnter(call.now), ResultCode::BigPvpMatchOutOfPeriod, "nobody can enter now");
  Require(IsGrownUp(call), ResultCode::BigPvpRegulationViolation, "a new club");
  Require(!FindEntrant(call, tournament), ResultCode::BigPvpEntryAlreadyEntried, "the club has entered");
  Require(IsDeckNumber(call, ask.user_team().deck_num()), ResultCode::PvpTeamDeckNumNotCorrect, "no such deck");
  const Candidate candidate = Examine(call, tournament, ask.user_team());
  if (!CheckRules(call, tournament, candidate, *reply.mutable_regulation_check())) return;
  Require(Pay(call, call.tables.Constant("GOAL_TOKEN_ITEM_ID"), tournament.entry_cost), ResultCode::NotEnoughPvpEntryCost, "too few tokens");
  Enter(call, tournament, candidate);
  Welcome(call, tournament.id);
  reply.set_target_schedule_value(tournament.id);
  *reply.mutable_user_teams() = ask.user_team();
}
void GetBigPvpEntry(Call& call, const big_pvp::GetBigPvpEntryRequest& ask, big_pvp::GetBigPvpEntryResponse& reply) {
  const Tournament tournament = FindTournament(call, kDay, ask.target_schedule_value());
  reply.set_target_schedule_value(tournament.id);
  reply.set_entry_flag(FindEntrant(call, tournament).has_value());
}

// ---- matches

void GetBigPvpMatchOpponent(Call& call, const big_pvp::GetBigPvpMatchOpponentRequest& ask,
                            big_pvp::GetBigPvpMatchOpponentResponse& reply) {
  const Tournament tournament = FindPlaying(call, kDay, ask.target_schedule_value()).tournament;
  const auto next = MeetNext(call, tournament, *reply.mutable_pvp_opponent(), *reply.mutable_transaction_key());
  Require(next.has_value(), ResultCode::BigPvpMatchOutOfPeriod, "all matches are over");
}
void StartBigPvpMatch(Call& call, const pvp::StartPvpMatchRequest& ask, pvp::StartPvpMatchResponse& reply) {
  TellFirstHalf(call, kDay, ask, *reply.mutable_regulation_check());
}
void SaveBigPvpMatch(Call& call, const pvp::SavePvpMatchRequest& ask, big_pvp::SaveBigPvpMatchResponse& reply) {
  TellWholeMatch(call, kDay, ask);
  const Tournament tournament = FindTournament(call, kDay, ask.target_schedule_value());
  auto own = FindEntrant(call, tournament);
  own->ranking = PlaceOf(call, tournament, *own);
  Fill(*reply.mutable_current_big_pvp_result(), *own);
}

// ---- how it stands, and has gone

void GetUserBigPvpResult(Call& call, const big_pvp::GetUserBigPvpResultRequest& ask, big_pvp::GetUserBigPvpResultResponse& reply) {
  const Tournament tournament = FindTournament(call, kDay, ask.target_schedule_value());
  CatchUp(call, tournament);
  reply.set_ranking_confirmed_flag(tournament.IsOver(call.now));
  auto own = FindEntrant(call, tournament);
  if (!own || !own->Played()) return;
  own->ranking = PlaceOf(call, tournament, *own);
  Fill(*reply.mutable_user_big_pvp_result(), *own);
}

void GetUserBigPvpLogs(Call& call, const big_pvp::GetUserBigPvpLogsRequest& ask, big_pvp::GetUserBigPvpLogsResponse& reply) {
  int number = 0;
  for (auto& match : SettledMatches(call, kDay, ask.target_schedule_value())) {
    auto& log = *reply.add_user_big_pvp_logs();
    log.set_id(++number), log.set_no(number);
    log.set_userid(call.user), log.set_bigpvpscheduleid(ask.target_schedule_value());
    log.set_opponentvalue(match.fixture.opponent_id);
    Describe(call, {.kind = match.fixture.opponent_type, .club = match.fixture.opponent_id}, *log.mutable_pvpopponent()->mutable_other_user());
    log.set_userscore(match.user_score), log.set_opponentscore(match.opponent_score);
    log.set_userscorefirsthalf(match.user_score_first_half), log.set_opponentscorefirsthalf(match.opponent_score_first_half);
    log.set_userscoresecondhalf(match.user_score - match.user_score_first_half);
    log.set_opponentscoresecondhalf(match.opponent_score - match.opponent_score_first_half);
  }
}

void GetBigPvpRanking(Call& call, const big_pvp::GetBigPvpRankingRequest& ask, big_pvp::GetBigPvpRankingResponse& reply) {
  const Tournament tournament = FindTournament(call, kDay, ask.target_schedule_value());
  CatchUp(call, tournament);
  for (auto& club : ReadTable(call, tournament, kEverybody)) {
    if (!club.ranking) break;   // nobody behind him has played
    user::OtherUser who;
    Describe(call, club, who);
    auto& row = *reply.add_big_pvp_rankings();
    row.set_id(static_cast<int>(club.id)), row.set_bigpvpscheduleid(tournament.id);
    row.set_ranking(club.ranking), row.set_userid(club.club);
    row.set_clubname(who.club_name()), row.set_nationalityid(who.nationality_id());
    row.set_point(club.point), row.set_goalfor(club.goal_for), row.set_goalagainst(club.goal_against);
    row.set_goaldiff(club.goal_diff), row.set_win(club.win), row.set_draw(club.draw), row.set_lose(club.lose);
  }
}

const Service service("big_pvp.BigPvPService", {{"SaveBigPvpEntry", SaveBigPvpEntry},
                                                {"GetBigPvpEntry", GetBigPvpEntry},
                                                {"GetBigPvpMatchOpponent", GetBigPvpMatchOpponent},
                                                {"StartBigPvpMatch", StartBigPvpMatch},
                                                {"SaveBigPvpMatch", SaveBigPvpMatch},
                                                {"GetUserBigPvpResult", GetUserBigPvpResult},
                                                {"GetUserBigPvpLogs", GetUserBigPvpLogs},
                                                {"GetBigPvpRanking", GetBigPvpRanking}});

}  // namespace
}  // namespace game::server
