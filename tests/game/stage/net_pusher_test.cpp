#include "game/stage/net_pusher.h"

#include <gtest/gtest.h>

#include "engine/render/mesh.h"
#include "engine/scene/templates.h"
#include "engine/testing/player.h"

namespace game {

using engine::GameObject;

TEST(NetPusher, PushesTheNetThatTheBallIsIn) {
  engine::Player player;
  engine::Create("Match/Ground", &GameObject::Root());
  GameObject& ball = GameObject::Root().AddChild("Ball");
  ball.Add<NetPusher>();
  for (float x : {54.f, -54.f}) {
    ball.SetPosition({0, 1, 0});
    player.RunSeconds(1);   // it swings for a while
    ball.SetPosition({x, 1, 0});
    player.Run();
    float amount = 0;
    for (auto* net : GameObject::Root().AllBelow<engine::MeshBulge>())
      if (net->object().WorldPosition().x * x > 0) amount = net->amount;
      else EXPECT_EQ(net->amount, 0);
    EXPECT_GT(amount, 0);
  }
}

}  // namespace game
