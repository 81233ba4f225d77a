#include "game/models/guild_tables.h"

#include <algorithm>

namespace game {

MASTER_TABLE(GuildAchievementDataManager, .name = "guild_achievements", .by_language = true)
MASTER_TABLE(GuildStanceDataManager, .name = "guild_stance", .by_language = true)
MASTER_TABLE(GuildScoutStanceDataManager, .name = "guild_scout_stances", .by_language = true)

std::vector<MasterRow<GuildAchievementData>> GuildAchievementDataManager::GetTypeList(int type) {
  return Where([=](auto& achievement) { return achievement.guild_achievement_type == type; });
}
int GuildAchievementDataManager::GetTrophyID(int id) {
  const auto achievement = Get(id);
  if (!achievement) return -1;
  const auto steps = GetTypeList(achievement->guild_achievement_type);
  return static_cast<int>(std::ranges::find(steps, id, [](auto& step) { return step->id; }) - steps.begin());
}

}  // namespace game
