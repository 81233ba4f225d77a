#include "game/data/say.h"
#include "game/data/tables/small_tables.h"
#include "game/session/unlock_content_stage.h"

namespace game {

std::vector<std::string> UnlockContentStageManager::GetUnlockContentNames(int from, int to) {
  struct Content {
    const char* name;
    std::optional<Feature> feature = {};   // none: always there
  };
  static constexpr Content kContents[] = {{""}, {"MSG_CATEGORY_T_EVENT"}, {"MSG_TOP_MENU_T_ABROAD", Feature::ABROAD},
                                          {"MSG_TOP_MENU_T_ARENA", Feature::ARENA},
                                          {"MSG_TOP_MENU_T_GUILD", Feature::GUILD}, {"MSG_TOP_MENU_T_CUP"}};
  static constexpr int kArena = 4, kLast = 6;
  std::vector<std::string> names;
  if (from < 1 || to > kLast) return names;
  const auto& badges = SessionState::mUserBadge;
  const bool is_arena_known = badges && badges->arena_class > 0;
  for (int stage = from; stage <= to; ++stage) {
    const auto& [name, feature] = kContents[stage - 1];
    if (*name && (!feature || HasDoor(*feature)) && !(stage == kArena && is_arena_known)) names.push_back(name);
  }
  return names;
}

std::optional<std::string> UnlockContentStageManager::GetUnlockConditionText(UnlockStage stage) {
  UnlockContentDataManager::LoadIfEmpty();
  auto needed = UnlockContentDataManager::Get(static_cast<int>(stage));
  if (!needed) return std::nullopt;
  if (needed->total_team_power < 1)
    return Say("MSG_COMMON_D_LOCKED_EXCLUSION_TOTAL_TEAM_POWER", needed->club_level);
  return Say("MSG_COMMON_D_LOCKED", needed->club_level, needed->total_team_power);
}

}  // namespace game
