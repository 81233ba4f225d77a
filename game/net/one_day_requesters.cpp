/*
 * Asks the server about one-day tournaments and enters a deck in them. A constructor names the
 * command and the remote method and fills the request with the schedule id; when the call
 * succeeds, onSuccess copies the reply into the requester's public fields, where the caller finds
 * it. The static CopyFrom overloads turn single messages into the game's own rows, and the type of
 * the message picks the overload. Saving an entry reads nothing back.
 */
#include "game/net/one_day_requesters.h"

#include <algorithm>

#include "game/net/api_data_util.h"
#include "game/net/user_team.h"
#include "proto/big_pvp.pb.h"
#include "proto/common.pb.h"

namespace game {

using Network::Command;

SavePvp1DayEntryApiRequester::SavePvp1DayEntryApiRequester(int schedule_id, int team_strength, const TeamData& deck)
    : ApiRequesterGateway(Command::SavePvp1DayEntry, "big_pvp.BigPvPService.SaveBigPvpEntry") {
  request.set_target_schedule_value(schedule_id);
  request.set_team_strength(team_strength);
  // The strength goes along twice: as a field of the request above, and into the copying of the
  // deck.
  CopyFrom(*request.mutable_user_team(), deck, team_strength);
}

GetPvp1DayEntryApiRequester::GetPvp1DayEntryApiRequester(int schedule_id)
    : ApiRequesterGateway(Command::GetPvp1DayEntry, "big_pvp.BigPvPService.GetBigPvpEntry") {
  request.set_target_schedule_value(schedule_id);
}
void GetPvp1DayEntryApiRequester::onSuccess(const big_pvp::GetBigPvpEntryResponse& reply) {
  mEntryFlag = reply.entry_flag();
}

static void CopyFrom(Pvp1DayRankingData& row, const big_pvp::UserBigPvpResult& message) {
  // This message has no name or country for the club, so the fields are given by name and those
  // two keep their defaults. The assignment replaces the whole row.
  row = {.UserId = message.user_id(), .Rank = message.ranking(), .Win = message.win(), .Lose = message.lose(),
         .Draw = message.draw(), .WinPoint = message.point(), .GoalFor = message.goal_for(),
         .GoalAgainst = message.goal_against()};
}
GetUserPvp1DayResultApiRequester::GetUserPvp1DayResultApiRequester(int schedule_id)
    : ApiRequesterGateway(Command::GetUserPvp1DayResult, "big_pvp.BigPvPService.GetUserBigPvpResult") {
  request.set_target_schedule_value(schedule_id);
}
void GetUserPvp1DayResultApiRequester::onSuccess(const big_pvp::GetUserBigPvpResultResponse& reply) {
  mRankingConfirmed = reply.ranking_confirmed_flag();
  // Without a result in the reply the optional stays empty, which callers can tell from a result
  // of zeros.
  if (reply.has_user_big_pvp_result()) CopyFrom(mUserBigPvpResult.emplace(), reply.user_big_pvp_result());
}

static void CopyFrom(UserBigPvpLog& match, const big_pvp::UserBigPvpLog& message) {
  auto& opponent = message.pvpopponent().other_user();
  // Filled by position: the order has to follow the fields of UserBigPvpLog. The two scores are
  // neighbours, and swapping them would still compile.
  match = {message.no(), opponent.club_name(), opponent.nationality_id(), message.userscore(), message.opponentscore()};
}
GetUserBigPvpLogsApiRequester::GetUserBigPvpLogsApiRequester(int schedule_id)
    : ApiRequesterGateway(Command::GetUserPvp1DayLogs, "big_pvp.BigPvPService.GetUserBigPvpLogs") {
  request.set_target_schedule_value(schedule_id);
}
void GetUserBigPvpLogsApiRequester::onSuccess(const big_pvp::GetUserBigPvpLogsResponse& reply) {
  // Rows keep the order in which the server sends them; nothing is sorted here, unlike the ranking
  // below.
  for (auto& message : reply.user_big_pvp_logs()) CopyFrom(mUserBigPvpLogs.emplace_back(), message);
}

static void CopyFrom(Pvp1DayRankingData& row, const big_pvp::BigPvpRanking& message) {
  // By position again, now with name and country between rank and wins. A field added in the
  // middle of Pvp1DayRankingData would shift all that follow it.
  row = {message.userid(), message.ranking(), message.clubname(), message.nationalityid(), message.win(), message.lose(),
         message.draw(), message.point(), message.goalfor(), message.goalagainst()};
}
GetPvp1DayRankingApiRequester::GetPvp1DayRankingApiRequester(int schedule_id)
    : ApiRequesterGateway(Command::GetPvp1DayRanking, "big_pvp.BigPvPService.GetBigPvpRanking") {
  request.set_target_schedule_value(schedule_id);
}
void GetPvp1DayRankingApiRequester::onSuccess(const big_pvp::GetBigPvpRankingResponse& reply) {
  for (auto& message : reply.big_pvp_rankings()) CopyFrom(mBigPvpRankings.emplace_back(), message);
  // Lowest rank number first. Being stable, the sort leaves clubs that share a rank in the
  // server's order: ranks 2, 1, 2 become 1, 2, 2 with the two seconds as they came.
  std::ranges::stable_sort(mBigPvpRankings, {}, &Pvp1DayRankingData::Rank);
}

}  // namespace game
