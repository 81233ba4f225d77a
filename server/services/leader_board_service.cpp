// The leader boards of tournaments: of the present week, of earlier ones, and of all time.
#include "proto/pvp.pb.h"
#include "server/prizes.h"

namespace game::server {
namespace {

void Fill(pvp::UserRanking& row, const Honours& honours) {
  row.set_id(honours.ranking ? honours.club : 0);   // 0: the club has no record there
  row.set_ranking(honours.ranking);
  row.set_user_id(honours.club);
  row.set_user_name(honours.name);
  row.set_earned_token(honours.tokens);
  row.set_num_rank1(honours.first), row.set_num_rank2(honours.second), row.set_num_rank3(honours.third);
  row.set_total_entry_num(honours.entries);
}
template <class Rows> void FillBoard(const Call& call, int week, Rows& rows) {
  for (auto& honours : ReadBoard(call, week)) Fill(*rows.Add(), honours);
}

void GetWeeklyRanking(Call& call, const pvp::GetWeeklyRankingRequest& ask, pvp::GetWeeklyRankingResponse& reply) {
  const int week = WeekOfDate(ask.ranking_date());
  FillBoard(call, week, *reply.mutable_weekly_ranking_latest());
  FillBoard(call, week - 1, *reply.mutable_weekly_ranking_diff());
  Fill(*reply.mutable_weekly_user_ranking_latest(), OwnHonours(call, week));
}
void GetBeforeWeeklyRanking(Call& call, const pvp::GetBeforeWeeklyRankingRequest& ask, pvp::GetBeforeWeeklyRankingResponse& reply) {
  FillBoard(call, WeekOfDate(ask.ranking_date()), *reply.mutable_user_weekly_ranking_before());
  reply.set_pages(1 + std::max(0, WeekOf(call.now) - FirstWeek(call)));
}
void GetTotalRanking(Call& call, const pvp::GetTotalRankingRequest&, pvp::GetTotalRankingResponse& reply) {
  FillBoard(call, kAllTime, *reply.mutable_total_ranking());
  Fill(*reply.mutable_user_total_ranking(), OwnHonours(call, kAllTime));
}

const Service service("pvp.PvPService", {{"GetWeeklyRanking", GetWeeklyRanking},
                                         {"GetBeforeWeeklyRanking", GetBeforeWeeklyRanking},
                                         {"GetTotalRanking", GetTotalRanking}});

}  // namespace
}  // namespace game::server
