#include "game/stage/side_bodies.h"

#include "engine/testing/player.h"
#include "game/stage/player_body.h"
#include "tests/game/render/avatar/cast.h"
#include "tests/game/team/sides.h"

namespace game {

using AvatarController = PlayerAvatar::AvatarController;

TEST(SideBodies, StayWithTheirFootballers) {
  engine::Player player;
  SetUpCast();
  auto side = testing_team::MakeSide();
  side->UpdateFieldAndSubUniformNumber();
  auto& stage = engine::GameObject::Root().AddChild("Stage");
  MakeBodies(*side, stage);
  player.Run();
  ASSERT_EQ(stage.Children().size(), 18u);
  auto* keeper = side->GetGoalKeeperData();
  const PlayerBody* body = PlayerBody::Of(keeper);
  ASSERT_TRUE(body);
  EXPECT_EQ(body->object().tag, "Goal Keeper");
  EXPECT_EQ(body->object().name, keeper->mName);
  EXPECT_TRUE(player.Until([&] { return body->AvatarCtrl()->IsBuiltModel(); }));
  EXPECT_TRUE(PlayerBody::Of(side->GetSubPlayerData(1))->AvatarCtrl()->IsClean(AvatarController::Normal)) << "he only waits";

  side->mSubPlayers[6] = nullptr;
  keeper->mUniformNumber = 31;
  MakeBodies(*side, stage);
  player.Run(2);
  EXPECT_EQ(stage.Children().size(), 17u);
  EXPECT_EQ(PlayerBody::Of(keeper), body);
  EXPECT_EQ(body->AvatarCtrl()->mInfomation().uniformNumber, 31);

  stage.Destroy();
  player.Run(2);
  EXPECT_FALSE(PlayerBody::Of(keeper));
}

}  // namespace game
