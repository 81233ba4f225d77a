#pragma once
// Which cross comes next, and what a press is worth. Each good ball leads a stage up, where crosses are higher and faster.
#include <array>
#include <optional>

#include "game/render/effects/result_effects.h"

namespace game {

class GameRandom;

namespace JustMeet {

enum class COURSE { HIGH, MIDDLE, LOW, ALL };   // to the head, into the air, along the ground

struct Cross {
  COURSE course = COURSE::LOW;
  float time_scale = 2;      // 2 is the slowest, and takes two seconds
  bool is_chance = false;    // a golden ball
};

class Rules {
 public:
  using GRADE = MiniGameDefine::GRADE;
  static constexpr int kStages = 5, kSpeeds = 7, kGame = 1;   // kGame: its number in the tables
  static constexpr std::array TIME_TBL{1.f, 1.3f, 1.6f, 2.f};   // where each window ends, in seconds of the slowest cross
  static constexpr std::array GRADE_TBL{GRADE::MISS, GRADE::GOOD, GRADE::GOOD, GRADE::EXELLENT};

  Rules();                   // from the tables; what they lack is as it was built in
  void DrawChance(Cross& cross, GameRandom& random) const;
  void Draw(Cross& cross, int stage, GameRandom& random) const;   // where a row gives nothing, all stays as it was
  // For a press so many seconds after the ball was played. None: it comes too late to count.
  static std::optional<GRADE> Judge(double seconds, float time_scale);
  int Points(GRADE grade) const { return points_.at(static_cast<int>(grade)); }
  int ChanceRate(bool is_chance) const { return chance_rates_[is_chance]; }

 private:
  using Courses = std::array<int, static_cast<int>(COURSE::ALL)>;
  using Speeds = std::array<int, kSpeeds>;
  std::array<int, 4> points_{0, 5, 10, 10};
  std::array<int, 2> chances_{90, 10}, chance_rates_{1, 2};
  std::array<Courses, kStages> courses_;                                           // percent, as all odds
  std::array<std::array<Speeds, static_cast<int>(COURSE::ALL)>, kStages> speeds_;
};

}  // namespace JustMeet
}  // namespace game
