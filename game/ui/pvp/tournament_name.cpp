#include "game/ui/pvp/tournament_name.h"

#include "game/app/game_common_manager.h"
#include "game/data/say.h"

namespace game {

std::optional<std::string> TournamentName(const std::string& name, const std::string& start, const std::string& end) {
  const std::string first = GameCommonManager::GetPeriod(start), last = GameCommonManager::GetPeriod(end);
  if (first.empty() || last.empty()) return std::nullopt;
  return Say("MSG_PVP_TOURNAMENT_NAME_PATTERN", name, first, last);
}

}  // namespace game
