#pragma once
// What is said in the chat, line by line. A tap on who has said it leads to his club.
#include <deque>
#include <string>

#include "engine/core/object.h"

namespace engine { class Text; }

namespace game {

struct ChatMessage;

class ChatText : public engine::Component {
 public:
  void Setup(const ChatMessage& message, const std::string& comment, bool is_mine);
  void OnClickClub();
  engine::Ref<engine::Text> e_teamText, e_timeText, e_commentText;
  engine::Ref<engine::GameObject> e_ownGround;   // behind the player's own lines
  void Describe(engine::Fields& fields) override;

 private:
  int user_ = 0;
};

// The newest lines, in order: the oldest becomes the newest once there are enough.
class ChatTextObjectPool {
 public:
  explicit ChatTextObjectPool(size_t maxSize) : m_maxSize(maxSize) {}
  ChatText& Get(const ChatText& original);   // the last line, to be filled; a copy beside the original
  size_t size() const { return m_textData.size(); }

 private:
  size_t m_maxSize;
  std::deque<engine::Ref<ChatText>> m_textData;   // the oldest first
};

}  // namespace game
