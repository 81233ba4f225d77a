#include "game/stage/avatar_slot.h"

#include "engine/testing/player.h"
#include "game/session/team_manager.h"
#include "game/stage/effects/ball_effect.h"
#include "game/stage/player_body.h"
#include "game/stage/side_bodies.h"
#include "tests/game/render/avatar/cast.h"
#include "tests/game/team/sides.h"

namespace game {

using engine::GameObject;

struct AvatarSlots : testing::Test {
  void SetUp() override { SetUpCast(); }
  void TearDown() override { TeamManager::DestroyManager(); }
  engine::Player player;
};

TEST_F(AvatarSlots, ShowSomebodyOfTheTableOrOfTheSideOrADummy) {
  auto& slot = GameObject::Root().AddChild("Place").Add<AdvertisePlayerSetting>();
  UniformAvatarInfomation kit;
  kHomeKit.SetupUniform(kit);
  const auto name = [&](int footballer_id) {
    slot.SetPlayer(footballer_id, kit, true);
    const std::string shown = slot.Shown() ? slot.Shown()->name : "nobody";
    slot.ReleasePlayer();
    return shown;
  };
  EXPECT_EQ(name(17), PcFootballerDataManager::GetPcFootBaller(17)->name);
  EXPECT_EQ(name(0), "DummyPlayer");
  auto side = TeamManager::GetInstance().mPlayerTeam = testing_team::MakeSide();
  MakeBodies(*side, GameObject::Root().AddChild("Side"));
  const GameObject* himself = &PlayerBody::Of(side->GetFieldPlayerData(0))->object();
  slot.SetPlayer(0, kit, true);
  ASSERT_TRUE(slot.Shown());
  EXPECT_NE(slot.Shown(), himself) << "he may be needed elsewhere";
}

TEST_F(AvatarSlots, GiveABorrowedFootballerBackAsHeWas) {
  auto side = TeamManager::GetInstance().mPlayerTeam = testing_team::MakeSide();
  GameObject& home = GameObject::Root().AddChild("Side");
  MakeBodies(*side, home);
  GameObject& footballer = PlayerBody::Of(side->GetFieldPlayerData(4))->object();
  footballer.SetPosition({3, 0, 5});
  auto& rig = GameObject::Root().AddChild("Rig").Add<AnimatorSetting>();
  rig.SetPlayer(4);
  rig.SetPlayer(6);   // he keeps the one he has
  EXPECT_EQ(footballer.parent(), &rig.object());
  EXPECT_EQ(footballer.placement().position, engine::Vec3());
  rig.ReleasePlayer();
  EXPECT_EQ(footballer.parent(), &home);
  EXPECT_EQ(footballer.placement().position, (engine::Vec3{3, 0, 5}));
}

TEST_F(AvatarSlots, LightABallThatLiesOnTheGrassFromAbove) {
  GameObject& ball = GameObject::Root().AddChild("Ball");
  auto& light = GameObject::Root().AddChild("Light").Add<BallEffectController>();
  light.m_Ball = &ball;
  light.e_BodyEffect = &light.object().AddChild("Body");
  for (auto [height, above] : {std::pair(0.1f, 0.13f), {2.f, 0.f}}) {
    ball.SetPosition({4, height, 1});
    player.Run();
    EXPECT_FLOAT_EQ(light.object().WorldPosition().y, height);
    EXPECT_FLOAT_EQ(light.e_BodyEffect->placement().position.y, above);
  }
}

}  // namespace game
