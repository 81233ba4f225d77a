/*
 * Builds the requests for decks and turns the replies into TeamData. A read also brings the owned
 * footballers and the formations; a save brings the decks alone. Both leave their results in
 * public members once the reply is in.
 */
#include "game/net/team_requesters.h"

#include "game/net/api_data_util.h"
#include "game/net/user_team.h"
#include "proto/team.pb.h"

namespace game {

GetUserTeamApiRequester::GetUserTeamApiRequester(std::optional<int> user_id, std::optional<int> deck_type)
    : ApiRequesterGateway(Network::Command::GetUserTeam, "team.TeamService.GetUserTeam") {
  request.set_user_id(user_id.value_or(request.common().request_data().user_id()));
  request.set_deck_type(deck_type.value_or(0));
}
void GetUserTeamApiRequester::onSuccess(const team::GetUserTeamResponse& reply) {
  mUserTeams = ApiDataUtil::SetResponseData<TeamData>(reply.user_teams());
  mUserFootballers = GetOwnedFootballerData(reply.user_footballers());
  // mUserFootballers must be filled before this, as each deck is given it.
  for (TeamData& deck : mUserTeams) deck.OverrideZqId(mUserFootballers);
  mFormationIds.assign(reply.formation_ids().begin(), reply.formation_ids().end());
}

SaveUserTeamApiRequester::SaveUserTeamApiRequester(int deck_num, const TeamData& deck)
    : ApiRequesterGateway(Network::Command::SaveUserTeam, "team.TeamService.SaveUserTeam") {
  team::UserTeam& sent = *request.mutable_user_team();
  // CopyFrom also writes the deck's own number and main flag, so both are set right after it: deck
  // 2 saved under 5 goes out as 5.
  CopyFrom(sent, deck, 0);
  sent.set_deck_num(deck_num);
  sent.clear_main_deck_flag();
}
void SaveUserTeamApiRequester::onSuccess(const team::SaveUserTeamResponse& reply) {
  mUserTeams = ApiDataUtil::SetResponseData<TeamData>(reply.user_teams());
}
void SaveUserTeamApiRequester::onRefused(const team::SaveUserTeamResponse& reply) {
  // Other refusals leave mUserTeams as it was.
  if (mResultCode == ResultCode::SomebodyHasLeft) onSuccess(reply);
}

}  // namespace game
