#pragma once
// Decks for clubs of the tables that take part in a tournament: as its regulation wants them, and as strong as asked.
#include "game/models/npc_clubs.h"
#include "game/team/regulation_data.h"
#include "server/sides.h"

namespace game::server {

struct RivalWish {
  MasterRow<RegulationData> regulation;   // none: any eleven
  int strength = 0, field_effects = 0;    // within what the regulation allows
};
// The club's own eleven, but for those whom the regulation doesn't admit, or who are too good or too weak for it.
team::UserTeamDummy MakeRivalDeck(const RulesPtr& rules, const NpcClubData& club, const RivalWish& wish);

}  // namespace game::server
