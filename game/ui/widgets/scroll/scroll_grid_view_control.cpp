#include "game/ui/widgets/scroll/scroll_grid_view_control.h"

#include "engine/core/component.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_view.h"
#include "game/ui/widgets/rects.h"

namespace game {

using engine::GameObject;
using engine::GridGroup;

COMPONENT(ScrollGridViewControl, engine::Component, eContentPanel, eContentsTemplate, eScrollBar, mContentsNum)

GridGroup* ScrollGridViewControl::mLayout() const { return eContentPanel ? eContentPanel->Get<GridGroup>() : nullptr; }
float ScrollGridViewControl::ItemScale() const {
  auto* grid = mLayout();
  return grid ? grid->cell.y + grid->spacing.y : -1;
}
static int ColumnsOf(const GridGroup* grid) { return grid ? std::max(1, grid->columns) : 1; }
bool ScrollGridViewControl::BeginsRow(int count) const { return (count - 1) % ColumnsOf(mLayout()) == 0; }
float ScrollGridViewControl::ContentHeight() const { return eContentPanel ? eContentPanel->RectSize().y : 0; }
void ScrollGridViewControl::SetContentHeight(float height) {
  if (eContentPanel) SetRectSize(*eContentPanel, {object().RectSize().x, height});
}

void ScrollGridViewControl::OnStart() {
  MakeFirstObjects();
  m_update = true;
}
void ScrollGridViewControl::MakeFirstObjects() {
  if (std::exchange(m_initialized, true)) return;
  for (int i = 0; i < mContentsNum && eContentsTemplate; ++i)
    m_objectList.push_back(&eContentsTemplate->Clone(eContentPanel.Get()));
  auto* grid = mLayout();
  if (!grid || m_objectList.empty()) return SetContentHeight(0);
  int columns = ColumnsOf(grid), rows = (mLength() + columns - 1) / columns;
  SetContentHeight(grid->cell.y * rows + grid->spacing.y * (rows - 1) + grid->padding.top + grid->padding.bottom);
}

void ScrollGridViewControl::AddObject(GameObject& object) {
  MakeFirstObjects();
  object.SetParent(eContentPanel.Get(), engine::Keep::Local);
  m_objectList.push_back(&object);
  if (BeginsRow(mLength())) SetContentHeight(ContentHeight() + ItemScale());
  m_update = true;
}
void ScrollGridViewControl::AddObjectFromTemplate(const GameObject& made_from) {
  AddObject(made_from.Clone(eContentPanel.Get()));
}
void ScrollGridViewControl::DeleteObject(GameObject& object) {
  auto found = std::ranges::find(m_objectList, engine::Ref<GameObject>(&object));
  if (found == m_objectList.end()) return;
  if (BeginsRow(mLength())) SetContentHeight(ContentHeight() - ItemScale());
  m_objectList.erase(found);
  object.SetActive(false);
  object.Destroy();
  m_update = true;
}
void ScrollGridViewControl::Reset() {
  m_initialized = true;
  while (!m_objectList.empty()) {
    if (m_objectList.back()) DeleteObject(*m_objectList.back());
    else m_objectList.pop_back();
  }
  if (auto* grid = mLayout()) SetContentHeight(grid->padding.top + grid->padding.bottom);
  SetInitPosition(0);
  m_update = true;
}

GameObject* ScrollGridViewControl::GetItemObject(int index) const {
  return index >= 0 && index < mLength() ? m_objectList[index].Get() : nullptr;
}
void ScrollGridViewControl::SetInitPosition(int row) {
  if (!eContentPanel) return;
  float most = std::max(0.f, ContentHeight() - object().RectSize().y);
  eContentPanel->SetPosition({eContentPanel->placement().position.x, std::min(most, ItemScale() * row)});
  if (auto* view = eContentPanel->GetAbove<engine::ScrollView>()) view->StopMovement();
}
void ScrollGridViewControl::OnFrame() {
  if (!std::exchange(m_update, false) || !eScrollBar) return;
  GameObject* last = GetItemObject(mLength() - 1);
  eScrollBar->SetActive(last && object().RectSize().y < last->RectSize().y * (mLength() / ColumnsOf(mLayout())));
}

}  // namespace game
