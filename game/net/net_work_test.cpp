#include "game/net/net_work_test.h"

#include <grpcpp/grpcpp.h>

#include "engine/core/log.h"
#include "proto/test.grpc.pb.h"

namespace game {

COMPONENT(NetWorkTest, engine::Component, host)

void NetWorkTest::OnStart() {
  engine::LogInfo("ログ表示");
  const std::string target = host + ":5022";
  channel = grpc::CreateChannel(target, grpc::SslCredentials({}));
  client = std::shared_ptr(test::TestService::NewStub(channel));
  engine::LogInfo("access URI:" + target);
  engine::LogInfo("finish");
}

void NetWorkTest::OnDestroy() {
  client.reset();
  channel.reset();
}

}  // namespace game
