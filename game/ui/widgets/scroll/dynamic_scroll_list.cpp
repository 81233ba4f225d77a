#include "game/ui/widgets/scroll/dynamic_scroll_list.h"

#include "engine/core/component.h"
#include "engine/ui/scroll_view.h"
#include "game/data/string_format.h"
#include "game/ui/widgets/rects.h"

namespace game {

using engine::GameObject;
using engine::Vec3;

COMPONENT(DynamicScrollList, engine::Component, eScrollItemBase, eDirection, eMoveType, eDiffItemSizeRate,
          eScrollItemCount)

void DynamicScrollList::OnCreate() {
  if (eScrollItemBase) eScrollItemBase->SetActive(false);
}

// Building

void DynamicScrollList::Create(const std::vector<DataObject>& contents, int start) {
  auto* controller = Get<DynamicScrollItemController>();
  if (contents.empty() || !controller) return;
  if (controller->GetItemContent(contents)) {
    Clear();
    m_scrollItemController = controller;
    m_updateItemCount = contents.size();
    Build(start);
  } else if (m_updateItemCount > 0) {
    int index = PutContent(controller->GetStartItemNoForUncreatedList());
    for (auto& item : m_scrollItemList)
      if (item) Put(*item, index), Show(*item, index++);
  }
}
void DynamicScrollList::Build(int start) {
  if (!eScrollItemBase) return;
  m_scrollItemSize = Along(eScrollItemBase->RectSize());
  m_scrollRect = object().GetAbove<engine::ScrollView>();
  int first = PutContent(start), count = std::clamp(m_updateItemCount, 0, eScrollItemCount);
  for (int index = first; index < first + count; ++index) {
    GameObject& item = eScrollItemBase->Clone(&object());
    item.name = Utility::StringFormat("{0}_{1:D}", eScrollItemBase->name, index);
    Put(item, index);
    m_scrollItemList.push_back(&item);
    Show(item, index);
  }
}
int DynamicScrollList::PutContent(int start) {
  auto view = m_scrollRect;
  if (eMoveType == MoveType::LIMITED) {
    engine::Vec2 size = object().RectSize();
    (Sideways() ? size.x : size.y) = m_scrollItemSize * m_updateItemCount;
    SetRectSize(object(), size);
  }
  float overflow = Along(object().RectSize());
  if (view) {
    view->content = &object();
    view->horizontal = Sideways();
    view->vertical = !Sideways();
    view->edges = eMoveType == MoveType::LIMITED ? engine::ScrollView::Edges::Elastic : engine::ScrollView::Edges::None;
    view->StopMovement();
    overflow -= Along(view->object().RectSize());
  }
  int last = overflow > 0 && m_scrollItemSize > 0 ? std::floor(overflow / m_scrollItemSize) : 0;
  start = std::clamp(start, 0, last);
  float offset = m_scrollItemSize * start;
  object().SetPosition(Sideways() ? Vec3(-offset, 0) : Vec3(0, offset));
  m_currUpdateItemNo = start >= eDiffItemSizeRate ? start - eDiffItemSizeRate + 1 : 0;
  m_diffPosition = -m_scrollItemSize * m_currUpdateItemNo;
  return m_currUpdateItemNo;
}
void DynamicScrollList::Clear() {
  for (auto& item : m_scrollItemList) {
    if (!item) continue;
    item->SetActive(false);
    item->Destroy();
  }
  m_scrollItemList.clear();
  m_scrollRect = nullptr;
  m_scrollItemController = nullptr;
  m_updateItemCount = m_currUpdateItemNo = 0;
  m_scrollItemSize = m_diffPosition = 0;
}

// Items

void DynamicScrollList::Put(GameObject& item, int index) {
  float at = m_scrollItemSize * index;
  item.SetPosition(Sideways() ? Vec3(at, 0) : Vec3(0, -at));
}
void DynamicScrollList::Show(GameObject& item, int index) {
  if (eMoveType == MoveType::INFINITE) index = (index % m_updateItemCount + m_updateItemCount) % m_updateItemCount;
  bool exists = index >= 0 && index < m_updateItemCount;
  item.SetActive(exists);
  if (exists && m_scrollItemController) m_scrollItemController->OnUpdateItem(index, item);
}
void DynamicScrollList::Slide(const GameObject& pivot) {
  std::optional<float> edge;
  for (auto& item : m_scrollItemList) {
    if (!item) continue;
    Vec3 at = item->placement().position;
    float length = Along(item->RectSize());
    if (edge) {
      (Sideways() ? at.x : at.y) = *edge;
      item->SetPosition(at);
    } else if (item.Get() != &pivot) {
      continue;
    }
    edge = Sideways() ? at.x + length : at.y - length;
  }
}

// Scrolling

float DynamicScrollList::Position() const {
  const Vec3& at = object().placement().position;
  return Sideways() ? at.x : -at.y;
}
void DynamicScrollList::OnLateFrame() {
  if (m_updateItemCount != 0 && m_scrollItemSize > 0 && !m_isScrollLock) Scroll();
}
// After a long jump only the last turn of each object is filled.
void DynamicScrollList::Scroll() {
  const float s = m_scrollItemSize, objects = m_scrollItemList.size();
  while (Position() - m_diffPosition < -s * eDiffItemSizeRate)
    TurnOn(Position() - m_diffPosition >= -s * (eDiffItemSizeRate + objects));
  while (Position() - m_diffPosition > 0) TurnBack(Position() - m_diffPosition <= s * objects);
}
void DynamicScrollList::TurnOn(bool show) {
  m_diffPosition -= m_scrollItemSize;
  int objects = m_scrollItemList.size();
  if (objects == 0 || objects >= m_updateItemCount) return;
  m_scrollItemList.splice(m_scrollItemList.end(), m_scrollItemList, m_scrollItemList.begin());
  int index = objects + m_currUpdateItemNo++;
  auto item = m_scrollItemList.back();
  if (show && item) Put(*item, index), Show(*item, index);
}
void DynamicScrollList::TurnBack(bool show) {
  m_diffPosition += m_scrollItemSize;
  if (m_scrollItemList.empty()) return;
  auto last = m_scrollItemList.back();
  if (int(m_scrollItemList.size()) >= m_updateItemCount && last && last->active_self()) return;
  m_scrollItemList.splice(m_scrollItemList.begin(), m_scrollItemList, std::prev(m_scrollItemList.end()));
  --m_currUpdateItemNo;
  if (show && last) Put(*last, m_currUpdateItemNo), Show(*last, m_currUpdateItemNo);
}

}  // namespace game
