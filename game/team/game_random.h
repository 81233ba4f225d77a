#pragma once
// What a match leaves to chance. Whoever simulates brings one, so that the same seed plays the same match anywhere.
#include <cstdint>
#include <random>

namespace game {

class GameRandom {
 public:
  static constexpr int FLOAT_STEPS = 1000;   // to the unit
  GameRandom() : GameRandom(std::random_device()()) {}
  explicit GameRandom(uint32_t seed) : generator_(seed) {}

  float RandomFloat(float min, float max);   // in steps of a thousandth, both ends included
  int RandomInt(int min, int max);           // below max; for two equal ones, one less
  float Random01() { return RandomFloat(0, 1); }

 private:
  int Uniform(int low, int high);            // below high
  std::mt19937 generator_;                   // the same on all platforms, unlike the library's distributions
};

}  // namespace game
