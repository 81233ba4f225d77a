#include "game/ui/widgets/lock_widgets.h"

#include "engine/core/component.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace game {

using engine::Color;
using engine::GameObject;

COMPONENT(LockBase, engine::Component, eLockedColor, eExclusionObjectList, sign)
COMPONENT(LockImage, LockBase, eSprite)
COMPONENT(LockButton, LockImage)
COMPONENT(LockLabelButton, LockButton, e_LockedColor)
COMPONENT(LockRawImage, LockBase, eTexture)
COMPONENT(LockRawImageButton, LockRawImage)
COMPONENT(LockToggle, LockBase)
COMPONENT(ParamBackUpper, engine::Component)

static void SetTint(GameObject& object, const Color& tint) {
  auto* group = object.Get<engine::Group>();
  (group ? *group : object.Add<engine::Group>()).SetTint(tint);
}
void LockBase::SetLocked(bool lock) {
  if (std::exchange(m_locked, lock) != lock) Locked(lock);
}
void LockBase::Locked(bool lock) {
  SetTint(object(), lock ? eLockedColor : m_baseColor);
  for (auto& other : eExclusionObjectList) if (other) KeepColors(*other);
  if (!sign) return;
  KeepColors(*sign);
  sign->SetActive(lock);
}
void LockBase::KeepColors(GameObject& other) const {
  const Color& tint = Get<engine::Group>()->tint;
  SetTint(other, {1 / tint.r, 1 / tint.g, 1 / tint.b, 1 / tint.a});
}
void LockBase::InitColor(const Color& color) {
  m_baseColor = color;
  if (!m_locked) LockBase::Locked(false);   // pictures and words are as they were
}

// Pictures

void LockImage::Locked(bool lock) {
  if (auto* image = eSprite.empty() ? nullptr : Get<engine::Image>()) {
    if (lock) m_baseSprite = image->sprite;
    image->SetSprite(lock ? eSprite : m_baseSprite);
  }
  LockBase::Locked(lock);
}
void LockRawImage::Locked(bool lock) {
  if (auto* image = eTexture ? Get<engine::RawImage>() : nullptr) {
    if (lock) m_baseTexture = image->texture;
    image->SetTexture(lock ? eTexture : m_baseTexture);
  }
  LockBase::Locked(lock);
}

// Controls

static void Allow(const engine::Component& lock, bool on) {
  auto* control = lock.Get<engine::Selectable>();
  if (control && control->interactable != on) control->SetInteractable(on);
}
void LockButton::Locked(bool lock) {
  Allow(*this, !lock);
  LockImage::Locked(lock);
}
void LockButton::DoStateTransition(SelectableState, bool) { SetLocked(!Get<engine::Selectable>()->interactable); }
void LockLabelButton::Locked(bool lock) {
  LockButton::Locked(lock);
  auto* label = object().GetBelow<engine::Text>(false);
  if (!label) return;
  if (lock) m_baseTextColor = label->color;
  label->SetColor(lock ? e_LockedColor : m_baseTextColor);
  KeepColors(label->object());
}
void LockRawImageButton::Locked(bool lock) {
  Allow(*this, !lock);
  LockRawImage::Locked(lock);
}
void LockToggle::Locked(bool lock) {
  Allow(*this, !lock);
  LockBase::Locked(lock);
}

// What comes back

void ParamBackUpper::UpdateData() {
  const auto* image = Get<engine::Image>();
  if (image) m_ImageColor = image->color, m_Sprite = image->sprite;
}
void ParamBackUpper::OnDisable() {
  auto* image = Get<engine::Image>();
  if (!image) return;
  image->SetColor(m_ImageColor);
  image->SetSprite(m_Sprite);
}

}  // namespace game
