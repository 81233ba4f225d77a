#include "engine/ui/canvas.h"

#include "engine/core/component.h"
#include "engine/render/camera.h"
#include "engine/ui/screen.h"
#include "engine/ui/selectable.h"

namespace engine {

COMPONENT(Canvas, Component, reference, order, touches, camera, distance)
COMPONENT(Group, Component, alpha, tint, interactable, blocks_touches, ignore_above)

static std::vector<Canvas*> shown;

void Canvas::OnEnable() {
  shown.push_back(this);
  object().MarkChanged();
  if (!camera) FitToScreen();   // what lies on it may ask for its size before the next layout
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
void Canvas::LieOver(const GameObject& other) {
  if (const auto* below = Of(other); below && below->order >= order) SetOrder(below->order + 1);
}
bool Canvas::AnyOnCamera() {
  return std::ranges::any_of(shown, [](Canvas* canvas) { return bool(canvas->camera); });
}
std::vector<Canvas*> Canvas::Sorted() {
  std::vector<Canvas*> sorted;
  for (Canvas* canvas : shown) if (canvas->StandsAlone()) sorted.push_back(canvas);
  std::stable_sort(sorted.begin(), sorted.end(), [](auto* a, auto* b) { return a->order < b->order; });
  return sorted;
}
static Canvas* Above(const Canvas& canvas) {
  GameObject* parent = canvas.object().parent();
  return parent ? Canvas::Of(*parent) : nullptr;
}
bool Canvas::StandsAlone() const { return order != 0 || !Above(*this); }
Camera* Canvas::ShownBy() const {
  Canvas* above = Above(*this);
  return above ? above->ShownBy() : camera.Get();
}
Canvas* Canvas::Of(const GameObject& object) { return object.GetAbove<Canvas>(); }

float Canvas::ScaleFactor() const {
  Camera* on = camera.Get();
  Vec2 picture = on ? on->PictureSize() : Screen::size();
  Vec2 ratio{picture.x / reference.x, picture.y / reference.y};
  return fit == Fit::Smaller ? std::min(ratio.x, ratio.y) : std::max(ratio.x, ratio.y);
}
// Fills the camera's view at its distance, facing it.
static Placement OnCamera(const Canvas& canvas, const Camera& camera, Vec2 size) {
  Rect view = camera.Pixels();
  Vec3 middle = camera.ToWorld(view.center(), canvas.distance);
  float height = (camera.ToWorld({view.center().x, view.top()}, canvas.distance) - middle).Length() * 2;
  Matrix place = camera.object().ToWorld();
  Placement on;
  on.size = size;
  on.position = middle;
  on.rotation = Quat::Looking(place.Direction({0, 0, 1}), place.Direction({0, 1, 0}));
  on.scale = Vec3(1, 1, 1) * (height / size.y);
  return on;
}
void Canvas::FitAll() {
  for (Canvas* canvas : shown) canvas->FitToScreen();
}
void Canvas::FitToScreen() {
  if (Above(*this)) return;
  float scale = ScaleFactor();
  if (Camera* on = camera.Get()) return object().Place(OnCamera(*this, *on, on->PictureSize() * (1 / scale)));
  Placement place;
  place.size = Screen::size() * (1 / scale);
  place.scale = {scale, scale, scale};
  place.position = Screen::size() * 0.5f;
  object().Place(place);
}

void Group::SetAlpha(float next) {
  if (alpha == next) return;
  alpha = next;
  object().MarkChanged();
}
void Group::SetTint(const Color& next) {
  if (tint == next) return;
  tint = next;
  object().MarkChanged();
}
void Group::SetInteractable(bool on) {
  if (interactable == on) return;
  interactable = on;
  Selectable::RefreshBelow(object());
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
