// Scenes of a match as a player sees them: mostly to be looked at (PICTURES=/some/folder).
#include "engine/motion/path.h"
#include "engine/render/emitter.h"
#include "engine/render/ribbon.h"
#include "engine/render/world_view.h"
#include "engine/scene/templates.h"
#include "tests/engine/render/footballers.h"
#include "tests/engine/render/scene.h"

namespace testing_stage {

struct Stage : testing_pictures::PictureTest {
  void SetUp() override {
    PictureTest::SetUp();
    Open();
  }
};

TEST_F(Stage, ShowsAShotOnGoal) {
  AddShot();
  AddCamera({-35.2f, 2.7f, 7.4f}, {-47.6f, 1.15f, -1.6f}, 38);
  Look();
  EXPECT_LT(last_cost.calls, 100);
  EXPECT_LT(last_cost.triangles, 80'000);
}

TEST_F(Stage, StaysWithinWhatAPhoneDrawsWhenAllStandNear) {
  AddStadium();
  for (int i = 0; i < 23; ++i) {
    Looks looks = i % 2 ? kHome : kAway;
    looks.skin = i % 8, looks.hair = 1 + i;
    Move(AddFootballer(looks, {-40.f - i % 6 * 1.2f, 0, i / 6 * 1.5f}, 180 - i * 7), i % 3 ? "Applause" : "Joy", i * 0.06);
  }
  AddCamera({-43, 2.6f, 11}, {-43, 0.9f, 2}, 42);
  Look();
  EXPECT_LT(last_cost.calls, 60);
  EXPECT_LT(last_cost.triangles, 80'000);
}

// Poses them one after the other before one camera, all within a frame.
TEST_F(Stage, TakesARowOfPortraits) {
  const int box = GameObject::Layer("Portraits");
  GameObject& sun = GameObject::Root().AddChild("Sun");
  sun.SetRotation(Quat::Looking({0.5f, -0.6f, -0.7f}));
  sun.Add<Daylight>();
  Camera& camera = AddCamera({0, 1.5f, 2.2f}, {0, 1.42f, 0}, 26);
  camera.layers = 1u << box;
  camera.background = {0, 0, 0, 0};
  camera.target = Texture::MakeTarget(200, 240);
  camera.Enable(false);
  PutImage("", 0, 0, 1334, 750, testing_pictures::Hex("f4f3f7"));
  const char* poses[] = {"StandB", "ScoutStandA", "ScoutStandG", "ScoutStandH", "StatusStandA", "StatusStandB", "StatusStandC",
                         "Joy", "Applause", "VictoryPose", "TrophyA", "Decline"};
  for (int i = 0; i < 12; ++i) {
    BodyView& body = AddFootballer({.number = "07_00", .skin = i % 8, .hair = 1 + i * 2, .face = i % 8}, {});
    Move(body, poses[i], 0.5);
    body.object().parent()->SetLayerBelow(box);
    Screen::Draw(camera);
    Put(20 + i % 6 * 216, 100 + i / 6 * 280, 200, 240).Add<RawImage>().SetTexture(camera.target->Copy());
    body.object().parent()->DestroyNow();
  }
  Pixels picture = Look();
  EXPECT_NE(At(picture, 20 + 100, 100 + 120), "f4f3f7");
  EXPECT_NE(At(picture, 20 + 100, 100 + 80), At(picture, 20 + 216 + 100, 100 + 80));   // another skin
  EXPECT_EQ(At(picture, 22, 102), "f4f3f7");   // clear around them
}

TEST_F(Stage, IsFullOfConfettiSparksAndTrails) {
  AddStadium();
  Move(AddFootballer(kHome, {-41, 0, 2}, 150), "Joy", 0.45);
  AddCamera({-43.2f, 1.5f, 7}, {-41, 1.5f, 1.6f}, 40);
  GameObject& ball = AddBall({-45, 0.5f, 2});
  Trail& trail = ball.Add<Trail>();
  trail.width = 0.2f;
  trail.color = testing_pictures::Hex("ffffffb0");
  trail.end_color = testing_pictures::Hex("ffb25e00");
  Path& flight = ball.parent()->AddChild("Flight").Add<Path>();
  flight.points = {{-45, 0.5f, 2}, {-42, 2.6f, 3}, {-39, 1.9f, 1}};
  Follow(ball, flight, {}, {.seconds = 0.5});
  auto add = [](const char* effect, const Vec3& at) {
    Emitter* emitter = Create<Emitter>(effect, &GameObject::Root());
    emitter->object().SetPosition(at);
    emitter->Play();
    return emitter;
  };
  add("Effects/Confetti", {-41, 0.2f, 0});
  for (int i = 0; i < 22; ++i) {
    World::Frame(1 / 60.0);
    World::EndFrame();
  }
  add("Effects/Dust", {-41.8f, 0.1f, 3});
  Emitter* sparks = add("Effects/Sparks", {-40, 2.1f, 2});
  for (int i = 0; i < 6; ++i) {
    World::Frame(1 / 60.0);
    World::EndFrame();
  }
  Look();
  EXPECT_FALSE(sparks->finished());
  World::Frame(1);
  EXPECT_TRUE(sparks->finished());
}

TEST_F(Stage, LetsTheBallBulgeTheNet) {
  AddStadium();
  AddCamera({-46, 2, 3}, {-53, 1, 0}, 40);
  MeshBulge& bulge = FindObject("GoalNet")->Add<MeshBulge>();
  auto net = FindObject("GoalNet")->Get<MeshView>()->mesh;
  bulge.shape = "bulge_middle";
  float radius = net->radius();
  bulge.amount = 1;
  World::Frame(0.01);
  auto shown = [] { return FindObject("GoalNet")->Get<MeshView>()->mesh.get(); };
  EXPECT_NE(shown(), net.get());   // the other goal's stays as it was
  EXPECT_EQ(net->radius(), radius);
  EXPECT_GT(shown()->radius(), radius + 0.01f);
  Look();
  bulge.amount = 0;
  World::Frame(0.01);
  EXPECT_NEAR(shown()->radius(), radius, 0.0001f);
}

}  // namespace testing_stage
