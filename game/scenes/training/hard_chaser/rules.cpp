#include "game/scenes/training/hard_chaser/rules.h"

#include <algorithm>

#include "game/data/constants.h"
#include "game/scenes/training/settings.h"

namespace game::HardChaser {

using Training::Drawn;

enum Setting { CHANCE_LOTTERY = 1, CHANCE_RATES = 2, POINTS = 4, COMBOS = 5, CONDITIONS = 72, MOVE_TIMES = 108, PATTERNS = 111 };

Rules::Rules() {
  const int game = GameConstantDataManager::Get("DAILY_TRAINING_TYPE_HARD_CHASER")->intValue;
  const auto read = [game](int setting, std::span<int> into) { Training::ReadSetting(game, setting, into); };
  read(CHANCE_LOTTERY, ChanceBallLottery);
  read(CHANCE_RATES, ChanceBallRate);
  std::array points{gamescore[0], 0, gamescore[1], gamescore[2], gamescore[3]};   // the second number is another game's
  read(POINTS, points);
  gamescore = {points[0], points[2], points[3], points[4]};

  constexpr std::array kFirstCombos{0, 1, 2, 4, 6, 8, 10, 12, 15, 20};
  constexpr int kInRow = 10;
  comboscore.fill(kFirstCombos.back());
  std::ranges::copy(kFirstCombos, comboscore.begin());
  for (int i = 0; i < kCombos / kInRow; ++i) read(COMBOS + i, std::span(comboscore).subspan(i * kInRow, kInRow));

  for (int grade = 0; grade < kGrades; ++grade)
    for (size_t change = 0; change < Change().size(); ++change) {
      std::array<int, kLevels> by_level;
      for (int level = 0; level < kLevels; ++level) by_level[level] = ConditionChanger[level * kGrades + grade][change];
      read(CONDITIONS + grade * Change().size() + change, by_level);
      for (int level = 0; level < kLevels; ++level) ConditionChanger[level * kGrades + grade][change] = by_level[level];
    }
  for (int i = 0; i < kConditions; ++i) {
    read(MOVE_TIMES + i, GaugeMoveTimeLottery[i]);
    read(PATTERNS + i, GaugeTypeLottery[i]);
  }
}

bool Rules::IsChanceBall(GameRandom& random) const { return Drawn(ChanceBallLottery, random) == 1; }

void Rules::Draw(Tackle& tackle, int level, GRADE last, GameRandom& random) const {
  static constexpr std::array GaugeMoveTime{1.8f, 1.7f, 1.4f, 1.2f, 1.0f};
  const Change& changes = ConditionChanger.at((level - 1) * kGrades + static_cast<int>(last));
  const int now = static_cast<int>(tackle.condition);
  const int next = Drawn(std::span(changes).subspan(now * kConditions, kConditions), random).value_or(now);
  tackle.condition = static_cast<GameCondition>(next);
  tackle.pattern = Drawn(GaugeTypeLottery[next], random).value_or(0);
  tackle.move_time = GaugeMoveTime[Drawn(GaugeMoveTimeLottery[next], random).value_or(0)];
}
int Rules::ComboBonus(int combo) const { return combo < 1 ? 0 : comboscore[std::min(combo, kCombos) - 1]; }
int Rules::StaminaDamage(GRADE grade) {
  static constexpr std::array staminaDamage{0, 2, 4, 6};
  return staminaDamage.at(static_cast<int>(grade));
}

}  // namespace game::HardChaser
