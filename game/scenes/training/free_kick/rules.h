#pragma once
// How hard the next free kick is, and what it is worth. Each hit leads a stage up, and each stage draws from rows of weights
// in hundredths; where a row gives nothing, all stays as it was.
#include <array>
#include <vector>

#include "game/render/effects/result_effects.h"

namespace game {

class GameRandom;

namespace FreeKick {

struct Attempt {
  enum class VARIATION { CENTER, HALF_LEFT, HALF_RIGHT, LEFT, RIGHT };
  VARIATION variation = VARIATION::CENTER;
  int keeper = 0;          // a setting of Keeper
  int size = 0;            // of the target: large, middle, small
  bool moves = false;      // and whether it does
  int area = 0;            // low, in the middle, high
  int speed = 0;           // late, middle, fast
  int chance = 0;          // 0: a plain ball; others count more
};

class Rules {
 public:
  using GRADE = MiniGameDefine::GRADE;
  static constexpr int kStages = 5, kGame = 4;   // kGame: its number in the tables
  Rules();                 // from the tables; a list of points that they lack is as it was built in
  void Draw(Attempt& attempt, int stage, bool is_last, GameRandom& random) const;
  int Points(GRADE grade, bool is_in) const;
  int ComboBonus(int combo) const;
  int ChanceRate(int chance) const;
  static float TargetSpeed(int stage);   // metres a second

 private:
  using Row = std::vector<int>;
  using Table = std::array<Row, kStages>;
  static Table FromSettings(int first, int last);
  Row chances_{90, 10}, rates_{1, 2}, points_{0, 1, 5, 10, 20}, bonuses_{0, 0, 0, 0, 0};
  Table places_, keepers_, sizes_, areas_;
};

}  // namespace FreeKick
}  // namespace game
