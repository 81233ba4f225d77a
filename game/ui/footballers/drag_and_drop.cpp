/*
 * Passes touches on footballers' panels to the DragBase in mPanel. OnBeginDrag decides what a
 * gesture is: either the DragBase follows the finger, or the touch goes to a parent's handler, so
 * that a list scrolls. OnDrag and OnEndDrag keep to that decision. While mPanel is empty, no
 * gesture begins.
 */
#include "game/ui/footballers/drag_and_drop.h"

#include "engine/core/component.h"
#include "game/ui/widgets/find_interface.h"

namespace game {

using engine::DragHandler;
using engine::Touch;

COMPONENT(DragBase, engine::Component)
COMPONENT(DragAndDrop, engine::Component)

void DragBase::InitLink() {
  DragAndDrop::mPanel = this;
  // Both setters keep the former value, so StateBack right after InitLink would undo them.
  DragAndDrop::mDraggable(true);
  DragAndDrop::mClickable(true);
}

// From pixels through the panel's own plane, at depth 0, into the world.
static engine::Vec3 PlaceOf(const Touch& touch, const engine::GameObject& panel) {
  const engine::Vec2 at = engine::Touches::ToLocal(panel, touch.position);
  return panel.ToWorld() * engine::Vec3{at.x, at.y, 0};
}

void DragAndDrop::OnDown(Touch& touch) { if (mPanel) mPanel->OnPointerDown(touch, object()); }
void DragAndDrop::OnEnter(Touch& touch) { if (mPanel) mPanel->OnPointerEnter(touch, object()); }
void DragAndDrop::OnExit(Touch& touch) { if (mPanel) mPanel->OnPointerExit(touch, object()); }
void DragAndDrop::OnClick(Touch& touch) { if (mPanel && mClickable()) mPanel->OnClick(touch, object()); }

void DragAndDrop::OnBeginDrag(Touch& touch) {
  if (!mDraggable() || !mPanel) return;
  if (mPanel->IsRouteToParent(touch, object())) {
    gesture_ = Gesture::Scroll;
    return FindInterface::DoParentEventSystemHandler(object(), &DragHandler::OnBeginDrag, touch);
  }
  gesture_ = Gesture::Drag;
  mPanel->OnBeginDrag(touch, object());
  mPanel->SetPos(PlaceOf(touch, object()));
}
void DragAndDrop::OnDrag(Touch& touch) {
  if (gesture_ == Gesture::Scroll) FindInterface::DoParentEventSystemHandler(object(), &DragHandler::OnDrag, touch);
  // mDraggable isn't asked again: switching it off doesn't stop a drag under way.
  if (gesture_ != Gesture::Drag || !mPanel) return;
  mPanel->SetPos(PlaceOf(touch, object()));
  mPanel->OnDrag(touch, object());
}
void DragAndDrop::OnEndDrag(Touch& touch) {
  // Cleared before anyone is told; an end without a beginning finds None and does nothing.
  const Gesture ended = std::exchange(gesture_, Gesture::None);
  if (ended == Gesture::Scroll) FindInterface::DoParentEventSystemHandler(object(), &DragHandler::OnEndDrag, touch);
  if (ended == Gesture::Drag && mPanel) mPanel->OnEndDrag(touch, object());
}

}  // namespace game
