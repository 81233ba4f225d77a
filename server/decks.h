#pragma once
// A club's decks: formation, eleven, bench and takers.
#include <vector>

#include "server/call.h"

namespace footballer { class UserFootballer; }
namespace team { class UserTeam; class UserTeamDummy; }

namespace game::server {

std::vector<team::UserTeam> ReadDecks(const Call& call);
bool IsInDeck(const Call& call, int footballer);          // in any of them
void WriteDeck(Call& call, const team::UserTeam& deck);   // refuses one that the club can't have
// From now on it is the one that others meet, and that matches begin with. One that can't play stays what it is.
void MakeMain(Call& call, int number);
// With its footballers as they are now, for those who will play against it. Refuses one that no match can begin with.
// `lenders`: clubs whose helper may stand in it.
team::UserTeamDummy WithFootballers(const Call& call, const team::UserTeam& deck, const std::vector<int>& lenders = {});
team::UserTeamDummy ReadMainSide(const Call& call);       // the main deck, so
bool IsDeckNumber(const Call& call, int number);
std::vector<int> ReadFormations(const Call& call);        // those that the club knows
// Whoever an update has taken out of the tables makes room, in every eleven, for the best of the others.
void ReplaceForgotten(Call& call);

// Everybody where he is best: the main deck of a new club.
team::UserTeam LineUp(const Call& call, const std::vector<footballer::UserFootballer>& squad, int formation);

}  // namespace game::server
