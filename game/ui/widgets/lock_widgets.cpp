#include "game/ui/widgets/lock_widgets.h"

#include "engine/core/component.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace game {

using engine::Color;

COMPONENT(LockImage, LockBase, eSprite)
COMPONENT(LockButton, LockImage)
COMPONENT(LockLabelButton, LockButton, e_LockedColor)
COMPONENT(LockRawImage, LockBase, eTexture)
COMPONENT(LockRawImageButton, LockRawImage)
COMPONENT(LockToggle, LockBase)

// Pictures

void LockImage::Init() {
  m_img = Get<engine::Image>();
  if (m_img) m_baseSprite = m_img->sprite, m_baseColor = m_img->color;
  InitChildren();
}
void LockImage::Locked(bool lock) {
  if (!m_img) Init();
  if (m_img) {
    if (!eSprite.empty()) m_img->SetSprite(lock ? eSprite : m_baseSprite);
    m_img->SetColor(lock ? eLockedColor : m_baseColor);
  }
  LockBase::Locked(lock);
}
void LockImage::InitColor(const Color& color) {
  m_baseColor = color;
  InitColorChildren(color);
}

void LockRawImage::Init() {
  m_img = Get<engine::RawImage>();
  if (m_img) m_baseTexture = m_img->texture, m_baseColor = m_img->color;
  InitChildren();
}
void LockRawImage::Locked(bool lock) {
  if (!m_img) Init();
  if (m_img) {
    if (eTexture) m_img->SetTexture(lock ? eTexture : m_baseTexture);
    m_img->SetColor(lock ? eLockedColor : m_baseColor);
  }
  LockBase::Locked(lock);
}
void LockRawImage::InitColor(const Color& color) {
  m_baseColor = color;
  InitColorChildren(color);
}

// Buttons

void LockButton::Init() {
  m_btn = Get<engine::Button>();
  LockImage::Init();
}
void LockButton::Locked(bool lock) {
  if (!m_btn) Init();
  if (m_btn) m_btn->Enable(!lock);
  LockImage::Locked(lock);
}
void LockRawImageButton::Init() {
  m_btn = Get<engine::Button>();
  LockRawImage::Init();
}
void LockRawImageButton::Locked(bool lock) {
  if (!m_btn) Init();
  if (m_btn) m_btn->Enable(!lock);
  LockRawImage::Locked(lock);
}

void LockLabelButton::Init() {
  m_text = object().GetBelow<engine::Text>(false);
  if (m_text) m_baseTextColor = m_text->color;
  LockButton::Init();
}
void LockLabelButton::Locked(bool lock) {
  if (m_text) m_text->SetColor(lock ? e_LockedColor : m_baseTextColor);
  LockButton::Locked(lock);
}

// Toggles

void LockToggle::Init() {
  m_tgl = Get<engine::Toggle>();
  if (m_tgl) m_baseColor = m_tgl->normal_color;
  LockBase::Init();
}
void LockToggle::Locked(bool lock) {
  if (!m_tgl) Init();
  if (m_tgl) {
    m_tgl->Enable(false);
    m_tgl->normal_color = lock ? eLockedColor : m_baseColor;
    m_tgl->Enable(true);   // shows the colour
    m_tgl->Enable(!lock);
  }
  LockBase::Locked(lock);
}
void LockToggle::OnEnable() {
  if (mLocked()) Locked(true);   // a hidden toggle didn't take the colour
}
void LockToggle::InitColor(const Color& color) {
  m_baseColor = color;
  LockBase::InitColor(color);
}

}  // namespace game
