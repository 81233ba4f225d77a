#pragma once
// What a card tells of a footballer of a side: the player's own, an opponent's or one of the computer's, in his club's
// shirt.
//
//   CardFacts facts = FactsOf(*team.GetReserveData(0));
#include "game/ui/kit/footballer_card.h"

namespace game {

class Player;

CardFacts FactsOf(const Player& player);   // without marks
// The owner's own name for him, where the player can be expected to read it.
std::string NameOf(const Player& player);
int BonusOf(const Player& player);         // what his place and the captain add

}  // namespace game
