#pragma once
// Bodies that bend: one mesh, put together from parts of a model, on bones that are ordinary objects.
//
//   <Object name="HighModel">
//     <BodyView model="footballer" parts="HighModel/body00 head000@head Hair_003@head"/>
//   </Object>
//
//   body.SetTexture("body", shirt);
//   body.object().Find("root/Upperbody/chest/neck/head");   // hang something there, move it, ask where it is
//
// A stiff part names the bone that carries it. It stands upright on it while the body is at rest.
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/mesh.h"

namespace engine {

class BodyView : public WorldGraphic {
 public:
  std::string model;
  std::vector<std::string> parts;
  std::vector<std::string> far_parts;   // for when it is small in the picture; none: always the others

  // Puts on other parts; materials are as in the file again. Bones are made at the first time, below its object, and
  // stay. False, and a line in the log, when a part is missing.
  bool Wear(std::vector<std::string> parts, std::vector<std::string> far_parts = {});

  // Materials in the order of the parts that brought them, each once. A name stands for the first that begins so.
  int MaterialCount() const { return materials.size(); }
  int FindMaterial(std::string_view name) const;   // -1: none
  Material& ChangeMaterial(int number);            // of this body alone
  void SetTexture(std::string_view material, std::shared_ptr<Texture> texture);
  void SetColor(const Color& color);               // of all materials; beyond 1 it glows
  void SetCover(Material::Cover cover);            // a ghost is made of glass

  const std::vector<Ref<GameObject>>& Bones() const { return bones; }
  static constexpr size_t kMostBones = 40;         // the shader has room for no more
  using Places = std::array<Matrix, kMostBones>;
  size_t FindPlaces(Places& into) const;           // of all bones in the world, quicker than asking each; how many
  void AddTo(Look& look) override;
  void Describe(Fields& fields) override;

  struct Shape;

 private:
  void OnCreate() override;
  std::shared_ptr<const Shape> near_shape, far_shape;
  std::vector<std::shared_ptr<Material>> materials;
  std::vector<Ref<GameObject>> bones;
};

}  // namespace engine
