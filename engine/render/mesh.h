#pragma once
// Shapes in the world and what they are painted with.
#include <memory>
#include <string>
#include <vector>

#include "engine/render/look.h"

namespace engine {

class Texture;

class Mesh {
 public:
  struct Vertex {
    Vec3 at, normal;
    Vec2 uv;   // y down
  };
  // How a corner of a body hangs on up to three bones, by shares of 255, and which of its materials paints it.
  struct Hold {
    uint8_t bones[3] = {}, material = 0;
    uint8_t shares[3] = {255}, unused = 0;
  };
  struct Bulge {   // where each corner is pushed
    std::string name;
    std::vector<Vec3> moves;
  };
  // Triangles: three indices each, counter-clockwise as seen from outside. `holds`: none, or one for each corner.
  Mesh(std::vector<Vertex> vertices, std::vector<uint32_t> indices, std::vector<Hold> holds = {});
  ~Mesh();
  Mesh(const Mesh&) = delete;

  const std::vector<Vertex>& vertices() const { return vertices_; }
  const std::vector<uint32_t>& indices() const { return indices_; }
  const std::vector<Hold>& holds() const { return holds_; }
  std::vector<Bulge> bulges;
  Vec3 center() const { return center_; }
  float radius() const { return radius_; }
  void Change(std::vector<Vertex> vertices);   // as many as before
  // With the program in use, whose attributes are place, normal, uv, bones with material, and shares.
  void Draw();

 private:
  void Measure();
  void Upload();
  std::vector<Vertex> vertices_;
  std::vector<uint32_t> indices_;
  std::vector<Hold> holds_;
  Vec3 center_;
  float radius_ = 0;
  bool changed_ = false;
  uint32_t context_ = 0, array_ = 0, buffers_[3] = {};
};

struct Material {
  enum class Cover { Whole, Cut, Glass };   // Cut: holes where the texture is clear; Glass: mixed with what lies behind
  std::string name;
  Color color;
  std::shared_ptr<Texture> texture;   // none: the colour alone
  bool lit = true, both_sides = false;
  bool in_fog = true;   // the sky isn't
  Cover cover = Cover::Whole;

  // On bodies: bends the texture where it is read, so that a face can smile. The map's red and green, less a half, times
  // the strength, shift the reading place to the right and down; `offset` shifts the map itself.
  struct Bend {
    std::shared_ptr<Texture> map;
    Vec2 offset;
    float strength = 0;
  };
  std::array<Bend, 2> bends;
};

// Shows a mesh at its object's place. Materials may be shared: change a copy to change one object alone.
class MeshView : public WorldGraphic {
 public:
  std::shared_ptr<Mesh> mesh;
  std::shared_ptr<Material> material;
  void SetColor(const Color& color);        // of this object alone
  void SetTexture(std::shared_ptr<Texture> texture);
  void AddTo(Look& look) override;
  void Describe(Fields& fields) override;

 private:
  Material& OwnMaterial();
};

// Pushes its object's mesh out where the file says so, as a ball does with a net. Clips and tweens move `amount`:
//
//   bulge.shape = "bulge_left";
//   FieldTo(bulge, "amount", 1, {.seconds = 0.08, .ease = Ease::OutQuad});
class MeshBulge : public Component {
 public:
  std::string shape;
  float amount = 0;
  void Describe(Fields& fields) override;

 private:
  void OnLateFrame() override;
  void OnDisable() override;
  void Push(float by);
  float pushed = 0;   // also in copies, which bring the pushed mesh along
};

// Shines along its object's z axis. The last one shown counts for everything; without any it is noon.
class Daylight : public Component {
 public:
  enum class Fog { None, Linear, Thick, Thicker };  // Thick: e to the power of minus density times distance; Thicker: squared
  Color sun{1, 1, 1}, shade{0.86f, 0.83f, 0.88f};   // what colours are multiplied with on either side
  Fog fog = Fog::None;
  Color fog_color;
  float fog_start = 50, fog_end = 200;              // Linear: distances from the camera
  float fog_density = 0.01f;
  static Daylight* Now();
  void Describe(Fields& fields) override;

 private:
  void OnEnable() override;
  void OnDisable() override;
};

}  // namespace engine
