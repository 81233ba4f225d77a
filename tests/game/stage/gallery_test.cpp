// Footballers as a player sees them on the pitch, near and far. PICTURES=/some/folder keeps the pictures: look at them.
#include <gtest/gtest.h>

#include "engine/motion/animator.h"
#include "engine/render/camera.h"
#include "engine/render/model.h"
#include "engine/render/world_view.h"
#include "engine/testing/player.h"
#include "game/render/plane_shadow.h"
#include "game/stage/atmosphere.h"
#include "game/stage/stadium_manager.h"
#include "tests/game/render/avatar/cast.h"

namespace game {

using namespace PlayerAvatar;
using engine::GameObject;
using engine::Vec3;

struct Gallery : testing::Test {
  void SetUp() override {
    SetUpCast();
    camera = &GameObject::Root().AddChild("Camera").Add<engine::Camera>();
  }
  void TearDown() override { StadiumManager::DestroyStadium(); }
  void Open(int stadium) {
    StadiumManager::InstantiateStadium(stadium);
    FogManager::GetInstance().SetFogFromStadiumID(stadium);
    AmbientLightManager::GetInstance().SetAmbientLightFromStadiumID(stadium);
  }
  AvatarController& Add(const AvatarInfomation& looks, const char* motion, double share, const Vec3& at, float turned) {
    auto& avatar = AvatarController::Create(looks);
    avatar.object().SetPosition(at);
    avatar.object().SetRotation(engine::Quat::FromAngles({0, turned, 0}));
    avatar.GetAnimation()->Play(motion, share);
    avatar.GetAnimation()->speed = 0;
    PlaneShadow::setCaster(&avatar.object());
    return avatar;
  }
  void Look(const char* name, const Vec3& eye, const Vec3& target, float angle) {
    camera->object().SetPosition(eye);
    camera->object().SetRotation(engine::Quat::Looking(target - eye));
    camera->view_angle = angle;
    player.Run(2);
    if (const char* folder = std::getenv("PICTURES")) player.Save(folder + std::string("/Gallery") + name + ".png");
    else engine::Screen::Picture();
    EXPECT_LT(engine::last_cost.calls, 100);
    EXPECT_LT(engine::last_cost.triangles, 80'000);
  }
  engine::Player player{{.mode = engine::Screen::Mode::Offscreen}};
  engine::Camera* camera = nullptr;
};

TEST_F(Gallery, ShowsElevenWhoDiffer) {
  Open(8);
  const char* runs[] = {"FullSpeed", "HalfSpeed", "DribbleB", "Stand", "FullSpeed", "Walk", "HalfSpeed", "Applause", "Stand", "FullSpeed"};
  const int squad[] = {3, 17, 41, 58, 77, 104, 129, 150, 188, 201};
  for (int i = 0; i < 10; ++i)
    Add(Footballer(squad[i], i + 2, i % 3 == 2 ? kAwayKit : kHomeKit), runs[i], i * 0.13, {-30.f + i % 5 * 1.9f, 0, i / 5 * 3.2f - i % 2 * 1.1f}, 200 - i * 9);
  Add(Footballer(66, 1, kKeeperKit), "Ready", 0, {-25, 0, 7}, 180);
  Look("Eleven", {-28, 1.7f, -6.5f}, {-26.2f, 1.15f, 2}, 40);
  Look("Far", {-10, 6, -22}, {-26, 0, 6}, 34);
  Open(10);
  Look("Haze", {-28, 1.7f, -6.5f}, {-26.2f, 1.15f, 2}, 40);
  Open(9);
  Look("Evening", {-28, 1.7f, -6.5f}, {-26.2f, 1.15f, 2}, 40);
  Open(14);
  Look("Mist", {-10, 6, -22}, {-26, 0, 6}, 34);
}

TEST_F(Gallery, ShowsAKickAKeeperAndTheirFaces) {
  Open(8);
  auto& striker = Add(Footballer(17, 9, kHomeKit), "DriveShotARight", 0, {40, 0, 2}, 90);
  const auto* kick = striker.GetAnimation()->motion()->When("kick");
  ASSERT_TRUE(kick);
  striker.GetAnimation()->Play("DriveShotARight", kick->at / striker.GetAnimation()->length());
  GameObject& ball = GameObject::Root().AddChild("Ball");
  engine::Model::Find("ball")->Make(ball, "Ball");
  ball.SetPosition(striker.object().ToWorld() * kick->ball);
  PlaneShadow::setBallCaster("Ball");
  auto& keeper = Add(Footballer(66, 1, kKeeperKit), "HighJumpLeft", 0.45, {51.5f, 0, 0}, -90);
  Look("Kick", {42.2f, 1.1f, -0.6f}, {40.2f, 1.0f, 2}, 36);
  Look("Keeper", {46.5f, 1.5f, -2}, {51.5f, 1.2f, 0.4f}, 36);

  const auto person = [](int id) { return PcFootballerDataManager::GetPcFootBaller(id); };
  striker.GetAnimation()->Play("Stand");
  keeper.GetAnimation()->Play("Stand");
  keeper.object().SetPosition({40, 0, 1.3f});
  keeper.object().SetRotation(striker.object().placement().rotation);
  Look("Calm", {42.4f, 1.6f, 1.65f}, {40, 1.52f, 1.65f}, 26);
  striker.SetFaceLook(AvatarDefine::FaceLookType::SMILE, &*person(17));
  keeper.SetFaceLook(AvatarDefine::FaceLookType::SAD, &*person(66));
  Look("SmileAndSad", {42.4f, 1.6f, 1.65f}, {40, 1.52f, 1.65f}, 26);
}

}  // namespace game
