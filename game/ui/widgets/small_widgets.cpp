#include "game/ui/widgets/small_widgets.h"

#include "engine/core/component.h"
#include "engine/motion/animator.h"
#include "engine/render/camera.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/features.h"

namespace game {

COMPONENT(LockCanvas, engine::Component)
COMPONENT(InvisibleUI, engine::Graphic)
COMPONENT(ScreenMask, engine::Component, OnButtonClick)
COMPONENT(ParamCache, engine::Component, e_IsScale, e_IsPosition, e_IsColor)
COMPONENT(Page, engine::Component, eButtonArrowL, eButtonArrowR, eTextCurrentPage, eTextMaxPage, eTextSeparator)
COMPONENT(ExGauge, engine::Component, eParcent)
COMPONENT(LongFeedGauge, engine::Component)
COMPONENT(LongFeedTarget, engine::Component)
COMPONENT(ChangeLineController, engine::Component, eCamera)

// A lock

void LockCanvas::OnCreate() {
  Init();
  if (m_locked) Locked(true);   // while it was hidden
}
void LockCanvas::Init() {
  m_group = Get<engine::Group>();
  m_is_create = !m_group;
  if (m_is_create) m_group = &object().Add<engine::Group>();
  else m_backup_block_raycast = m_group->blocks_touches;
}
void LockCanvas::SetLocked(bool lock) {
  if (m_locked == lock) return;
  m_locked = lock;
  Locked(lock);
}
void LockCanvas::Locked(bool lock) {
  if (m_group) m_group->blocks_touches = !lock;
}
void LockCanvas::OnDestroy() {
  SetLocked(false);
  if (!m_group) return;
  if (m_is_create) object().Remove(*m_group);
  else m_group->blocks_touches = m_backup_block_raycast;
}

// What comes back

void ParamCache::OnCreate() {
  m_cachedPosition = object().placement().position;
  m_cachedScale = object().placement().scale;
  if (auto* graphic = Get<engine::Graphic>()) m_cachedColor = graphic->color;
}
void ParamCache::Revert() {
  if (e_IsPosition) object().SetPosition(m_cachedPosition);
  if (e_IsScale) object().SetScale(m_cachedScale);
  if (auto* graphic = e_IsColor ? Get<engine::Graphic>() : nullptr) graphic->SetColor(m_cachedColor);
}

// Loops in step

namespace Common {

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

}  // namespace Common

// For some screens

void ExGauge::SetPoint(int, int) {
  static constexpr int kPercent = 38;   // among the texts of footballers' parameters
  if (eParcent) eParcent->SetText(ask::footballers.parameter_text(kPercent));
}

engine::Vec3 ChangeLineController::mLinePos() {
  if (m_inited) return m_posLine;
  if (!eCamera) {
    auto* seen_by = engine::FindObject("Formation/Camera/Main Camera");
    eCamera = seen_by ? seen_by->Get<engine::Camera>() : nullptr;
  }
  if (!eCamera) return m_posLine;
  m_inited = true;
  return m_posLine = eCamera->ToScreen(object().WorldPosition());
}

}  // namespace game
