#pragma once
// Decks from the server's messages, and back. Only the flat form travels; whoever needs the work form calls AfterSetup.
#include <vector>

#include "game/models/team_data.h"
#include "game/net/owned_footballer.h"

namespace team { class UserTeam; class UserTeamDummy; }

namespace game {

void CopyFrom(TeamData& deck, const team::UserTeam& message);
// A role that nobody holds is sent as -1. The flags of cups and spare decks stay here.
void CopyFrom(team::UserTeam& message, const TeamData& deck, int team_strength);

// One that brings its footballers along, as other clubs' decks do. Free places are left out.
void CopyFrom(TeamData& deck, const team::UserTeamDummy& message);
std::vector<const footballer::UserFootballer*> FootballersIn(const team::UserTeamDummy& message);   // as kDeckSlots

}  // namespace game
