#pragma once
// How hard the next tackle is, and what it is worth. Each tackle leads to an easier or a harder condition, more often to a
// harder one the higher the level is; the condition's odds then draw how the gauge looks and how fast its marker runs.
#include <array>

#include "game/render/effects/result_effects.h"

namespace game {

class GameRandom;

namespace HardChaser {

enum class GameCondition { CHANCE, NORMAL, DANGER };

struct Tackle {
  GameCondition condition = GameCondition::NORMAL;
  int pattern = 0;          // of the gauge
  float move_time = 1.8f;   // seconds for the marker's way over it and back
};

struct Rules {
  using GRADE = MiniGameDefine::GRADE;
  static constexpr int kLevels = 5;   // they count from 1
  Rules();                            // from the tables; what they lack is as it was built in
  bool IsChanceBall(GameRandom& random) const;
  void Draw(Tackle& tackle, int level, GRADE last, GameRandom& random) const;   // last: of the tackle before
  int Points(GRADE grade) const { return gamescore.at(static_cast<int>(grade)); }
  int ComboBonus(int combo) const;
  static int StaminaDamage(GRADE grade);

  // Odds are in percent.
  static constexpr int kConditions = 3, kGrades = 4, kPatterns = 10, kMoveTimes = 5, kCombos = 100;
  using Change = std::array<int, kConditions * kConditions>;   // from a condition, to each
  std::array<int, 2> ChanceBallLottery{90, 10}, ChanceBallRate{1, 2};   // of a normal and a golden ball
  std::array<int, kGrades> gamescore{0, 1, 5, 10};                             // by grade
  std::array<int, kCombos> comboscore;                                       // added from so many in a row
  std::array<std::array<int, kMoveTimes>, kConditions> GaugeMoveTimeLottery{{{50, 25, 20, 5, 0}, {5, 20, 50, 20, 5}, {0, 5, 15, 50, 30}}};
  std::array<std::array<int, kPatterns>, kConditions> GaugeTypeLottery{
      {{20, 20, 20, 20, 6, 6, 2, 2, 2, 2}, {2, 2, 6, 20, 20, 20, 20, 6, 2, 2}, {5, 5, 5, 5, 10, 10, 10, 10, 20, 20}}};
  std::array<Change, kLevels * kGrades> ConditionChanger{{
      {100, 0, 0, 100, 0, 0, 100, 0, 0}, {75, 25, 0, 100, 0, 0, 100, 0, 0},
      {50, 50, 0, 90, 0, 10, 100, 0, 0}, {25, 75, 0, 80, 0, 20, 100, 0, 0},

      {100, 0, 0, 100, 0, 0, 50, 50, 0}, {75, 25, 0, 70, 30, 0, 25, 70, 5},
      {50, 50, 0, 50, 40, 10, 20, 70, 10}, {25, 75, 0, 30, 40, 30, 35, 35, 30},

      {50, 50, 0, 20, 80, 0, 20, 60, 20}, {40, 60, 0, 15, 70, 15, 15, 45, 40},
      {30, 60, 10, 10, 60, 30, 10, 30, 60}, {20, 70, 10, 5, 50, 45, 5, 15, 80},

      {30, 50, 20, 15, 75, 10, 15, 25, 60}, {20, 60, 20, 10, 50, 40, 10, 20, 70},
      {10, 70, 20, 5, 25, 70, 5, 15, 80}, {0, 80, 20, 0, 0, 100, 0, 10, 90},

      {0, 50, 50, 10, 70, 20, 0, 70, 30}, {0, 50, 50, 0, 50, 50, 0, 25, 75},
      {0, 50, 50, 0, 25, 75, 0, 0, 100}, {0, 50, 50, 0, 0, 100, 0, 0, 100}}};
};

}  // namespace HardChaser
}  // namespace game
