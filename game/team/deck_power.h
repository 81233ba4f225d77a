#pragma once
// What a deck is worth, without a side on the pitch: for the home screen, for lists of decks and for opponents.
#include <vector>

#include "game/models/team_data.h"
#include "game/team/passive_skill.h"
#include "game/team/rules.h"

namespace game {

struct DeckPower {
  int parameter = 0, bonus = 0, boost = 0;   // abilities, what places and captain add, and what habits add
  int Total() const { return parameter + bonus + boost; }
};

// Of the deck's work form; whoever isn't in the squad counts for nothing. The home screen's form has each footballer
// where he is best in his slot, and counts the captain.
DeckPower GetPower(const Rules& rules, const TeamData& deck, const OwnedFootballers& squad, bool is_home_screen);

// Whether somebody without a place in the eleven is much better than one who plays there as he could.
bool LeavesBetterOut(const TeamData& deck, const OwnedFootballers& squad);

// The habits of those of the eleven who are in the squad, as they work against nobody in particular.
std::vector<PassiveSkill> PassiveSkillsOnThePitch(const Rules& rules, const TeamData& deck,
                                                  const OwnedFootballers& squad);

}  // namespace game
