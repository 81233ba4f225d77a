// Triggers one at a time, on a pitch without a scene file.
#include "game/stage/triggers.h"

#include "engine/device/files.h"
#include "engine/motion/animator.h"
#include "engine/physics/rigid_body.h"
#include "engine/scene/scenes.h"
#include "engine/sound/audio_source.h"
#include "engine/testing/player.h"
#include "game/app/scene_changer.h"
#include "game/data/bundles/asset_bundle.h"
#include "game/platform/sound.h"
#include "game/stage/player_body.h"
#include "game/save/storage.h"
#include "game/stage/camera_triggers.h"
#include "game/stage/player_triggers.h"
#include "game/stage/preview_chance.h"
#include "game/stage/scene_skip_button.h"
#include "tests/engine/core/world.h"

namespace game {

using engine::GameObject;
using engine::TweenEvent;
using testing_core::Frame;
using Shot = FinishPattern::ShotType;
using enum FinishPattern::Result;

struct CutSceneTriggers : testing_core::WorldTest {
  GameObject& scene = GameObject::Root().AddChild("Scene");
  GameObject& triggers = scene.AddChild("Triggers");
  PreviewChance& chance = GameObject::Root().AddChild("DebugResult").Add<PreviewChance>();
  CutScene* director = nullptr;

  void Begin() {   // what the director reads at its start is set by now
    director = static_cast<CutScene*>(&scene.Add(*engine::Type::Find("CS_CtoC_Through")));
    Run(0.1);
  }
  template <class T> T& AddTrigger() {
    GameObject& volume = triggers.AddChild("Volume");
    volume.Add<engine::Collider>().trigger = true;
    return volume.Add<T>();
  }
  PlayerBody& Enter(int foot = PlayerBody::FOOT_RIGHT) {
    GameObject& runner = GameObject::Root().AddChild("runner");
    auto& player = runner.Add<PlayerBody>();
    player.mFoot = foot;
    runner.Add<engine::RigidBody>();
    runner.Add<engine::Collider>();
    Run(0.04);
    return player;
  }
  void Run(double seconds) {
    for (double t = 0; t < seconds - 1e-6; t += 0.02) Frame(0.02);
  }
};

TEST_F(CutSceneTriggers, ActOnlyWhenTheAttackAndTheFootAreTheirs) {
  struct Case {
    const char* name;
    FinishPattern::Result result;
    Shot shot;
    int foot;
    bool mirrored, acts;
  };
  using P = PlayerTriggerBase;
  auto play = [&](const Case& c, const std::function<void(P&)>& set) {
    SetUp();
    chance.mResult = c.result, chance.mShotType = c.shot, chance.mReverseFlag = c.mirrored;
    auto& trigger = AddTrigger<MoveTrigger>();
    trigger.levelOfSuccess = Goaled, trigger.shotType = Shot::Head, trigger.changeFlag = true;
    trigger.changeTo = CutScene::Progress::Level5;
    set(trigger);
    Begin();
    auto& runner = Enter(c.foot);
    EXPECT_EQ(director->mProgress == CutScene::Progress::Level5, c.acts) << c.name;
    runner.object().DestroyNow();
    trigger.object().DestroyNow();
    scene.Remove(*director);
  };
  auto plain = [](P&) {};
  auto others = [](P& t) { t.reverseTheFlag = t.excludeSelectedShotType = true; };
  auto right = [](P& t) { t.eUsePreferredFoot = true, t.ePreferredFootBranch = P::PreferredFootBranch::Right; };
  play({"a header that scores", Goaled, Shot::Head, 1, false, true}, plain);
  play({"one that is saved", ShotSaved, Shot::Head, 1, false, false}, plain);
  play({"a shot that scores", Goaled, Shot::Kick, 1, false, false}, plain);
  play({"all but headers and goals", ShotSaved, Shot::Kick, 1, false, true}, others);
  play({"a goal is none of those", Goaled, Shot::Kick, 1, false, false}, others);
  play({"the right foot", Goaled, Shot::Head, 1, false, true}, right);
  play({"the left one", Goaled, Shot::Head, 0, false, false}, right);
  play({"whoever can do both", Goaled, Shot::Head, 2, false, true}, right);
  play({"the left one, mirrored", Goaled, Shot::Head, 0, true, true}, right);
}

TEST_F(CutSceneTriggers, WaitForAProgressAndThenForATimeAndTakeTheFirstWhoComes) {
  auto& trigger = AddTrigger<MoveTrigger>();
  trigger.ignoreLevelOfSuccess = trigger.ignoreShotType = trigger.useFlag = trigger.rotationOn = true;
  trigger.whenStart = CutScene::Progress::Level3, trigger.waitTime = 0.1, trigger.rotateTo = {0, 90, 0};
  Begin();
  PlayerBody &first = Enter(), &second = Enter();
  auto turned = [](PlayerBody& player) { return player.object().placement().rotation != engine::Quat(); };
  Run(1);
  EXPECT_FALSE(turned(first));
  director->mProgress = CutScene::Progress::Level3;
  Run(0.08);
  EXPECT_FALSE(turned(first));
  Run(0.02);
  EXPECT_TRUE(turned(first));
  EXPECT_FALSE(turned(second));
}

// What comes late comes to a picture that is covered by now.
TEST_F(CutSceneTriggers, AreSilentOnceTheSceneIsEnding) {
  Sound::GetInstance()->SetupSound([](const std::string& name) { return engine::LoadSound("sounds/" + name + ".ogg"); });
  Run(1);
  for (bool is_ending : {false, true}) {
    auto& kick = AddTrigger<AnimationTrigger>();
    kick.ignoreLevelOfSuccess = kick.ignoreShotType = kick.playSE = true;
    kick.seWait = 0.2;
    if (!is_ending) Begin();
    Enter();
    Sound::StopSe();
    SceneSkipButton::pushed = is_ending;
    Run(0.3);
    EXPECT_EQ(Sound::IsPlaySe(), !is_ending);
  }
  SceneSkipButton::pushed = false;
}

TEST_F(CutSceneTriggers, HandOnTheMovesThatStandBesideThem) {
  chance.mReverseFlag = true;
  auto& turns = AddTrigger<AnimatorTrigger>();
  turns.ignoreLevelOfSuccess = turns.ignoreShotType = true;
  auto& turn = turns.object().Add<TweenEvent>();
  turn.kind = TweenEvent::Kind::RotateAdd, turn.amount = {0, 90, 0}, turn.time = 0.02;

  auto& camera = scene.AddChild("Camera");
  auto& flies = AddTrigger<CameraTweenEventTrigger>();
  flies.ignoreLevelOfSuccess = true;
  flies.eCamera = &camera, flies.cameraPathA = &scene.AddChild("A"), flies.cameraPathB = &scene.AddChild("B");
  for (auto [path, height] : {std::pair(flies.cameraPathA, 1.f), std::pair(flies.cameraPathB, 2.f)}) {
    auto& move = path->Add<TweenEvent>();
    move.amount = {0, height, 0}, move.time = 0.02;
  }
  Begin();
  PlayerBody& runner = Enter();
  Run(0.1);
  EXPECT_NEAR(runner.object().placement().rotation.Angles().y, 270, 0.1) << "the other way round in a mirror";
  EXPECT_EQ(turns.object().placement().rotation, engine::Quat()) << "only a model";
  EXPECT_EQ(camera.WorldPosition().y, 2) << "mirrored, and seen from the usual side";
}

TEST_F(CutSceneTriggers, InstallMachinesFromTheBundleOfTheirScene) {
  engine::Player phone;
  engine::Scenes::SetNames({SCENE_NAME_TBL.begin(), SCENE_NAME_TBL.end()});
  phone.Open("Result_Win");
  engine::Scenes::SetActive(static_cast<int>(SceneName::RESULT_WIN));
  SceneChanger::Instance().Initialize();
  const std::string machine = "<Animator><State name='Wait'><Go to='Jump' is='Jump'/></State><State name='Jump'/></Animator>";
  const std::string bundle = BundleEntry::Head({{"Winners", machine.size(), ""}}) + machine;
  ASSERT_FALSE(engine::WriteFile(Utility::GetCachePath() + "animator_result_win.ast", bundle));

  auto& trigger = AddTrigger<AnimatorTrigger>();
  trigger.ignoreLevelOfSuccess = trigger.ignoreShotType = true;
  trigger.e_AnimatorName = "Winners", trigger.eParameterName = "Jump", trigger.waitTime = 0.1;
  Begin();
  auto& animator = Enter().object().Add<engine::Animator>();
  Run(0.2);
  EXPECT_EQ(animator.File(), "Winners");
  EXPECT_TRUE(animator.IsIn("Jump"));
}

}  // namespace game
