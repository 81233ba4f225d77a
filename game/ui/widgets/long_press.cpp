#include "game/ui/widgets/long_press.h"

#include "engine/core/component.h"
#include "game/ui/widgets/find_interface.h"

namespace game {

using engine::Clock;
using engine::DragHandler;
using engine::Touch;

COMPONENT(LongPress, engine::Component, onLongPress, eIntervalAction, eIntervalActionLimit, eChangeSpan,
          eCallEventFirstPress, EndPress)
COMPONENT(LongPressScroll, LongPress, m_routeToParent)
COMPONENT(UIPress, engine::Component)

void LongPress::OnDown(Touch&) {
  if (eCallEventFirstPress) onLongPress.Fire();
  m_intervalAction = eIntervalAction;
  isPressed_ = true;
  Wait();
}
void LongPress::Wait() { m_nextTime = Clock::unscaled + m_intervalAction; }
void LongPress::OnFrame() {
  if (!isPressed_ || Clock::unscaled <= m_nextTime) return;
  onLongPress.Fire();
  if (m_intervalAction > eIntervalActionLimit)
    m_intervalAction = std::max(m_intervalAction * eChangeSpan, eIntervalActionLimit);
  Wait();
}

void LongPressScroll::OnBeginDrag(Touch& touch) {
  if (m_routeToParent) FindInterface::DoParentEventSystemHandler(object(), &DragHandler::OnBeginDrag, touch);
}
void LongPressScroll::OnDrag(Touch& touch) {
  if (m_routeToParent) FindInterface::DoParentEventSystemHandler(object(), &DragHandler::OnDrag, touch);
}
void LongPressScroll::OnEndDrag(Touch& touch) {
  if (m_routeToParent) FindInterface::DoParentEventSystemHandler(object(), &DragHandler::OnEndDrag, touch);
}

}  // namespace game
