#pragma once
// Bodies, balls and stadiums from .glb files: trees of named parts. They are mirrored on loading: files are
// right-handed, the world is left-handed.
#include "engine/render/mesh.h"

namespace engine {

class Model {
 public:
  // From content/bodies, by file name without its ending. None, and one line in the log, when it is missing or broken.
  static const Model* Find(const std::string& name);

  // Makes objects for a part and everything below it, or for all parts. None when there is no such part. A part is
  // named by its path, which may begin anywhere: "Goal_A/GoalNet".
  GameObject* Make(GameObject& parent, std::string_view part = {}) const;

  struct Part {
    std::string name;
    Vec3 position, scale{1, 1, 1};
    Quat rotation;
    int mesh = -1, skeleton = -1;
    std::vector<int> children;
  };
  const Part* FindPart(std::string_view path) const;   // none when there is no such part
  struct Skeleton {
    std::vector<int> bones;            // parts; the first holds all others, and each comes after the one above it
    std::vector<Matrix> to_bones;      // from the body at rest to each bone
  };
  GameObject& MakeBones(GameObject& parent, const Skeleton& skeleton) const { return MakePart(parent, parts[skeleton.bones[0]]); }
  struct Piece {   // a mesh is one piece per material
    std::shared_ptr<Mesh> mesh;
    std::shared_ptr<Material> material;
  };
  std::vector<Part> parts;
  std::vector<int> roots;
  std::vector<std::vector<Piece>> meshes;
  std::vector<Skeleton> skeletons;
  std::vector<std::shared_ptr<Material>> materials;

 private:
  const Part* FindBelow(const Part& above, std::string_view path) const;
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
