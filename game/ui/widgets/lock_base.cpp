#include "game/ui/widgets/lock_base.h"

#include "engine/core/component.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/ui/kit/club_colors.h"

namespace game {

using engine::Color;
using engine::GameObject;
using engine::Graphic;

COMPONENT(LockBase, engine::Component, eLockedColor, eExclusionObjectList)
COMPONENT(ParamBackUpper, engine::Component)

void LockBase::SetLocked(bool lock) {
  if (m_locked == lock) return;
  InitOnce();
  m_locked = lock;
  Locked(lock);
}
void LockBase::InitOnce() {
  if (!std::exchange(is_known_, true)) Init();
}
void LockBase::OnDestroy() { SetLocked(false); }

bool LockBase::IsExclusionObject(const GameObject& object) const {
  return std::ranges::any_of(eExclusionObjectList, [&](auto& other) { return other.Get() == &object; });
}
void LockBase::AddExclusionObject(GameObject* object) {
  if (object) eExclusionObjectList.push_back(object);
}
static bool CountsAsChild(Graphic& graphic) {
  if (graphic.Get<ClubTint>()) return false;   // the club's colours come later, and may change
  return dynamic_cast<engine::Image*>(&graphic) || dynamic_cast<engine::RawImage*>(&graphic) ||
         dynamic_cast<engine::Text*>(&graphic);
}
void LockBase::InitChildren() {
  for (Graphic* graphic : object().AllBelow<Graphic>())
    if (&graphic->object() != &object() && CountsAsChild(*graphic) && !IsExclusionObject(graphic->object()))
      m_children.push_back({graphic, graphic->color});
}
void LockBase::LockedChildren(bool lock) {
  if (lock) return;
  for (auto& child : m_children) if (child.graphic) child.graphic->SetColor(child.baseColor);
}
void LockBase::InitColorChildren(const Color& color) {
  for (auto& child : m_children) {
    child.baseColor = color;
    if (child.graphic) child.graphic->SetColor(color);
  }
}

void ParamBackUpper::UpdateData() {
  auto* image = Get<engine::Image>();
  if (!image) return;
  m_ImageColor = image->color;
  if (!image->sprite.empty()) m_Sprite = image->sprite;
}
void ParamBackUpper::OnEnable() {
  if (!std::exchange(m_isInit, true)) UpdateData();
}
void ParamBackUpper::OnDisable() {
  auto* image = Get<engine::Image>();
  if (!image || !m_isInit) return;
  if (!m_Sprite.empty()) image->SetSprite(m_Sprite);
  image->SetColor(m_ImageColor);
}

}  // namespace game
