// Bodies: bones, parts, ghosts and mirrored parents.
#include "engine/render/camera.h"
#include "engine/render/world_view.h"
#include "engine/scene/templates.h"
#include "tests/engine/render/footballers.h"
#include "tests/engine/render/scene.h"

namespace testing_stage {

using testing_pictures::Hex;

// The camera stands 4 in front of the origin and is turned round to face it. Where a picture shows
// the background 102030, nothing was drawn.
struct Bodies : testing_pictures::PictureTest {
  void SetUp() override {
    PictureTest::SetUp();
    Open(400, 500);
    camera = &GameObject::Root().AddChild("Camera").Add<Camera>();
    camera->background = Hex("102030");
    camera->object().SetPosition({0, 1, 4});
    camera->object().SetRotation(Quat::FromAngles({0, 180, 0}));
    camera->view_angle = 32;
  }
  std::string AtWorld(const Pixels& picture, const Vec3& world) {
    Vec3 at = camera->ToScreen(world);
    // Screen places count y from the bottom and picture rows from the top: in a picture 500 high,
    // y 0 is row 499.
    return At(picture, at.x, picture.height - 1 - int(at.y));
  }
  Camera* camera = nullptr;
};

TEST_F(Bodies, StandOnBonesThatAreOrdinaryObjects) {
  BodyView& body = AddFootballer({}, {0, 0, 0});
  std::string grass = "102030";
  Pixels rest = Look("Rest");
  GameObject* arm = body.object().Find("root/Upperbody/chest/L_shoulder/L_uparm");
  ASSERT_TRUE(arm);
  GameObject* hand = arm->Find("L_forearm/L_hand");
  Vec3 low = hand->WorldPosition();
  EXPECT_NE(AtWorld(rest, low), grass);
  // Turning the upper arm by hand must carry along both the hand's object below it and the drawn
  // skin: the old place becomes empty and the new one filled.
  arm->SetRotation(Quat::About({0, 0, 1}, 60) * arm->placement().rotation);
  Vec3 high = hand->WorldPosition();
  EXPECT_GT((high - low).Length(), 0.3f);
  Pixels raised = Look("Raised");
  EXPECT_EQ(AtWorld(raised, low), grass);
  EXPECT_NE(AtWorld(raised, high), grass);
}

TEST_F(Bodies, ComeFromTemplatesReadyToMove) {
  GameObject& player = *Create("HighModel/Prefab/Player", &GameObject::Root());
  Dress(*player.GetBelow<BodyView>(), {});
  GameObject* head = player.Find("HighModel/root/Upperbody/chest/neck/head");
  ASSERT_TRUE(head);
  float standing = head->WorldPosition().y;
  // Play sets the pose at once, so the head is lower without a frame in between.
  player.Get<Animator>()->Play("Squat", 0.5);
  EXPECT_LT(head->WorldPosition().y, standing - 0.2f);
  Look();
}

TEST_F(Bodies, AreDrawnAsOneAndSimplerFromAfar) {
  BodyView& body = AddFootballer({}, {0, 0, 0});
  Look();
  // The body has three materials, as the last check tells, and still takes a single draw call.
  EXPECT_EQ(last_cost.calls, 1);
  int near = last_cost.triangles;
  camera->object().SetPosition({0, 1, 40});
  // Ten times as far away, less than a third of the triangles may be left.
  Look("Far");
  EXPECT_LT(last_cost.triangles * 3, near);
  // The camera still looks along negative z, so from here the body is at its back and costs no
  // call.
  camera->object().SetPosition({0, 1, -4});   // behind the camera
  Look();
  EXPECT_EQ(last_cost.calls, 0);
  EXPECT_EQ(body.MaterialCount(), 3);
}

TEST_F(Bodies, BringTheirBonesIntoCopies) {
  BodyView& body = AddFootballer({}, {0, 0, 0});
  // The parent is cloned with the body and its bones below it. The copy must use its own bones,
  // not the first one's.
  GameObject& copy = body.object().parent()->Clone(&GameObject::Root());
  copy.SetPosition({-0.6f, 0, 0});
  copy.GetBelow<BodyView>()->SetColor(Hex("ff0000"));
  EXPECT_EQ(copy.GetBelow<BodyView>()->Bones()[0]->parent(), copy.Find("HighModel"));
  Pixels picture = Look();
  // Pure red takes away green and blue, so the last four digits are zero on the copy. The first
  // body must keep them, since the colour was set on the copy alone.
  EXPECT_EQ(AtWorld(picture, {-0.6f, 1.2f, 0}).substr(2), "0000");
  EXPECT_NE(AtWorld(picture, {0, 1.2f, 0}).substr(2), "0000");
}

TEST_F(Bodies, MayBeMirroredAndGhosts) {
  GameObject& mirror = GameObject::Root().AddChild("Mirror");
  // A negative scale reverses the winding of triangles; drawn without regard to that, a body would
  // show its inside.
  mirror.SetScale({-1, 1, 1});
  BodyView& body = AddFootballer({.shirt = "03_06"}, {0.5f, 0, 0}, 0, mirror);
  AddFootballer({.shirt = "03_06"}, {0.5f, 0, 0});
  BodyView& ghost = AddFootballer({}, {0, 0, -1});
  ghost.SetCover(Material::Cover::Glass);
  ghost.SetColor(Hex("ffffff60"));
  Pixels picture = Look();
  for (float y : {0.9f, 1.2f, 1.6f}) EXPECT_NE(AtWorld(picture, {-0.5f, y, 0}), "102030") << y;
  // The mirrored body stands at x -0.5 and its twin at 0.5, so points at equal distances from the
  // middle must have the same colour.
  EXPECT_EQ(AtWorld(picture, {-0.4f, 1.2f, 0.1f}), AtWorld(picture, {0.4f, 1.2f, 0.1f}));
  EXPECT_TRUE(body.active());
}

TEST_F(Bodies, SmileWhenTheirFaceBends) {
  BodyView& body = AddFootballer({.skin = 1}, {0, 0, 0});
  // Close to the face, so that small bends cover enough pixels to tell the two pictures apart.
  camera->object().SetPosition({0, 1.62f, 0.9f});
  Pixels calm = Look("Calm");
  Material& face = body.ChangeMaterial(body.FindMaterial("head"));
  // Eyes and mouth bend by separate pictures on the same material, and what lies outside of them
  // must stay as it was.
  face.bends[0] = {Texture::Make(Picture("FaceLook/face_look_tex_smile_eye")), {}, 0.13f};
  face.bends[1] = {Texture::Make(Picture("FaceLook/face_look_tex_smile_mouth")), {}, 0.13f};
  Pixels smile = Look("Smile");
  EXPECT_NE(calm.rgba, smile.rgba);
  EXPECT_EQ(AtWorld(calm, {0, 1.72f, 0.1f}), AtWorld(smile, {0, 1.72f, 0.1f}));   // the forehead stays
}

}  // namespace testing_stage
