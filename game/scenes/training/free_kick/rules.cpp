#include "game/scenes/training/free_kick/rules.h"

#include <algorithm>

#include "game/data/tables/training_tables.h"
#include "game/scenes/training/odds.h"

namespace game::FreeKick {

enum Setting { CHANCE_LOTTERY = 1, CHANCE_MAGNIFICATION = 2, POINT = 4, COMBO_POINT = 5, KEEPERS = 114, TARGET_SIZES = 119, TARGET_HEIGHTS = 123, KICK_POINTS = 126, KICK_POINTS_END = 131 };

static void Read(int setting, std::vector<int>& into) {
  if (auto row = DailyTrainingGameDataManager::GetGameSettingData(Rules::kGame, setting)) into.assign(row->status.begin(), row->status.end());
}
// A setting is a column, with a weight for each stage.
Rules::Table Rules::FromSettings(int first, int end) {
  Table table;
  for (int setting = first; setting < end; ++setting) {
    const auto row = DailyTrainingGameDataManager::GetGameSettingData(kGame, setting);
    for (int stage = 0; stage < kStages; ++stage) table[stage].push_back(row ? row->status[stage] : 0);
  }
  return table;
}
Rules::Rules() {
  DailyTrainingGameDataManager::LoadIfEmpty();
  Read(CHANCE_LOTTERY, chances_);
  Read(CHANCE_MAGNIFICATION, rates_);
  Read(POINT, points_);
  Read(COMBO_POINT, bonuses_);
  keepers_ = FromSettings(KEEPERS, TARGET_SIZES);
  sizes_ = FromSettings(TARGET_SIZES, TARGET_HEIGHTS);
  areas_ = FromSettings(TARGET_HEIGHTS, KICK_POINTS);
  places_ = FromSettings(KICK_POINTS, KICK_POINTS_END);
}

void Rules::Draw(Attempt& a, int stage, bool is_last, GameRandom& random) const {
  static const Table kSpeeds{{{100, 0, 0}, {70, 30, 0}, {0, 100, 0}, {0, 75, 25}, {0, 0, 100}}};
  static constexpr int kSmallAndMoves = 3;
  stage = std::clamp(stage, 0, kStages - 1);
  const auto draw = [&](const std::vector<int>& odds, int otherwise) { return Drawn(odds, random).value_or(otherwise); };
  a.variation = static_cast<Attempt::VARIATION>(draw(places_[stage], static_cast<int>(a.variation)));
  a.chance = draw(chances_, 0) + is_last;
  const int size = draw(sizes_[stage], a.moves ? kSmallAndMoves : a.size);
  a.moves = size == kSmallAndMoves;
  a.size = std::min(size, kSmallAndMoves - 1);
  a.speed = draw(kSpeeds[stage], a.speed);
  a.area = draw(areas_[stage], a.area);
  a.keeper = draw(keepers_[stage], 0);
}
float Rules::TargetSpeed(int stage) {
  static constexpr float kSpeeds[kStages] = {0, 0, 0.06f, 0.12f, 0.3f};
  return kSpeeds[std::clamp(stage, 0, kStages - 1)];
}

// What lies beyond a list counts as its last entry.
static int Entry(const std::vector<int>& list, int number) {
  return list.empty() || number < 0 ? 0 : list[std::min<size_t>(number, list.size() - 1)];
}
int Rules::Points(GRADE grade, bool is_in) const { return Entry(points_, grade > GRADE::MISS ? static_cast<int>(grade) + 1 : is_in); }
int Rules::ComboBonus(int combo) const { return Entry(bonuses_, combo - 1); }
int Rules::ChanceRate(int chance) const { return Entry(rates_, chance); }

}  // namespace game::FreeKick
