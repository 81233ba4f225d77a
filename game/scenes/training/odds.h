#pragma once
// How the games of training draw what comes next.
//
//   const bool is_golden = Drawn(ChanceBallLottery, random) == 1;
#include <optional>
#include <span>

namespace game {

class GameRandom;

// The number of an entry, by odds in percent. None: they come to less than a hundred, and the draw fell beyond them.
std::optional<int> Drawn(std::span<const int> odds, GameRandom& random);

}  // namespace game
