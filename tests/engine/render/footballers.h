#pragma once
// Footballers in their kits, to see bodies and motions at work.
#include "engine/device/files.h"
#include "engine/motion/animator.h"
#include "engine/render/body.h"
#include "engine/render/camera.h"
#include "engine/render/model.h"
#include "engine/render/pixels.h"
#include "engine/render/shadow.h"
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

inline void Dress(BodyView& body, const Looks& l) {
  char hair[8];
  snprintf(hair, sizeof hair, "%03d", l.hair);
  std::string model = l.gloves.empty() ? "HighModel" : "HighModel_GK", kind = l.build == "00" ? "" : "_" + l.build;
  body.model = "footballer";
  body.Wear({model + kind + "/body" + l.build, "head00" + std::to_string(l.face) + "@head", "nose000@head",
             std::string("Hair_") + hair + "@head"},
            {model + kind + "_far/body" + l.build + "_far", "head00_far", std::string("Hair_") + hair + "_far@head"});
  body.SetTexture("body", Kit(l));
  body.SetTexture("head", Texture::Make(Picture("Face/face_all_0" + std::to_string(l.skin))));
}

// "HighModel" below a new object, whose place is the footballer's.
inline BodyView& AddFootballer(const Looks& l, const Vec3& at, float turned = 0, GameObject& parent = GameObject::Root()) {
  GameObject& player = parent.AddChild("Player");
  player.SetPosition(at);
  player.SetRotation(Quat::FromAngles({0, turned, 0}));
  BodyView& body = player.AddChild("HighModel").Add<BodyView>();
  Dress(body, l);
  return body;
}

// Plays a motion from a moment on, as many seconds after its start.
inline Animator& Move(BodyView& body, const char* motion, double seconds) {
  GameObject& player = *body.object().parent();
  player.Add<Shadow>();
  Animator& animator = player.Add<Animator>();
  animator.SetFile("Common/Footballer");
  animator.Play(motion);
  animator.Play(motion, seconds / animator.length());
  return animator;
}

inline Camera& AddCamera(const Vec3& eye, const Vec3& target, float angle) {
  Camera& camera = GameObject::Root().AddChild("Camera").Add<Camera>();
  camera.object().SetPosition(eye);
  camera.object().SetRotation(Quat::Looking(target - eye));
  camera.view_angle = angle;
  camera.background = {0.30f, 0.28f, 0.38f};
  return camera;
}

const Looks kHome{}, kAway{.shirt = "00_08", .pants = "00_04", .socks = "00_08", .shoes = "00_05", .number = "04_01", .skin = 1, .hair = 14};
const Looks kKeeper{.shirt = "00_03", .pants = "00_05", .socks = "00_05", .shoes = "00_05", .number = "01_02", .gloves = "00_04", .skin = 1, .hair = 4};

inline GameObject& AddStadium() {
  GameObject& ground = GameObject::Root().AddChild("Stadium");
  Model::Find("stadium")->Make(ground, "Pitch");
  GameObject& house = *Model::Find("stadium")->Make(ground, "Stadium_large");
  house.SetPosition({});
  house.Add<Animator>().SetFile("Common/Crowd");
  GameObject& sun = ground.AddChild("Sun");
  sun.SetRotation(Quat::Looking({-0.55f, -0.6f, -0.6f}));
  sun.Add<Daylight>();
  return ground;
}
inline GameObject& AddBall(const Vec3& at) {
  GameObject& ball = GameObject::Root().AddChild("Ball");
  Model::Find("ball")->Make(ball, "Ball");
  ball.SetPosition(at);
  ball.Add<Shadow>().size = 0.12f;
  return ball;
}

// A shot on goal. Places as in the right-handed world of the files.
inline void AddShot() {
  AddStadium();
  auto place = [](Looks looks, const char* motion, double seconds, float x, float z, float turned) {
    Move(AddFootballer(looks, {-x, 0, z}, -90 - turned), motion, seconds);
  };
  auto with = [](Looks looks, int skin, int hair, const char* number, const char* build) {
    looks.skin = skin, looks.hair = hair, looks.number = number, looks.build = build;
    return looks;
  };
  place(kHome, "DriveShotARight", 0.50, 40.6f, 3.9f, 24);
  place(kAway, "SlidingRight", 0.60, 43.6f, 3.9f, 205);
  place(with(kAway, 3, 2, "05_01", "03"), "FullSpeed", 0.10, 40.9f, -2.2f, -30);
  place(with(kAway, 6, 6, "02_01", "00"), "Stand", 0, 47.4f, -4.9f, 150);
  place(with(kHome, 2, 4, "11_00", "02"), "HalfSpeed", 0.20, 45.8f, -8.6f, -10);
  place(kKeeper, "HighJumpRight", 0.30, 51.6f, 0.6f, 180);
  AddBall({-43.6f, 1.25f, 1.2f});
}

}  // namespace testing_stage
