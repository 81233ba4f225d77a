#include "game/ui/widgets/small_widgets.h"

#include "engine/core/component.h"
#include "engine/render/camera.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/data/say.h"

namespace game {

COMPONENT(LockCanvas, engine::Component)
COMPONENT(Page, engine::Component, eButtonArrowL, eButtonArrowR, eTextCurrentPage)
COMPONENT(ParamCache, engine::Component, e_IsPosition, e_IsScale, e_IsColor)
COMPONENT(ChangeLineController, engine::Component, eCamera)
COMPONENT(LongFeedGauge, engine::Component)
COMPONENT(LongFeedTarget, engine::Component)
COMPONENT(InnerPanelEnable, engine::Component)

void LockCanvas::SetLocked(bool lock) {
  if (std::exchange(m_locked, lock) == lock) return;
  auto* found = Get<engine::Group>();
  engine::Group& group = found ? *found : object().Add<engine::Group>();
  if (lock) m_backup_block_raycast = group.blocks_touches;
  group.blocks_touches = !lock && m_backup_block_raycast;
}

void Page::Show(int now, int last) {
  eButtonArrowL->SetActive(now > 1);
  eButtonArrowR->SetActive(now < last);
  eTextCurrentPage->SetText(Say("MSG_COMMON_T_PAGES", now, last));
}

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

engine::Vec3 ChangeLineController::mLinePos() {
  if (!m_posLine && eCamera) m_posLine = eCamera->ToScreen(object().WorldPosition());
  return m_posLine.value_or(engine::Vec3());
}

}  // namespace game
