#include "game/ui/profile/deck_icon.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/session/session_lookups.h"

namespace game {

COMPONENT(DeckIcon, engine::Component, eDeckType, numbers)

static constexpr int kFirstOfArena = 101;

bool DeckIcon::SetupIcon(const OwnedFootballerInfo& footballer) {
  std::string all;
  for (auto& deck : SessionLookups::GetAllTeamData()) {
    const bool is_arena = deck && deck->deck_num >= kFirstOfArena;
    if (!deck || is_arena != (eDeckType == DeckType::Arena) || !deck->IsPlayerInTeam(footballer)) continue;
    all += (all.empty() ? "" : ", ") + std::to_string(is_arena ? deck->deck_num - kFirstOfArena + 1 : deck->deck_num);
  }
  numbers->SetText(all);
  object().SetActive(!all.empty());
  return !all.empty();
}

}  // namespace game
