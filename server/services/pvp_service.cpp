// Tournaments: which the club is in, entering with a deck, the matches, and the tables of its groups.
#include "proto/footballer.pb.h"
#include "proto/pvp.pb.h"
#include "server/clubs.h"
#include "server/decks.h"
#include "server/rewards.h"
#include "server/schema_reports.h"
#include "server/tournament_matches.h"

namespace game::server {
namespace {

constexpr int kPage = 10;                       // tournaments
constexpr int64_t kToldFor = 14 * 86400;        // seconds in which the end of one is news

void Fill(pvp::UserPvpResult& result, const Entrant& entrant) {
  result.set_pvp_schedule_id(entrant.schedule);
  result.set_point(entrant.point), result.set_ranking(entrant.ranking);
  result.set_goal_for(entrant.goal_for), result.set_goal_against(entrant.goal_against), result.set_goal_diff(entrant.goal_diff);
  result.set_win(entrant.win), result.set_lose(entrant.lose), result.set_draw(entrant.draw);
}
void FillOwn(const Call& call, const Tournament& tournament, pvp::UserPvpResult& result) {
  auto own = FindEntrant(call, tournament);
  own->ranking = PlaceOf(call, tournament, *own);
  Fill(result, *own);
}

// ---- what the club is in

// From the earliest; each as it stands now.
struct Entry {
  Tournament tournament;
  Entrant club;
};
std::vector<Entry> Entries(Call& call) {
  std::vector<Entry> all;
  for (auto& entrant : EntriesOf(call, Contest::Tournament)) {
    const auto tournament = LookUpTournament(call, Contest::Tournament, entrant.schedule);
    if (!tournament) continue;   // the tables no longer have it
    if (!entrant.is_settled) CatchUp(call, *tournament);
    all.push_back({*tournament, *FindEntrant(call, *tournament)});
  }
  std::ranges::stable_sort(all, {}, [](auto& entry) { return entry.tournament.end; });
  return all;
}
int DeckNumOf(const Call& call, const Entrant& club) {
  team::UserTeamDummy deck;
  deck.ParseFromString(ReadDeck(call, club));
  return deck.deck_num();
}
// Those of a single day bring their prizes, too, whichever phone the club has played them with.
void EndDays(Call& call) {
  for (auto& entrant : EntriesOf(call, Contest::OneDay)) {
    const auto tournament = entrant.is_settled ? std::nullopt : LookUpTournament(call, Contest::OneDay, entrant.schedule);
    if (tournament && tournament->IsOver(call.now)) CatchUp(call, *tournament);
  }
}
void GetPvpInfo(Call& call, const pvp::GetPvpInfoRequest&, pvp::GetPvpInfoResponse& reply) {
  EndDays(call);
  for (auto& [tournament, club] : Entries(call)) {
    if (call.now < tournament.start) reply.add_next_pvp_schedule_ids(tournament.id);
    else if (!tournament.IsOver(call.now)) FillOwn(call, tournament, *reply.add_current_user_pvp_results());
    if (!tournament.IsOver(call.now)) (*reply.mutable_deck_nums())[tournament.id] = DeckNumOf(call, club);
    if (!club.is_settled || call.now > tournament.end + kToldFor) continue;
    auto& end = *reply.add_finished_user_pvp_results();
    end.set_pvp_schedule_id(tournament.id);
    end.set_ranking(club.ranking);
    end.set_award_token(club.award_token);
  }
}

// ---- decks

Tournament OpenForEntries(const Call& call, int id) {
  const Tournament tournament = FindTournament(call, Contest::Tournament, id);
  Require(tournament.MayEnter(call.now), ResultCode::PvpEntryOutOfPeriod, "nobody can enter now");
  return tournament;
}
void SavePvpEntry(Call& call, const pvp::SavePvpEntryRequest& ask, pvp::SavePvpEntryResponse& reply) {
  const Tournament tournament = OpenForEntries(call, ask.target_schedule_value());
  Require(IsGrownUp(call), ResultCode::PvpRegulationViolation, "a new club");
  Require(!FindEntrant(call, tournament), ResultCode::PvpEntryAlreadyEntriedMultiple, "the club has entered");
  const bool is_deck = ask.user_teams_size() == 1 && IsDeckNumber(call, ask.user_teams(0).deck_num());
  Require(is_deck, ResultCode::PvpTeamDeckNumNotCorrect, "no such deck");
  const Candidate candidate = Examine(call, tournament, ask.user_teams(0));
  if (!CheckRules(call, tournament, candidate, *reply.mutable_regulation_check())) return;
  Require(Pay(call, call.tables.Constant("GOAL_TOKEN_ITEM_ID"), tournament.entry_cost), ResultCode::NotEnoughPvpEntryCost, "too few tokens");
  Enter(call, tournament, candidate);
  for (auto& deck : ReadDecks(call)) *reply.add_user_teams() = deck;
  reply.set_current_token(call.db.Number("SELECT goal_token FROM users WHERE id = ?", call.user));
}

// Another deck for the entry or, once it has begun, the one that the club plays with.
void SaveUserPvpTeam(Call& call, const pvp::SaveUserPvpTeamRequest& ask, pvp::SaveUserPvpTeamResponse& reply) {
  const Tournament tournament = ask.is_entry() ? OpenForEntries(call, ask.target_schedule_value())
                                               : FindPlaying(call, Contest::Tournament, ask.target_schedule_value()).tournament;
  const auto own = FindEntrant(call, tournament);
  Require(own.has_value(), ResultCode::NotEnoughPvpUserCount, "the club hasn't entered");
  Require(IsDeckNumber(call, ask.user_team().deck_num()), ResultCode::PvpTeamDeckNumNotCorrect, "no such deck");
  const Candidate candidate = Examine(call, tournament, ask.user_team(), false);
  if (!CheckRules(call, tournament, candidate, *reply.mutable_regulation_check())) return;
  ChangeDeck(call, *own, candidate);
  if (ask.is_save_deck()) WriteDeck(call, ask.user_team());
  for (auto& deck : ReadDecks(call)) *reply.add_user_teams() = deck;
}
void CheckPvpRegulation(Call& call, const pvp::CheckPvpRegulationRequest& ask, pvp::CheckPvpRegulationResponse& reply) {
  const Tournament tournament = FindTournament(call, Contest::Tournament, ask.target_schedule_value());
  Require(ask.user_teams_size() == 1, ResultCode::PvpTeamDeckNumNotCorrect, "no side");
  CheckRules(call, tournament, Examine(call, tournament, ask.user_teams(0), false), *reply.mutable_regulation_check());
}

void GetUserPvpTeam(Call& call, const pvp::GetUserPvpTeamRequest& ask, pvp::GetUserPvpTeamResponse& reply) {
  const Tournament tournament = FindTournament(call, Contest::Tournament, ask.target_schedule_value());
  reply.set_target_schedule_value(tournament.id);
  reply.set_is_first_entry(!FindEntrant(call, tournament));
  for (auto& deck : ReadDecks(call)) *reply.add_user_teams() = deck;
  for (auto& footballer : ReadSquad(call)) *reply.add_user_footballers() = footballer;
  for (int formation : ReadFormations(call)) reply.add_formation_ids(formation);
}
void CheckUserPvpTeam(Call& call, const pvp::CheckUserPvpTeamRequest& ask, pvp::CheckUserPvpTeamResponse& reply) {
  for (auto& deck : ask.user_teams()) {
    try {
      WithFootballers(call, deck);
      *reply.add_user_teams() = deck;
    } catch (const Refusal& refusal) {
      if (refusal.code == ResultCode::UserNotOwnedFootballer) call.result = ResultCode::SomebodyHasLeft;
    }
  }
}

// ---- matches

void GetPvpMatchOpponent(Call& call, const pvp::GetPvpMatchOpponentRequest& ask, pvp::GetPvpMatchOpponentResponse& reply) {
  const Tournament tournament = FindPlaying(call, Contest::Tournament, ask.target_schedule_value()).tournament;
  auto next = MeetNext(call, tournament, *reply.mutable_pvp_opponent(), *reply.mutable_transaction_key());
  if (!next) return reply.clear_pvp_opponent();
  next->ranking = PlaceOf(call, tournament, *next);
  Fill(*reply.mutable_other_result(), *next);
}
void StartPvpMatch(Call& call, const pvp::StartPvpMatchRequest& ask, pvp::StartPvpMatchResponse& reply) {
  TellFirstHalf(call, Contest::Tournament, ask, *reply.mutable_regulation_check());
}

void SavePvpMatch(Call& call, const pvp::SavePvpMatchRequest& ask, pvp::SavePvpMatchResponse& reply) {
  const Told told = TellWholeMatch(call, Contest::Tournament, ask);
  FillOwn(call, FindTournament(call, Contest::Tournament, ask.target_schedule_value()), *reply.mutable_current_pvp_result());
  AddChanged(call, told, reply);
}

// ---- tables

template <class Rows> void FillTable(const Call& call, const Entry& entry, Rows& rows) {
  for (auto& member : ReadTable(call, entry.tournament, entry.club.group)) {
    auto& row = *rows.Add();
    row.set_ranking(member.ranking);
    Describe(call, member, *row.mutable_other_user());
    Fill(*row.mutable_pvp_result(), member);
  }
}
void GetPvpRanking(Call& call, const pvp::GetPvpRankingRequest& ask, pvp::GetPvpRankingResponse& reply) {
  const auto [tournament, own] = FindPlaying(call, Contest::Tournament, ask.target_schedule_value());
  EndLeftMatch(call, Contest::Tournament);   // the table has it
  FillOwn(call, tournament, *reply.mutable_current_user_pvp_result());
  FillTable(call, {tournament, own}, *reply.mutable_current_pvp_ranking());
}

void GetPvpRankingHistories(Call& call, const pvp::GetPvpRankingHistoriesRequest& ask, pvp::GetPvpRankingHistoriesResponse& reply) {
  auto ended = Entries(call);
  std::erase_if(ended, [](auto& entry) { return !entry.club.is_settled; });
  std::ranges::reverse(ended);   // the latest first
  const int count = static_cast<int>(ended.size()), from = (std::clamp(ask.page(), 1, count / kPage + 1) - 1) * kPage;
  for (int i = from; i < std::min(from + kPage, count); ++i) reply.add_target_schedule_values(ended[i].tournament.id);
  reply.set_max_pages((count + kPage - 1) / kPage);
}
void GetPvpRankingDetailHistories(Call& call, const pvp::GetPvpRankingDetailHistoriesRequest& ask,
                                  pvp::GetPvpRankingDetailHistoriesResponse& reply) {
  const Tournament tournament = FindTournament(call, Contest::Tournament, ask.target_schedule_value());
  CatchUp(call, tournament);
  if (const auto own = FindEntrant(call, tournament); own && own->group) FillTable(call, {tournament, *own}, *reply.mutable_pvp_ranking());
}

const Service service("pvp.PvPService", {{"GetPvpInfo", GetPvpInfo},
                                         {"GetUserPvpTeam", GetUserPvpTeam},
                                         {"SaveUserPvpTeam", SaveUserPvpTeam},
                                         {"SavePvpEntry", SavePvpEntry},
                                         {"CheckUserPvpTeam", CheckUserPvpTeam},
                                         {"CheckPvpRegulation", CheckPvpRegulation},
                                         {"GetPvpMatchOpponent", GetPvpMatchOpponent},
                                         {"StartPvpMatch", StartPvpMatch},
                                         {"SavePvpMatch", SavePvpMatch},
                                         {"GetPvpRanking", GetPvpRanking},
                                         {"GetPvpRankingHistories", GetPvpRankingHistories},
                                         {"GetPvpRankingDetailHistories", GetPvpRankingDetailHistories}});

}  // namespace
}  // namespace game::server
