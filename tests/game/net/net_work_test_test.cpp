#include "game/net/net_work_test.h"

#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "engine/core/world.h"

namespace game {

TEST(NetWorkTests, OpenTheirChannelWhenTheyStartAndCloseItWhenTheyGo) {
  std::string log;
  engine::ListenToLog([&](engine::LogLevel, std::string_view line) { log.append(line) += '|'; });
  auto& object = engine::GameObject::Root().AddChild("test");
  auto& test = object.Add<NetWorkTest>();
  test.host = "dev.invalid";
  EXPECT_FALSE(test.channel);
  engine::World::Frame(0.1);
  EXPECT_EQ(log, "ログ表示|access URI:dev.invalid:5022|finish|");
  std::weak_ptr<grpc::Channel> channel = test.channel;
  EXPECT_FALSE(channel.expired());
  engine::World::Clear();
  EXPECT_TRUE(channel.expired());
  engine::ListenToLog({});
}

}  // namespace game
