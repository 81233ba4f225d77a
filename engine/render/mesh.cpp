#include "engine/render/mesh.h"

#include <GLES3/gl3.h>

#include "engine/core/changes.h"
#include "engine/core/component.h"
#include "engine/core/log.h"
#include "engine/render/texture.h"

namespace engine {

COMPONENT(MeshView, WorldGraphic, mesh, material)
COMPONENT(MeshBulge, Component, shape, amount, pushed)
COMPONENT(Daylight, Component, sun, shade, fog, fog_color, fog_start, fog_end, fog_density)

Mesh::Mesh(std::vector<Vertex> vertices, std::vector<uint32_t> indices, std::vector<Hold> holds)
    : vertices_(std::move(vertices)), indices_(std::move(indices)), holds_(std::move(holds)) {
  for (uint32_t i : indices_) if (i >= vertices_.size()) throw std::runtime_error("a mesh has an index beyond its corners");
  if (!holds_.empty() && holds_.size() != vertices_.size()) throw std::runtime_error("a body has corners without bones");
  Measure();
}
void Mesh::Measure() {
  if (vertices_.empty()) return;
  Vec3 low = vertices_[0].at, high = low;
  for (auto& v : vertices_) {
    low = {std::min(low.x, v.at.x), std::min(low.y, v.at.y), std::min(low.z, v.at.z)};
    high = {std::max(high.x, v.at.x), std::max(high.y, v.at.y), std::max(high.z, v.at.z)};
  }
  center_ = (low + high) * 0.5f;
  radius_ = (high - center_).Length();
}
Mesh::~Mesh() {
  if (!array_ || context_ != Texture::context) return;
  glDeleteVertexArrays(1, &array_);
  glDeleteBuffers(3, buffers_);
}
void Mesh::Change(std::vector<Vertex> vertices) {
  if (vertices.size() != vertices_.size()) throw std::runtime_error("a mesh keeps its number of corners");
  vertices_ = std::move(vertices);
  Measure();
  changed_ = world_changed = true;
}

static void Attribute(int number, int count, GLenum type, size_t size, size_t offset) {
  glEnableVertexAttribArray(number);
  glVertexAttribPointer(number, count, type, type != GL_FLOAT, size, reinterpret_cast<void*>(offset));
}
void Mesh::Upload() {
  context_ = Texture::context;
  glGenVertexArrays(1, &array_);
  glGenBuffers(3, buffers_);
  glBindVertexArray(array_);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers_[1]);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, indices_.size() * 4, indices_.data(), GL_STATIC_DRAW);
  if (!holds_.empty()) {
    glBindBuffer(GL_ARRAY_BUFFER, buffers_[2]);
    glBufferData(GL_ARRAY_BUFFER, holds_.size() * sizeof(Hold), holds_.data(), GL_STATIC_DRAW);
    glEnableVertexAttribArray(3);
    glVertexAttribIPointer(3, 4, GL_UNSIGNED_BYTE, sizeof(Hold), nullptr);
    Attribute(4, 3, GL_UNSIGNED_BYTE, sizeof(Hold), offsetof(Hold, shares));
  }
  glBindBuffer(GL_ARRAY_BUFFER, buffers_[0]);
  Attribute(0, 3, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, at));
  Attribute(1, 3, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, normal));
  Attribute(2, 2, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, uv));
  changed_ = true;
}
void Mesh::Draw() {
  if (context_ != Texture::context) Upload();
  glBindVertexArray(array_);
  if (std::exchange(changed_, false)) {
    glBindBuffer(GL_ARRAY_BUFFER, buffers_[0]);
    glBufferData(GL_ARRAY_BUFFER, vertices_.size() * sizeof(Vertex), vertices_.data(), GL_STATIC_DRAW);
  }
  glDrawElements(GL_TRIANGLES, indices_.size(), GL_UNSIGNED_INT, nullptr);
}

void MeshView::AddTo(Look& look) {
  if (mesh && material) look.Add(*mesh, *material, object().ToWorld());
}
Material& MeshView::OwnMaterial() {
  material = material ? std::make_shared<Material>(*material) : std::make_shared<Material>();
  world_changed = true;
  return *material;
}
void MeshView::SetColor(const Color& color) { OwnMaterial().color = color; }
void MeshView::SetTexture(std::shared_ptr<Texture> texture) { OwnMaterial().texture = std::move(texture); }

// Several of them may push the same mesh.
void MeshBulge::OnLateFrame() {
  if (amount != pushed) Push(amount - std::exchange(pushed, amount));
}
void MeshBulge::OnDisable() { Push(-std::exchange(pushed, 0)); }
void MeshBulge::Push(float by) {
  MeshView* view = Get<MeshView>();
  if (!view || !view->mesh || by == 0) return;
  auto& bulges = view->mesh->bulges;
  auto found = std::find_if(bulges.begin(), bulges.end(), [&](auto& bulge) { return bulge.name == shape; });
  if (found == bulges.end()) return LogWarning("the mesh of " + name() + " has no bulge " + shape);
  auto vertices = view->mesh->vertices();
  for (size_t i = 0; i < vertices.size(); ++i) vertices[i].at += found->moves[i] * by;
  if (view->mesh.use_count() == 1) return view->mesh->Change(std::move(vertices));
  auto own = std::make_shared<Mesh>(std::move(vertices), view->mesh->indices());   // others show it too
  own->bulges = bulges;
  view->mesh = std::move(own);
}

static std::vector<Daylight*> lights;
Daylight* Daylight::Now() { return lights.empty() ? nullptr : lights.back(); }
void Daylight::OnEnable() { lights.push_back(this); }
void Daylight::OnDisable() { std::erase(lights, this); }

}  // namespace engine
