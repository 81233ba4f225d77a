#include "game/scenes/training/odds.h"

#include "game/team/game_random.h"

namespace game {

std::optional<int> Drawn(std::span<const int> odds, GameRandom& random) {
  int left = random.RandomInt(0, 100);
  for (size_t i = 0; i < odds.size(); ++i)
    if ((left -= odds[i]) < 0) return i;
  return {};
}

}  // namespace game
