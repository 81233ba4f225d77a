#include "game/net/chat_client.h"

#include <iterator>

#include "engine/core/json.h"
#include "game/net/network_define.h"
#include "game/net/network_manager.h"

namespace game {

void ChatClient::Connect(const std::string& channel) {
  const auto& network = NetworkManager::Instance();
  socket_ = engine::WebSocket({.url = network.mChatURL + channel,
                               .headers = {{"Authorization", "Bearer " + network.mSessionId}},
                               .authorities = NetworkManager::TrustedAuthorities(),
                               .connect_seconds = Network::NetworkDefine::GetTimeOutOpenStreamTime() / 1000.});
}
std::vector<ChatMessage> ChatClient::Service() {
  std::vector<ChatMessage> all;
  while (auto text = socket_.Receive()) {
    ChatMessages news;
    engine::FromJson(*text, news);
    std::ranges::copy_if(news.messages, std::back_inserter(all), &ChatMessage::IsWhole);
  }
  return all;
}
bool ChatClient::PublishMessage(const std::string& comment) {
  return socket_.Send(engine::ToJson(ChatMessage{.message = {comment}}));
}

}  // namespace game
