#include "engine/render/model.h"

#include <nlohmann/json.hpp>

#include "engine/core/component.h"
#include "engine/core/log.h"
#include "engine/device/files.h"
#include "engine/render/texture.h"

namespace engine {

COMPONENT(ModelView, Component, model, part, made)

using Json = nlohmann::json;

// Files are right-handed; the world is left-handed, so x is mirrored in places, normals and turns.
class GlbReader {
 public:
  explicit GlbReader(std::string_view file) {
    if (file.size() < 20 || !file.starts_with("glTF")) throw std::runtime_error("no .glb file");
    std::string_view head = Chunk(file, 12, "JSON");
    json_ = Json::parse(head);
    size_t next = 20 + head.size();
    if (next < file.size()) bytes_ = Chunk(file, next, std::string_view("BIN\0", 4));
  }
  Model Read() {
    Model model;
    for (auto& m : List("materials")) model.materials.push_back(ReadMaterial(m));
    for (auto& m : List("meshes")) model.meshes.push_back(ReadMesh(m, model));
    for (auto& n : List("nodes")) model.parts.push_back(ReadPart(n, model));
    std::vector<bool> below(model.parts.size());
    for (auto& part : model.parts) for (int child : part.children) below.at(child) = true;
    for (size_t i = 0; i < below.size(); ++i) if (!below[i]) model.roots.push_back(i);
    return model;
  }

 private:
  static uint32_t Word(std::string_view bytes, size_t at) {
    uint32_t word;
    memcpy(&word, bytes.substr(at, 4).data(), 4);
    return word;
  }
  static std::string_view Chunk(std::string_view file, size_t at, std::string_view kind) {
    if (at + 8 > file.size() || file.substr(at + 4, 4) != kind || Word(file, at) > file.size() - at - 8)
      throw std::runtime_error("a part of the file is missing");
    return file.substr(at + 8, Word(file, at));
  }
  const Json& List(const char* name) const {
    static const Json none = Json::array();
    auto found = json_.find(name);
    return found == json_.end() ? none : *found;
  }
  std::string_view View(int number) const {
    const Json& view = List("bufferViews").at(number);
    size_t offset = view.value("byteOffset", size_t(0)), length = view.at("byteLength");
    if (offset > bytes_.size() || length > bytes_.size() - offset) throw std::runtime_error("data ends too early");
    return bytes_.substr(offset, length);
  }
  // The numbers of an accessor, `width` for each entry; any number type becomes the wanted one.
  template <class T> std::vector<T> Numbers(int number, int width) const {
    const Json& accessor = List("accessors").at(number);
    std::string_view bytes = View(accessor.at("bufferView"));
    size_t offset = accessor.value("byteOffset", size_t(0)), count = accessor.at("count");
    int type = accessor.at("componentType");
    size_t size = type == 5126 || type == 5125 ? 4 : type == 5123 ? 2 : 1;
    size_t stride = List("bufferViews").at(accessor.at("bufferView").get<int>()).value("byteStride", size * width);
    if (count && (offset > bytes.size() || (count - 1) * stride + size * width > bytes.size() - offset))
      throw std::runtime_error("data ends too early");
    std::vector<T> numbers(count * width);
    for (size_t i = 0; i < numbers.size(); ++i) {
      const char* at = bytes.data() + offset + i / width * stride + i % width * size;
      if (type == 5126) numbers[i] = Load<float>(at);
      else if (type == 5125) numbers[i] = Load<uint32_t>(at);
      else if (type == 5123) numbers[i] = Load<uint16_t>(at);
      else numbers[i] = Load<uint8_t>(at);
    }
    return numbers;
  }
  template <class T> static T Load(const char* at) {
    T value;
    memcpy(&value, at, sizeof value);
    return value;
  }

  std::shared_ptr<Texture> ReadTexture(int number) const {
    const Json& texture = List("textures").at(number);
    std::string_view file = View(List("images").at(texture.at("source").get<int>()).at("bufferView"));
    int filter = 9729, wrap = 10497;   // smooth, repeated
    if (texture.contains("sampler")) {
      const Json& sampler = List("samplers").at(texture.at("sampler").get<int>());
      filter = sampler.value("magFilter", filter);
      wrap = sampler.value("wrapS", wrap);
    }
    auto made = Texture::Make(DecodePicture(file), filter == 9728);
    made->Repeat(wrap == 10497);
    return made;
  }
  std::shared_ptr<Material> ReadMaterial(const Json& json) const {
    auto material = std::make_shared<Material>();
    material->name = json.value("name", "");
    material->lit = !json.contains("extensions") || !json.at("extensions").contains("KHR_materials_unlit");
    material->both_sides = json.value("doubleSided", false);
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
      auto places = Numbers<float>(attributes.at("POSITION"), 3);
      std::vector<float> normals(places.size()), uvs(places.size() / 3 * 2);
      if (attributes.contains("NORMAL")) normals = Numbers<float>(attributes.at("NORMAL"), 3);
      if (attributes.contains("TEXCOORD_0")) uvs = Numbers<float>(attributes.at("TEXCOORD_0"), 2);
      if (normals.size() != places.size() || uvs.size() != places.size() / 3 * 2) throw std::runtime_error("a mesh has uneven lists");
      std::vector<Mesh::Vertex> vertices(places.size() / 3);
      for (size_t i = 0; i < vertices.size(); ++i)
        vertices[i] = {{-places[i * 3], places[i * 3 + 1], places[i * 3 + 2]},
                       {-normals[i * 3], normals[i * 3 + 1], normals[i * 3 + 2]},
                       {uvs[i * 2], uvs[i * 2 + 1]}};
      auto material = primitive.contains("material") ? model.materials.at(primitive.at("material")) : std::make_shared<Material>();
      pieces.push_back({std::make_shared<Mesh>(std::move(vertices), Numbers<uint32_t>(primitive.at("indices"), 1)), material});
    }
    return pieces;
  }
  Model::Part ReadPart(const Json& json, const Model& model) const {
    Model::Part part;
    part.name = json.value("name", "");
    part.mesh = json.value("mesh", -1);
    if (part.mesh >= int(model.meshes.size())) throw std::runtime_error("a part has no mesh");
    auto numbers = [&](const char* name, std::vector<float> usual) { return json.value(name, usual); };
    auto at = numbers("translation", {0, 0, 0}), turn = numbers("rotation", {0, 0, 0, 1}), scale = numbers("scale", {1, 1, 1});
    part.position = {-at.at(0), at.at(1), at.at(2)};
    part.rotation = {turn.at(0), -turn.at(1), -turn.at(2), turn.at(3)};
    part.scale = {scale.at(0), scale.at(1), scale.at(2)};
    part.children = json.value("children", std::vector<int>());
    return part;
  }

  Json json_;
  std::string_view bytes_;
};

const Model* Model::Find(const std::string& name) {
  static std::map<std::string, std::unique_ptr<Model>> models;
  auto [at, fresh] = models.try_emplace(name);
  if (!fresh) return at->second.get();
  auto file = IsPlainName(name) ? ReadContent("bodies/" + name + ".glb") : std::nullopt;
  if (!file) {
    LogWarning("no model is called " + name);
    return nullptr;
  }
  try {
    at->second = std::make_unique<Model>(GlbReader(*file).Read());
  } catch (const std::exception& e) {
    LogError("model " + name, e.what());
  }
  return at->second.get();
}

GameObject& Model::MakePart(GameObject& parent, const Part& part) const {
  GameObject& o = parent.AddChild(part.name);
  o.SetLayer(parent.layer());
  o.SetPosition(part.position);
  o.SetRotation(part.rotation);
  o.SetScale(part.scale);
  for (size_t i = 0; part.mesh >= 0 && i < meshes[part.mesh].size(); ++i) {
    MeshView& view = (i ? o.AddChild(part.name) : o).Add<MeshView>();
    view.mesh = meshes[part.mesh][i].mesh;
    view.material = meshes[part.mesh][i].material;
  }
  for (int child : part.children) MakePart(o, parts[child]);
  return o;
}
GameObject* Model::Make(GameObject& parent, std::string_view name) const {
  if (name.empty()) {
    for (int root : roots) MakePart(parent, parts[root]);
    return &parent;
  }
  for (auto& part : parts) if (part.name == name) return &MakePart(parent, part);
  return nullptr;
}
void ModelView::OnCreate() {
  if (std::exchange(made, true)) return;
  const Model* found = Model::Find(model);
  if (found && !found->Make(object(), part)) LogWarning("model " + model + " has no part " + part);
}

}  // namespace engine
