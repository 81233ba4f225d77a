#pragma once
// The way into the room where all clubs talk. Kept in a member and served in each frame.
//
//   client_.Connect("PUBLIC_KWT");
//   for (auto& message : client_.Service()) Show(message);
//   if (client_.PublishMessage("Hello")) input->SetText("");
#include <string>
#include <vector>

#include "engine/device/web_socket.h"
#include "game/models/chat_message.h"

namespace game {

class ChatClient {
 public:
  void Connect(const std::string& channel);   // with the present session
  bool IsConnecting() const { return socket_.state() == engine::WebSocket::State::Connecting; }
  bool CanChat() const { return socket_.state() == engine::WebSocket::State::Open; }
  bool IsSessionOver() const { return socket_.refusal() == 401; }   // another one has to be opened first
  std::vector<ChatMessage> Service();         // what has come since the last time, the oldest first
  bool PublishMessage(const std::string& comment);   // false when nobody is there to hear it

 private:
  engine::WebSocket socket_;
};

}  // namespace game
