#pragma once
// A game server in the test's own process, and a client with recorders in place of its screens.
#include <gtest/gtest.h>

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <thread>
#include <vector>

#include "engine/core/step.h"
#include "engine/device/files.h"
#include "game/features.h"
#include "game/net/server_error.h"
#include "game/session/game_state_manager.h"
#include "tests/support/certificates.h"

namespace grpc { class Server; class Service; }

namespace testing_net {

// Real gRPC on a free port. Without an identity it speaks plain text.
class Peer {
 public:
  explicit Peer(std::vector<grpc::Service*> services, const testing_support::Identity* identity = nullptr, int port = 0);
  ~Peer();
  const std::string& host() const { return host_; }

 private:
  std::string host_;
  std::unique_ptr<grpc::Server> server_;
};

// A port where something listens that is no game server: it says `greeting` to whoever connects, and nothing more.
class Port {
 public:
  explicit Port(std::string greeting = "");
  ~Port();
  std::string host() const { return "localhost:" + std::to_string(port_); }

 private:
  int socket_ = -1, port_ = 0;
  std::thread thread_;
};

// A client that has logged in with session "old" as club 7.
class ClientTest : public testing::Test {
 protected:
  void SetUp() override;
  void TearDown() override;
  static void ConnectTo(const std::string& host);
  static void WaitAtMost(int milliseconds);   // for each reply
  static void KeepOneOfTwoBundles();          // 12, but not 11
  static void RunFrames(const std::function<bool()>& until);
  static void RunFrames(const engine::Task<bool>& call) { RunFrames([&] { return !call.running(); }); }

  int mark = 0;
  std::vector<game::ServerError> errors;
  std::vector<std::string> done;   // what else was asked of the screens

  // The session's record of it; none until a call has brought one.
  static const std::shared_ptr<game::UserData>& club() { return game::GameStateManager::mUserData.mValue(); }
  static void SetClub(const game::UserData& club) {
    game::GameStateManager::mUserData.UpdateData(std::make_shared<game::UserData>(club));
  }

 private:
  engine::TemporaryFolder folder_;
};

}  // namespace testing_net
