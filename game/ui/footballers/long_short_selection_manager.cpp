#include "game/ui/footballers/long_short_selection_manager.h"

#include <algorithm>

#include "engine/core/component.h"
#include "game/team/player.h"
#include "game/ui/footballers/long_short_click.h"

namespace game {

COMPONENT(LongShortSelectionManager, engine::Component)

void LongShortSelectionManager::InitLink(int total_limit, int already_there, int at_once) {
  auto& linked = LongShortClick::mSelectionMgr;
  if (linked.Get() != this) before_ = std::exchange(linked, this);
  LongShortClick::mClickable = true;
  m_maxCount = total_limit, m_baseCount = already_there, m_selectMaxCountOneTime = at_once;
}
void LongShortSelectionManager::OnDestroy() {
  if (LongShortClick::mSelectionMgr.Get() == this) LongShortClick::mSelectionMgr = before_;
}
bool LongShortSelectionManager::isFull() const {
  return m_baseCount + SelectedCount() >= m_maxCount || SelectedCount() >= m_selectMaxCountOneTime;
}

int LongShortSelectionManager::IndexOf(const Player& player) const {
  auto is_he = [&](auto& chosen) { return chosen->mOwnedFootballerInfo == player.mOwnedFootballerInfo; };
  return std::ranges::find_if(m_selectedPlayers, is_he) - m_selectedPlayers.begin();
}
int LongShortSelectionManager::getPanelIndex(const PlayerPanelBase& panel) const {
  return panel.player() ? IndexOf(*panel.player()) : SelectedCount();
}
void LongShortSelectionManager::addPanel(PlayerPanelBase& panel) {
  if (panel.player()) m_selectedPlayers.push_back(panel.player()->shared_from_this());
}
void LongShortSelectionManager::delPanel(PlayerPanelBase& panel) {
  const int index = getPanelIndex(panel);
  if (index < SelectedCount()) m_selectedPlayers.erase(m_selectedPlayers.begin() + index);
}

}  // namespace game
