#pragma once
// Somebody who counts events for us, at an address of the build's settings. He learns their names and values, and nothing
// about the player. Most builds name nobody: then nothing is sent.
//
//   EventService::Analytics().Record("PreShowLogo");
#include <map>
#include <string>

namespace game {

class EventService {
 public:
  static EventService& Analytics();     // how far new players get
  static EventService& Attribution();   // what became of an advertisement

  explicit EventService(std::string address = "", std::string key = "")
      : address_(std::move(address)), key_(std::move(key)) {}
  // In the background, once. Whatever goes wrong there is no business of the game.
  void Record(const std::string& event, const std::map<std::string, std::string>& values = {}) const;

 private:
  std::string address_, key_;
};

}  // namespace game
