// Decks, and everybody who may stand in them.
#include "game/net/user_team.h"
#include "game/team/deck_power.h"
#include "proto/footballer.pb.h"
#include "proto/team.pb.h"
#include "server/clubs.h"
#include "server/decks.h"
#include "server/rewards.h"
#include "server/rules.h"

namespace game::server {
namespace {

// As the home screen shows it.
int PowerOf(const Call& call, const team::UserTeam& saved) {
  const RulesPtr rules = RulesOf(call.state);
  OwnedFootballers squad;
  for (auto& record : ReadSquad(call)) {
    auto footballer = std::make_shared<OwnedFootballerData>();
    CopyFrom(*footballer, record);
    footballer->AfterSetup(rules->Growth());
    squad.emplace(footballer->OwnedFootballerInfo(), footballer);
  }
  TeamData deck;
  CopyFrom(deck, saved);
  deck.AfterSetup(squad);
  return GetPower(*rules, deck, squad, true).Total();
}
// Strong clubs are shown more of the game, and for new ones the first deck is a step on their way.
void GoOn(Call& call, const team::UserTeam& saved) {
  call.db.Run("UPDATE users SET team_power = max(team_power, ?) WHERE id = ?", PowerOf(call, saved), call.user);
  ReachStepAfter(call, "V260_TUTORIAL_STATUS_PLAY_GACHA", "V260_TUTORIAL_STATUS_SAVE_USER_TEAM");
}

void SaveUserTeam(Call& call, const team::SaveUserTeamRequest& ask, team::SaveUserTeamResponse& reply) {
  try {
    WriteDeck(call, ask.user_team());
    GoOn(call, ask.user_team());
  } catch (const Refusal& refusal) {
    if (refusal.code != ResultCode::UserNotOwnedFootballer) throw;
    call.result = ResultCode::SomebodyHasLeft;   // the phone then takes the decks as they are here
  }
  for (auto& deck : ReadDecks(call)) *reply.add_user_teams() = deck;
}

// Everybody may look at a club's decks and squad. Which formations it has learnt is its own business.
void GetUserTeam(Call& call, const team::GetUserTeamRequest& ask, team::GetUserTeamResponse& reply) {
  Call club{call.state};
  club.user = ask.user_id() ? ask.user_id() : call.user;
  const bool only_main = ask.deck_type() == call.tables.Constant("DECK_TYPE_MAIN");
  for (auto& deck : ReadDecks(club))
    if (!only_main || deck.main_deck_flag()) *reply.add_user_teams() = deck;
  Require(club.user == call.user || reply.user_teams_size(), ResultCode::UserNotFound, "no such club");
  for (auto& footballer : ReadSquad(club)) *reply.add_user_footballers() = footballer;
  if (club.user != call.user) return;
  for (int formation : ReadFormations(call)) reply.add_formation_ids(formation);
}

const Service service("team.TeamService", {{"SaveUserTeam", SaveUserTeam}, {"GetUserTeam", GetUserTeam, For::Visitors}});

}  // namespace
}  // namespace game::server
