#include "game/ui/widgets/ui_button.h"

#include "engine/core/component.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "game/data/say.h"
#include "game/platform/press_sound.h"
#include "game/ui/kit/toasts.h"

namespace game {

COMPONENT(UiButton, engine::Button, why)
COMPONENT(ColorTransition, engine::Component, e_graphics, e_normal, e_highlighted, e_pressed, e_selected, e_disabled,
          e_duration)
COMPONENT(ScaleTransition, engine::Component, m_transforms, m_normal, m_highlighted, m_pressed, m_selected, m_disabled,
          m_duration)
COMPONENT(SpriteTransition, engine::Component, e_images, e_normal, e_highlighted, e_pressed, e_selected, e_disabled)
COMPONENT(ButtonFilter, engine::Component, e_PressedObject)
COMPONENT(SinkTransition, engine::Component, content, depth)

void UiButton::Refuse(const std::string& reason) {
  why = reason;
  SetInteractable(reason.empty());
}
void UiButton::OnClick(engine::Touch& touch) {
  bool explains = !interactable && !why.empty() && engine::Group::Of(object()).interactable;
  if (explains) return Toasts::Say(Say(why));
  if (!Usable() || click.empty()) return;
  PressSound sound;
  Button::OnClick(touch);
}
void UiButton::ShowState(State state, bool at_once) {
  if (!object().active()) return;
  const auto& parts = object().components();
  for (size_t i = 0; i < parts.size(); ++i)   // a transition may add what it works with
    if (auto* transition = dynamic_cast<ISelectableTransition*>(parts[i].get()); transition && parts[i]->enabled())
      transition->DoStateTransition(static_cast<SelectableState>(state), at_once);
}

template <class T>
static const T* Select(SelectableState state, const T& normal, const T& highlighted, const T& pressed,
                       const T& selected, const T& disabled) {
  switch (state) {
    case SelectableState::NORMAL: return &normal;
    case SelectableState::HIGHLIGHTED: return &highlighted;
    case SelectableState::PRESSED: return &pressed;
    case SelectableState::SELECTED: return &selected;
    case SelectableState::DISABLED: return &disabled;
  }
  return nullptr;
}
template <class T> static T* FirstLeft(const std::vector<engine::Ref<T>>& list) {
  for (auto& item : list) if (item) return item.Get();
  return nullptr;
}

void ColorTransition::DoStateTransition(SelectableState state, bool immediately) {
  fade_.Stop();
  auto* color = Select(state, e_normal, e_highlighted, e_pressed, e_selected, e_disabled);
  auto* first = FirstLeft(e_graphics);
  if (!color || !first) return;
  if (immediately || e_duration <= 0 || !active()) return setColor(*color);
  fade_ = engine::TweenValue(object(), first->color, *color, [this](const auto& now) { setColor(now); },
                             {.seconds = e_duration});
}
void ColorTransition::setColor(const engine::Color& color) {
  for (auto& graphic : e_graphics) if (graphic) graphic->SetColor(color);
}

void ScaleTransition::DoStateTransition(SelectableState state, bool immediately) {
  move_.Stop();
  auto* scale = Select(state, m_normal, m_highlighted, m_pressed, m_selected, m_disabled);
  auto* first = FirstLeft(m_transforms);
  if (!scale || !first) return;
  if (immediately || m_duration <= 0 || !active()) return SetScale(*scale);
  move_ = engine::TweenValue(object(), first->placement().scale, *scale, [this](const auto& now) { SetScale(now); },
                             {.seconds = m_duration});
}
void ScaleTransition::SetScale(const engine::Vec3& scale) {
  for (auto& transform : m_transforms) if (transform) transform->SetScale(scale);
}

void SpriteTransition::DoStateTransition(SelectableState state, bool) {
  if (auto* sprite = Select(state, e_normal, e_highlighted, e_pressed, e_selected, e_disabled)) setSprite(*sprite);
}
void SpriteTransition::setSprite(const std::string& sprite) {
  if (sprite.empty()) return;
  for (auto& image : e_images) if (image) image->SetSprite(sprite);
}

void ButtonFilter::DoStateTransition(SelectableState state, bool) {
  auto* shade = e_PressedObject ? e_PressedObject.Get() : object().Find("PressBlack");
  if (shade) shade->SetActive(state == SelectableState::PRESSED);
}

void SinkTransition::DoStateTransition(SelectableState state, bool) {
  bool sinks = state == SelectableState::PRESSED;
  if (sinks == sunk_ || !content) return;
  sunk_ = sinks;
  content->SetPosition(content->placement().position - engine::Vec3(0, sinks ? depth : -depth));
}

}  // namespace game
