#pragma once
// The room where all clubs talk: what was said last, a line to write, and whether anybody is there to hear it. It comes
// back by itself when the connection is lost.
#include <string>

#include "engine/core/step.h"
#include "game/net/chat_client.h"
#include "game/ui/chat/chat_text.h"

namespace engine { class InputField; class ScrollView; }

namespace game {

class UiButton;

class ChatRoomUi : public engine::Component {
 public:
  static constexpr int MAX_CAPACITY = 100;      // lines
  static constexpr int MAX_TEXT_LENGTH = 99;    // wide characters of a comment; plain Latin ones are half
  void Setup();                                 // connects
  void OnEndEdit(std::string text);
  void OnClickSendButton();

  engine::Ref<ChatText> e_line;                 // copied for each
  engine::Ref<engine::ScrollView> e_scrollRect;
  engine::Ref<engine::InputField> e_inputField;
  engine::Ref<UiButton> e_sendButton;
  engine::Ref<engine::Text> e_noteText;         // while there is nothing to read
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  void OnDestroy() override { MarkNetworkAccess(false); }
  engine::Task<> StayConnected();
  engine::Task<> WaitForChannel();
  void MarkNetworkAccess(bool on);
  void ShowState();
  void ShowChannel();
  void ShowMessage(const ChatMessage& message);

  ChatClient m_chatClient;
  ChatTextObjectPool m_chatTextObjectPool{MAX_CAPACITY};
  std::string m_inputString;                    // the cleaned comment that waits to be sent
  int64_t m_lastMessage = 0;                    // that is shown
  bool is_marked_ = false, scrolls_ = false;
};

}  // namespace game
