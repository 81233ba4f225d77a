#include "game/ui/widgets/scroll/scroll_grid_view_control_reuse_object.h"

#include "engine/core/component.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_view.h"
#include "game/ui/widgets/rects.h"

namespace game {

using engine::GameObject;
using engine::GridGroup;
using engine::Vec2;

COMPONENT(ScrollGridViewControlReuseObject, engine::Component, e_contentPanel, e_vertical, e_limitCount)

static constexpr int kLast = 1 << 30;

// The grid

GridGroup* ScrollGridViewControlReuseObject::mLayout() const {
  return e_contentPanel ? e_contentPanel->Get<GridGroup>() : nullptr;
}
int ScrollGridViewControlReuseObject::Columns() const {
  auto* grid = mLayout();
  return grid ? std::max({1, grid->columns, grid->rows}) : 1;
}
float ScrollGridViewControlReuseObject::mItemScale() const {
  auto* grid = mLayout();
  if (!grid) return -1;
  return e_vertical ? grid->cell.y + grid->spacing.y : grid->cell.x + grid->spacing.x;
}
float ScrollGridViewControlReuseObject::m_anchoredPosition() const {
  if (!e_contentPanel) return 0;
  auto& at = e_contentPanel->placement().position;
  return e_vertical ? -at.y : at.x;
}
static std::pair<int&, int&> Margins(GridGroup& grid, bool vertical) {
  if (vertical) return {grid.padding.top, grid.padding.bottom};
  return {grid.padding.left, grid.padding.right};
}
void ScrollGridViewControlReuseObject::SetContentLength(float length) {
  if (!e_contentPanel) return;
  Vec2 view = object().RectSize();
  SetRectSize(*e_contentPanel, e_vertical ? Vec2{view.x, length} : Vec2{length, view.y});
}

// Filling

void ScrollGridViewControlReuseObject::Init(UpdateDataCallback refill) {
  if (auto* grid = mLayout()) {
    auto [before, after] = Margins(*grid, e_vertical);
    m_topOffset = before, m_bottomOffset = after;
  }
  SetContentLength(m_topOffset + m_bottomOffset);
  m_updateDataCallback = std::move(refill);
  m_initialized = true;
}
void ScrollGridViewControlReuseObject::AddPanel(GameObject* cell, const DataObject& item) {
  if (!cell) return;
  m_dataObjectList.push_back(item);
  if (IsPanelLimitOver()) {
    cell->Destroy();
  } else {
    cell->SetParent(e_contentPanel.Get(), engine::Keep::Local);
    m_viewObjectList.push_back({cell, item});
  }
  Fit();
}
void ScrollGridViewControlReuseObject::AddDataObject(const DataObject& item) {
  if (!item) return;
  m_dataObjectList.push_back(item);
  Fit();
}

// Taking away

void ScrollGridViewControlReuseObject::DeleteDataObject(const DataObject& item) {
  if (!item) return;
  for (auto& cell : m_viewObjectList)
    if (cell.mDataObject == item) return DeletePanel(CellObject(cell), false);
  int index = GetDataObjectIndex(item);
  if (index < 0) return;
  m_dataObjectList.erase(m_dataObjectList.begin() + index);
  Fit();
}
void ScrollGridViewControlReuseObject::DeletePanel(const CellObject& panel, bool force) {
  auto found = std::ranges::find(m_viewObjectList, panel.mViewObject, &CellObject::mViewObject);
  if (!panel.mViewObject || found == m_viewObjectList.end()) return;
  int index = m_currentItemNo + (found - m_viewObjectList.begin());
  if (index < mLength()) m_dataObjectList.erase(m_dataObjectList.begin() + index);
  CellObject cell = *found;
  m_viewObjectList.erase(found);
  if (force || mLength() < e_limitCount) {
    cell.mViewObject->SetActive(false);
    cell.mViewObject->Destroy();
  } else {
    cell.mViewObject->SetSiblingIndex(kLast);
    m_viewObjectList.push_back(cell);
  }
  Fit();
}
void ScrollGridViewControlReuseObject::Reset() {
  if (!m_initialized) return;
  m_initialized = false;
  for (auto cell = m_viewObjectList.rbegin(); cell != m_viewObjectList.rend(); ++cell) {
    if (!cell->mViewObject) continue;
    cell->mViewObject->SetActive(false);
    cell->mViewObject->Destroy();
  }
  m_viewObjectList.clear();
  m_dataObjectList.clear();
  m_currentItemNo = 0;
  m_diffPreFramePosition = 0;
  Fit();
  ResetPosition();
}
void ScrollGridViewControlReuseObject::OnDestroy() {
  for (auto& cell : m_viewObjectList) if (cell.mViewObject) cell.mViewObject->Destroy();
}

// Asking

DataObject ScrollGridViewControlReuseObject::GetDataObject(int index) const {
  return index >= 0 && index < mLength() ? m_dataObjectList[index] : DataObject();
}
int ScrollGridViewControlReuseObject::GetDataObjectIndex(const DataObject& item) const {
  auto found = std::ranges::find(m_dataObjectList, item);
  return item && found != m_dataObjectList.end() ? found - m_dataObjectList.begin() : -1;
}
bool ScrollGridViewControlReuseObject::ChangePlayer(int index, const DataObject& item) {
  if (index < 0 || index >= mLength()) return false;
  m_dataObjectList[index] = item;
  return true;
}
GameObject* ScrollGridViewControlReuseObject::GetScrollPanel(int index) const {
  return index >= 0 && index < int(m_viewObjectList.size()) ? m_viewObjectList[index].mViewObject.Get() : nullptr;
}

// Scrolling

void ScrollGridViewControlReuseObject::ResetPosition() {
  if (!e_contentPanel) return;
  engine::Vec3 at = e_contentPanel->placement().position;
  (e_vertical ? at.y : at.x) = 0;
  e_contentPanel->SetPosition(at);
  if (auto* view = e_contentPanel->GetAbove<engine::ScrollView>()) view->StopMovement();
}
void ScrollGridViewControlReuseObject::OnLateFrame() {
  float position = m_anchoredPosition();
  if (std::exchange(m_update, false) || position != m_diffPreFramePosition) Follow(m_diffPreFramePosition = position);
}
// The first row of cells stands at the view's edge or up to one row before it.
void ScrollGridViewControlReuseObject::Follow(float position) {
  float pitch = mItemScale();
  if (pitch <= 0 || m_viewObjectList.empty()) return;
  float gone = std::clamp<float>(-position / pitch, 0, mLength());
  int row = std::clamp<int>(m_currentItemNo / Columns(), std::ceil(gone) - 1, std::floor(gone));
  row = std::clamp(row, 0, LastFirstRow());
  if (row * Columns() != m_currentItemNo) ShowFrom(row);
}
void ScrollGridViewControlReuseObject::ShowFrom(int row) {
  int first = row * Columns();
  TurnCells(first - std::exchange(m_currentItemNo, first));
  for (size_t i = 0; i < m_viewObjectList.size(); ++i) {
    CellObject& cell = m_viewObjectList[i];
    DataObject item = GetDataObject(first + i);
    if (cell.mDataObject == item) continue;
    cell.mDataObject = item;
    if (m_updateDataCallback && cell.mViewObject) m_updateDataCallback(CellObject(cell));
  }
  auto* grid = mLayout();
  if (!grid) return;
  auto [before, after] = Margins(*grid, e_vertical);
  int pitch = mItemScale(), below = Rows(mLength()) - row - Rows(m_viewObjectList.size());
  before = m_topOffset + row * pitch;
  after = m_bottomOffset + std::max(0, below) * pitch;
  e_contentPanel->MarkChanged();
}
void ScrollGridViewControlReuseObject::RefillCells(const std::function<void(GameObject&, const DataObject&)>& fill) {
  const int count = std::min<int>(m_viewObjectList.size(), mLength() - m_currentItemNo);
  for (int i = 0; i < count; ++i) {
    CellObject& cell = m_viewObjectList[i];
    DataObject item = GetDataObject(m_currentItemNo + i);
    if (!cell.mViewObject) continue;
    cell.mDataObject = item;
    fill(*cell.mViewObject, item);
  }
}
// Cells that stay in view keep their items: those at one end go to the other.
void ScrollGridViewControlReuseObject::TurnCells(int way) {
  auto& cells = m_viewObjectList;
  if (way == 0 || std::abs(way) >= int(cells.size())) return;
  auto middle = way > 0 ? cells.begin() + way : cells.end() + way;
  if (way > 0) for (auto cell = cells.begin(); cell != middle; ++cell) cell->mViewObject->SetSiblingIndex(kLast);
  else for (auto cell = cells.end(); cell-- != middle;) cell->mViewObject->SetSiblingIndex(0);
  std::rotate(cells.begin(), middle, cells.end());
}

// After a change of the list: the content is as long as all items, and no row of cells lies wholly behind the last one.
void ScrollGridViewControlReuseObject::Fit() {
  SetContentLength(m_topOffset + m_bottomOffset + Rows(mLength()) * mItemScale());
  ShowFrom(std::min(m_currentItemNo / Columns(), LastFirstRow()));
  m_update = true;
}

}  // namespace game
