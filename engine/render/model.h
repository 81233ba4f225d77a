#pragma once
// Bodies, balls and stadiums from .glb files: trees of named parts. They are mirrored on loading: files are
// right-handed, the world is left-handed.
#include "engine/render/mesh.h"

namespace engine {

class Model {
 public:
  // From content/bodies, by file name without its ending. None, and one line in the log, when it is missing or broken.
  static const Model* Find(const std::string& name);

  // Makes objects for a part and everything below it, or for all parts. None when there is no such part.
  GameObject* Make(GameObject& parent, std::string_view part = {}) const;

  struct Part {
    std::string name;
    Vec3 position, scale{1, 1, 1};
    Quat rotation;
    int mesh = -1;
    std::vector<int> children;
  };
  struct Piece {   // a mesh is one piece per material
    std::shared_ptr<Mesh> mesh;
    std::shared_ptr<Material> material;
  };
  std::vector<Part> parts;
  std::vector<int> roots;
  std::vector<std::vector<Piece>> meshes;
  std::vector<std::shared_ptr<Material>> materials;

 private:
  GameObject& MakePart(GameObject& parent, const Part& part) const;
};

// For scene files: puts a part of a model below its object.
class ModelView : public Component {
 public:
  std::string model, part;
  void Describe(Fields& fields) override;

 private:
  void OnCreate() override;
  bool made = false;   // also in copies, which bring the part along
};

}  // namespace engine
