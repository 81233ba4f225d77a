#pragma once
// What one camera sees of the world. Whatever can be seen adds itself to a Look, which sorts out what is out of sight;
// world_view.cpp then draws it. Nothing here draws: a benchmark measures it alone.
#include <array>
#include <memory>
#include <span>
#include <vector>

#include "engine/core/object.h"

namespace engine {

class Camera;
class Look;
class Mesh;
class Texture;
struct Material;

// Is asked each time that a camera looks, while it is enabled and its object shown. If you override OnEnable or
// OnDisable, call these.
class WorldGraphic : public Component {
 public:
  virtual void AddTo(Look& look) = 0;
  static const std::vector<WorldGraphic*>& Shown();

 protected:
  void OnEnable() override;
  void OnDisable() override;
};

class Look {
 public:
  void Take(const Camera& camera);   // begins anew, and asks everybody

  // For those who are asked
  Vec3 eye, ahead, right, up;
  bool Sees(const Vec3& middle, float radius) const;
  float HeightOf(const Vec3& middle, float size) const;   // as a share of the picture's height

  struct Rows {   // a matrix without its last row, as bones are drawn with
    float x[4], y[4], z[4];
  };
  struct Corner {
    Vec3 at;
    Vec2 uv;
    uint32_t color;   // Color::Packed
  };
  using Materials = std::vector<std::shared_ptr<Material>>;

  void Add(Mesh& mesh, const Material& material, const Matrix& place);
  // A body in its detailed and its simple shape; the latter may be missing. The caller fills its bones, of which `place` is
  // the first. Only the largest few are detailed.
  std::span<Rows> AddBody(Mesh& near, Mesh* far, const Materials& materials, size_t bones, const Matrix& place, float size);
  // Triangles that last for this look, three corners each. The caller fills them.
  std::span<Corner> AddLoose(std::shared_ptr<Texture> texture, size_t corners, const Vec3& middle);
  std::span<Corner> AddShadow(size_t corners);   // on the ground, under everything that stands there

  // For drawing, in this order
  enum class Kind : uint8_t { Mesh, Shadow, Body, Loose };
  struct Item {
    Kind kind;
    bool glass = false, mirrored = false;
    uint32_t first = 0, count = 0;          // of bones or corners
    float distance = 0, height = 0;
    Mesh *mesh = nullptr, *far = nullptr;
    const Material* material = nullptr;
    const Materials* materials = nullptr;   // of a body
    std::shared_ptr<Texture> texture;
    Matrix place;
  };
  std::vector<const Item*> order;
  std::vector<Rows> bones;
  std::vector<Corner> corners, shadows;
  Matrix view;

  static inline float detailed_from = 0.22f;   // share of the picture's height
  static inline int most_detailed = 9;

 private:
  float DistanceOf(const Vec3& at) const;
  void ChooseDetail();
  std::vector<Item> items_;
  std::array<std::array<float, 4>, 6> planes_;   // the picture's edges in the world: inward, and how far from the origin
  float lens_ = 1;                                // a picture's height at distance 1; 0: everywhere the same
  float height_ = 1;
};

}  // namespace engine
