// League matches in the newer way. Seasons, rivals and matches are those of the road (road.h): both ways tell of the same.
#include "game/net/user_team.h"
#include "proto/league.pb.h"
#include "server/clubs.h"
#include "server/command.h"
#include "server/decks.h"
#include "server/opponents.h"
#include "server/progress.h"
#include "server/regulations.h"
#include "server/road_records.h"
#include "server/schema_reports.h"
#include "server/untold.h"

namespace game::server {
namespace {

int FirstLeague(const Call& call) {
  const auto leagues = call.tables.All<RoadLeague>("career_leagues");
  if (leagues.empty()) throw std::runtime_error("there are no leagues");
  return leagues[0].id;
}
// These requests enter no league themselves: whoever is in none, or has ended a season, gets the next one.
Season PresentSeason(Call& call) {
  EndForgottenDay(call);
  const Season season = LastLookedAt(call);
  if (!season.league_id) return EnterLeague(call, FirstLeague(call));
  if (season.IsOver()) {   // an earlier build's may have ended with the points, but without the star that opens the next one
    const int next = PromotedTo(call, season);
    return EnterLeague(call, next && IsOpen(call, *FindLeague(call, next)) ? next : season.league_id);
  }
  LookAt(call, season);
  return season;
}

void Fill(league::UserLeagueResult& standing, const LeagueRanking& row, int consecutive_victory = 0) {
  standing.set_point(row.point), standing.set_goal_diff(row.goal_diff);
  standing.set_win(row.win), standing.set_lose(row.lose), standing.set_draw(row.draw);
  standing.set_consecutive_victory(consecutive_victory);
}

void GetLeagueStats(Call& call, const league::GetLeagueStatsRequest&, league::GetLeagueStatsResponse& reply) {
  const Season season = PresentSeason(call);
  reply.set_league_id(season.league_id);
  reply.set_point(season.table[0].point);
}

// ---- the opponent

void Describe(const Call& call, const Season& season, match::Opponent& opponent) {
  const Opponent rival = OpponentOfTables(call, season.Rival());
  CopyFrom(*opponent.mutable_other_user(), *rival.other_user);
  CopyFrom(*opponent.mutable_user_team(), *rival.user_team, 0);
}

void GetLeagueMatchOpponent(Call& call, const league::GetLeagueMatchOpponentRequest&,
                            league::GetLeagueMatchOpponentResponse& reply) {
  const Season season = PresentSeason(call);
  reply.set_transaction_key(Arrange(call, {Contest::League, season.league_id, ClubOfTables, season.Rival()}));
  Describe(call, season, *reply.mutable_next_match_user());
  Fill(*reply.mutable_user_league_result(), season.table[0], season.consecutive_victory);
  Fill(*reply.mutable_opponent_league_result(), season.RivalRow());
}

// ---- the halves

void CheckRule(Call& call, const Told& told) {
  const Fixture match = FixtureOf(call, Contest::League, told.transaction_key);
  Admit(call, FindLeague(call, match.contest_id)->regulation_id, told.deck, told.user_formation);
}

void StartLeagueMatch(Call& call, const league::StartLeagueMatchRequest& ask, league::StartLeagueMatchResponse&) {
  const Told told = ReadFirstHalf(ask);
  CheckRule(call, told);
  const bool is_paid = HasFirstHalf(call, Contest::League, ask.transaction_key());
  const Fixture match = TellFirstHalf(call, Contest::League, told);
  Require(is_paid || TakeMatchPoints(call, FindLeague(call, match.contest_id)->match_point_cost),
          StatusCode::NOT_ENOUGH_MATCH_POINT, "too few match points");
  if (ask.main_deck_num()) MakeMain(call, ask.main_deck_num());
}

void SaveDummyLeagueMatch(Call& call, const league::SaveDummyLeagueMatchRequest& ask,
                          league::SaveDummyLeagueMatchResponse& reply) {
  const Told told = ReadWholeMatch(call, ask);
  CheckRule(call, told);
  TellWholeMatch(call, Contest::League, told, [&](const Fixture& match) { return LessonOfLeague(call, match); });
  AddChanged(call, told, reply);
  Rows items = call.db.Ask("SELECT item_id, cnt FROM items WHERE user_id = ? ORDER BY item_id", call.user);
  while (items.Next()) items.To(*reply.add_user_item_stacks());
}

// ---- the settlement

void FillSeason(Call& call, const Season& season, league::SaveLeagueMatchResponse& reply) {
  Fill(*reply.mutable_user_league_result(), season.table[0], season.consecutive_victory);
  if (!season.IsOver()) Describe(call, season, *reply.mutable_next_match_user());
  for (auto& deck : ReadDecks(call)) *reply.add_user_teams() = deck;
  for (int formation : ReadFormations(call)) reply.add_formation_ids(formation);
}
void Add(league::SaveLeagueMatchResponse& reply, const AwardItem& award) {
  auto& item = *reply.add_result_league_awards();
  item.set_target_type(award.target_type);
  item.set_target_value(award.target_value);
  item.set_cnt(award.cnt);
}

void AddFind(league::SaveLeagueMatchResponse& reply, const GetItem& find) {
  auto& item = *reply.add_result_drop_items();
  item.set_get_result(find.get_result);
  item.set_target_type(find.target_type);
  item.set_target_value(find.target_value);
  item.set_cnt(find.cnt);
  item.set_is_new_footballer(find.is_new_footballer);
}
// Whoever asked for a lift home, as he is in the squad now.
void AddNewcomers(const Call& call, const DayAwards& awards, league::SaveLeagueMatchResponse& reply) {
  for (auto& find : awards.campaign_finds) {
    if (find.target_type != call.tables.Constant("TARGET_TYPE_PC_FOOTBALLER")) continue;
    for (auto& footballer : ReadSquad(call)) if (footballer.footballer_id() == find.target_value) *reply.add_user_footballers() = footballer;
  }
}
void FillAwards(const DayAwards& awards, league::SaveLeagueMatchResponse& reply) {
  for (auto& find : awards.campaign_finds) AddFind(reply, find);
  if (awards.find) AddFind(reply, *awards.find);   // phones take the last one for the match's own
  for (auto& star : awards.league) for (auto& award : star.result_bonus_item) Add(reply, award);
  reply.set_ispromoted(awards.is_promoted);
  reply.set_league_rank_up_award(awards.tokens);
}

// Whoever heard no answer, or closed the game before the end, still learns what he has won.
void SaveLeagueMatch(Call& call, const league::SaveLeagueMatchRequest& ask, league::SaveLeagueMatchResponse& reply) {
  const std::string& key = ask.transaction_key();
  const GivenUp given_up{ask.surrender_flag()};
  const bool is_known = IsSettled(call, Contest::League, key);
  const Season season = is_known ? ReadSeason(call, ask.league_id()) : EndDay(call, ask.league_id(), key, given_up);
  Require(season.last_match == key, StatusCode::TRANSACTION_ALREADY_COMMITTED, "the club has played on since");
  if (!is_known) MaybeMeetRaid(call, *FindLeague(call, season.league_id));
  ForgetEndOfLeagueMatch(call);
  FillAwards(season.last_day, reply);
  AddNewcomers(call, season.last_day, reply);
  FillSeason(call, season, reply);
}

const Service service("league.LeagueService", {{"GetLeagueStats", GetLeagueStats},
                                               {"GetLeagueMatchOpponent", GetLeagueMatchOpponent},
                                               {"StartLeagueMatch", StartLeagueMatch},
                                               {"SaveDummyLeagueMatch", SaveDummyLeagueMatch},
                                               {"SaveLeagueMatch", SaveLeagueMatch}});

}  // namespace
}  // namespace game::server
