#pragma once
// What clubs say in the chat room, and who may. How it travels is chat_server.cpp's.
//
//   Talker talker(state);
//   if (!talker.ShowSession(id)) ...           // not a club's
//   if (auto news = talker.Say(text)) ...
#include <optional>
#include <string>

#include "server/state.h"

namespace game::server {

class Talker {
 public:
  explicit Talker(State& state) : state_(state) {}
  bool ShowSession(const std::string& session);   // false: it is nobody's. Afterwards he stays who he is, also once it has ended
  std::string History();                          // what was said last, as it travels
  // What everybody hears of it: empty, unless it is a comment. None: the club has moved to another phone, and this one goes.
  std::optional<std::string> Say(const std::string& text);

 private:
  State& state_;
  int user_ = 0;
  int64_t since_ = 0;
};

}  // namespace game::server
