#pragma once
// The room where all clubs talk, over a WebSocket: /PUBLIC_KWT. Whoever comes in shows his session, as
// "Authorization: Bearer <id>", and gets what was said last; from then on he hears everybody. Who talks faster than anybody
// writes has to wait, and who doesn't listen has to go.
#include <memory>
#include <thread>

#include "server/manner.h"
#include "server/state.h"
#include "server/web_server.h"

namespace game::server {

class ChatServer {
 public:
  // Port 0 takes a free one. Throws std::runtime_error when the port is taken.
  ChatServer(State& state, int port, const WebServer::Proof& proof);
  ~ChatServer();
  int port() const;
  void Behave(Manner manner);   // for whoever comes in from now on

 private:
  class Room;
  std::unique_ptr<Room> room_;
  std::thread thread_;
};

}  // namespace game::server
