/*
 * Keeps the list of enabled cameras and turns places in the world into places in the picture and
 * back. Pixels gives a camera's part of its target or of the screen, and ToScreen and ToWorld both
 * build on it. They leave out the object's scale and measure distance along the view, so that one
 * undoes the other.
 */
#include "engine/render/camera.h"

#include "engine/core/component.h"
#include "engine/render/texture.h"

namespace engine {

COMPONENT(Camera, Component, depth, clear, background, viewport, orthographic, view_angle, view_height, near, far, layers,
          target)

static std::vector<Camera*> shown;

void Camera::OnEnable() {
  shown.push_back(this);
  object().MarkChanged();
}
void Camera::OnDisable() {
  std::erase(shown, this);
  object().MarkChanged();
}
std::vector<Camera*> Camera::Sorted() {
  // Stable, so cameras of equal depth keep the order they had.
  std::stable_sort(shown.begin(), shown.end(), [](auto* a, auto* b) { return a->depth < b->depth; });
  return shown;
}
void Camera::ShowLayer(int layer, bool on) {
  layers.bits = on ? layers.bits | 1u << layer : layers.bits & ~(1u << layer);
  object().MarkChanged();
}

Rect Camera::Pixels() const {
  Vec2 whole = target ? Vec2{float(target->width()), float(target->height())} : screen;
  return {viewport.x * whole.x, viewport.y * whole.y, viewport.width * whole.x, viewport.height * whole.y};
}
// The object's own scale doesn't count: a camera has no size.
static Matrix Unscaled(const Matrix& place) {
  return Matrix::Placed(place.position(), Quat::Looking(place.Direction({0, 0, 1}), place.Direction({0, 1, 0})), {1, 1, 1});
}
Matrix Camera::View() const {
  Vec2 size = PictureSize();
  float aspect = size.y > 0 ? size.x / size.y : 1;
  Matrix lens = orthographic ? Matrix::Orthographic(view_height * aspect, view_height, near, far)
                             : Matrix::Perspective(view_angle, aspect, near, far);
  return lens * Unscaled(object().ToWorld()).Inverse();
}
Vec3 Camera::ToScreen(const Vec3& world) const {
  Matrix place = Unscaled(object().ToWorld());
  // Along the view, not straight to the point; below zero it lies behind the camera.
  float distance = Dot(world - place.position(), place.Direction({0, 0, 1}));
  Vec3 at = View() * world;
  Rect r = Pixels();
  return {r.x + (at.x + 1) / 2 * r.width, r.y + (at.y + 1) / 2 * r.height, distance};
}
Vec3 Camera::ToWorld(Vec2 at, float distance) const {
  Rect r = Pixels();
  // The angle is the whole one from bottom to top, in degrees, so dividing by 360 gives half of it
  // in radians: 60 degrees at distance 10 show 2 * 10 * tan(30°), about 11.5 high.
  float height = orthographic ? view_height : 2 * distance * std::tan(view_angle * 3.14159265f / 360);
  float x = ((at.x - r.x) / r.width - 0.5f) * height * r.width / r.height, y = ((at.y - r.y) / r.height - 0.5f) * height;
  return Unscaled(object().ToWorld()) * Vec3(x, y, distance);
}

}  // namespace engine
