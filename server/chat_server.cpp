#include "server/chat_server.h"

#include <boost/asio/steady_timer.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/ssl.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>

#include <algorithm>
#include <deque>
#include <mutex>
#include <set>

#include "server/chat_talk.h"
#include "server/crowd.h"
#include "server/door.h"

namespace game::server {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
namespace websocket = beast::websocket;
using asio::ip::tcp;

// ---- who is there. All of it belongs to the room's thread, but for the manner.

class ChatServer::Room {
 public:
  class Guest;
  using News = std::shared_ptr<const std::string>;   // everybody hears the same
  Room(State& state, int port, const WebServer::Proof& proof)
      : state(state), door_(io, port, [this](int socket) { LetIn(tcp::socket(io, tcp::v4(), socket)); }) {
    proof_.use_certificate_chain_file(proof.certificate);
    proof_.use_private_key_file(proof.key, asio::ssl::context::pem);
  }
  int port() const { return door_.port(); }
  void TellAll(const News& news);
  void Behave(Manner manner) {
    std::lock_guard lock(mutex_);
    manner_ = std::move(manner);
  }
  Manner manner() {
    std::lock_guard lock(mutex_);
    return manner_;
  }

  void Welcome(const std::shared_ptr<Guest>& guest);

  State& state;
  Crowd crowd;
  asio::io_context io;
  std::set<std::shared_ptr<Guest>> guests;
  TalkingPace pace;

 private:
  void LetIn(tcp::socket socket);
  asio::ssl::context proof_{asio::ssl::context::tls_server};
  Door door_;
  std::mutex mutex_;
  Manner manner_;
};

class ChatServer::Room::Guest : public std::enable_shared_from_this<Guest> {
  // Goes on with `next`; whoever has left is forgotten, with all that was under way for him.
  template <class... Brought> auto Then(void (Guest::*next)(Brought...)) {
    return [self = this->shared_from_this(), next](beast::error_code fault, Brought... brought) {
      fault ? self->Leave() : (self.get()->*next)(brought...);
    };
  }

 public:
  Guest(Room& room, tcp::socket socket, asio::ssl::context& proof)
      : room_(room), stream_(std::move(socket), proof), pause_(room.io), talker_(room.state),
        number_(room.crowd.Enter([this] { Leave(); })) {}
  ~Guest() { room_.crowd.Left(number_); }
  void Greet() {
    auto& line = beast::get_lowest_layer(stream_);
    line.expires_after(std::chrono::seconds(15));   // until he is in
    stream_.next_layer().async_handshake(asio::ssl::stream_base::server, Then(&Guest::OnSecure));
  }
  // Whoever doesn't listen has to go: when he comes back, he hears what was said last.
  void Tell(const News& news) {
    constexpr size_t kMost = 200;
    if (waiting_.size() == kMost) return Leave();
    waiting_.push_back(news);
    if (waiting_.size() == 1) Write();
  }
  void Leave() {
    beast::get_lowest_layer(stream_).close();   // ends what is under way
    pause_.cancel();
    room_.guests.erase(this->shared_from_this());
  }
  int club() const { return talker_.club(); }
  int number() const { return number_; }   // the first came first

 private:
  void OnSecure() { http::async_read(stream_.next_layer(), buffer_, ask_, Then(&Guest::OnAsked)); }
  void OnAsked(size_t);
  void Refuse(http::status status);
  void OnRefused(size_t) {}
  void OnAccepted();
  void Read() { stream_.async_read(buffer_, Then(&Guest::OnRead)); }
  void OnRead(size_t);
  void Speak();
  void Write() { stream_.async_write(asio::buffer(*waiting_.front()), Then(&Guest::OnWritten)); }
  void OnWritten(size_t) {
    waiting_.pop_front();
    if (!waiting_.empty()) Write();
  }

  Room& room_;
  websocket::stream<beast::ssl_stream<beast::tcp_stream>> stream_;
  beast::flat_buffer buffer_;
  http::request<http::empty_body> ask_;
  http::response<http::empty_body> refusal_;
  asio::steady_timer pause_;
  Talker talker_;
  std::string said_;
  std::deque<News> waiting_;
  const int number_;
};

void ChatServer::Room::LetIn(tcp::socket socket) { std::make_shared<Guest>(*this, std::move(socket), proof_)->Greet(); }
void ChatServer::Room::TellAll(const News& news) {
  for (auto& guest : std::vector(guests.begin(), guests.end())) guest->Tell(news);   // some may leave at that
}
// A club that has lost its line may be back before anybody knows. Nobody needs more places than that.
void ChatServer::Room::Welcome(const std::shared_ptr<Guest>& guest) {
  constexpr size_t kMost = 3;
  std::vector<std::shared_ptr<Guest>> same;
  std::ranges::copy_if(guests, std::back_inserter(same), [&](auto& other) { return other->club() == guest->club(); });
  if (same.size() >= kMost) (*std::ranges::min_element(same, {}, [](auto& other) { return other->number(); }))->Leave();
  guests.insert(guest);
}

// ---- coming in

void ChatServer::Room::Guest::OnAsked(size_t) {
  constexpr std::string_view kBearer = "Bearer ";
  const std::string_view shown(ask_[http::field::authorization].data(), ask_[http::field::authorization].size());
  if (room_.manner().silent) return (void)room_.guests.insert(this->shared_from_this());
  if (ask_.target() != "/PUBLIC_KWT" || !websocket::is_upgrade(ask_)) return Refuse(http::status::not_found);
  if (!shown.starts_with(kBearer) || !talker_.ShowSession(std::string(shown.substr(kBearer.size()))))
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
  room_.Welcome(this->shared_from_this());
  Tell(std::make_shared<const std::string>(talker_.History()));
  Read();
}

// ---- talking

void ChatServer::Room::Guest::OnRead(size_t) {
  said_ = beast::buffers_to_string(buffer_.data());
  buffer_.clear();
  pause_.expires_after(room_.pace.PauseOf(talker_.club(), room_.state.Now()));
  pause_.async_wait(Then(&Guest::Speak));   // until then, nobody hears what else he says
}
void ChatServer::Room::Guest::Speak() {
  const auto news = talker_.Say(said_);
  if (!news) return Leave();
  if (!news->empty()) room_.TellAll(std::make_shared<const std::string>(*news));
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
