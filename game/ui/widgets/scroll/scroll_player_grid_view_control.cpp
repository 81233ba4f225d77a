#include "game/ui/widgets/scroll/scroll_player_grid_view_control.h"

#include <algorithm>

#include "engine/core/component.h"
#include "game/team/player.h"

namespace game {

using engine::GameObject;

COMPONENT(ScrollPlayerGridViewControl, ScrollGridViewControlReuseObject)

static Player* PlayerOf(const DataObject& item) { return const_cast<Player*>(item.As<Player>()); }
static DataObject Item(Player* player) { return player ? DataObject(player->shared_from_this()) : DataObject(); }
static bool IsSame(const Player& a, const Player& b) {
  return &a == &b || (a.mOwnedFootballerInfo.userFootballerId && a.mOwnedFootballerInfo == b.mOwnedFootballerInfo);
}
static GridPlayerPanel* PanelOf(GameObject* cell) { return cell ? cell->Get<GridPlayerPanel>() : nullptr; }

void ScrollPlayerGridViewControl::Start() {
  Init([](const CellObject& cell) {
    auto* panel = PanelOf(cell.mViewObject.Get());
    if (!panel) return;
    panel->SetPlayer(PlayerOf(cell.mDataObject), GridPlayerPanel::kSameCategory, true);
    panel->UpdateParam();
  });
}
void ScrollPlayerGridViewControl::Reset() {
  ScrollGridViewControlReuseObject::Reset();
  Start();
}

void ScrollPlayerGridViewControl::AddPanel(GameObject* cell) {
  if (auto* panel = PanelOf(cell)) ScrollGridViewControlReuseObject::AddPanel(cell, Item(panel->player()));
}
void ScrollPlayerGridViewControl::AddPlayer(Player* player) {
  if (player) AddDataObject(Item(player));
}
void ScrollPlayerGridViewControl::DeletePlayer(const Player* player) {
  int index = GetPlayerIndex(player);
  if (index >= 0) DeleteDataObject(GetDataObject(index));
}
void ScrollPlayerGridViewControl::DeletePanel(GameObject* panel, bool force) {
  ScrollGridViewControlReuseObject::DeletePanel({panel, {}}, force);
}

Player* ScrollPlayerGridViewControl::GetPlayer(int index) const { return PlayerOf(GetDataObject(index)); }
int ScrollPlayerGridViewControl::GetPlayerIndex(const Player* player) const {
  for (int i = 0; player && i < mLength(); ++i)
    if (auto* other = GetPlayer(i); other && IsSame(*other, *player)) return i;
  return -1;
}
bool ScrollPlayerGridViewControl::ChangePlayer(int index, Player* player) {
  return ScrollGridViewControlReuseObject::ChangePlayer(index, Item(player)) && player;
}
GridPlayerPanel* ScrollPlayerGridViewControl::GetPlayerPanel(int index) const { return PanelOf(GetScrollPanel(index)); }
std::vector<GridPlayerPanel*> ScrollPlayerGridViewControl::FullList() const {
  std::vector<GridPlayerPanel*> panels;
  for (auto& cell : m_viewObjectList) if (auto* panel = PanelOf(cell.mViewObject.Get())) panels.push_back(panel);
  return panels;
}

void ScrollPlayerGridViewControl::UpdateAllPlayerPanel() {
  RefillCells([](GameObject& cell, const DataObject& item) {
    if (auto* panel = PanelOf(&cell)) panel->SetPlayer(PlayerOf(item), GridPlayerPanel::kSameCategory, true);
  });
}
void ScrollPlayerGridViewControl::SetSortList(const std::vector<Player*>& players) {
  if (players.empty() || int(players.size()) != mLength()) return;
  std::ranges::transform(players, m_dataObjectList.begin(), Item);
  UpdateAllPlayerPanel();
  ResetPosition();
}

}  // namespace game
