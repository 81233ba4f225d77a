#pragma once
// What is said in the chat, as it travels. A club only sends its comment: who it was and when, the server knows.
#include <string>
#include <vector>

#include "engine/core/fields.h"

namespace game {

enum class EDataOfIndex { COMMENT, CLUB_NAME, UNIX_TIME_STAMP, MAX_SIZE };

struct ChatMessage {
  int64_t id = 0;                     // later messages have higher ones
  std::string sender;                 // the number of the club
  std::vector<std::string> message;   // by EDataOfIndex
  FIELDS(id, sender, message)
  const std::string& Get(EDataOfIndex part) const { return message[static_cast<size_t>(part)]; }
  bool IsWhole() const { return message.size() == static_cast<size_t>(EDataOfIndex::MAX_SIZE); }
};
struct ChatMessages {   // the newest ones after coming in, then each as it is said
  std::vector<ChatMessage> messages;
  FIELDS(messages)
};

}  // namespace game
