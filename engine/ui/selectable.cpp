#include "engine/ui/selectable.h"

#include "engine/core/component.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace engine {

COMPONENT(Selectable, Component, interactable, look, graphic, normal_color, pressed_color, selected_color,
          disabled_color, fade, pressed_sprite, selected_sprite, disabled_sprite, normal_object, pressed_object,
          selected_object, disabled_object, own_color_, shown_color_, own_sprite_, shown_sprite_)

bool Selectable::Usable() const { return interactable && active() && Group::Of(object()).interactable; }
void Selectable::SetInteractable(bool on) {
  interactable = on;
  Refresh();
}
void Selectable::SetSelected(bool on) {
  selected_ = on;
  Refresh();
}
void Selectable::RefreshBelow(const GameObject& group) {
  for (auto* control : group.AllBelow<Selectable>(false)) control->Refresh();
}

void Selectable::OnEnable() { Refresh(true); }
void Selectable::OnDisable() { held_ = inside_ = false; }
void Selectable::OnDown(Touch&) {
  held_ = inside_ = true;
  Refresh();
}
void Selectable::OnUp(Touch&) {
  held_ = false;
  Refresh();
}
void Selectable::OnEnter(Touch&) {
  inside_ = true;
  Refresh();
}
void Selectable::OnExit(Touch&) {
  inside_ = false;
  Refresh();
}

void Selectable::Refresh(bool at_once) {
  if (!active()) return;
  State next = selected_ ? State::Selected : State::Normal;
  if (held_ && inside_) next = State::Pressed;
  if (!Usable()) next = State::Disabled;
  if (next == state_ && !at_once) return;
  state_ = next;
  ShowState(next, at_once);
}
void Selectable::ShowState(State state, bool at_once) {
  if (look == Look::Tint) ShowTint(state, at_once);
  if (look == Look::Sprites) ShowSprite(state);
  if (look == Look::Objects) ShowObject(state);
  if (look == Look::Triggers) SetTrigger(state);
}

Graphic* Selectable::Painted() const { return graphic ? graphic.Get() : object().Get<Graphic>(); }

void Selectable::ShowTint(State state, bool at_once) {
  const Color& to = state == State::Pressed ? pressed_color : state == State::Selected ? selected_color
                  : state == State::Disabled ? disabled_color : normal_color;
  fading_.Stop();
  if (at_once || fade <= 0) SetTint(to);
  else if (!(to == tint_)) fading_ = Fade(to);
}
Step<> Selectable::Fade(Color to) {
  Color from = tint_;
  for (float share = 0; share < 1;) {
    co_await NextFrame();
    share = std::min<float>(1, share + Clock::unscaled_delta / fade);
    SetTint(Between(from, to, share));
  }
}
void Selectable::SetTint(const Color& tint) {
  tint_ = tint;
  Graphic* painted = Painted();
  if (!painted) return;
  if (!(painted->color == shown_color_)) own_color_ = painted->color;   // somebody gave it another colour meanwhile
  shown_color_ = own_color_ * tint;
  painted->SetColor(shown_color_);
}
void Selectable::ShowSprite(State state) {
  auto* image = dynamic_cast<Image*>(Painted());
  if (!image) return;
  if (image->sprite != shown_sprite_) own_sprite_ = image->sprite;
  const std::string& wanted = state == State::Pressed ? pressed_sprite : state == State::Selected ? selected_sprite
                            : state == State::Disabled ? disabled_sprite : own_sprite_;
  shown_sprite_ = wanted.empty() ? own_sprite_ : wanted;
  image->SetSprite(shown_sprite_);
}
void Selectable::ShowObject(State state) {
  GameObject* wanted = (state == State::Pressed ? pressed_object : state == State::Selected ? selected_object
                      : state == State::Disabled ? disabled_object : normal_object).Get();
  if (!wanted) wanted = normal_object.Get();
  for (auto& each : {normal_object, pressed_object, selected_object, disabled_object})
    if (each && each.Get() != wanted) each->SetActive(false);
  if (wanted) wanted->SetActive(true);
}
void Selectable::SetTrigger(State state) {
  auto* animator = object().Get<Animator>();
  if (!animator) return;
  for (State other : {State::Normal, State::Pressed, State::Selected, State::Disabled})
    animator->SetBool(EnumName(other), other == state);   // one that was not taken in time is out of date
}

}  // namespace engine
