#include "game/app/session/unlock_content_stage.h"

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

}  // namespace game
