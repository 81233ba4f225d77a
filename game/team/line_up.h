#pragma once
// Puts footballers where a deck has them, and makes a side of clubs that the computer leads.
#include "game/models/cup_helper.h"
#include "game/models/opponent_data.h"
#include "game/team/team.h"

namespace game {

struct NpcParamCorrectionData;
using Helpers = std::vector<std::shared_ptr<const CupHelper>>;

// Formation, roles and everybody's place, from the deck's work form. Whoever is in the side already stays who he is,
// with his body; whoever the squad lacks leaves his place empty. Lent footballers take the first places on the bench, and
// those who have lost theirs are the first reserves.
void LineUp(Team& team, const TeamData& deck, const OwnedFootballers& squad, const Helpers& helpers = {});

// The eleven of a club of the computer, made as strong as `correction` says.
void LineUp(Team& team, const NpcClubData& club, const NpcParamCorrectionData& correction);

}  // namespace game
