#pragma once
// A port of this machine. Where the system has no more places for a moment, the others wait outside until some have left.
#include <functional>
#include <memory>

namespace boost::asio { class io_context; }

namespace game::server {

class Door {
 public:
  // Port 0 takes a free one. Throws std::runtime_error when the port is taken. Whoever comes in belongs to `welcome`, which the
  // thread of `io` calls: a connected socket.
  Door(boost::asio::io_context& io, int port, std::function<void(int socket)> welcome);
  ~Door();   // once `io` has ended
  int port() const;

 private:
  struct Parts;
  std::unique_ptr<Parts> parts_;
};

}  // namespace game::server
