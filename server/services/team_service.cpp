// Decks, and everybody who may stand in them.
#include "proto/footballer.pb.h"
#include "proto/team.pb.h"
#include "server/clubs.h"
#include "server/decks.h"

namespace game::server {
namespace {

void SaveUserTeam(Call& call, const team::SaveUserTeamRequest& ask, team::SaveUserTeamResponse& reply) {
  try {
    WriteDeck(call, ask.user_team());
  } catch (const Refusal& refusal) {
    if (refusal.code != ResultCode::UserNotOwnedFootballer) throw;
    call.result = ResultCode::SomebodyHasLeft;   // the phone then takes the decks as they are here
  }
  for (auto& deck : ReadDecks(call)) *reply.add_user_teams() = deck;
}

void GetUserTeam(Call& call, const team::GetUserTeamRequest& ask, team::GetUserTeamResponse& reply) {
  bool only_main = ask.deck_type() == call.tables.Constant("DECK_TYPE_MAIN");
  for (auto& deck : ReadDecks(call))
    if (!only_main || deck.main_deck_flag()) *reply.add_user_teams() = deck;
  for (auto& footballer : ReadSquad(call)) *reply.add_user_footballers() = footballer;
  for (int formation : ReadFormations(call)) reply.add_formation_ids(formation);
}

const Service service("team.TeamService", {{"SaveUserTeam", SaveUserTeam}, {"GetUserTeam", GetUserTeam}});

}  // namespace
}  // namespace game::server
