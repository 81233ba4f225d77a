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

  // True when a game runs with this data folder. It comes to the front, also without a link.
  static bool Hand(const std::string& link);
  static constexpr size_t kLongest = 8192;   // longer ones are none of ours, and dropped

 private:
  void Listen();
  int socket_ = -1;
  std::string path_;
  std::thread thread_;
};

}  // namespace engine
