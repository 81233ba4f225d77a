#include "engine/ui/canvas.h"

#include "engine/core/component.h"
#include "engine/ui/screen.h"

namespace engine {

COMPONENT(Canvas, Component, reference, fit, order, touches, distance)
COMPONENT(Group, Component, alpha, interactable, blocks_touches, ignore_above)

static std::vector<Canvas*> shown;

void Canvas::OnEnable() {
  shown.push_back(this);
  object().MarkChanged();
}
void Canvas::OnDisable() {
  std::erase(shown, this);
  object().MarkChanged();
}
void Canvas::SetOrder(int next) {
  if (order == next) return;
  order = next;
  object().MarkChanged();
}
std::vector<Canvas*> Canvas::Sorted() {
  std::stable_sort(shown.begin(), shown.end(), [](auto* a, auto* b) { return a->order < b->order; });
  return shown;
}
Canvas* Canvas::Of(const GameObject& object) { return object.GetAbove<Canvas>(); }

float Canvas::ScaleFactor() const {
  Vec2 ratio{Screen::size().x / reference.x, Screen::size().y / reference.y};
  return fit == Fit::Smaller ? std::min(ratio.x, ratio.y) : std::max(ratio.x, ratio.y);
}
void Canvas::FitAll() {
  for (Canvas* canvas : shown) {
    GameObject* parent = canvas->object().parent();
    if (canvas->camera || (parent && Of(*parent))) continue;   // placed by its camera, or within another canvas
    float scale = canvas->ScaleFactor();
    Placement place;
    place.size = Screen::size() * (1 / scale);
    place.scale = {scale, scale, scale};
    place.position = Screen::size() * 0.5f;
    canvas->object().Place(place);
  }
}

void Group::SetAlpha(float next) {
  if (alpha == next) return;
  alpha = next;
  object().MarkChanged();
}
void Group::SetInteractable(bool on) {
  if (interactable == on) return;
  interactable = on;
  object().MarkChanged();
}
Group::State Group::Of(const GameObject& object) {
  State state;
  for (auto* o = &object; o; o = o->parent()) {
    auto* group = o->Get<Group>();
    if (!group || !group->enabled()) continue;
    state.alpha *= group->alpha;
    state.interactable &= group->interactable;
    state.blocks_touches &= group->blocks_touches;
    if (group->ignore_above) break;
  }
  return state;
}

}  // namespace engine
