#pragma once
// A conversation with a server in which both sides speak whenever they like: a WebSocket, always over TLS. Kept in a
// member and asked in each frame, it never holds one up; with its handle it ends.
//
//   socket_ = WebSocket({.url = "wss://chat.example.org/room"});
//   while (auto text = socket_.Receive()) Show(*text);
//   if (socket_.Send("Hello")) ...
#include <map>
#include <memory>
#include <optional>
#include <string>

namespace engine {

struct WebSocketRequest {
  std::string url;
  std::map<std::string, std::string> headers;
  std::string authorities;         // a PEM file of those that we trust, in place of the system's
  double connect_seconds = 15;     // for each of the steps until it is open
  double silent_seconds = 60;      // the server is asked for a sign of life before they are over
  size_t most_bytes = 256 * 1024;  // of one text; a longer one ends the conversation
};

class WebSocket {
 public:
  enum class State { Connecting, Open, Closed };

  WebSocket() = default;   // closed
  explicit WebSocket(WebSocketRequest request);
  WebSocket(WebSocket&&) noexcept = default;
  WebSocket& operator=(WebSocket&& other) noexcept;
  ~WebSocket() { Close(); }

  State state() const;
  int refusal() const;         // the HTTP status with which the server has refused; 0: it hasn't
  std::string error() const;   // why it has closed, in English, for the log
  bool Send(std::string text);            // false, and nothing is sent, unless it is open
  std::optional<std::string> Receive();   // the next text that has come, also once it is closed
  void Close();

 private:
  std::shared_ptr<struct Conversation> conversation_;
};

}  // namespace engine
