#pragma once
// Footballers in their kits, to see bodies and motions at work.
#include "engine/device/files.h"
#include "engine/render/body.h"
#include "engine/render/pixels.h"
#include "engine/render/texture.h"

namespace testing_stage {

using namespace engine;

struct Looks {
  std::string shirt = "01_06", pants = "00_07", socks = "01_06", shoes = "00_05", number = "09_00", gloves;
  int skin = 5, hair = 3, face = 0;
  std::string build = "00";
};

inline Pixels Picture(const std::string& name) { return ReadPicture(ContentFolder() + "/bodies/textures/" + name + ".png"); }
inline void Lay(Pixels& on, const std::string& name, int x, int y) {
  Pixels part = Picture(name);
  for (int row = 0; row < part.height; ++row)
    for (int column = 0; column < part.width; ++column)
      if (const uint8_t* from = part.At(column, row); from[3]) std::copy(from, from + 4, on.At(x + column, y + row));
}
inline std::shared_ptr<Texture> Kit(const Looks& l) {
  bool keeper = !l.gloves.empty();
  Pixels kit(256, 256);
  Lay(kit, "Pants/pants_" + l.pants, 0, 0);
  Lay(kit, (keeper ? "KeeperShirt/keeper_shirt_" : "FieldShirt/field_shirt_") + l.shirt, 0, 128);
  Lay(kit, "Socks/socks_" + l.socks, 128, 0);
  Lay(kit, "Shoes/shoes_" + l.shoes, 128, 64);
  if (keeper) Lay(kit, "KeeperGlove/keeper_glove_" + l.gloves, 192, 64);
  Lay(kit, "Skin/skin_0" + std::to_string(l.skin), 192, 0);
  Lay(kit, "Number/number_" + l.number, keeper ? 27 : 45, 142);
  return Texture::Make(std::move(kit));
}

// "HighModel" below a new object, whose place is the footballer's.
inline BodyView& AddFootballer(const Looks& l, const Vec3& at, float turned = 0, GameObject& parent = GameObject::Root()) {
  GameObject& player = parent.AddChild("Player");
  player.SetPosition(at);
  player.SetRotation(Quat::FromAngles({0, turned, 0}));
  BodyView& body = player.AddChild("HighModel").Add<BodyView>();
  char hair[8];
  snprintf(hair, sizeof hair, "%03d", l.hair);
  std::string model = l.gloves.empty() ? "HighModel" : "HighModel_GK", kind = l.build == "00" ? "" : "_" + l.build;
  body.model = "footballer";
  body.Wear({model + kind + "/body" + l.build, "head00" + std::to_string(l.face) + "@head", "nose000@head",
             std::string("Hair_") + hair + "@head"},
            {model + kind + "_far/body" + l.build + "_far", "head00_far", std::string("Hair_") + hair + "_far@head"});
  body.SetTexture("body", Kit(l));
  body.SetTexture("head", Texture::Make(Picture("Face/face_all_0" + std::to_string(l.skin))));
  return body;
}

}  // namespace testing_stage
