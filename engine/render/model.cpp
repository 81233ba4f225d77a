#include "engine/render/model.h"

#include <nlohmann/json.hpp>

#include "engine/core/component.h"
#include "engine/core/log.h"
#include "engine/render/glb.h"
#include "engine/render/texture.h"

namespace engine {

COMPONENT(ModelView, Component, model, part, made)

using Json = Glb::Json;

class ModelReader {
 public:
  explicit ModelReader(std::string_view file) : glb_(file) {}
  Model Read() {
    Model model;
    for (auto& m : glb_.List("materials")) model.materials.push_back(ReadMaterial(m));
    for (auto& m : glb_.List("meshes")) model.meshes.push_back(ReadMesh(m, model));
    for (auto& n : glb_.List("nodes")) model.parts.push_back(ReadPart(n, model));
    for (auto& s : glb_.List("skins")) model.skeletons.push_back(ReadSkeleton(s, model));
    for (auto& part : model.parts)
      if (part.skeleton >= int(model.skeletons.size())) throw std::runtime_error("a part has no skeleton");
    FindRoots(model);
    return model;
  }

 private:
  static void FindRoots(Model& model) {
    std::vector<bool> below(model.parts.size());
    for (auto& part : model.parts)
      for (int child : part.children) {
        if (below.at(child)) throw std::runtime_error("a part lies below two others");
        below[child] = true;
      }
    for (size_t i = 0; i < below.size(); ++i) if (!below[i]) model.roots.push_back(i);
    std::vector<int> reached = model.roots;
    for (size_t i = 0; i < reached.size(); ++i) {
      auto& children = model.parts[reached[i]].children;
      reached.insert(reached.end(), children.begin(), children.end());
    }
    if (reached.size() < model.parts.size()) throw std::runtime_error("a part lies below itself");
  }
  std::shared_ptr<Texture> ReadTexture(int number) {
    auto& made = textures_[number];   // materials share them
    if (made) return made;
    const Json& texture = glb_.List("textures").at(number);
    std::string_view file = glb_.View(glb_.List("images").at(texture.at("source").get<int>()).at("bufferView"));
    int filter = 9729, small_filter = 9987, wrap = 10497;   // smooth, also from afar; repeated
    if (texture.contains("sampler")) {
      const Json& sampler = glb_.List("samplers").at(texture.at("sampler").get<int>());
      filter = sampler.value("magFilter", filter);
      small_filter = sampler.value("minFilter", small_filter);
      wrap = sampler.value("wrapS", wrap);
    }
    made = Texture::Make(DecodePicture(file), filter == 9728);
    made->Repeat(wrap == 10497);
    if (small_filter == 9728 || small_filter == 9729) made->KeepDetail();
    return made;
  }
  std::shared_ptr<Material> ReadMaterial(const Json& json) {
    auto material = std::make_shared<Material>();
    material->name = json.value("name", "");
    material->lit = !json.contains("extensions") || !json.at("extensions").contains("KHR_materials_unlit");
    material->both_sides = json.value("doubleSided", false);
    material->in_fog = !json.contains("extras") || !json.at("extras").value("clear", false);
    std::string cover = json.value("alphaMode", "OPAQUE");
    material->cover = cover == "MASK" ? Material::Cover::Cut : cover == "BLEND" ? Material::Cover::Glass : Material::Cover::Whole;
    auto surface = json.find("pbrMetallicRoughness");
    if (surface == json.end()) return material;
    if (auto color = surface->find("baseColorFactor"); color != surface->end())
      material->color = {color->at(0), color->at(1), color->at(2), color->at(3)};
    if (auto texture = surface->find("baseColorTexture"); texture != surface->end()) material->texture = ReadTexture(texture->at("index"));
    return material;
  }
  std::vector<Model::Piece> ReadMesh(const Json& json, const Model& model) const {
    std::vector<Model::Piece> pieces;
    for (auto& primitive : json.at("primitives")) {
      const Json& attributes = primitive.at("attributes");
      auto places = glb_.Numbers<float>(attributes.at("POSITION"), 3);
      std::vector<float> normals(places.size()), uvs(places.size() / 3 * 2);
      if (attributes.contains("NORMAL")) normals = glb_.Numbers<float>(attributes.at("NORMAL"), 3);
      if (attributes.contains("TEXCOORD_0")) uvs = glb_.Numbers<float>(attributes.at("TEXCOORD_0"), 2);
      if (normals.size() != places.size() || uvs.size() != places.size() / 3 * 2) throw std::runtime_error("a mesh has uneven lists");
      std::vector<Mesh::Vertex> vertices(places.size() / 3);
      for (size_t i = 0; i < vertices.size(); ++i)
        vertices[i] = {Mirrored(&places[i * 3]), Mirrored(&normals[i * 3]), {uvs[i * 2], uvs[i * 2 + 1]}};
      auto material = primitive.contains("material") ? model.materials.at(primitive.at("material")) : std::make_shared<Material>();
      auto mesh = std::make_shared<Mesh>(std::move(vertices), glb_.Numbers<uint32_t>(primitive.at("indices"), 1), ReadHolds(attributes));
      mesh->bulges = ReadBulges(json, primitive, mesh->vertices().size());
      pieces.push_back({std::move(mesh), std::move(material)});
    }
    if (pieces.empty()) throw std::runtime_error("a mesh is empty");
    return pieces;
  }
  // The three bones that hold it most, whose shares make 255.
  static Mesh::Hold HoldOf(const uint8_t* bones, const float* shares) {
    int order[] = {0, 1, 2, 3};
    std::stable_sort(order, order + 4, [&](int a, int b) { return shares[a] > shares[b]; });
    float sum = shares[order[0]] + shares[order[1]] + shares[order[2]];
    Mesh::Hold hold;
    for (int i = 2, rest = 255; i >= 0; --i) {
      hold.bones[i] = bones[order[i]];
      hold.shares[i] = i && sum > 0 ? std::lround(shares[order[i]] / sum * 255) : rest;
      rest -= hold.shares[i];
    }
    return hold;
  }
  std::vector<Mesh::Hold> ReadHolds(const Json& attributes) const {
    std::vector<Mesh::Hold> holds;
    if (!attributes.contains("JOINTS_0")) return holds;
    auto bones = glb_.Numbers<uint8_t>(attributes.at("JOINTS_0"), 4);
    auto shares = glb_.Numbers<float>(attributes.at("WEIGHTS_0"), 4);
    if (bones.size() != shares.size()) throw std::runtime_error("a body has uneven lists");
    for (size_t i = 0; i < bones.size(); i += 4) holds.push_back(HoldOf(&bones[i], &shares[i]));
    return holds;
  }
  std::vector<Mesh::Bulge> ReadBulges(const Json& mesh, const Json& primitive, size_t corners) const {
    std::vector<Mesh::Bulge> bulges;
    if (!primitive.contains("targets")) return bulges;
    for (auto& target : primitive.at("targets")) {
      auto moves = glb_.Numbers<float>(target.at("POSITION"), 3);
      if (moves.size() != corners * 3) throw std::runtime_error("a bulge has uneven lists");
      auto& bulge = bulges.emplace_back(mesh.at("extras").at("targetNames").at(bulges.size()).get<std::string>());
      for (size_t i = 0; i < moves.size(); i += 3) bulge.moves.push_back(Mirrored(&moves[i]));
    }
    return bulges;
  }
  Model::Part ReadPart(const Json& json, const Model& model) const {
    Model::Part part;
    part.name = json.value("name", "");
    part.mesh = json.value("mesh", -1);
    part.skeleton = json.value("skin", -1);
    if (part.mesh >= int(model.meshes.size())) throw std::runtime_error("a part has no mesh");
    auto numbers = [&](const char* name, std::vector<float> usual) {
      auto found = json.value(name, usual);
      return found.size() == usual.size() ? found : throw std::runtime_error("a part stands nowhere");
    };
    part.position = Mirrored(numbers("translation", {0, 0, 0}).data());
    part.rotation = MirroredTurn(numbers("rotation", {0, 0, 0, 1}).data());
    auto scale = numbers("scale", {1, 1, 1});
    part.scale = {scale[0], scale[1], scale[2]};
    part.children = json.value("children", std::vector<int>());
    return part;
  }
  Model::Skeleton ReadSkeleton(const Json& json, const Model& model) const {
    Model::Skeleton skeleton;
    skeleton.bones = json.at("joints").get<std::vector<int>>();
    if (skeleton.bones.empty()) throw std::runtime_error("a skeleton has no bones");
    for (int bone : skeleton.bones) model.parts.at(bone);   // throws when there is none
    auto numbers = glb_.Numbers<float>(json.at("inverseBindMatrices"), 16);
    if (numbers.size() != skeleton.bones.size() * 16) throw std::runtime_error("a skeleton has uneven lists");
    for (size_t i = 0; i < numbers.size(); ++i) {
      bool x_alone = (i % 4 == 0) != (i % 16 / 4 == 0);   // mirrored in x on both sides
      if (i % 16 == 0) skeleton.to_bones.emplace_back();
      skeleton.to_bones.back().m[i % 16] = x_alone ? -numbers[i] : numbers[i];
    }
    return skeleton;
  }

  Glb glb_;
  std::map<int, std::shared_ptr<Texture>> textures_;
};

const Model* Model::Find(const std::string& name) { return FindBodies<ModelReader>(name); }

// Bodies have their shape from a BodyView: it isn't made here.
GameObject& Model::MakePart(GameObject& parent, const Part& part) const {
  GameObject& o = parent.AddChild(part.name);
  o.SetLayer(parent.layer());
  o.SetPosition(part.position);
  o.SetRotation(part.rotation);
  o.SetScale(part.scale);
  for (size_t i = 0; part.mesh >= 0 && part.skeleton < 0 && i < meshes[part.mesh].size(); ++i) {
    MeshView& view = (i ? o.AddChild(part.name) : o).Add<MeshView>();
    view.mesh = meshes[part.mesh][i].mesh;
    view.material = meshes[part.mesh][i].material;
  }
  for (int child : part.children) MakePart(o, parts[child]);
  return o;
}
const Model::Part* Model::FindPart(std::string_view path) const {
  auto slash = path.find('/');
  for (const Part& part : parts) {
    if (part.name != path.substr(0, slash)) continue;
    const Part* found = slash == path.npos ? &part : FindBelow(part, path.substr(slash + 1));
    if (found) return found;
  }
  return nullptr;
}
const Model::Part* Model::FindBelow(const Part& above, std::string_view path) const {
  auto slash = path.find('/');
  for (int child : above.children)
    if (parts[child].name == path.substr(0, slash))
      return slash == path.npos ? &parts[child] : FindBelow(parts[child], path.substr(slash + 1));
  return nullptr;
}
GameObject* Model::Make(GameObject& parent, std::string_view path) const {
  if (path.empty()) {
    for (int root : roots) MakePart(parent, parts[root]);
    return &parent;
  }
  const Part* part = FindPart(path);
  return part ? &MakePart(parent, *part) : nullptr;
}
void ModelView::OnCreate() {
  if (std::exchange(made, true)) return;
  const Model* found = Model::Find(model);
  if (found && !found->Make(object(), part)) LogWarning("model " + model + " has no part " + part);
}

}  // namespace engine
