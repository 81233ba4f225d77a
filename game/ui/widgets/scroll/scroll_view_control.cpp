#include "game/ui/widgets/scroll/scroll_view_control.h"

#include "engine/core/component.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/ui/widgets/rects.h"

namespace game {

using engine::GameObject;
using engine::Ref;

COMPONENT(ScrollViewControl, engine::Component, ContentsNum, eContetsColum, Content, ContentsTemplate, AddHeaderFooter,
          ObjectSizeScroll, ScrollAreaAutoScale, minVelocity, minVelocitySizeScroll)
COMPONENT(ScrollObject, engine::Component, AddTemplate, AddObject, DeleteObject)

// Items

void ScrollViewControl::OnCreate() {
  eContetsColum = std::max(1, eContetsColum);
  for (int i = 0; i < ContentsNum && ContentsTemplate; ++i) AddObjectFromTemplate(*ContentsTemplate);
  FitContent();
}
void ScrollViewControl::AddObject(GameObject& object) {
  object.SetParent(Content.Get(), engine::Keep::Local);
  objectList.push_back(&object);
  if (oneObjectHeight == 0) oneObjectHeight = object.RectSize().y;
  GameObject* label = object.Find("Text");
  if (auto* text = label ? label->Get<engine::Text>() : nullptr) text->SetText("Object" + std::to_string(Count() - 1));
  Place(Count() - 1);
  FitContent();
}
GameObject& ScrollViewControl::AddObjectFromTemplate(const GameObject& made_from) {
  GameObject& object = made_from.Clone(Content.Get());
  AddObject(object);
  object.SetActive(true);
  return object;
}
void ScrollViewControl::DeleteObject(GameObject& object) {
  if (std::erase(objectList, Ref<GameObject>(&object)) == 0) return;
  object.SetActive(false);
  object.Destroy();
  for (int i = 0; i < Count(); ++i) Place(i);
  FitContent();
}
void ScrollViewControl::ClearList() {
  while (!objectList.empty()) {
    Ref<GameObject> last = objectList.back();
    objectList.pop_back();
    if (last) last->SetActive(false), last->Destroy();
  }
  if (!Content) return;
  SetRectSize(*Content, {object().RectSize().x, 0});
  Content->SetPosition({Content->placement().position.x, 0});
}
// An item's upper edge lies on its row's, wherever its pivot is.
void ScrollViewControl::Place(int index) {
  GameObject* item = GetItemObject(index);
  if (!item) return;
  int row = index / eContetsColum, column = index % eContetsColum;
  engine::Vec2 size = item->RectSize(), pivot = item->placement().pivot;
  float top = oneObjectHeight * (row + AddHeaderFooter);
  SetAnchors(*item, {0.5f, 1}, pivot);
  item->SetPosition({size.x * (column - (eContetsColum - 1) / 2.f), -top - size.y * (1 - pivot.y)});
}
void ScrollViewControl::FitContent() {
  if (!Content) return;
  int rows = (Count() + eContetsColum - 1) / eContetsColum;
  float height = rows ? oneObjectHeight * (rows + 2 * AddHeaderFooter) : 0;
  engine::Vec2 view = object().RectSize();
  SetRectSize(*Content, {view.x, ScrollAreaAutoScale ? std::max(view.y, height) : height});
}

GameObject* ScrollViewControl::GetItemObject(int index) const {
  return index >= 0 && index < Count() ? objectList[index].Get() : nullptr;
}
float ScrollViewControl::GetTotalHeight() const { return Content ? Content->RectSize().y - object().RectSize().y : 0; }

// The one in the middle

void ScrollViewControl::OnFrame() {
  auto* view = Get<engine::ScrollView>();
  if (!view || !Content) return;
  if (view->inertia) {
    if (std::abs(view->velocity.y) >= minVelocity) FindCenter(*view);
    if (ObjectSizeScroll && !sizeScrollFlg) StartSnap(*view);
  }
  if (sizeScrollFlg) Snap(*view);
}
void ScrollViewControl::FindCenter(const engine::ScrollView& view) {
  if (oneObjectHeight <= 0) return;
  int row = (GetTotalHeight() * (1 - view.NormalizedPosition().y) + object().RectSize().y / 2) / oneObjectHeight;
  centerItemNo = std::clamp(row - AddHeaderFooter, 0, std::max(0, Count() - 1));
  centerItemObj = GetItemObject(centerItemNo);
}
void ScrollViewControl::StartSnap(const engine::ScrollView& view) {
  float speed = view.velocity.y;
  if (speed == 0 || std::abs(speed) > minVelocitySizeScroll) return;
  for (auto& touch : engine::Touches::Now()) if (!touch.ended) return;
  autoAddScroll = (std::trunc(CenterOffset()) - Content->placement().position.y) / autoAddNum;
  autoAddCnt = 0;
  sizeScrollFlg = true;
}
void ScrollViewControl::Snap(engine::ScrollView& view) {
  view.StopMovement();
  float x = Content->placement().position.x, y = Content->placement().position.y;
  if (autoAddCnt++ < autoAddNum) return Content->SetPosition({x, y + autoAddScroll});
  Content->SetPosition({0, CenterOffset()});
  sizeScrollFlg = false;
}

// On an item

ScrollViewControl* ScrollObject::Control() const {
  GameObject* content = object().parent();
  return content && content->parent() ? content->parent()->Get<ScrollViewControl>() : nullptr;
}
void ScrollObject::AddObject() {
  if (auto* control = Control(); control && AddTemplate) control->AddObjectFromTemplate(*AddTemplate);
}
void ScrollObject::DeleteObject() {
  if (auto* control = Control()) control->DeleteObject(object());
}

}  // namespace game
