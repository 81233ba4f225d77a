#pragma once
// What a cup asks of the eleven, checked by the server: its word counts.
#include "game/team/regulation_data.h"
#include "game/team/team.h"
#include "server/told_matches.h"

namespace game::server {

bool IsLevelAllowed(const Call& call, int regulation_id);   // the club's
// Each rule that it breaks; none for regulation 0. Refuses footballers whom the club hasn't got. In free places may stand
// those whom other clubs have `lent`, so many at most: the phone has looked at them.
std::vector<RegulationCheck> BrokenRules(const Call& call, int regulation_id, const PlayedDeck& deck, int formation, int lent = 0);
void Admit(const Call& call, int regulation_id, const PlayedDeck& deck, int formation);   // refuses one that breaks any
// The same for a whole side, with what only tournaments ask: its strength, and who is one of a kind. A club may have grown
// since it entered: then its level doesn't matter.
std::vector<RegulationCheck> BrokenRules(const Call& call, int regulation_id, const Team& side, bool with_level);

}  // namespace game::server
