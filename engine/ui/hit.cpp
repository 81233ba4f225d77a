// Which thing lies under a finger: canvases from the front, each against its drawing order.
#include "engine/render/camera.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"
#include "engine/ui/mask.h"
#include "engine/ui/screen.h"
#include "engine/ui/touch.h"

namespace engine {

namespace {
struct Ray {
  Vec3 from, direction;
};
}  // namespace
static Ray RayThrough(const Camera* camera, Vec2 pixel) {
  if (!camera) return {pixel, {0, 0, 1}};
  Vec3 from = camera->ToWorld(pixel, 0);
  return {from, camera->ToWorld(pixel, 1) - from};
}
static Vec2 OnPlane(const Ray& ray) {
  float steps = ray.direction.z == 0 ? 0 : -ray.from.z / ray.direction.z;
  return (ray.from + ray.direction * steps).xy();
}
static Ray Inside(const GameObject& object, const Ray& ray) {
  Matrix into = object.ToWorld().Inverse();
  return {into * ray.from, into.Direction(ray.direction)};
}
// The same, from an object to its child. A depth of 0 is common for flat things and changes nothing for them.
static Ray Into(const GameObject& child, const Ray& ray, Vec2 parent_size) {
  Quat back = child.placement().rotation.Inverse();
  Vec3 scale = child.placement().scale, shrink{1 / scale.x, 1 / scale.y, scale.z == 0 ? 1 : 1 / scale.z};
  return {back * (ray.from - child.LocalPosition(parent_size)) * shrink, back * ray.direction * shrink};
}

static bool CutsAway(const GameObject& object, Vec2 point) {
  auto* mask = object.Get<Mask>();
  if (!mask || !mask->enabled()) return false;
  Rect rect = object.LocalRect();
  float m = mask->margin;
  return !Rect{rect.x + m, rect.y + m, rect.width - 2 * m, rect.height - 2 * m}.Has(point);
}
static bool Meets(const GameObject& object, Vec2 point) {
  for (auto& c : object.components())
    if (auto* graphic = AsGraphic(*c); graphic && graphic->enabled() && graphic->touchable)
      if (graphic->Hit(point)) return true;
  return false;
}
static bool StandsAlone(const GameObject& object) {
  for (auto& c : object.components())
    if (auto* canvas = AsCanvas(*c); canvas && (!canvas->enabled() || canvas->StandsAlone())) return true;
  return false;
}
static bool LetsTouchesIn(const GameObject& object) {
  for (auto& c : object.components())
    if (auto* canvas = AsCanvas(*c); canvas && canvas->enabled() && !canvas->touches) return false;
  return true;
}

// `blocks`: what the groups above say.
static GameObject* Topmost(GameObject& object, const Ray& ray, Vec2 size, bool blocks) {
  if (!LetsTouchesIn(object)) return nullptr;
  Vec2 point = OnPlane(ray);
  for (auto& c : object.components())
    if (auto* group = AsGroup(*c); group && group->enabled())
      blocks = group->blocks_touches && (blocks || group->ignore_above);
  std::vector<GameObject*> children;
  if (!CutsAway(object, point)) children = object.Children();
  for (auto child = children.rbegin(); child != children.rend(); ++child) {
    if (!(*child)->active() || StandsAlone(**child)) continue;
    if (GameObject* found = Topmost(**child, Into(**child, ray, size), (*child)->RectSize(size), blocks)) return found;
  }
  return blocks && Meets(object, point) ? &object : nullptr;
}

// What stands above a canvas within a canvas cuts it too.
static bool IsReachable(const Canvas& canvas, const Ray& ray) {
  for (GameObject* o = canvas.object().parent(); o; o = o->parent())
    if (!LetsTouchesIn(*o) || CutsAway(*o, OnPlane(Inside(*o, ray)))) return false;
  return true;
}
// Those over the screen first, then those of the foremost camera. What a camera draws into a texture can't be touched.
static std::vector<Canvas*> FromTheFront() {
  std::vector<Canvas*> canvases = Canvas::Sorted();
  std::erase_if(canvases, [](Canvas* canvas) { return canvas->ShownBy() && canvas->ShownBy()->target; });
  std::reverse(canvases.begin(), canvases.end());
  auto depth = [](Canvas* canvas) {
    Camera* camera = canvas->ShownBy();
    return camera ? camera->depth : std::numeric_limits<float>::infinity();
  };
  std::stable_sort(canvases.begin(), canvases.end(), [&](auto* a, auto* b) { return depth(a) > depth(b); });
  return canvases;
}
GameObject* Touches::At(Vec2 pixel) {
  Screen::Layout();
  for (Canvas* canvas : FromTheFront()) {
    GameObject& object = canvas->object();
    Ray ray = RayThrough(canvas->ShownBy(), pixel);
    if (!IsReachable(*canvas, ray)) continue;
    bool blocks = !object.parent() || Group::Of(*object.parent()).blocks_touches;
    if (GameObject* found = Topmost(object, Inside(object, ray), object.RectSize(), blocks)) return found;
  }
  return nullptr;
}

static Camera* CameraOf(const GameObject& object) {
  Canvas* canvas = Canvas::Of(object);
  return canvas ? canvas->ShownBy() : nullptr;
}
Vec2 Touches::ToLocal(const GameObject& object, Vec2 pixel) {
  return OnPlane(Inside(object, RayThrough(CameraOf(object), pixel)));
}
Vec2 Touches::ToPixel(const GameObject& object, Vec2 local) {
  Vec3 world = object.ToWorld() * Vec3(local);
  Camera* camera = CameraOf(object);
  return camera ? camera->ToScreen(world).xy() : world.xy();
}

}  // namespace engine
