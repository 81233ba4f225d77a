#include "game/app/session/unlock_content_stage.h"
#include "game/data/tables/text_data_manager.h"
#include "game/data/tables/small_tables.h"
#include "game/data/string_format.h"

namespace game {

std::vector<std::string> UnlockContentStageManager::GetUnlockContentNames(int from, int to) {
  static constexpr const char* kNames[] = {"", "MSG_CATEGORY_T_EVENT", "MSG_TOP_MENU_T_ABROAD", "MSG_TOP_MENU_T_ARENA",
                                           "MSG_TOP_MENU_T_GUILD", "MSG_TOP_MENU_T_CUP"};
  static constexpr int kArena = 4, kLast = 6;
  std::vector<std::string> names;
  if (from < 1 || to > kLast) return names;
  const auto& badges = SessionState::mUserBadge;
  const bool is_arena_known = badges && badges->arena_class > 0;
  for (int stage = from; stage <= to; ++stage)
    if (*kNames[stage - 1] && !(stage == kArena && is_arena_known)) names.push_back(kNames[stage - 1]);
  return names;
}

std::optional<std::string> UnlockContentStageManager::GetUnlockConditionText(UnlockStage stage) {
  UnlockContentDataManager::LoadIfEmpty();
  auto needed = UnlockContentDataManager::Get(static_cast<int>(stage));
  if (!needed) return std::nullopt;
  if (needed->total_team_power < 1)
    return Utility::StringFormat(TextDataManager::Change("MSG_COMMON_D_LOCKED_EXCLUSION_TOTAL_TEAM_POWER"), needed->club_level);
  return Utility::StringFormat(TextDataManager::Change("MSG_COMMON_D_LOCKED"), needed->club_level, needed->total_team_power);
}

}  // namespace game
