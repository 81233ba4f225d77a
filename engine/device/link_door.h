#pragma once
// How links reach a game that runs already: the desktop starts the program once more, with the link, and that one hands
// it over through a socket in the data folder.
#include <string>
#include <thread>

namespace engine {

class LinkDoor {
 public:
  // Links that come through it are told by Device::link_opened, and bring the window to the front. Without a socket the
  // log says so, and none come.
  LinkDoor();
  ~LinkDoor();
  LinkDoor(const LinkDoor&) = delete;

  static bool Hand(const std::string& link);   // false: no game runs with this data folder

 private:
  void Listen();
  int socket_ = -1;
  std::string path_;
  std::thread thread_;
};

}  // namespace engine
