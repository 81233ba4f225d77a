#include "game/net/pvp_records.h"

#include "engine/core/each.h"
#include "game/net/api_data_util.h"
#include "proto/pvp.pb.h"

namespace game {

#define TAKE(message, name) record.name = message.name();
void CopyFrom(UserPvpResult& record, const pvp::UserPvpResult& message) {
  EACH(TAKE, message, pvp_schedule_id, point, goal_diff, ranking, win, lose, draw, goal_for, goal_against)
}
void CopyFrom(FinishedUserPvpResult& record, const pvp::FinishedUserPvpResult& message) {
  record = {message.pvp_schedule_id(), message.ranking(), message.award_token(), message.result_viewed()};
}
void CopyFrom(RegulationCheck& record, const match::RegulationCheck& message) {
  record = {message.regulation_check_type(), message.data()};
}

void CopyFrom(PvpRankingData& row, const pvp::PvpRanking& message) {
  row.ranking = message.ranking();
  if (message.has_other_user()) CopyFrom(row.other_user.emplace(), message.other_user());
  if (message.has_pvp_result()) CopyFrom(row.pvp_result.emplace(), message.pvp_result());
}
void CopyFrom(UserRankingData& row, const pvp::UserRanking& message) {
  row = {message.id(), message.ranking(), message.user_id(), message.user_name(), message.earned_token(),
         message.num_rank1(), message.num_rank2(), message.num_rank3(), message.total_entry_num()};
}

}  // namespace game
