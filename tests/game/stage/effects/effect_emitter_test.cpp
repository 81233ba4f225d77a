#include "game/stage/effects/effect_emitter.h"

#include <gtest/gtest.h>

#include "engine/motion/animator.h"
#include "engine/render/body.h"
#include "engine/testing/player.h"
#include "game/render/avatar/avatar_controller.h"
#include "game/stage/cut_scene.h"

namespace game {

using engine::GameObject;
using engine::Ref;

struct SkillEffects : testing::Test {
  engine::Player player;
  GameObject& scene = GameObject::Root().AddChild("Scene");
  PlayerAvatar::AvatarController& footballer = PlayerAvatar::AvatarController::Create({});
  template <class T> T& Add(double seconds) {
    GameObject& effect = footballer.object().AddChild("Effect");
    effect.Add<EffectEmitter>().duration = seconds;
    return effect.Add<T>();
  }
};

TEST_F(SkillEffects, LeaveAGhostThatFollowsALittleLater) {
  scene.Add<CutScene>();
  footballer.PlayAnimation(PlayerAvatar::AnimationId::F_Fullspeed);
  auto& trail = Add<AfterimageEmitter>(1);
  trail.e_WaitTime = 0.2;
  trail.eEmitter = trail.Get<EffectEmitter>();
  auto run = [&](double seconds) {
    for (double end = engine::Clock::scaled + seconds; engine::Clock::scaled < end;) {
      footballer.object().SetPosition({float(engine::Clock::scaled) * 5, 0, 0});
      player.Run();
    }
  };
  run(0.6);
  Ref<GameObject> ghost = scene.Children().at(0);
  EXPECT_NEAR(footballer.object().WorldPosition().x - ghost->WorldPosition().x, 1, 0.25) << "a fifth of a second at five metres";
  EXPECT_NE(ghost->FindBelow("L_foot")->placement().rotation, footballer.object().FindBelow("L_foot")->placement().rotation);
  trail.Get<EffectEmitter>()->Extend(1);
  run(0.6);
  EXPECT_TRUE(ghost);
  run(0.6);
  EXPECT_FALSE(ghost);
  EXPECT_EQ(footballer.object().ChildCount(), 1) << "the effect has gone with it";
}

TEST_F(SkillEffects, WithoutASceneEndAtOnce) {
  Ref<AfterimageEmitter> trail = &Add<AfterimageEmitter>(9);
  player.Run(2);
  EXPECT_FALSE(trail);
}

TEST_F(SkillEffects, DarkenTheSceneUntilTheLastHasGoneAndLetHimShine) {
  auto& light = GameObject::Root().AddChild("Sun").Add<engine::Daylight>();
  const engine::Color noon = light.sun;
  auto color = [&] {
    auto* body = footballer.object().GetBelow<engine::BodyView>();
    return body->ChangeMaterial(0).color.r;
  };
  auto& first = Add<AfterimageLightChanger>(9);
  auto& second = Add<AfterimageLightChanger>(9);
  auto& glow = Add<GlowEffectEmitter>(9);
  player.Run(2);
  EXPECT_LT(light.sun.r, noon.r * 0.7f);
  EXPECT_GT(color(), 1.9f);
  first.object().DestroyNow();
  EXPECT_LT(light.sun.r, noon.r * 0.7f);
  second.object().DestroyNow();
  EXPECT_EQ(light.sun, noon);
  glow.object().DestroyNow();
  EXPECT_EQ(color(), 1);
}

}  // namespace game
