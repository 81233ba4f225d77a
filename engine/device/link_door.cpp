#include "engine/device/link_door.h"

#include <sys/socket.h>
#include <sys/stat.h>
#include <sys/time.h>
#include <sys/un.h>
#include <unistd.h>

#include <cstring>

#include "engine/core/background.h"
#include "engine/core/log.h"
#include "engine/device/desktop.h"
#include "engine/device/device.h"
#include "engine/device/files.h"

namespace engine {

static constexpr size_t kLongest = 8192;

static std::string PathOfDoor() { return DataFolder() + "/links"; }
static bool AddressOf(const std::string& path, sockaddr_un& address) {
  address = {.sun_family = AF_UNIX};
  if (path.size() >= sizeof address.sun_path) return false;
  std::memcpy(address.sun_path, path.c_str(), path.size());
  return true;
}
static int Connect(const std::string& path) {
  sockaddr_un address;
  if (!AddressOf(path, address)) return -1;
  const int door = socket(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0);
  if (connect(door, reinterpret_cast<sockaddr*>(&address), sizeof address) == 0) return door;
  close(door);
  return -1;
}

bool LinkDoor::Hand(const std::string& link) {
  const int door = Connect(PathOfDoor());
  if (door < 0) return false;
  const bool is_handed =
      link.size() <= kLongest && send(door, link.data(), link.size(), MSG_NOSIGNAL) == ssize_t(link.size());
  close(door);
  return is_handed;
}

LinkDoor::LinkDoor() : path_(PathOfDoor()) {
  sockaddr_un address;
  MakeFolder(DataFolder());
  unlink(path_.c_str());   // of a game that has crashed
  socket_ = socket(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0);
  const mode_t before = umask(0177);   // for the owner alone
  const bool is_open = AddressOf(path_, address) &&
                       bind(socket_, reinterpret_cast<sockaddr*>(&address), sizeof address) == 0 &&
                       listen(socket_, 4) == 0;
  umask(before);
  if (is_open) thread_ = std::thread([this] { Listen(); });
  else LogWarning("links can't reach the running game: " + std::string(std::strerror(errno)));
}
LinkDoor::~LinkDoor() {
  shutdown(socket_, SHUT_RDWR);
  if (thread_.joinable()) thread_.join();
  close(socket_);
  unlink(path_.c_str());
}

void LinkDoor::Listen() {
  for (int guest; (guest = accept4(socket_, nullptr, nullptr, SOCK_CLOEXEC)) >= 0; close(guest)) {
    const timeval patience{.tv_sec = 1};
    setsockopt(guest, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
    std::string link(kLongest, '\0');
    size_t length = 0;
    for (ssize_t more; length < link.size() && (more = read(guest, link.data() + length, link.size() - length)) > 0;)
      length += more;
    link.resize(length);
    if (link.empty()) continue;
    OnMainThread([link] {
      if (DesktopWindow::open) DesktopWindow::open->ComeToFront();
      Device::OpenLink(link);
    });
  }
}

}  // namespace engine
