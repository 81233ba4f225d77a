#include "game/net/pvp_requesters.h"

#include "game/net/api_data_util.h"
#include "game/net/pvp_records.h"
#include "game/net/server_user.h"
#include "game/net/user_team.h"
#include "proto/big_pvp.pb.h"
#include "proto/common.pb.h"
#include "proto/pvp.pb.h"

namespace game {

using Network::Command;

GetPvPInfoApiRequester::GetPvPInfoApiRequester()
    : ApiRequesterGateway(Command::GetPvPInfo, "pvp.PvPService.GetPvpInfo") {}
void GetPvPInfoApiRequester::onSuccess(const pvp::GetPvpInfoResponse& reply) {
  mFinishedUserPvpResults = ApiDataUtil::SetResponseData<FinishedUserPvpResult>(reply.finished_user_pvp_results());
  mCurrentUserPvpResult = ApiDataUtil::SetResponseData<UserPvpResult>(reply.current_user_pvp_results());
  mNextPvpScheduleId.assign(reply.next_pvp_schedule_ids().begin(), reply.next_pvp_schedule_ids().end());
}

SavePvpEntryApiRequester::SavePvpEntryApiRequester(int schedule_id, const TeamData& deck, int team_strength)
    : ApiRequesterGateway(Command::SavePvpEntry, "pvp.PvPService.SavePvpEntry") {
  request.set_target_schedule_value(schedule_id);
  CopyFrom(*request.add_user_teams(), deck, team_strength);
}
void SavePvpEntryApiRequester::onSuccess(const pvp::SavePvpEntryResponse& reply) {
  onRefused(reply);
  if (auto* club = ServerUser::s_User()) club->set_goal_token(reply.current_token());
}
void SavePvpEntryApiRequester::onRefused(const pvp::SavePvpEntryResponse& reply) {
  mRegulationChecks = ApiDataUtil::SetResponseData<RegulationCheck>(reply.regulation_check());
}

SaveUserPvpTeamApiRequester::SaveUserPvpTeamApiRequester(int schedule_id, const TeamData& deck, bool is_save_deck,
                                                         bool is_entry, int team_strength)
    : ApiRequesterGateway(Command::SaveUserPvpTeam, "pvp.PvPService.SaveUserPvpTeam") {
  request.set_target_schedule_value(schedule_id);
  CopyFrom(*request.mutable_user_team(), deck, team_strength);
  request.set_is_save_deck(is_save_deck);
  request.set_is_entry(is_entry);
}
void SaveUserPvpTeamApiRequester::onSuccess(const pvp::SaveUserPvpTeamResponse& reply) {
  mRegulationChecks = ApiDataUtil::SetResponseData<RegulationCheck>(reply.regulation_check());
}

CheckPvpRegulationApiRequester::CheckPvpRegulationApiRequester(int schedule_id, const TeamData& deck, int team_strength)
    : ApiRequesterGateway(Command::CheckPvpRegulation, "pvp.PvPService.CheckPvpRegulation") {
  request.set_target_schedule_value(schedule_id);
  team::UserTeam& side = *request.add_user_teams();
  CopyFrom(side, deck, team_strength);
  side.clear_deck_num();
  side.clear_deck_name();
  side.clear_main_deck_flag();
}
void CheckPvpRegulationApiRequester::onSuccess(const pvp::CheckPvpRegulationResponse& reply) {
  mRegulationChecks = ApiDataUtil::SetResponseData<RegulationCheck>(reply.regulation_check());
}

CheckUserPvpTeamApiRequester::CheckUserPvpTeamApiRequester(const std::vector<TeamData>& decks)
    : ApiRequesterGateway(Command::CheckUserPvpTeam, "pvp.PvPService.CheckUserPvpTeam") {
  for (auto& deck : decks) CopyFrom(*request.add_user_teams(), deck, 0);
}
void CheckUserPvpTeamApiRequester::onSuccess(const pvp::CheckUserPvpTeamResponse& reply) {
  mUserTeams = ApiDataUtil::SetResponseData<TeamData>(reply.user_teams());
}
void CheckUserPvpTeamApiRequester::onRefused(const pvp::CheckUserPvpTeamResponse& reply) {
  if (mResultCode == ResultCode::SomebodyHasLeft) onSuccess(reply);
}

// ---- of a single day

SavePvp1DayEntryApiRequester::SavePvp1DayEntryApiRequester(int schedule_id, int team_strength, const TeamData& deck)
    : ApiRequesterGateway(Command::SavePvp1DayEntry, "big_pvp.BigPvPService.SaveBigPvpEntry") {
  request.set_target_schedule_value(schedule_id);
  request.set_team_strength(team_strength);
  CopyFrom(*request.mutable_user_team(), deck, team_strength);
}
GetPvp1DayEntryApiRequester::GetPvp1DayEntryApiRequester(int schedule_id)
    : ApiRequesterGateway(Command::GetPvp1DayEntry, "big_pvp.BigPvPService.GetBigPvpEntry") {
  request.set_target_schedule_value(schedule_id);
}

GetUserPvp1DayResultApiRequester::GetUserPvp1DayResultApiRequester(int schedule_id)
    : ApiRequesterGateway(Command::GetUserPvp1DayResult, "big_pvp.BigPvPService.GetUserBigPvpResult") {
  request.set_target_schedule_value(schedule_id);
}
void GetUserPvp1DayResultApiRequester::onSuccess(const big_pvp::GetUserBigPvpResultResponse& reply) {
  mRankingConfirmed = reply.ranking_confirmed_flag();
  mRanking = reply.user_big_pvp_result().ranking();
}
GetUserBigPvpLogsApiRequester::GetUserBigPvpLogsApiRequester(int schedule_id)
    : ApiRequesterGateway(Command::GetUserPvp1DayLogs, "big_pvp.BigPvPService.GetUserBigPvpLogs") {
  request.set_target_schedule_value(schedule_id);
}
GetPvp1DayRankingApiRequester::GetPvp1DayRankingApiRequester(int schedule_id)
    : ApiRequesterGateway(Command::GetPvp1DayRanking, "big_pvp.BigPvPService.GetBigPvpRanking") {
  request.set_target_schedule_value(schedule_id);
}

}  // namespace game
