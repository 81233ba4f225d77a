#include "engine/render/mesh.h"

#include <GLES3/gl3.h>

#include "engine/core/component.h"
#include "engine/render/texture.h"

namespace engine {

COMPONENT(MeshView, Component, mesh, material)
COMPONENT(Daylight, Component, sun, shade, fog, fog_color, fog_start, fog_end)

Mesh::Mesh(std::vector<Vertex> vertices, std::vector<uint32_t> indices)
    : vertices_(std::move(vertices)), indices_(std::move(indices)) {
  for (uint32_t i : indices_) if (i >= vertices_.size()) throw std::runtime_error("a mesh has an index beyond its corners");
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
  glDeleteBuffers(2, buffers_);
}
void Mesh::Draw() {
  if (context_ != Texture::context) {
    context_ = Texture::context;
    glGenVertexArrays(1, &array_);
    glGenBuffers(2, buffers_);
    glBindVertexArray(array_);
    glBindBuffer(GL_ARRAY_BUFFER, buffers_[0]);
    glBufferData(GL_ARRAY_BUFFER, vertices_.size() * sizeof(Vertex), vertices_.data(), GL_STATIC_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers_[1]);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, indices_.size() * 4, indices_.data(), GL_STATIC_DRAW);
    auto attribute = [](int number, int count, size_t offset) {
      glEnableVertexAttribArray(number);
      glVertexAttribPointer(number, count, GL_FLOAT, GL_FALSE, sizeof(Vertex), reinterpret_cast<void*>(offset));
    };
    attribute(0, 3, offsetof(Vertex, at));
    attribute(1, 3, offsetof(Vertex, normal));
    attribute(2, 2, offsetof(Vertex, uv));
  }
  glBindVertexArray(array_);
  glDrawElements(GL_TRIANGLES, indices_.size(), GL_UNSIGNED_INT, nullptr);
}

static std::vector<MeshView*> shown;
const std::vector<MeshView*>& MeshView::Shown() { return shown; }
void MeshView::OnEnable() { shown.push_back(this); }
void MeshView::OnDisable() { std::erase(shown, this); }
Material& MeshView::OwnMaterial() {
  material = material ? std::make_shared<Material>(*material) : std::make_shared<Material>();
  object().MarkChanged();
  return *material;
}
void MeshView::SetColor(const Color& color) { OwnMaterial().color = color; }
void MeshView::SetTexture(std::shared_ptr<Texture> texture) { OwnMaterial().texture = std::move(texture); }

static std::vector<Daylight*> lights;
const Daylight* Daylight::Now() { return lights.empty() ? nullptr : lights.back(); }
void Daylight::OnEnable() { lights.push_back(this); }
void Daylight::OnDisable() { std::erase(lights, this); }

}  // namespace engine
