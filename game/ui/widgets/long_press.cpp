#include "game/ui/widgets/long_press.h"

#include "engine/core/component.h"
#include "game/ui/widgets/find_interface.h"

namespace game {

using engine::Clock;

COMPONENT(UIPress, engine::Component)
COMPONENT(LongPress, UIPress, onLongPress, eIntervalAction, eIntervalActionLimit, eChangeSpan,
          eCallEventFirstPress, EndPress)
COMPONENT(LongPressScroll, LongPress, m_routeToParent)

void LongPress::OnDown(engine::Touch& touch) {
  UIPress::OnDown(touch);
  if (eCallEventFirstPress) onLongPress.Fire();
  m_intervalAction = eIntervalAction;
  Wait();
}
void LongPress::Wait() { m_nextTime = Clock::unscaled + m_intervalAction; }
void LongPress::OnFrame() {
  if (!IsPress() || Clock::unscaled <= m_nextTime) return;
  onLongPress.Fire();
  if (m_intervalAction > eIntervalActionLimit)
    m_intervalAction = std::max(m_intervalAction * eChangeSpan, eIntervalActionLimit);
  Wait();
}

void LongPressScroll::Route(void (DragHandler::*event)(engine::Touch&), engine::Touch& touch) {
  if (m_routeToParent) FindInterface::DoParentEventSystemHandler(object(), event, touch);
}

}  // namespace game
