#pragma once
// Shapes in the world and what they are painted with.
#include <memory>
#include <string>
#include <vector>

#include "engine/core/object.h"

namespace engine {

class Texture;

class Mesh {
 public:
  struct Vertex {
    Vec3 at, normal;
    Vec2 uv;   // y down
  };
  // Triangles: three indices each, counter-clockwise as seen from outside.
  Mesh(std::vector<Vertex> vertices, std::vector<uint32_t> indices);
  ~Mesh();
  Mesh(const Mesh&) = delete;

  const std::vector<Vertex>& vertices() const { return vertices_; }
  const std::vector<uint32_t>& indices() const { return indices_; }
  Vec3 center() const { return center_; }
  float radius() const { return radius_; }
  void Draw();   // with the program in use: place, normal and uv are its attributes 0 to 2

 private:
  std::vector<Vertex> vertices_;
  std::vector<uint32_t> indices_;
  Vec3 center_;
  float radius_ = 0;
  uint32_t context_ = 0, array_ = 0, buffers_[2] = {};
};

struct Material {
  enum class Cover { Whole, Cut, Glass };   // Cut: holes where the texture is clear; Glass: mixed with what lies behind
  std::string name;
  Color color;
  std::shared_ptr<Texture> texture;   // none: the colour alone
  bool lit = true, both_sides = false;
  Cover cover = Cover::Whole;
};

// Shows a mesh at its object's place. Materials may be shared: change a copy to change one object alone.
class MeshView : public Component {
 public:
  std::shared_ptr<Mesh> mesh;
  std::shared_ptr<Material> material;
  void SetColor(const Color& color);        // of this object alone
  void SetTexture(std::shared_ptr<Texture> texture);
  static const std::vector<MeshView*>& Shown();
  void Describe(Fields& fields) override;

 private:
  void OnEnable() override;
  void OnDisable() override;
  Material& OwnMaterial();
};

// Shines along its object's z axis. The last one shown counts for everything; without any it is noon.
class Daylight : public Component {
 public:
  Color sun{1, 1, 1}, shade{0.86f, 0.83f, 0.88f};   // what colours are multiplied with on either side
  bool fog = false;
  Color fog_color;
  float fog_start = 50, fog_end = 200;              // distances from the camera
  static const Daylight* Now();
  void Describe(Fields& fields) override;

 private:
  void OnEnable() override;
  void OnDisable() override;
};

}  // namespace engine
