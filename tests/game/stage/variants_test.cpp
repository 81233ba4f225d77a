// Which objects of a scene stay for which chance; and the small things that scenes are furnished with.
#include "game/stage/variants.h"

#include "engine/render/camera.h"
#include "game/stage/preview_chance.h"
#include "game/stage/props.h"
#include "tests/engine/core/world.h"

namespace game {

using engine::GameObject;
using Result = FinishPattern::Result;
using Shot = FinishPattern::ShotType;

struct SceneVariants : testing_core::WorldTest {
  // The names of those that are left after the first frames.
  std::string WhoStays(bool theirs, bool second_half, bool reversed, Result result = Result::Goaled, Shot shot = Shot::Head) {
    auto& chance = GameObject::Root().AddChild("DebugResult").Add<PreviewChance>();
    chance.mIsPlayerTeamOffence = !theirs, chance.mReverseFlag = reversed, chance.mResult = result, chance.mShotType = shot;
    GameObject& scene = GameObject::Root().AddChild("Scene");
    static_cast<CutScene&>(scene.Add(*engine::Type::Find("CS_CtoC_Through"))).mIsSecondHalf = second_half;
    scene.AddChild("2").Add<GameObjectSuicide_2ndAndNonRev>();
    scene.AddChild("c").Add<GameObjectSuicide_complicateSwitchCam>();
    scene.AddChild("r").Add<GameObjectSuicide_byReverseFlag>().ReverseFlagBeToLive = true;
    scene.AddChild("h").Add<GameObjectSuicide_byShot>().shotTypeToLive = Shot::Head;
    auto& others = scene.AddChild("o").Add<GameObjectSuicide_byShot>();
    others.shotTypeToLive = Shot::Head, others.excludeSelectedShotType = true;
    scene.AddChild("g").Add<GameObjectSuicide_bySuccess>().successToDie = Result::Goaled;
    for (int i = 0; i < 3; ++i) testing_core::Frame(0.02);
    std::string names;
    for (auto* left : scene.Children()) names += left->name;
    scene.DestroyNow();
    chance.object().DestroyNow();
    return names;
  }
};

TEST_F(SceneVariants, KeepWhatFitsTheChance) {
  EXPECT_EQ(WhoStays(false, false, false), "ch");
  EXPECT_EQ(WhoStays(false, true, false), "2h");
  EXPECT_EQ(WhoStays(true, false, false), "2h");
  EXPECT_EQ(WhoStays(false, false, true), "2rh");
  EXPECT_EQ(WhoStays(true, true, false), "ch");
  EXPECT_EQ(WhoStays(false, false, false, Result::ShotSaved, Shot::Kick), "cog");
}

TEST_F(SceneVariants, SeeAsMuchOfThePitchOnATablet) {
  const auto phone = std::exchange(engine::Camera::screen, {1024, 768});
  auto& camera = GameObject::Root().AddChild("Eye").Add<engine::Camera>();
  camera.view_angle = 30;
  camera.object().Add<HorizontalFOV>();
  testing_core::Frame(0.02);
  EXPECT_NEAR(camera.view_angle, 40, 0.01);
  engine::Camera::screen = phone;
}

}  // namespace game
