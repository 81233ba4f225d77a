#pragma once
// Decks must not have holes when the formation screen shows them: the footballers whom every new club gets fill them.
#include <vector>

#include "game/models/team_data.h"

namespace game {

// The field, the goal and the first five places on the bench. True when anything was free, also when nobody was found
// for it.
bool AddTeamDataEmpty(std::vector<TeamData>& teamDatas, const OwnedFootballers& squad);

}  // namespace game
