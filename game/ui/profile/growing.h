#pragma once
// A footballer who has changed: everybody who knows him hears of it.
namespace game {

class Player;
struct OwnedFootballerData;

// As the server brought him: into the list that he came from, into `player`, into the side and its totals, and onto all his
// cards in view.
void TakeOver(Player& player, OwnedFootballerData now);

bool IsOwnedPlayer(const Player& player);   // neither lent nor somebody else's

}  // namespace game
