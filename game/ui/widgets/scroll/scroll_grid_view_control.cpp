#include "game/ui/widgets/scroll/scroll_grid_view_control.h"

#include "engine/core/component.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_view.h"

namespace game {

using engine::GameObject;
using engine::ScrollView;

COMPONENT(ScrollGridViewControl, engine::Component, eContentPanel)

void ScrollGridViewControl::Reset() {
  for (auto& object : m_objectList) {
    if (!object) continue;
    object->SetActive(false);
    object->Destroy();
  }
  m_objectList.clear();
}
GameObject& ScrollGridViewControl::AddObjectFromTemplate(const GameObject& made_from) {
  GameObject& object = made_from.Clone(eContentPanel.Get());
  object.SetActive(true);
  m_objectList.push_back(&object);
  return object;
}
void ScrollGridViewControl::SetInitPosition(int row) {
  const size_t first = row * eContentPanel->Get<engine::GridGroup>()->columns;
  if (first < m_objectList.size()) eContentPanel->GetAbove<ScrollView>()->ScrollTo(*m_objectList[first], ScrollView::Place::Begin);
}

}  // namespace game
