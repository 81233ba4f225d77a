#include "game/scenes/training/settings.h"

#include <algorithm>

#include "game/data/tables/training_tables.h"
#include "game/team/game_random.h"

namespace game::Training {

void ReadSetting(int game, int setting, std::span<int> into) {
  DailyTrainingGameDataManager::LoadIfEmpty();
  const auto row = DailyTrainingGameDataManager::GetGameSettingData(game, setting);
  if (row) std::copy_n(row->status.begin(), std::min(into.size(), row->status.size()), into.begin());
}
std::optional<int> Drawn(std::span<const int> odds, GameRandom& random) {
  int left = random.RandomInt(0, 100);
  for (size_t i = 0; i < odds.size(); ++i)
    if ((left -= odds[i]) < 0) return i;
  return {};
}

}  // namespace game::Training
