#include "engine/device/link_door.h"

#include <fcntl.h>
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
namespace {

// A socket's address has room for some hundred letters, and a folder's path may be longer. So it is reached by the number
// under which the folder is open: that is short, wherever it lies.
class Address {
 public:
  explicit Address(const std::string& folder) : folder_(open(folder.c_str(), O_PATH | O_DIRECTORY | O_CLOEXEC)) {
    snprintf(address_.sun_path, sizeof address_.sun_path, "/proc/self/fd/%d/links", folder_);
  }
  ~Address() { if (folder_ >= 0) close(folder_); }
  Address(const Address&) = delete;
  bool Use(int (*how)(int, const sockaddr*, socklen_t), int socket) const {
    return folder_ >= 0 && how(socket, reinterpret_cast<const sockaddr*>(&address_), sizeof address_) == 0;
  }

 private:
  int folder_;
  sockaddr_un address_{.sun_family = AF_UNIX, .sun_path = {}};
};

}  // namespace

bool LinkDoor::Hand(const std::string& link) {
  const int door = socket(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0);
  const bool is_there = Address(DataFolder()).Use(connect, door);
  if (is_there && link.size() <= kLongest) send(door, link.data(), link.size(), MSG_NOSIGNAL);
  close(door);
  return is_there;
}

LinkDoor::LinkDoor() : path_(DataFolder() + "/links") {
  MakeFolder(DataFolder());
  unlink(path_.c_str());   // of a game that has crashed
  socket_ = socket(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0);
  const mode_t before = umask(0177);   // for the owner alone
  const bool is_open = Address(DataFolder()).Use(bind, socket_) && listen(socket_, 4) == 0;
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
    OnMainThread([link] {
      if (DesktopWindow::open) DesktopWindow::open->ComeToFront();
      if (!link.empty()) Device::OpenLink(link);
    });
  }
}

}  // namespace engine
