#pragma once
// What clubs say in the chat room, and who may. chat_server.cpp carries it.
//
//   Talker talker(state);
//   if (talker.ShowSession(id)) Tell(talker.History());
//   if (auto news = talker.Say(text)) TellAll(*news);
#include <chrono>
#include <map>
#include <optional>
#include <string>

#include "server/state.h"

namespace game::server {

class Talker {
 public:
  explicit Talker(State& state) : state_(state) {}
  bool ShowSession(const std::string& session);   // false: it is nobody's. The club stays who it is when it ends later
  std::string History();                          // what was said last
  // What everybody is to hear of it: empty, unless it is a comment. None: the club doesn't play there any more, and has to go.
  std::optional<std::string> Say(const std::string& text);
  int club() const { return user_; }

 private:
  State& state_;
  int user_ = 0;
  int64_t since_ = 0;
};

// How fast a club may talk: some comments at once, and then one in each second.
class TalkingPace {
 public:
  std::chrono::seconds PauseOf(int club, int64_t now);   // before its next comment is heard

 private:
  std::map<int, int64_t> paid_until_;   // each comment costs a second
};

}  // namespace game::server
