#pragma once
// A port that a test's server comes back to. While it is away, nobody else on this machine is given it.
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <stdexcept>

namespace testing_support {

class HeldPort {
 public:
  HeldPort() {   // bound and never listening, so that a server can listen there
    const int yes = 1;
    sockaddr_in name{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof name;
    auto* address = reinterpret_cast<sockaddr*>(&name);
    setsockopt(socket_, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    if (bind(socket_, address, size) || getsockname(socket_, address, &size)) throw std::runtime_error("no port");
    number_ = ntohs(name.sin_port);
  }
  ~HeldPort() { close(socket_); }
  HeldPort(const HeldPort&) = delete;
  operator int() const { return number_; }

 private:
  const int socket_ = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
  int number_ = 0;
};

}  // namespace testing_support
