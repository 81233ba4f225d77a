/*
 * Joins parts of a model into one mesh on a single skeleton and draws it bent by bone objects.
 * Wear gets a Shape from ShapeOf, which shares it among bodies of the same parts or has BodyMaker
 * build it, and on the first success makes the bones. AddTo then asks FindPlaces where the bones
 * are and hands their matrices to the picture. Bone numbers tie it all together: the mesh's holds,
 * the skeleton's bones and to_bones, above, bones and Places are in the same order.
 */
#include "engine/render/body.h"

#include "engine/core/changes.h"
#include "engine/core/component.h"
#include "engine/core/log.h"
#include "engine/render/model.h"

namespace engine {

COMPONENT(BodyView, WorldGraphic, model, parts, far_parts, near_shape, far_shape, materials, bones)

struct BodyView::Shape {
  std::shared_ptr<Mesh> mesh;
  std::vector<std::shared_ptr<Material>> materials;
  const Model* model = nullptr;
  const Model::Skeleton* skeleton = nullptr;
  std::vector<int> above;   // of each bone, the one before it that carries it; else the first
};

static constexpr size_t kMostMaterials = 4;   // the shader has room for no more

// ---- putting together

class BodyMaker {
 public:
  // Materials given here come first and keep their numbers, so that a far mesh can use the near
  // body's list for those of the same name.
  BodyMaker(const Model& model, const std::vector<std::shared_ptr<Material>>& materials) {
    shape_.model = &model;
    shape_.materials = materials;
  }
  // Good for one call: what was gathered is moved out.
  BodyView::Shape Make(const std::vector<std::string>& parts) {
    for (auto& part : parts) Add(part);
    if (!shape_.skeleton) throw std::runtime_error("there is no part with bones");
    shape_.mesh = std::make_shared<Mesh>(std::move(vertices_), std::move(indices_), std::move(holds_));
    return std::move(shape_);
  }

 private:
  void Add(const std::string& name) {
    // "head000@head" splits at 7 into the part head000 and the bone head. Without an '@' this is
    // the whole length, and the part must bring its own bones.
    auto at = std::min(name.find('@'), name.size());
    const Model& model = *shape_.model;
    const Model::Part* part = model.FindPart(name.substr(0, at));
    if (!part || part->mesh < 0) throw std::runtime_error("there is no part " + name.substr(0, at));
    // The first part with a skeleton sets it for the whole body; the bone numbers of later parts
    // count in its order. A stiff part can't come before it.
    if (!shape_.skeleton && part->skeleton >= 0) TakeSkeleton(model.skeletons[part->skeleton]);
    if (at < name.size()) return AddStiff(*part, FindBone(name.substr(at + 1)));
    if (part->skeleton < 0) throw std::runtime_error("no bone carries " + name);
    for (auto& piece : model.meshes[part->mesh]) {
      auto holds = piece.mesh->holds();
      if (holds.size() != piece.mesh->vertices().size()) throw std::runtime_error(name + " hangs on no bones");
      uint8_t material = MaterialFor(piece.material);
      for (auto& hold : holds) {
        hold.material = material;
        if (std::ranges::max(hold.bones) >= shape_.skeleton->bones.size()) throw std::runtime_error(name + " hangs on unknown bones");
      }
      Append(*piece.mesh, holds, {});
    }
  }
  void AddStiff(const Model::Part& part, int bone) {
    // to_bones leads from the body at rest into the bone, so its inverse holds the joint's place.
    // Only that place is added, no turn, which keeps the part upright: with the joint at (0, 1.6,
    // 0), a vertex at (0, 0.1, 0) goes to (0, 1.7, 0).
    Vec3 joint = shape_.skeleton->to_bones[bone].Inverse().position();
    for (auto& piece : shape_.model->meshes[part.mesh]) {
      Mesh::Hold hold;
      hold.bones[0] = bone;
      hold.material = MaterialFor(piece.material);
      Append(*piece.mesh, std::vector(piece.mesh->vertices().size(), hold), joint);
    }
  }
  void Append(const Mesh& mesh, const std::vector<Mesh::Hold>& holds, const Vec3& shift) {
    // Taken before the vertices are added: after 100 earlier ones, index 2 of this mesh becomes
    // 102.
    uint32_t first = vertices_.size();
    for (auto vertex : mesh.vertices()) {
      vertex.at += shift;
      vertices_.push_back(vertex);
    }
    for (uint32_t index : mesh.indices()) indices_.push_back(first + index);
    holds_.insert(holds_.end(), holds.begin(), holds.end());
  }
  void TakeSkeleton(const Model::Skeleton& skeleton) {
    if (skeleton.bones.size() > BodyView::kMostBones) throw std::runtime_error("a body has too many bones");
    shape_.skeleton = &skeleton;
    for (int bone : skeleton.bones) {
      auto carries = [&](int other) {
        auto& children = shape_.model->parts[other].children;
        return std::find(children.begin(), children.end(), bone) != children.end();
      };
      // One entry is added per bone, so the size of above is the number of the bone at hand.
      // Searching only before it makes sure that FindPlaces has the carrier's place ready when it
      // needs it.
      auto before = skeleton.bones.begin() + shape_.above.size();
      auto above = std::find_if(skeleton.bones.begin(), before, carries);
      shape_.above.push_back(above == before ? 0 : above - skeleton.bones.begin());
    }
  }
  int FindBone(std::string_view name) const {
    if (!shape_.skeleton) throw std::runtime_error("the first part must have bones");
    auto& bones = shape_.skeleton->bones;
    for (size_t i = 0; i < bones.size(); ++i) if (shape_.model->parts[bones[i]].name == name) return i;
    throw std::runtime_error("there is no bone " + std::string(name));
  }
  uint8_t MaterialFor(const std::shared_ptr<Material>& wanted) {
    auto& all = shape_.materials;
    // By name, so parts that bring the same material share a number; a new one goes to the end and
    // leaves earlier numbers as they are.
    auto found = std::find_if(all.begin(), all.end(), [&](auto& m) { return m->name == wanted->name; });
    if (found == all.end()) found = all.insert(found, wanted);
    if (all.size() > kMostMaterials) throw std::runtime_error("a body has too many materials");
    return found - all.begin();
  }

  BodyView::Shape shape_;
  std::vector<Mesh::Vertex> vertices_;
  std::vector<uint32_t> indices_;
  std::vector<Mesh::Hold> holds_;
};

// Bodies of the same parts share their mesh. `materials`: those of the detailed shape, for the simple one.
static std::shared_ptr<const BodyView::Shape> ShapeOf(const std::string& model, const std::vector<std::string>& parts,
                                                      const std::vector<std::shared_ptr<Material>>& materials = {}) {
  // Weak, so a mesh goes with the last body that wears it and is built again when next wanted. The
  // order of parts is in the key, since it decides the numbers of the materials.
  static std::map<std::string, std::weak_ptr<const BodyView::Shape>> known;
  std::string key = model;
  for (auto& part : parts) key += " " + part;
  for (auto& material : materials) key += "|" + material->name;
  if (auto found = known[key].lock()) return found;
  const Model* file = Model::Find(model);
  if (!file) return nullptr;
  try {
    auto made = std::make_shared<const BodyView::Shape>(BodyMaker(*file, materials).Make(parts));
    known[key] = made;
    return made;
  } catch (const std::runtime_error& e) {
    LogError("body of " + model, e.what());
    return nullptr;
  }
}

void BodyView::OnCreate() {
  if (!near_shape && !parts.empty()) Wear(parts, far_parts);
}
bool BodyView::Wear(std::vector<std::string> wanted, std::vector<std::string> wanted_far) {
  auto shape = ShapeOf(model, wanted);
  if (!shape) return false;
  // The bones are made once and stay, and later shapes move them by number, so a shape with
  // another count can't go on them.
  if (!bones.empty() && bones.size() != shape->skeleton->bones.size()) {
    LogError("body of " + model, "its bones are another body's");
    return false;
  }
  parts = std::move(wanted);
  far_parts = std::move(wanted_far);
  near_shape = shape;
  far_shape = far_parts.empty() ? nullptr : ShapeOf(model, far_parts, shape->materials);
  materials = shape->materials;
  world_changed = true;
  if (!bones.empty()) return true;
  GameObject& root = shape->model->MakeBones(object(), *shape->skeleton);
  for (int bone : shape->skeleton->bones) {
    auto& name = shape->model->parts[bone].name;
    // In the skeleton's order, so that bones[i] belongs to to_bones[i]. The root is compared by
    // itself, as FindBelow is asked only for the others.
    bones.push_back(root.name == name ? &root : root.FindBelow(name));
  }
  return true;
}

// ---- materials

int BodyView::FindMaterial(std::string_view name) const {
  for (size_t i = 0; i < materials.size(); ++i) if (materials[i]->name.starts_with(name)) return i;
  return -1;
}
Material& BodyView::ChangeMaterial(int number) {
  auto& material = materials.at(number);
  // The old one is shared with the Shape, and through it with other bodies. Each call makes a new
  // copy, so a reference from an earlier call for this number shouldn't be kept.
  material = std::make_shared<Material>(*material);
  world_changed = true;
  return *material;
}
void BodyView::SetTexture(std::string_view name, std::shared_ptr<Texture> texture) {
  if (int number = FindMaterial(name); number >= 0) ChangeMaterial(number).texture = std::move(texture);
}
void BodyView::SetColor(const Color& color) {
  for (int i = 0; i < MaterialCount(); ++i) ChangeMaterial(i).color = color;
}
void BodyView::SetCover(Material::Cover cover) {
  for (int i = 0; i < MaterialCount(); ++i) ChangeMaterial(i).cover = cover;
}

// ---- in the picture

static void StoreRows(const Matrix& m, Look::Rows& rows) {
  // The matrix lies column by column: its x position, m[12], ends up in rows.x[3]. The fourth row
  // is left out.
  for (int i = 0; i < 4; ++i) rows.x[i] = m.m[i * 4], rows.y[i] = m.m[i * 4 + 1], rows.z[i] = m.m[i * 4 + 2];
}
size_t BodyView::FindPlaces(Places& places) const {
  GameObject* root = bones.empty() || !near_shape ? nullptr : bones[0].Get();
  if (!root) return 0;
  places[0] = root->ToWorld();
  for (size_t i = 1; i < bones.size(); ++i) {
    const GameObject* bone = bones[i].Get();
    // Always a lower number than i, so its place is known. A bone that is gone moves with its
    // carrier; one that hangs elsewhere now is asked for its own place; the rest need one
    // multiplication.
    int above = near_shape->above[i];
    if (!bone) places[i] = places[above];
    else if (bone->parent() == bones[above].Get()) places[i] = places[above] * bone->ToParent();
    else places[i] = bone->ToWorld();
  }
  return bones.size();
}
void BodyView::AddTo(Look& look) {
  GameObject* root = bones.empty() || !near_shape ? nullptr : bones[0].Get();
  if (!root) return;
  Matrix place = root->ToWorld();
  // Arms and legs reach further than at rest.
  float size = near_shape->mesh->radius() * place.Direction({0, 1, 0}).Length();
  // With a radius of 1 at scale 2 the size is 2, and 2.6 is tested.
  if (!look.Sees(place.position(), size * 1.3f)) return;
  Places places;
  FindPlaces(places);
  auto rows = look.AddBody(*near_shape->mesh, far_shape ? far_shape->mesh.get() : nullptr, materials, bones.size(),
                           place, size * 2);
  // From right to left: a vertex goes from the body at rest into its bone, then to where that bone
  // is now.
  for (size_t i = 0; i < bones.size(); ++i) StoreRows(places[i] * near_shape->skeleton->to_bones[i], rows[i]);
}

}  // namespace engine
