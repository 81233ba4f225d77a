#include "game/ui/widgets/sync_animator.h"

#include "engine/core/component.h"
#include "engine/motion/animator.h"

namespace game::Common {

COMPONENT(SyncAnimator, engine::Component, m_key)

void SyncAnimator::OnCreate() {
  m_target = Get<engine::Animator>();
  if (!m_target) return;
  m_target->speed = 0;
  m_frameCount = m_target->length();
  state_ = m_target->state();
}
void SyncAnimator::OnFrame() {
  if (!m_target || m_frameCount <= 0) return;
  Clock& clock = s_timer[m_key];
  if (std::exchange(clock.frame, engine::Clock::frame) != engine::Clock::frame)
    clock.seconds = std::fmod(clock.seconds + engine::Clock::delta, m_frameCount);
  if (m_target->enabled()) m_target->Play(state_, std::fmod(clock.seconds, m_frameCount) / m_frameCount);
}

}  // namespace game::Common
