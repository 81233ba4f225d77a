// Career league matches: the opponent, a report after each half, the settlement.
#include "proto/league.pb.h"
#include "server/clubs.h"
#include "server/leagues.h"
#include "server/rewards.h"

namespace game::server {
namespace {

void GetLeagueStats(Call& call, const league::GetLeagueStatsRequest&, league::GetLeagueStatsResponse& reply) {
  const League league = PresentLeague(call);
  league::UserLeagueResult standing;
  ReadStanding(call, league.id, standing);
  reply.set_league_id(league.id);
  reply.set_point(standing.point());
}

// ---- the opponent

// A club of the tables: its deck names cards in place of footballers.
void Describe(const Call& call, const OpponentGameNpcClubId& rival, match::Opponent& opponent) {
  auto club = call.tables.Get<NpcClubData>("npc_clubs", rival.npc_club_id);
  if (!club) throw std::runtime_error("there is no club " + std::to_string(rival.npc_club_id));
  auto& user = *opponent.mutable_other_user();
  user.set_user_id(club->id);
  user.set_club_name(club->club_name);
  user.set_short_club_name(club->short_club_name);
  user.set_emblem_item_id(club->emblem_item_id);
  user.set_nationality_id(club->nationality_id);
  user.set_level(rival.club_level);
  auto& deck = *opponent.mutable_user_team();
  deck.set_formation_id(club->formation_id);
  deck.set_team_strength(rival.club_power);
  deck.set_role_captain_num(club->role_captain_num);
  deck.set_role_kicker_pk_num(club->role_kicker_pk_num);
  deck.set_role_kicker_ck_left_num(club->role_kicker_ck_left_num);
  deck.set_role_kicker_ck_right_num(club->role_kicker_ck_right_num);
  deck.set_role_kicker_fk_long_num(club->role_kicker_fk_long_num);
  deck.set_role_kicker_fk_short_num(club->role_kicker_fk_short_num);
  footballer::UserFootballerInfo* const places[] = {
      deck.mutable_user_footballer_id1(), deck.mutable_user_footballer_id2(), deck.mutable_user_footballer_id3(),
      deck.mutable_user_footballer_id4(), deck.mutable_user_footballer_id5(), deck.mutable_user_footballer_id6(),
      deck.mutable_user_footballer_id7(), deck.mutable_user_footballer_id8(), deck.mutable_user_footballer_id9(),
      deck.mutable_user_footballer_id10()};
  for (int slot = 0; slot < int(std::size(places)); ++slot) places[slot]->set_user_footballer_id(club->GetPlayerId(slot));
  deck.mutable_user_footballer_id_keeper()->set_user_footballer_id(club->pc_footballer_id_keeper);
}

void GetLeagueMatchOpponent(Call& call, const league::GetLeagueMatchOpponentRequest&,
                            league::GetLeagueMatchOpponentResponse& reply) {
  const League league = PresentLeague(call);
  const OpponentGameNpcClubId rival = NextRival(call, league);
  reply.set_transaction_key(OpenMatch(call, league, rival).key);
  Describe(call, rival, *reply.mutable_next_match_user());
  ReadStanding(call, league.id, *reply.mutable_user_league_result());
  reply.mutable_opponent_league_result();
}

// ---- the halves

template <class Report> LeagueMatch FindReported(const Call& call, const Report& report) {
  const LeagueMatch match = FindMatch(call, report.transaction_key());
  Require(report.league_id() == match.league_id && report.opponent_id() == match.npc_club_id, ResultCode::UnknownError,
          "the report is about another match");
  return match;
}
// What the half's chances say: five of them, and a goal only for whoever had the chance.
template <class Report> std::pair<int, int> CountGoals(const Report& report) {
  int ours = 0, theirs = 0;
  bool is_sound = report.scene_results_size() == 5;
  for (auto& chance : report.scene_results()) {
    ours += chance.user_score(), theirs += chance.opponent_score();
    is_sound &= chance.user_possession() + chance.opponent_possession() == 1 && chance.user_score() >= 0 &&
                chance.opponent_score() >= 0 && chance.user_score() <= chance.user_possession() &&
                chance.opponent_score() <= chance.opponent_possession();
  }
  Require(is_sound, ResultCode::UnknownError, "no half goes like that");
  return {ours, theirs};
}

// A start whose answer was lost comes again, with another half: until the match is saved, the last one counts.
void StartLeagueMatch(Call& call, const league::StartLeagueMatchRequest& ask, league::StartLeagueMatchResponse&) {
  const LeagueMatch match = FindReported(call, ask);
  if (match.stage >= LeagueMatch::Known) return;
  Require(CountGoals(ask) == std::pair<int, int>(ask.user_score(), ask.opponent_score()), ResultCode::UnknownError,
          "the score isn't that of the chances");
  NoteScore(call, match, LeagueMatch::HalfKnown, ask.user_score(), ask.opponent_score());
}

void TakeExperiences(Call& call, const LeagueMatch& match, const league::SaveDummyLeagueMatchRequest& ask) {
  auto league = call.tables.Get<League>("leagues", match.league_id);
  const int lead = ask.user_score() - ask.opponent_score();
  const int base = !league  ? 0
                   : lead > 0 ? league->award_win_footballer_exp
                   : lead < 0 ? league->award_lose_footballer_exp : league->award_draw_footballer_exp;
  const int most = base + std::max(base / 10, 1);   // for whoever shone
  for (auto& gained : ask.experiences())
    Learn(call, gained.user_footballer_info().user_footballer_id(), std::clamp<int>(gained.experience(), 0, most));
}

void SaveDummyLeagueMatch(Call& call, const league::SaveDummyLeagueMatchRequest& ask,
                          league::SaveDummyLeagueMatchResponse& reply) {
  const LeagueMatch match = FindReported(call, ask);
  if (match.stage < LeagueMatch::Known) {
    Require(match.stage == LeagueMatch::HalfKnown, ResultCode::UnknownError, "its first half is unknown");
    const auto [ours, theirs] = CountGoals(ask);
    Require(ask.user_score() == match.user_score + ours && ask.opponent_score() == match.opponent_score + theirs,
            ResultCode::UnknownError, "the score isn't that of both halves");
    NoteScore(call, match, LeagueMatch::Known, ask.user_score(), ask.opponent_score());
    TakeExperiences(call, match, ask);
  }
  std::set<int> played;
  for (auto& gained : ask.experiences()) played.insert(gained.user_footballer_info().user_footballer_id());
  for (auto& footballer : ReadSquad(call)) if (played.contains(footballer.id())) *reply.add_user_footballers() = footballer;
  Rows items = call.db.Ask("SELECT item_id, cnt FROM items WHERE user_id = ? ORDER BY item_id", call.user);
  while (items.Next()) items.To(*reply.add_user_item_stacks());
}

// ---- the end

void SaveLeagueMatch(Call& call, const league::SaveLeagueMatchRequest& ask, league::SaveLeagueMatchResponse& reply) {
  LeagueMatch match = FindMatch(call, ask.transaction_key());
  if (match.stage < LeagueMatch::Known) {   // given up: a defeat, whatever the score was
    Require(ask.surrender_flag() == 1, ResultCode::UnknownError, "the match isn't over");
    match.user_score = std::clamp<int>(ask.surrender_user_score(), 0, 9);
    match.opponent_score = std::clamp<int>(ask.surrender_opponent_score(), match.user_score + 1, 10);
  }
  Settle(call, match, reply);
  const League league = PresentLeague(call);
  Describe(call, NextRival(call, league), *reply.mutable_next_match_user());
}

const Service service("league.LeagueService", {{"GetLeagueStats", GetLeagueStats},
                                               {"GetLeagueMatchOpponent", GetLeagueMatchOpponent},
                                               {"StartLeagueMatch", StartLeagueMatch},
                                               {"SaveDummyLeagueMatch", SaveDummyLeagueMatch},
                                               {"SaveLeagueMatch", SaveLeagueMatch}});

}  // namespace
}  // namespace game::server
