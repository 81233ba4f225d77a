#pragma once
// Hands out files and pages on loopback. A download that broke off can go on where it did.
#include <atomic>
#include <memory>
#include <mutex>
#include <optional>
#include <thread>

#include "server/manner.h"
#include "server/state.h"

namespace httplib {
class Server;
struct Request;
struct Response;
}

namespace game::server {

struct WebReply;

class WebServer {
 public:
  struct Proof { std::string certificate, key; };   // files, for a server that speaks TLS
  // Port 0 takes a free one. Throws std::runtime_error when the port is taken.
  WebServer(State& state, int port, const std::optional<Proof>& proof = {});
  ~WebServer();
  int port() const { return port_; }
  void Behave(Manner manner);

 private:
  void Answer(httplib::Request& ask, httplib::Response& reply);
  void SendFile(const WebReply& answer, httplib::Request& ask, httplib::Response& reply, int speed);
  Manner MannerFor(const std::string& path);
  bool Misbehave(const Manner& manner, httplib::Response& reply);
  void Wait(int ms) const;   // shorter when the server ends

  State& state_;
  std::unique_ptr<httplib::Server> http_;
  const bool is_secure_;
  int port_ = 0, listener_ = -1;
  std::atomic<bool> ending_ = false;
  std::mutex mutex_;
  Manner manner_;
  std::thread thread_;
};

}  // namespace game::server
