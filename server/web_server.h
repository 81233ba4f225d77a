#pragma once
// Hands out files and pages on loopback, and takes forms. A download that broke off can go on where it did. However many
// come, and however slowly they speak or listen, nobody has to wait for them.
#include <memory>
#include <optional>
#include <string>
#include <thread>

#include "server/manner.h"
#include "server/state.h"

namespace game::server {

class WebServer {
 public:
  struct Proof { std::string certificate, key; };   // files, for a server that speaks TLS
  // Port 0 takes a free one. Throws std::runtime_error when the port is taken.
  WebServer(State& state, int port, const std::optional<Proof>& proof = {});
  ~WebServer();
  int port() const;
  void Behave(Manner manner);

 private:
  class Hall;
  std::unique_ptr<Hall> hall_;
  std::thread thread_;
};

}  // namespace game::server
