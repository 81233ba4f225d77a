/*
 * Fetches the tables of tournament groups and the leader boards of a week and of all time.
 * Constructors put a schedule id, a page or a date into the request, and onSuccess turns the
 * repeated messages into rows through RowsOf for groups and BoardOf for boards. A club's own row
 * is separate from the table and may be missing. For the weekly board, callers get the date from
 * GetRecentTournamentPeriod and ToRankingDate.
 */
#include "game/net/pvp_ranking_requesters.h"

#include "game/data/calendar.h"
#include "game/net/api_data_util.h"
#include "game/net/pvp_records.h"
#include "proto/pvp.pb.h"

namespace game {

using Network::Command;

// ---- groups

static PvpRankingRows RowsOf(const auto& messages) {
  PvpRankingRows rows;
  // Each row gets a shared_ptr of its own, so it can outlive the requester when somebody else
  // keeps it.
  for (auto& message : messages) CopyFrom(*rows.emplace_back(std::make_shared<PvpRankingData>()), message);
  return rows;
}

GetPvpRankingApiRequester::GetPvpRankingApiRequester(int schedule_id)
    : ApiRequesterGateway(Command::GetPvpRanking, "pvp.PvPService.GetPvpRanking") {
  request.set_target_schedule_value(schedule_id);
  // Set before the call: if the reply has no result for the club, the zeros still say which
  // tournament they belong to.
  mCurrentUserPvpResult.pvp_schedule_id = schedule_id;
}
void GetPvpRankingApiRequester::onSuccess(const pvp::GetPvpRankingResponse& reply) {
  if (reply.has_current_user_pvp_result()) CopyFrom(mCurrentUserPvpResult, reply.current_user_pvp_result());
  mCurrentPvpRanking = RowsOf(reply.current_pvp_ranking());
  mTotalToken = reply.total_token();
}

GetPvpRankingHistoriesApiRequester::GetPvpRankingHistoriesApiRequester(int page)
    : ApiRequesterGateway(Command::GetPvpRankingHistories, "pvp.PvPService.GetPvpRankingHistories") {
  request.set_page(page);
}
void GetPvpRankingHistoriesApiRequester::onSuccess(const pvp::GetPvpRankingHistoriesResponse& reply) {
  // Replaces the list instead of adding to it, so it holds the ids of this page alone.
  mTargetScheduleValues.assign(reply.target_schedule_values().begin(), reply.target_schedule_values().end());
  mMaxPageNum = reply.max_pages();
}

GetPvpRankingDetailHistoriesApiRequester::GetPvpRankingDetailHistoriesApiRequester(int schedule_id)
    : ApiRequesterGateway(Command::GetPvpRankingDetailHistories, "pvp.PvPService.GetPvpRankingDetailHistories") {
  request.set_target_schedule_value(schedule_id);
}
void GetPvpRankingDetailHistoriesApiRequester::onSuccess(const pvp::GetPvpRankingDetailHistoriesResponse& reply) {
  // The same rows as for a running tournament, but without the club's own result and the tokens.
  mCurrentPvpRanking = RowsOf(reply.pvp_ranking());
}

// ---- leader boards

static std::vector<UserRankingData> BoardOf(const auto& messages) {
  return ApiDataUtil::SetResponseData<UserRankingData>(messages);
}

GetWeeklyRankingApiRequester::GetWeeklyRankingApiRequester(int ranking_date)
    : ApiRequesterGateway(Command::GetWeeklyRanking, "pvp.PvPService.GetWeeklyRanking") {
  request.set_ranking_date(ranking_date);
}
std::pair<int64_t, int64_t> GetWeeklyRankingApiRequester::GetRecentTournamentPeriod(int64_t time) {
  // From the time to its day, its week and back to that week's Monday, counted in days. 700000 is
  // in day 8, a Friday; Monday is day 4 and Sunday day 10, which gives 345600 and 864000.
  const int64_t monday = Calendar::MondayOf(Calendar::WeekOf(Calendar::DayOf(time)));
  // The second value is the midnight that begins Sunday, not the end of the week: most of Sunday
  // lies after it.
  return {monday * Calendar::kDay, (monday + 6) * Calendar::kDay};
}
// Given the period's second value, this makes the date that the constructor wants: for the week
// from 28 December 2026 it is 20270103.
int GetWeeklyRankingApiRequester::ToRankingDate(int64_t time) { return Calendar::ToNumber(Calendar::DayOf(time)); }
void GetWeeklyRankingApiRequester::onSuccess(const pvp::GetWeeklyRankingResponse& reply) {
  mWeeklyRankingLatest = BoardOf(reply.weekly_ranking_latest());
  mWeeklyRankingDiff = BoardOf(reply.weekly_ranking_diff());
  // Stays empty when the reply has no row for the club, so check it before use.
  if (reply.has_weekly_user_ranking_latest()) CopyFrom(mWeeklyUserRankingLatest.emplace(), reply.weekly_user_ranking_latest());
}

GetBeforeWeeklyRankingApiRequester::GetBeforeWeeklyRankingApiRequester(int ranking_date)
    : ApiRequesterGateway(Command::GetBeforeWeeklyRanking, "pvp.PvPService.GetBeforeWeeklyRanking") {
  request.set_ranking_date(ranking_date);
}
void GetBeforeWeeklyRankingApiRequester::onSuccess(const pvp::GetBeforeWeeklyRankingResponse& reply) {
  mWeeklyRankingBefore = BoardOf(reply.user_weekly_ranking_before());
  // Tells how far back a caller can page; the request itself goes by date, not by page.
  mPages = reply.pages();
}

// Nothing to fill in: the board of all time needs neither a date nor a page.
GetTotalRankingApiRequester::GetTotalRankingApiRequester()
    : ApiRequesterGateway(Command::GetTotalRanking, "pvp.PvPService.GetTotalRanking") {}
void GetTotalRankingApiRequester::onSuccess(const pvp::GetTotalRankingResponse& reply) {
  mTotalRanking = BoardOf(reply.total_ranking());
  if (reply.has_user_total_ranking()) CopyFrom(mUserTotalRanking.emplace(), reply.user_total_ranking());
}

}  // namespace game
