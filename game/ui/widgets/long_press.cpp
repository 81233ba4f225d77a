#include "game/ui/widgets/long_press.h"

#include "engine/core/component.h"

namespace game {

using engine::Clock;

COMPONENT(LongPress, engine::Component, onLongPress, eIntervalAction, eIntervalActionLimit, eChangeSpan,
          eCallEventFirstPress, EndPress)

void LongPress::OnDown(engine::Touch&) {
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

}  // namespace game
