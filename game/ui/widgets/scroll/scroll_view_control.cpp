#include "game/ui/widgets/scroll/scroll_view_control.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/scroll_view.h"

namespace game {

using engine::GameObject;
using engine::ScrollView;

COMPONENT(ScrollViewControl, engine::Component, ObjectSizeScroll)
COMPONENT(ScrollObject, engine::Component, AddTemplate, AddObject, DeleteObject)
COMPONENT(ScrollGridViewControl, ScrollViewControl)

static void Remove(engine::Ref<GameObject> object) {
  if (!object) return;
  object->SetActive(false);   // the list is measured before it has gone
  object->Destroy();
}
void ScrollViewControl::ClearList() {
  for (auto& object : std::exchange(objectList, {})) Remove(object);
  Get<ScrollView>()->SetNormalizedPosition({0, 1});
}
GameObject& ScrollViewControl::AddObjectFromTemplate(const GameObject& made_from) {
  GameObject& object = made_from.Clone(Get<ScrollView>()->content.Get());
  object.SetActive(true);
  objectList.push_back(&object);
  return object;
}
void ScrollViewControl::DeleteObject(GameObject& object) {
  if (std::erase(objectList, engine::Ref(&object))) Remove(&object);
}

GameObject* ScrollViewControl::GetItemObject(int index) const {
  return index >= 0 && index < Count() ? objectList[index].Get() : nullptr;
}
static float HeightOf(const GameObject& object) { return (object.ToWorld() * engine::Vec3(object.LocalRect().center())).y; }
int ScrollViewControl::GetCenterItemNo() const {
  const float middle = HeightOf(object());
  const auto way = [&](auto& item) { return std::abs(HeightOf(*item) - middle); };
  return objectList.empty() ? -1 : static_cast<int>(std::ranges::min_element(objectList, {}, way) - objectList.begin());
}
void ScrollViewControl::OnFrame() {
  constexpr float kSlow = 60;   // units a second
  constexpr double kSeconds = 0.3;
  auto& view = *Get<ScrollView>();
  const float speed = std::abs(view.velocity.y);
  if (!ObjectSizeScroll || view.dragged() || speed == 0 || speed > kSlow) return;
  if (auto* item = GetItemObject(GetCenterItemNo())) view.ScrollTo(*item, ScrollView::Place::Middle, kSeconds);
}

void ScrollObject::AddObject() { object().GetAbove<ScrollViewControl>()->AddObjectFromTemplate(*AddTemplate); }
void ScrollObject::DeleteObject() { object().GetAbove<ScrollViewControl>()->DeleteObject(object()); }

void ScrollGridViewControl::SetInitPosition(int row) {
  auto& view = *Get<ScrollView>();
  if (auto* first = GetItemObject(row * view.content->Get<engine::GridGroup>()->columns)) view.ScrollTo(*first, ScrollView::Place::Begin);
}

void ShowArrows(const GameObject& view, const GameObject& content, GameObject& left, GameObject& right) {
  constexpr float kRest = 0.1f;   // a glide doesn't end quite there
  const float more = content.RectSize().x - view.RectSize().x, passed = -content.placement().position.x;
  left.SetActive(more > 0 && passed > kRest);
  right.SetActive(more > 0 && passed < more - kRest);
}

}  // namespace game
