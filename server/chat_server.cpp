#include "server/chat_server.h"

#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/ssl.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>

#include <deque>
#include <set>

#include "engine/core/json.h"
#include "game/models/chat_message.h"
#include "server/call.h"
#include "server/devices.h"

namespace game::server {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
namespace websocket = beast::websocket;
using asio::ip::tcp;

// ---- what is said

namespace {

constexpr int kKept = 100;             // of the newest messages
constexpr size_t kLongest = 3 * 99;    // bytes of 99 wide characters

ChatMessages ReadHistory(const Call& call) {
  ChatMessages history;
  Rows rows = call.db.Ask("SELECT id, user_id, comment, short_club_name, said_at FROM chat_messages ORDER BY id");
  while (rows.Next())
    history.messages.push_back({rows.Int(0), std::to_string(rows.Int(1)), {rows.Text(2), rows.Text(3), rows.Text(4)}});
  return history;
}
ChatMessage Keep(Call& call, const std::string& comment) {
  Rows club = call.db.Ask("SELECT short_club_name FROM users WHERE id = ?", call.user);
  club.Next();
  const std::string name = club.Text();
  call.db.Run("INSERT INTO chat_messages(user_id, comment, short_club_name, said_at) VALUES(?, ?, ?, ?)", call.user, comment,
              name, call.now);
  const int64_t id = call.db.Number("SELECT max(id) FROM chat_messages");
  call.db.Run("DELETE FROM chat_messages WHERE id <= ?", id - kKept);
  return {id, std::to_string(call.user), {comment, name, std::to_string(call.now)}};
}
std::optional<std::string> CommentOf(const std::string& text) {
  ChatMessage said;
  if (!engine::FromJson(text, said) || said.message.empty()) return std::nullopt;
  const std::string& comment = said.message.front();
  return comment.empty() || comment.size() > kLongest ? std::nullopt : std::optional(comment);
}

}  // namespace

// ---- who is there. All of it belongs to the room's thread, but for the manner.

class ChatServer::Room {
 public:
  class Guest;
  Room(State& state, int port, const WebServer::Proof& proof) : state(state), door_(io) {
    proof_.use_certificate_chain_file(proof.certificate);
    proof_.use_private_key_file(proof.key, asio::ssl::context::pem);
    const tcp::endpoint place(asio::ip::make_address("127.0.0.1"), port);
    door_.open(place.protocol());
    door_.set_option(tcp::acceptor::reuse_address(true));
    door_.bind(place);
    door_.listen();
    LetIn();
  }
  int port() const { return door_.local_endpoint().port(); }
  void TellAll(const ChatMessages& news);
  void Behave(Manner manner) {
    std::lock_guard lock(mutex_);
    manner_ = std::move(manner);
  }
  Manner manner() {
    std::lock_guard lock(mutex_);
    return manner_;
  }

  State& state;
  asio::io_context io;
  std::set<std::shared_ptr<Guest>> guests;

 private:
  void LetIn();
  asio::ssl::context proof_{asio::ssl::context::tls_server};
  tcp::acceptor door_;
  std::mutex mutex_;
  Manner manner_;
};

class ChatServer::Room::Guest : public std::enable_shared_from_this<Guest> {
  // Goes on with `next`; whoever has left is forgotten, with all that was under way for him.
  template <class... Brought> auto Then(void (Guest::*next)(Brought...)) {
    return [self = this->shared_from_this(), next](beast::error_code fault, Brought... brought) {
      fault ? (void)self->room_.guests.erase(self) : (self.get()->*next)(brought...);
    };
  }

 public:
  Guest(Room& room, tcp::socket socket, asio::ssl::context& proof) : room_(room), stream_(std::move(socket), proof) {}
  void Greet() {
    beast::get_lowest_layer(stream_).expires_after(std::chrono::seconds(30));
    stream_.next_layer().async_handshake(asio::ssl::stream_base::server, Then(&Guest::OnSecure));
  }
  void Tell(const std::string& news) {
    waiting_.push_back(news);
    if (waiting_.size() == 1) Write();
  }

 private:
  void OnSecure() { http::async_read(stream_.next_layer(), buffer_, ask_, Then(&Guest::OnAsked)); }
  void OnAsked(size_t);
  void Refuse(http::status status);
  void OnRefused(size_t) {}
  void OnAccepted();
  void Read() { stream_.async_read(buffer_, Then(&Guest::OnRead)); }
  void OnRead(size_t);
  void Write() { stream_.async_write(asio::buffer(waiting_.front()), Then(&Guest::OnWritten)); }
  void OnWritten(size_t) {
    waiting_.pop_front();
    if (!waiting_.empty()) Write();
  }
  bool IsClub(const std::string& session) {
    return Serve(room_.state, {kNewestClientVersion, session, {}}, For::Session, [this](Call& call) {
      user_ = call.user;
      since_ = call.now;
    }).result == ResultCode::Success;
  }
  void AsClub(const std::function<void(Call&)>& speak) {   // also once his session has ended: he is still the same
    Serve(room_.state, {kNewestClientVersion, "", {}}, For::Anyone, [&](Call& call) {
      call.user = user_;
      speak(call);
    });
  }

  Room& room_;
  websocket::stream<beast::ssl_stream<beast::tcp_stream>> stream_;
  beast::flat_buffer buffer_;
  http::request<http::empty_body> ask_;
  http::response<http::empty_body> refusal_;
  int user_ = 0;
  int64_t since_ = 0;
  std::deque<std::string> waiting_;
};

void ChatServer::Room::LetIn() {
  door_.async_accept([this](beast::error_code fault, tcp::socket socket) {
    if (fault == asio::error::operation_aborted) return;
    if (!fault) std::make_shared<Guest>(*this, std::move(socket), proof_)->Greet();
    LetIn();
  });
}
void ChatServer::Room::TellAll(const ChatMessages& news) {
  const std::string text = engine::ToJson(news);
  for (auto& guest : guests) guest->Tell(text);
}

// ---- coming in

void ChatServer::Room::Guest::OnAsked(size_t) {
  constexpr std::string_view kBearer = "Bearer ";
  const std::string_view shown(ask_[http::field::authorization].data(), ask_[http::field::authorization].size());
  if (room_.manner().silent) return (void)room_.guests.insert(this->shared_from_this());
  if (ask_.target() != "/PUBLIC_KWT" || !websocket::is_upgrade(ask_)) return Refuse(http::status::not_found);
  if (!shown.starts_with(kBearer) || !IsClub(std::string(shown.substr(kBearer.size()))))
    return Refuse(http::status::unauthorized);
  beast::get_lowest_layer(stream_).expires_never();   // the stream has clocks of its own
  stream_.set_option(websocket::stream_base::timeout::suggested(beast::role_type::server));
  stream_.read_message_max(4096);
  stream_.async_accept(ask_, Then(&Guest::OnAccepted));
}
void ChatServer::Room::Guest::Refuse(http::status status) {
  refusal_ = {status, ask_.version()};
  refusal_.keep_alive(false);
  refusal_.prepare_payload();
  http::async_write(stream_.next_layer(), refusal_, Then(&Guest::OnRefused));
}
void ChatServer::Room::Guest::OnAccepted() {
  room_.guests.insert(this->shared_from_this());
  AsClub([this](Call& call) { Tell(engine::ToJson(ReadHistory(call))); });
  Read();
}

// ---- talking

void ChatServer::Room::Guest::OnRead(size_t) {
  const auto comment = CommentOf(beast::buffers_to_string(buffer_.data()));
  buffer_.clear();
  ChatMessages news;
  bool has_moved = false;   // the club, to another phone
  AsClub([&](Call& call) {
    has_moved = TimesOf(call, user_).moved_at >= since_;
    if (comment && !has_moved) news.messages.push_back(Keep(call, *comment));
  });
  if (has_moved) return (void)room_.guests.erase(this->shared_from_this());
  if (!news.messages.empty()) room_.TellAll(news);
  Read();
}

// ---- the room from outside

ChatServer::ChatServer(State& state, int port, const WebServer::Proof& proof) try
    : room_(std::make_unique<Room>(state, port, proof)), thread_([this] { room_->io.run(); }) {
} catch (const boost::system::system_error& e) {
  throw std::runtime_error("the chat at port " + std::to_string(port) + ": " + e.what());
}
ChatServer::~ChatServer() {
  room_->io.stop();
  thread_.join();
}
int ChatServer::port() const { return room_->port(); }
void ChatServer::Behave(Manner manner) { room_->Behave(std::move(manner)); }

}  // namespace game::server
