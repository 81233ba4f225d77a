#include "engine/render/look.h"

#include "engine/core/changes.h"
#include "engine/render/camera.h"
#include "engine/render/mesh.h"

namespace engine {

static std::vector<WorldGraphic*> shown;
const std::vector<WorldGraphic*>& WorldGraphic::Shown() { return shown; }
void WorldGraphic::OnEnable() {
  shown.push_back(this);
  world_changed = true;
}
void WorldGraphic::OnDisable() {
  std::erase(shown, this);
  world_changed = true;
}

void Look::Take(const Camera& camera) {
  items_.clear(), order.clear(), bones.clear(), corners.clear(), shadows.clear();
  Matrix place = camera.object().ToWorld();
  eye = place.position();
  ahead = place.Direction({0, 0, 1}).Normalized();
  right = place.Direction({1, 0, 0}).Normalized();
  up = Cross(ahead, right);
  view = camera.View();
  lens_ = camera.orthographic ? 0 : 2 * std::tan(camera.view_angle * 3.14159265f / 360);
  height_ = camera.view_height;
  for (int i = 0; i < 6; ++i) {
    auto& plane = planes_[i];
    for (int k = 0; k < 4; ++k) plane[k] = view.m[k * 4 + 3] + (i % 2 ? -1 : 1) * view.m[k * 4 + i / 2];
    float length = std::sqrt(plane[0] * plane[0] + plane[1] * plane[1] + plane[2] * plane[2]);
    for (float& part : plane) part /= length;
  }
  for (WorldGraphic* one : shown)
    if (camera.layers.Has(one->object().layer())) one->AddTo(*this);
  ChooseDetail();
  for (const Item& item : items_) order.push_back(&item);
  // What is solid first, by what it is drawn with, and the sky behind it; then glass, the furthest first.
  std::stable_sort(order.begin(), order.end(), [](const Item* a, const Item* b) {
    if (a->glass != b->glass) return b->glass;
    if (a->glass) return a->distance > b->distance;
    if (a->kind != b->kind) return a->kind < b->kind;
    if (a->kind != Kind::Mesh) return a->mesh < b->mesh;
    return a->material->in_fog != b->material->in_fog ? a->material->in_fog : a->material < b->material;
  });
}

bool Look::Sees(const Vec3& p, float radius) const {
  for (auto& plane : planes_)
    if (plane[0] * p.x + plane[1] * p.y + plane[2] * p.z + plane[3] < -radius) return false;
  return true;
}
float Look::DistanceOf(const Vec3& at) const { return Dot(at - eye, ahead); }
float Look::HeightOf(const Vec3& middle, float size) const {
  return size / (lens_ > 0 ? std::max(DistanceOf(middle), 0.01f) * lens_ : height_);
}

static bool IsMirrored(const Matrix& m) {
  return Dot(m.Direction({1, 0, 0}), Cross(m.Direction({0, 1, 0}), m.Direction({0, 0, 1}))) < 0;
}
void Look::Add(Mesh& mesh, const Material& material, const Matrix& place) {
  Vec3 middle = place * mesh.center();
  float scale = std::max({place.Direction({1, 0, 0}).Length(), place.Direction({0, 1, 0}).Length(), place.Direction({0, 0, 1}).Length()});
  if (!Sees(middle, mesh.radius() * scale)) return;
  Item& item = items_.emplace_back(Kind::Mesh);
  item.glass = material.cover == Material::Cover::Glass;
  item.mirrored = IsMirrored(place);
  item.distance = DistanceOf(middle);
  item.mesh = &mesh;
  item.material = &material;
  item.place = place;
}
std::span<Look::Rows> Look::AddBody(Mesh& near, Mesh* far, const Materials& materials, size_t count, const Matrix& place,
                                    float size) {
  Item& item = items_.emplace_back(Kind::Body);
  item.glass = materials[0]->cover == Material::Cover::Glass;
  item.mirrored = IsMirrored(place);
  item.first = bones.size();
  item.count = count;
  item.distance = DistanceOf(place.position());
  item.height = HeightOf(place.position(), size);
  item.mesh = &near;
  item.far = far;
  item.materials = &materials;
  bones.resize(bones.size() + count);
  return std::span(bones).last(count);
}
void Look::ChooseDetail() {
  std::vector<Item*> bodies;
  for (Item& item : items_) if (item.far) bodies.push_back(&item);
  std::sort(bodies.begin(), bodies.end(), [](Item* a, Item* b) { return a->height > b->height; });
  for (size_t i = 0; i < bodies.size(); ++i)
    if (int(i) >= most_detailed || bodies[i]->height < detailed_from) bodies[i]->mesh = bodies[i]->far;
}
std::span<Look::Corner> Look::AddLoose(std::shared_ptr<Texture> texture, size_t count, const Vec3& middle) {
  Item& item = items_.emplace_back(Kind::Loose);
  item.glass = true;
  item.first = corners.size();
  item.count = count;
  item.distance = DistanceOf(middle);
  item.texture = std::move(texture);
  corners.resize(corners.size() + count);
  return std::span(corners).last(count);
}
std::span<Look::Corner> Look::AddShadow(size_t count) {
  if (shadows.empty()) items_.emplace_back(Kind::Shadow);
  shadows.resize(shadows.size() + count);
  return std::span(shadows).last(count);
}

}  // namespace engine
