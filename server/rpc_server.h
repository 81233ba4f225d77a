#pragma once
// Takes calls on loopback, whatever their service, and hands them to those who answer them.
#include <memory>
#include <mutex>

#include "server/manner.h"
#include "server/state.h"

namespace grpc { class Server; }

namespace game::server {

class RpcServer {
 public:
  // Port 0 takes a free one. Throws std::runtime_error when the port is taken.
  RpcServer(State& state, int port);
  ~RpcServer();
  int port() const;
  void Behave(Manner manner);

 private:
  class Generic;
  class Entrance;
  std::unique_ptr<Generic> calls_;
  std::unique_ptr<Entrance> entrance_;
  std::unique_ptr<grpc::Server> server_;
};

}  // namespace game::server
