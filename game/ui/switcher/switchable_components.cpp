/*
 * Carries out both looks of the switchable components: Activate or DeActivate picks a value and a
 * setter hands it to each graphic, image or selectable in the list, skipping empty references. The
 * colour fade spreads its change over frames and keeps the colour it is heading for, so that a
 * fade cut short by disabling can still be completed. A container passes the call on in list
 * order.
 */
#include "game/ui/switcher/switchable_components.h"

#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/selectable.h"

namespace game {

COMPONENT(SceneObjectSetActive, engine::Component)
COMPONENT(GraphicSetColor, engine::Component, m_activeColor, m_deActiveColor, m_graphics)
COMPONENT(GraphicSetFadeColor, engine::Component, m_activeColor, m_deActiveColor, m_changeDuration, m_graphics)
COMPONENT(GraphicSetSprite, engine::Component, m_activeSprite, m_deActiveSprite, m_images)
COMPONENT(UiSetInteractable, engine::Component, m_selectables)
COMPONENT(AnimatorPlay, engine::Component, m_animator, m_activeState, m_inactiveState)
COMPONENT(SwitcherContainer, engine::Component, m_components)

void GraphicSetColor::SetColor(const engine::Color& color) {
  for (auto& graphic : m_graphics) if (graphic) graphic->SetColor(color);
}

void GraphicSetFadeColor::StartFades(const engine::Color& to) {
  // Fades towards the previous colour have to end first, or two of them would pull the same
  // graphic to different colours in one frame.
  StopSteps();
  fading_to_ = to;
  for (auto& graphic : m_graphics) {
    if (!graphic) continue;
    if (active()) Fade(graphic, to);
    else graphic->SetColor(to);
  }
}
// Each frame starts from the colour that there is.
engine::Step<> GraphicSetFadeColor::Fade(engine::Ref<engine::Graphic> graphic, engine::Color to) {
  for (double elapsed = 0; elapsed < m_changeDuration;) {
    co_await engine::NextFrame();
    if (!graphic) co_return;
    elapsed += engine::Clock::delta;
    // The share is taken of what is left, not of the whole way. With 0.2 seconds and frames of
    // 0.05 the shares are 0.25, 0.5, 0.75 and 1, which leave 75%, 37.5%, about 9% and nothing of
    // the way.
    float share = std::min(1.0, elapsed / m_changeDuration);
    graphic->SetColor(engine::Between(graphic->color, to, share));
  }
  fading_to_.reset();
}
void GraphicSetFadeColor::OnDisable() {   // its fades end here
  if (!fading_to_) return;
  for (auto& graphic : m_graphics) if (graphic) graphic->SetColor(*fading_to_);
  fading_to_.reset();
}

void GraphicSetSprite::SetSprite(const std::string& sprite) {
  for (auto& image : m_images) if (image) image->SetSprite(sprite);
}
void UiSetInteractable::SetInteractable(bool on) {
  for (auto& selectable : m_selectables) if (selectable) selectable->SetInteractable(on);
}

void AnimatorPlay::Activate() { m_animator->Play(m_activeState); }
void AnimatorPlay::DeActivate() { m_animator->Play(m_inactiveState); }

void SwitcherContainer::Activate() {
  for (auto& component : m_components) if (component) component->Activate();
}
void SwitcherContainer::DeActivate() {
  for (auto& component : m_components) if (component) component->DeActivate();
}

}  // namespace game
