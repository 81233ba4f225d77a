#pragma once
// How the games of training read their tables, and draw from rows of odds.
//
//   std::array odds{90, 10};
//   ReadSetting(game, 1, odds);                            // where the table lacks the row, all stays as it was
//   const bool is_golden = Drawn(odds, random) == 1;
#include <optional>
#include <span>

namespace game {

class GameRandom;

namespace Training {

void ReadSetting(int game, int setting, std::span<int> into);   // as many of its numbers as there is room for
// By odds in percent. None: they come to less than a hundred, and the draw fell beyond them.
std::optional<int> Drawn(std::span<const int> odds, GameRandom& random);

}  // namespace Training
}  // namespace game
