#include "game/ui/footballers/player_panel_manager.h"

#include "engine/core/component.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_view.h"
#include "game/team/player.h"

namespace game {

COMPONENT(PlayerPanelManager, engine::Component, ePlayerPanel, eScroll, category)

void PlayerPanelManager::FitColumns() {
  auto& grid = *eScroll->mLayout();
  const engine::Vec2 room = room_ = eScroll->object().RectSize(), pitch = grid.cell + grid.spacing;
  const float width = room.x - grid.padding.left - grid.padding.right + grid.spacing.x;
  grid.columns = std::max(1, static_cast<int>(width / pitch.x));
  eScroll->e_limitCount = grid.columns * (static_cast<int>(room.y / pitch.y) + 3);   // what one sees, and two rows more
}
void PlayerPanelManager::SetSortList(const std::vector<Player*>& players) {
  ResetList();
  for (Player* player : players) if (player) SetPlayer(player);
}
std::vector<Player*> PlayerPanelManager::Players() const {
  std::vector<Player*> players;
  for (int i = 0; i < PlayerCount(); ++i) players.push_back(eScroll->GetPlayer(i));
  return players;
}
void PlayerPanelManager::Renew(const std::vector<Player*>& players) {
  if (Players() == players) return UpdateParam();
  FitColumns();
  SetSortList(players);
}
// A screen fills its list while it is still hidden, and learns only then how wide the phone is.
void PlayerPanelManager::OnLateFrame() {
  if (room_ == engine::Vec2() || room_ == eScroll->object().RectSize()) return;
  const int columns = eScroll->mLayout()->columns;
  FitColumns();
  if (eScroll->mLayout()->columns != columns) SetSortList(Players());
}
void PlayerPanelManager::SetPlayer(Player* player) {
  if (eScroll->IsPanelLimitOver()) return eScroll->AddPlayer(player);
  engine::GameObject& panel = ePlayerPanel->Clone(eScroll->mRectTransform());
  panel.Get<PlayerPanelBase>()->SetPlayer(player, category);
  eScroll->AddPanel(&panel);
}
engine::Task<> PlayerPanelManager::ScrollTo(int place) {
  co_await engine::NextFrame();
  const int columns = eScroll->mLayout()->columns, rows = std::max(PlayerCount() / columns, 1);
  eScroll->object().GetBelow<engine::ScrollView>()->SetNormalizedPosition({0, 1 - float(place / columns) / rows});
}
void PlayerPanelManager::UpdateParam() {
  for (auto* panel : eScroll->FullList()) if (panel->player()) panel->UpdateParam();
}

}  // namespace game
