#pragma once
// What a player calls a line-up: the name that he gave it, or the usual one.
#include "game/models/team_data.h"
#include "game/session/edit_team_data.h"
#include "game/ui/widgets/plain_name.h"

namespace game {

inline std::string DeckName(const TeamData& deck) {
  return deck.deck_name.empty() ? EditTeamData::GetDefaultDeckName(deck.deck_num) : PlainName(deck.deck_name);
}

}  // namespace game
