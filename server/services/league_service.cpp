// League matches in the newer way. Seasons, rivals and matches are those of the road (road.h): both ways tell of the same.
#include "game/net/user_team.h"
#include "proto/league.pb.h"
#include "server/clubs.h"
#include "server/command.h"
#include "server/decks.h"
#include "server/opponents.h"
#include "server/progress.h"
#include "server/regulations.h"
#include "server/replies.h"
#include "server/road_records.h"
#include "server/schema_reports.h"

namespace game::server {
namespace {

struct LeagueClass {
  int id = 0, league_class = 0, next_class = 0, promotion_point = 0;
  FIELDS(id, league_class, next_class, promotion_point)
};
// After a season: the same league again, or the next one for who has earned it.
int NextLeague(const Call& call, const Season& season) {
  auto leagues = call.tables.All<LeagueClass>("leagues");
  if (leagues.empty()) throw std::runtime_error("there are no leagues");
  if (!season.league_id) return leagues[0].id;
  auto league = call.tables.Get<LeagueClass>("leagues", season.league_id);
  if (!league || !league->promotion_point || season.OwnResult().point < league->promotion_point) return season.league_id;
  auto next = std::ranges::find(leagues, league->next_class, &LeagueClass::league_class);
  return next != leagues.end() && IsOpen(call, *FindLeague(call, next->id)) ? next->id : season.league_id;
}
// These requests enter no league themselves: whoever is in none, or has ended a season, gets the next one.
Season PresentSeason(Call& call) {
  EndForgottenDay(call);
  const Season season = LastLookedAt(call);
  if (!season.league_id || season.IsOver()) return EnterLeague(call, NextLeague(call, season));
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

// Who has played, as both reports name them.
template <class Report> PlayedDeck ElevenOf(const Report& report) {
  const auto key = [](const footballer::UserFootballerInfo& info) {
    return info.user_footballer_id() ? std::optional(OwnedFootballerInfo{.userFootballerId = info.user_footballer_id()}) : std::nullopt;
  };
  return {key(report.user_footballer_info1()), key(report.user_footballer_info2()), key(report.user_footballer_info3()),
          key(report.user_footballer_info4()), key(report.user_footballer_info5()), key(report.user_footballer_info6()),
          key(report.user_footballer_info7()), key(report.user_footballer_info8()), key(report.user_footballer_info9()),
          key(report.user_footballer_info10()), key(report.user_footballer_info_keeper())};
}
template <class Report> void CheckRule(Call& call, const Report& report) {
  const Fixture match = FixtureOf(call, Contest::League, report.transaction_key());
  Admit(call, FindLeague(call, match.contest_id)->regulation_id, ElevenOf(report), report.user_formation());
}

void StartLeagueMatch(Call& call, const league::StartLeagueMatchRequest& ask, league::StartLeagueMatchResponse&) {
  const Told told = ReadFirstHalf(ask);
  CheckRule(call, ask);
  const bool is_paid = HasFirstHalf(call, Contest::League, ask.transaction_key());
  const Fixture match = TellFirstHalf(call, Contest::League, told);
  Require(is_paid || TakeMatchPoints(call, FindLeague(call, match.contest_id)->match_point_cost),
          StatusCode::NOT_ENOUGH_MATCH_POINT, "too few match points");
  if (ask.main_deck_num()) MakeMain(call, ask.main_deck_num());
}

void SaveDummyLeagueMatch(Call& call, const league::SaveDummyLeagueMatchRequest& ask,
                          league::SaveDummyLeagueMatchResponse& reply) {
  const Told told = ReadWholeMatch(call, Contest::League, ask);
  CheckRule(call, ask);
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

void SaveLeagueMatch(Call& call, const league::SaveLeagueMatchRequest& ask, league::SaveLeagueMatchResponse& reply) {
  const Question question{std::to_string(call.user), "SaveLeagueMatch", ask.transaction_key()};
  if (IsSettled(call, Contest::League, ask.transaction_key())) {   // whoever heard no answer still learns what he has won
    if (const auto told = FindReply(call, question)) reply.ParseFromString(*told);
    else FillSeason(call, ReadSeason(call, ask.league_id()), reply);
    return;
  }
  const GivenUp given_up{ask.surrender_flag(), ask.surrender_user_score(), ask.surrender_opponent_score()};
  const auto [season, awards] = EndDay(call, ask.league_id(), ask.transaction_key(), given_up);
  if (awards.find) {
    auto& item = *reply.add_result_drop_items();
    item.set_get_result(1);
    item.set_target_type(awards.find->target_type);
    item.set_target_value(awards.find->target_value);
    item.set_cnt(awards.find->cnt);
  }
  for (auto& star : awards.league) for (auto& award : star.result_bonus_item) Add(reply, award);
  reply.set_ispromoted(awards.is_promoted);
  reply.set_league_rank_up_award(awards.tokens);
  MaybeMeetRaid(call, *FindLeague(call, season.league_id));
  FillSeason(call, season, reply);
  KeepReply(call, question, reply.SerializeAsString());
}

const Service service("league.LeagueService", {{"GetLeagueStats", GetLeagueStats},
                                               {"GetLeagueMatchOpponent", GetLeagueMatchOpponent},
                                               {"StartLeagueMatch", StartLeagueMatch},
                                               {"SaveDummyLeagueMatch", SaveDummyLeagueMatch},
                                               {"SaveLeagueMatch", SaveLeagueMatch}});

}  // namespace
}  // namespace game::server
