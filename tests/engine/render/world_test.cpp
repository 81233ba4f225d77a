// The third dimension: cameras, meshes from files, light, and canvases that stand in the world.
#include "engine/render/camera.h"
#include "engine/render/model.h"
#include "engine/render/texture.h"
#include "tests/engine/render/scene.h"

namespace testing_pictures {

struct WorldView : PictureTest {
  void SetUp() override {
    PictureTest::SetUp();
    camera = &GameObject::Root().AddChild("Camera").Add<Camera>();
    camera->background = Hex("102030");
    camera->object().SetPosition({0, 0, -10});
  }
  // A square of 2 x 2 that faces the camera.
  MeshView& AddSquare(const Vec3& at, const char* color) {
    GameObject& o = GameObject::Root().AddChild("Square");
    o.SetPosition(at);
    MeshView& view = o.Add<MeshView>();
    auto corner = [](float x, float y) { return Mesh::Vertex{{x, y, 0}, {0, 0, -1}, {x / 2 + 0.5f, 0.5f - y / 2}}; };
    view.mesh = std::make_shared<Mesh>(std::vector{corner(-1, -1), corner(1, -1), corner(1, 1), corner(-1, 1)},
                                       std::vector<uint32_t>{0, 1, 2, 0, 2, 3});
    view.material = std::make_shared<Material>();
    view.material->lit = false;
    view.SetColor(Hex(color));
    return view;
  }
  std::string AtWorld(const Pixels& picture, const Vec3& world) {
    Vec3 at = camera->ToScreen(world);
    return At(picture, at.x, picture.height - 1 - int(at.y));
  }
  Camera* camera = nullptr;
};

TEST_F(WorldView, ShowsThingsWhereTheCameraSaysTheyAre) {
  Open();
  AddSquare({2, 1, 0}, "ff0000");
  AddSquare({2.5f, -0.5f, 5}, "00ff00");   // behind it
  Pixels picture = Look();
  EXPECT_EQ(At(picture, 5, 5), "102030");
  EXPECT_EQ(AtWorld(picture, {2, 1, 0}), "ff0000");
  EXPECT_EQ(AtWorld(picture, {1.1f, 1.9f, 0}), "ff0000");
  EXPECT_EQ(AtWorld(picture, {0.9f, 1, 0}), "102030");
  EXPECT_EQ(AtWorld(picture, {2.5f, -1, 5}), "00ff00");
  EXPECT_EQ(AtWorld(picture, {2.5f, 0.3f, 5}), "ff0000");
  EXPECT_GT(camera->ToScreen({2, 1, 0}).x, 667);   // x goes to the right, y up
  EXPECT_GT(camera->ToScreen({2, 1, 0}).y, 375);
  EXPECT_FLOAT_EQ(camera->ToScreen({2, 1, 5}).z, 15);
  EXPECT_LT(camera->ToScreen({0, 0, -20}).z, 0);
}

TEST_F(WorldView, LeadsFromTheScreenBackToTheWorld) {
  for (bool flat : {false, true}) {
    camera->orthographic = flat;
    camera->object().SetRotation(Quat::FromAngles({20, 30, 0}));
    Vec3 world{3, -1, 7}, screen = camera->ToScreen(world), back = camera->ToWorld(screen.xy(), screen.z);
    EXPECT_LT((back - world).Length(), 0.001f);
  }
}

TEST_F(WorldView, KeepsToItsLayersAndPartOfTheScreen) {
  Open();
  AddSquare({0, 0, 0}, "ff0000").object().SetLayer(GameObject::Layer("Players"));
  EXPECT_EQ(At(Look(), 667, 375), "ff0000");
  camera->ShowLayer(GameObject::Layer("Players"), false);
  EXPECT_EQ(At(Look(), 667, 375), "102030");
  camera->ShowLayer(GameObject::Layer("Players"), true);
  camera->viewport = {0.5f, 0.5f, 0.5f, 0.5f};   // the upper right quarter
  Pixels picture = Look();
  EXPECT_EQ(At(picture, 1000, 187), "ff0000");
  EXPECT_EQ(At(picture, 667 + 5, 5), "102030");
  EXPECT_EQ(At(picture, 600, 187), "000000");
  EXPECT_EQ(At(picture, 1000, 400), "000000");
}

TEST_F(WorldView, IsDrawnIntoATextureForACanvas) {
  Open();
  camera->target = Texture::MakeTarget(200, 100);
  camera->background = {0, 0, 0, 0};
  AddSquare({0, 3, 0}, "ff0000");
  PutImage("", 0, 0, 1334, 750, Hex("0000ff"));
  Put(100, 100, 400, 200).Add<RawImage>().SetTexture(camera->target);
  Pixels picture = Look();
  EXPECT_EQ(At(picture, 300, 150), "ff0000");   // upright: what is above in the world is above here
  EXPECT_EQ(At(picture, 300, 250), "0000ff");   // clear where nothing stands
  const Pixels& read = camera->target->Read();
  EXPECT_EQ(read.At(100, 25)[0], 255);
  EXPECT_EQ(read.At(100, 75)[3], 0);
}

TEST_F(WorldView, IsDrawnOnceByADisabledCamera) {
  Open();
  camera->target = Texture::MakeTarget(64, 64);
  camera->Enable(false);
  AddSquare({0, 0, 0}, "ff0000");
  Screen::Draw();
  EXPECT_NE(At(camera->target->Read(), 32, 32), "ff0000");
  Screen::Draw(*camera);
  EXPECT_EQ(At(camera->target->Read(), 32, 32), "ff0000");
}

TEST_F(WorldView, MixesGlassFromTheBackToTheFront) {
  Open();
  for (auto [z, color] : {std::pair(0.f, "ff000080"), {5.f, "0000ff80"}}) {   // the nearer one first
    MeshView& glass = AddSquare({0, 0, z}, color);
    glass.material->cover = Material::Cover::Glass;
  }
  Pixels picture = Look();
  EXPECT_NEAR(picture.At(667, 375)[0], 128 + 4, 3);
  EXPECT_NEAR(picture.At(667, 375)[2], 64 + 12, 3);
}

TEST_F(WorldView, HidesFarThingsInFog) {
  Open();
  Daylight& light = GameObject::Root().AddChild("Sun").Add<Daylight>();
  light.fog = Daylight::Fog::Linear;
  light.fog_color = Hex("ffffff");
  light.fog_start = 10;
  light.fog_end = 30;
  AddSquare({-2, 0, -5}, "000000");
  AddSquare({0, 0, 10}, "000000");
  AddSquare({10, 0, 40}, "000000");
  Pixels picture = Look();
  EXPECT_EQ(AtWorld(picture, {-2, 0, -5}), "000000");
  EXPECT_NEAR(picture.At(660, 375)[0], 128, 3);
  EXPECT_EQ(AtWorld(picture, {10, 0, 40}), "ffffff");
}

TEST_F(WorldView, CarriesCanvasesAmongItsThings) {
  Open();
  canvas->camera = camera;
  canvas->distance = 10;
  PutImage("", 0, 0, 667, 750, Hex("00ff00"));     // the left half
  AddSquare({-2, 0, 2}, "ff0000");                 // behind the canvas
  AddSquare({-2, 3, -2}, "0000ff");                // before it
  Pixels picture = Look();
  EXPECT_EQ(At(picture, 3, 3), "00ff00");
  EXPECT_EQ(At(picture, 660, 740), "00ff00");
  EXPECT_EQ(At(picture, 675, 740), "102030");
  EXPECT_EQ(AtWorld(picture, {-2, 0, 2}), "00ff00");
  EXPECT_EQ(AtWorld(picture, {-2, 3, -2}), "0000ff");
}

TEST_F(WorldView, LightsModelsInTwoTones) {
  Open();
  GameObject& sun = GameObject::Root().AddChild("Sun");
  sun.SetRotation(Quat::FromAngles({0, 90, 0}));   // shines to the right
  sun.Add<Daylight>().shade = Hex("800000");
  GameObject& ball = GameObject::Root().AddChild("Ball");
  ModelView& model = ball.Add<ModelView>();
  EXPECT_EQ(ball.ChildCount(), 0);
  model.model = "ball";
  ASSERT_TRUE(Model::Find("ball")->Make(ball, "Ball"));
  ball.SetScale({20, 20, 20});
  ball.GetBelow<MeshView>()->SetTexture(nullptr);
  Pixels picture = Look();
  EXPECT_EQ(AtWorld(picture, {-1, 0, 0}), "ffffff");
  EXPECT_EQ(AtWorld(picture, {1, 0, 0}), "800000");
  EXPECT_EQ(Model::Find("no_such"), nullptr);
}

TEST_F(WorldView, ShowsTheStadium) {
  Open();
  Model::Find("stadium")->Make(GameObject::Root());
  GameObject& ball = GameObject::Root().AddChild("Ball");
  Model::Find("ball")->Make(ball, "Ball");
  camera->object().SetPosition({0, 25, -60});
  camera->object().SetRotation(Quat::FromAngles({25, 0, 0}));
  camera->view_angle = 45;
  Pixels picture = Look();
  const uint8_t* grass = picture.At(600, 450);
  EXPECT_GT(grass[1], grass[0]);
  EXPECT_GT(grass[1], grass[2]);
}

}  // namespace testing_pictures
