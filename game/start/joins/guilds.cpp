#include "game/features.h"
#include "game/models/guild_cups.h"
#include "game/models/guild_item_tables.h"
#include "game/models/guild_tables.h"
#include "game/ui/guild/union_log_window.h"

namespace game {

void JoinGuilds() {
  ask::guilds.cup_name = [](int cup) {
    GuildCupSchedulesDataManager::LoadIfEmpty();
    const auto schedule = GuildCupSchedulesDataManager::Get(cup);
    return schedule ? std::optional(schedule->name) : std::nullopt;
  };
  ask::guilds.achievement = [](int id) -> std::optional<ask::GuildAchievement> {
    const auto achievement = GuildAchievementDataManager::Get(id);
    if (!achievement) return std::nullopt;
    return ask::GuildAchievement{achievement->guild_achievement_type, GuildAchievementDataManager::GetTrophyNumber(id)};
  };
  ask::guilds.texture = [](int item) {
    const auto clothing = GuildItemsDataManager::Get(item);
    return clothing ? clothing->LoadTexture() : "";
  };
  ask::guilds.open = [](int guild) { UnionLogWindow::Open(guild); };
}

}  // namespace game
