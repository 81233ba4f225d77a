#include "engine/ui/slider.h"

#include "engine/core/component.h"

namespace engine {

COMPONENT(Slider, SlidingControl, value, least, most, whole, fill)
COMPONENT(ScrollBar, SlidingControl, value, size)
void SlidingControl::Describe(Fields& fields) {
  Selectable::Describe(fields);
  fields("toward", toward)("handle", handle)("changed", changed);
}

static bool IsUpright(Toward toward) { return toward == Toward::Up || toward == Toward::Down; }
static bool IsReversed(Toward toward) { return toward == Toward::Left || toward == Toward::Down; }

float SlidingControl::Along(Vec2 pixel) const {
  const GameObject& track = handle && handle->parent() ? *handle->parent() : object();
  Vec2 point = Touches::ToLocal(track, pixel);
  Rect rect = track.LocalRect();
  float length = IsUpright(toward) ? rect.height : rect.width;
  float way = IsUpright(toward) ? point.y - rect.y : point.x - rect.x;
  if (length <= 0) return 0;
  return IsReversed(toward) ? 1 - way / length : way / length;
}
void SlidingControl::OnDown(Touch& touch) {
  Selectable::OnDown(touch);
  bool on_handle = handle && touch.pressed && touch.pressed->IsBelow(*handle);
  float middle = Share() * (1 - HandleShare()) + HandleShare() / 2;
  grip_ = on_handle ? Along(touch.position) - middle : 0;
  if (!on_handle) Follow(touch.position);
}
void SlidingControl::OnDrag(Touch& touch) { Follow(touch.position); }
void SlidingControl::Follow(Vec2 pixel) {
  float room = 1 - HandleShare();
  if (!Usable() || room <= 0) return;
  SetShare(std::clamp((Along(pixel) - grip_ - HandleShare() / 2) / room, 0.f, 1.f));
}
void SlidingControl::ShowPart(GameObject* part, float from, float to) const {
  if (!part) return;
  if (IsReversed(toward)) from = 1 - std::exchange(to, 1 - from);
  Placement place = part->placement();
  (IsUpright(toward) ? place.anchor_min.y : place.anchor_min.x) = from;
  (IsUpright(toward) ? place.anchor_max.y : place.anchor_max.x) = to;
  part->Place(place);
}

float Slider::Allowed(float wanted) const {
  if (whole) wanted = std::round(wanted);
  return std::clamp(wanted, std::min(least, most), std::max(least, most));
}
void Slider::OnEnable() {
  SlidingControl::OnEnable();
  value = Allowed(value);
  ShowValue();
}
void Slider::Set(float next) {
  next = Allowed(next);
  if (value == next) return;
  value = next;
  ShowValue();
  changed.Fire({.number = value});
}
void Slider::ShowValue() {
  ShowPart(handle.Get(), Share(), Share());
  ShowPart(fill.Get(), 0, Share());
}

void ScrollBar::OnEnable() {
  SlidingControl::OnEnable();
  ShowValue();
}
void ScrollBar::Set(float next) {
  next = std::clamp(next, 0.f, 1.f);
  if (value == next) return;
  value = next;
  ShowValue();
  changed.Fire({.number = value});
}
void ScrollBar::Show(float next, float next_size) {
  value = std::clamp(next, 0.f, 1.f);
  size = std::clamp(next_size, 0.f, 1.f);
  object().SetActive(size < 1);
  ShowValue();
}
void ScrollBar::ShowValue() {
  float from = value * (1 - size);
  ShowPart(handle.Get(), from, from + size);
}

}  // namespace engine
