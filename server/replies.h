#pragma once
// What was told, for whoever asks the same again because no answer came: for a day, and of each caller the last hundred.
#include <optional>
#include <string>
#include <string_view>

#include "server/call.h"

namespace game::server {

struct Question {
  std::string caller;          // a user, or a device that has none
  std::string name, token;     // the call, and what tells this one from all others
};
std::optional<std::string> FindReply(const Call& call, const Question& question);
void KeepReply(Call& call, const Question& question, std::string_view reply);

}  // namespace game::server
