#include "game/net/league_requesters.h"

#include "game/net/api_data_util.h"
#include "game/net/match_fill.h"
#include "game/net/user_team.h"
#include "proto/league.pb.h"

namespace game {

using Network::Command;

static LeagueStanding StandingOf(const league::UserLeagueResult& result) {
  return {int(result.point()), int(result.goal_diff()), int(result.win()), int(result.lose()), int(result.draw()),
          int(result.consecutive_victory())};
}

GetLeagueStatsApiRequester::GetLeagueStatsApiRequester()
    : ApiRequesterGateway(Command::GetLeagueStats, "league.LeagueService.GetLeagueStats") {}
void GetLeagueStatsApiRequester::onSuccess(const league::GetLeagueStatsResponse& reply) {
  m_leagueId = reply.league_id();
  m_point = reply.point();
}

GetLeagueMatchOpponentApiRequester::GetLeagueMatchOpponentApiRequester()
    : ApiRequesterGateway(Command::GetLeagueMatchOpponent, "league.LeagueService.GetLeagueMatchOpponent") {}
void GetLeagueMatchOpponentApiRequester::onSuccess(const league::GetLeagueMatchOpponentResponse& reply) {
  const match::Opponent& opponent = reply.next_match_user();
  CopyFrom(m_nextMatchUser.club, opponent.other_user());
  CopyFrom(m_nextMatchUser.deck, opponent.user_team());
  m_nextMatchUser.footballers = GetOwnedFootballerData(opponent.user_footballers(), m_nextMatchUser.club.user_id);
  m_TransactionKey = reply.transaction_key();
  m_UserCareerLeagueResult = StandingOf(reply.user_league_result());
  m_opponentLeagueResult = StandingOf(reply.opponent_league_result());
}

// ---- after each half

template <class Message> static void Fill(Message& message, const LeagueOpponent& opponent, const HalfReport& report) {
  message.set_league_id(opponent.league_id);
  message.set_opponent_type(opponent.opponent_type);
  message.set_opponent_id(opponent.opponent_id);
  FillFigures(message, report);
  FillFootballers(message, report);
  FillProofs(message, report);
  if (report.request) FillDeck(message, *report.request);
}

StartLeagueMatchApiRequester::StartLeagueMatchApiRequester(const LeagueOpponent& opponent, std::optional<int> main_deck_num,
                                                           const HalfReport& report)
    : ApiRequesterGateway(Command::StartLeagueMatch, "league.LeagueService.StartLeagueMatch") {
  Fill(request, opponent, report);
  request.set_main_deck_num(main_deck_num.value_or(0));
}

SaveDummyLeagueMatchApiRequester::SaveDummyLeagueMatchApiRequester(const LeagueOpponent& opponent, const HalfReport& report)
    : ApiRequesterGateway(Command::SaveDummyLeagueMatch, "league.LeagueService.SaveDummyLeagueMatch") {
  Fill(request, opponent, report);
  request.set_user_score_second_half(report.user_score_second_half);
  request.set_opponent_score_second_half(report.opponent_score_second_half);
  FillExperiences(request, report.experiences);
}
void SaveDummyLeagueMatchApiRequester::onSuccess(const league::SaveDummyLeagueMatchResponse& reply) {
  for (auto& stack : reply.user_item_stacks())
    mUserItemStacks.push_back({int(stack.item_id()), int(stack.category()), int(stack.cnt())});
  mUserFootballers = GetOwnedFootballerData(reply.user_footballers());
}

// ---- the settlement

SaveLeagueMatchApiRequester::SaveLeagueMatchApiRequester(const std::string& transaction_key, int league_id, const End& end)
    : ApiRequesterGateway(Command::SaveLeagueMatch, "league.LeagueService.SaveLeagueMatch") {
  request.set_transaction_key(transaction_key);
  request.set_league_id(league_id);
  request.set_surrender_flag(end.surrender.has_value());
  request.set_surrender_user_score(end.user_score);
  request.set_surrender_opponent_score(end.opponent_score);
  if (end.surrender) FillProofs(*request.mutable_match_status(), *end.surrender);
}

static AwardItem AwardOf(const auto& item) {
  AwardItem award;
  award.target_type = item.target_type();
  award.target_value = item.target_value();
  award.cnt = item.cnt();
  return award;
}
void SaveLeagueMatchApiRequester::onSuccess(const league::SaveLeagueMatchResponse& reply) {
  m_UserCareerLeagueResult = StandingOf(reply.user_league_result());
  if (reply.has_next_match_user()) CopyFrom(m_nextMatchUser.emplace(), reply.next_match_user().other_user());
  for (auto& item : reply.result_drop_items()) {   // the last one is the match's own
    if (m_ResultDropItems) m_ResultCampaignDropItems.push_back(*m_ResultDropItems);
    m_ResultDropItems = {AwardOf(item), int(item.get_result()), item.is_new_footballer() != 0};
  }
  for (auto& award : reply.result_league_awards()) m_ResultLeagueAwards.push_back(AwardOf(award));
  for (auto& team : reply.user_teams()) CopyFrom(m_UserTeams.emplace_back(), team);
  m_UserFootballers = GetOwnedFootballerData(reply.user_footballers());
  m_FormationIds.assign(reply.formation_ids().begin(), reply.formation_ids().end());
  m_isPromoted = reply.ispromoted();
  m_leagueRankUpAward = m_isPromoted ? reply.league_rank_up_award() : 0;
}

}  // namespace game
