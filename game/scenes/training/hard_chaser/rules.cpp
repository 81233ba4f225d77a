#include "game/scenes/training/hard_chaser/rules.h"

#include <algorithm>

#include "game/data/constants.h"
#include "game/data/tables/training_tables.h"
#include "game/scenes/training/odds.h"

namespace game::HardChaser {

enum Setting { CHANCE_LOTTERY = 1, CHANCE_RATES = 2, POINTS = 4, COMBOS = 5, CONDITIONS = 72, MOVE_TIMES = 108, PATTERNS = 111 };

static MasterRow<DailyTrainingGameData> Read(int setting) {
  const int game = GameConstantDataManager::Get("DAILY_TRAINING_TYPE_HARD_CHASER")->intValue;
  return DailyTrainingGameDataManager::GetGameSettingData(game, setting);
}
template <size_t N> static void Read(int setting, std::array<int, N>& into) {
  if (auto row = Read(setting)) std::copy_n(row->status.begin(), N, into.begin());
}
Rules::Rules() {
  constexpr std::array kFirstCombos{0, 1, 2, 4, 6, 8, 10, 12, 15, 20};
  comboscore.fill(kFirstCombos.back());
  std::ranges::copy(kFirstCombos, comboscore.begin());

  DailyTrainingGameDataManager::LoadIfEmpty();
  Read(CHANCE_LOTTERY, ChanceBallLottery);
  Read(CHANCE_RATES, ChanceBallRate);
  if (auto row = Read(POINTS)) gamescore = {row->status1, row->status3, row->status4, row->status5};
  for (int i = 0; i < kCombos; ++i)
    if (auto row = Read(COMBOS + i / 10)) comboscore[i] = row->status[i % 10];
  for (int i = 0; i < kConditions; ++i) Read(MOVE_TIMES + i, GaugeMoveTimeLottery[i]);
  for (int i = 0; i < kConditions; ++i) Read(PATTERNS + i, GaugeTypeLottery[i]);
  const int changes = Change().size();
  for (int i = 0; i < kGrades * changes; ++i)
    if (auto row = Read(CONDITIONS + i))
      for (int level = 0; level < kLevels; ++level) ConditionChanger[level * kGrades + i / changes][i % changes] = row->status[level];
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
