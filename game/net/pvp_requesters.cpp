#include "game/net/pvp_requesters.h"

#include "game/net/api_data_util.h"
#include "game/net/pvp_records.h"
#include "game/net/server_user.h"
#include "game/net/user_team.h"
#include "game/session/session_state.h"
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
  SessionState::mEnteredDecks = {reply.deck_nums().begin(), reply.deck_nums().end()};
}

SavePvpEntryApiRequester::SavePvpEntryApiRequester(int schedule_id, const TeamData& deck, int team_strength)
    : ApiRequesterGateway(Command::SavePvpEntry, "pvp.PvPService.SavePvpEntry") {
  request.set_target_schedule_value(schedule_id);
  CopyFrom(*request.add_user_teams(), deck, team_strength);
}
void SavePvpEntryApiRequester::onSuccess(const pvp::SavePvpEntryResponse& reply) {
  onRefused(reply);
  mUserTeams = ApiDataUtil::SetResponseData<TeamData>(reply.user_teams());
  if (auto* club = ServerUser::s_User()) club->set_goal_token(reply.current_token());
  const auto& known = SessionState::mUserData.mValue();
  if (!m_UserData && known) m_UserData = *known;   // the reply may tell of nothing but the tokens
  if (m_UserData) m_UserData->goal_token = reply.current_token();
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
  mUserTeams = ApiDataUtil::SetResponseData<TeamData>(reply.user_teams());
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

}  // namespace game
