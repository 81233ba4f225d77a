#include "game/net/rpc.h"

#include <grpcpp/grpcpp.h>

#include <cstdlib>

#include "proto/user.grpc.pb.h"
#include "tests/game/net/peer.h"
#include "tests/support/held_port.h"

namespace game {

struct Lines : testing::Test {
  struct Users : user::UserService::Service {
    std::vector<std::string> callers;   // each with the port of its connection
    grpc::Status GetMyData(grpc::ServerContext* context, const user::GetMyDataRequest*,
                           user::GetMyDataResponse*) override {
      callers.push_back(context->peer());
      return grpc::Status::OK;
    }
  } users;
  static int Ask(const std::string& host) {
    user::GetMyDataResponse reply;
    return RpcCall(host, "/user.UserService/GetMyData", "", 5000).Run(user::GetMyDataRequest(), reply).code;
  }
};

TEST_F(Lines, StayOpenBetweenCalls) {
  testing_net::Peer peer{{&users}};
  for (int i = 0; i < 3; ++i) EXPECT_EQ(Ask(peer.host()), 0);
  ASSERT_EQ(users.callers.size(), 3u);
  EXPECT_EQ(users.callers[0], users.callers[2]);
}

TEST_F(Lines, AreOpenedAnewWhenTheServerHasStartedAgain) {
  const testing_support::HeldPort port;
  const std::string host = "localhost:" + std::to_string(port);
  {
    testing_net::Peer first{{&users}, nullptr, port};
    EXPECT_EQ(Ask(host), 0);
  }
  EXPECT_NE(Ask(host), 0) << "nobody is there";
  testing_net::Peer again{{&users}, nullptr, port};
  EXPECT_EQ(Ask(host), 0);
}

TEST_F(Lines, ToThisMachinePassNoProxy) {
  setenv("http_proxy", "http://127.0.0.1:1", 1);
  testing_net::Peer peer{{&users}};
  EXPECT_EQ(Ask(peer.host()), 0);
  unsetenv("http_proxy");
}

}  // namespace game
