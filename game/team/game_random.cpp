#include "game/team/game_random.h"

#include <algorithm>

#pragma clang fp contract(off)   // no processor may round otherwise than the others

namespace game {

int GameRandom::Uniform(int low, int high) {
  if (low >= high) return low;
  return low + int(uint64_t(generator_()) * uint64_t(int64_t(high) - low) >> 32);
}

float GameRandom::RandomFloat(float min, float max) {
  if (min == max) return min;
  const int low = int(std::min(min, max) * FLOAT_STEPS), high = int(std::max(min, max) * FLOAT_STEPS + 1);
  const float drawn = float(Uniform(low, high)) / FLOAT_STEPS;
  return drawn < min ? min : drawn > max ? max : drawn;
}

int GameRandom::RandomInt(int min, int max) {
  const int drawn = Uniform(min, max);
  return drawn < min ? min : drawn < max ? drawn : max - 1;
}

}  // namespace game
