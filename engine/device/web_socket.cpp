#include "engine/device/web_socket.h"

#include <boost/beast/core.hpp>
#include <boost/beast/ssl.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>

#include <atomic>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/device/web_address.h"

namespace engine {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace websocket = beast::websocket;
using asio::ip::tcp;

namespace {

// One thread for all conversations.
class Exchange {
 public:
  static asio::io_context& Instance() {
    static Exchange exchange;
    return exchange.io_;
  }
  ~Exchange() {
    io_.stop();
    thread_.join();
  }

 private:
  Exchange() : work_(io_.get_executor()) {
    OPENSSL_init_ssl(0, nullptr);   // here, so that its own clean-up at the exit comes after our thread's end
    thread_ = std::thread([this] { io_.run(); });
  }
  asio::io_context io_;
  asio::executor_work_guard<asio::io_context::executor_type> work_;
  std::thread thread_;
};

struct Address {
  std::string host, port, path;   // no host: none that we would speak to
};
Address Parse(std::string_view url) {
  const auto site = SiteOf(url);
  if (!site || site->scheme != "wss") return {};
  url = url.substr(0, url.find('#'));
  const size_t path = url.find('/', site->scheme.size() + 3);
  return {site->host, std::to_string(site->port ? site->port : 443), path == url.npos ? "/" : std::string(url.substr(path))};
}

std::chrono::milliseconds Milliseconds(double seconds) { return std::chrono::milliseconds(int64_t(seconds * 1000)); }

}  // namespace

// Everything but what the lock guards belongs to the exchange's thread.
struct Conversation : std::enable_shared_from_this<Conversation> {
  explicit Conversation(WebSocketRequest r)
      : request(std::move(r)), address(Parse(request.url)), resolver(Exchange::Instance()),
        stream(Exchange::Instance(), trust) {}

  void Begin();
  void Say(std::string text);
  void End(const std::string& why);

  std::atomic<WebSocket::State> state = WebSocket::State::Connecting;
  std::mutex mutex;
  std::deque<std::string> received;
  std::string error;
  int refusal = 0;

 private:
  // Goes on with `next` and what the last operation brought, unless that has failed.
  template <class... Brought> auto Then(void (Conversation::*next)(Brought...)) {
    return [self = shared_from_this(), next](beast::error_code fault, Brought... brought) {
      fault ? self->Fail(fault) : (self.get()->*next)(brought...);
    };
  }
  void Fail(beast::error_code fault);
  void Trust();
  void OnFound(tcp::resolver::results_type places);
  void OnConnected(tcp::endpoint);
  void OnSecure();
  void OnOpen();
  void Read() { stream.async_read(buffer, Then(&Conversation::OnRead)); }
  void OnRead(size_t);
  void Write() { stream.async_write(asio::buffer(outgoing.front()), Then(&Conversation::OnWritten)); }
  void OnWritten(size_t);

  const WebSocketRequest request;
  const Address address;
  asio::ssl::context trust{asio::ssl::context::tls_client};
  tcp::resolver resolver;
  websocket::stream<beast::ssl_stream<beast::tcp_stream>> stream;
  websocket::response_type response;
  beast::flat_buffer buffer;
  std::deque<std::string> outgoing;
};

// ---- on its way

void Conversation::Begin() {
  if (address.host.empty()) return End("no address of a conversation");
  try {
    Trust();
  } catch (const std::exception& e) {
    return End(e.what());
  }
  resolver.async_resolve(address.host, address.port, Then(&Conversation::OnFound));
}
void Conversation::Trust() {
  if (request.authorities.empty()) trust.set_default_verify_paths();
  else trust.load_verify_file(request.authorities);
  auto& secure = stream.next_layer();
  secure.set_verify_mode(asio::ssl::verify_peer);
  SSL_set1_host(secure.native_handle(), address.host.c_str());   // whose certificate it must be
  SSL_set_tlsext_host_name(secure.native_handle(), address.host.c_str());
}
void Conversation::OnFound(tcp::resolver::results_type places) {
  beast::get_lowest_layer(stream).expires_after(Milliseconds(request.connect_seconds));
  beast::get_lowest_layer(stream).async_connect(places, Then(&Conversation::OnConnected));
}
void Conversation::OnConnected(tcp::endpoint) {
  beast::get_lowest_layer(stream).expires_after(Milliseconds(request.connect_seconds));
  stream.next_layer().async_handshake(asio::ssl::stream_base::client, Then(&Conversation::OnSecure));
}
void Conversation::OnSecure() {
  beast::get_lowest_layer(stream).expires_never();   // the stream has clocks of its own
  stream.set_option(websocket::stream_base::timeout{Milliseconds(request.connect_seconds),
                                                    Milliseconds(request.silent_seconds), true});
  stream.set_option(websocket::stream_base::decorator([headers = request.headers](websocket::request_type& ask) {
    for (auto& [name, value] : headers) ask.set(name, value);
  }));
  stream.read_message_max(request.most_bytes);
  stream.async_handshake(response, address.host + ":" + address.port, address.path, Then(&Conversation::OnOpen));
}

// ---- open

void Conversation::OnOpen() {
  auto connecting = WebSocket::State::Connecting;
  if (state.compare_exchange_strong(connecting, WebSocket::State::Open)) Read();
}
void Conversation::OnRead(size_t) {
  {
    std::lock_guard lock(mutex);
    received.push_back(beast::buffers_to_string(buffer.data()));
  }
  buffer.clear();
  Read();
}
void Conversation::Say(std::string text) {
  if (state != WebSocket::State::Open) return;
  outgoing.push_back(std::move(text));
  if (outgoing.size() == 1) Write();
}
void Conversation::OnWritten(size_t) {
  outgoing.pop_front();
  if (!outgoing.empty()) Write();
}

// ---- over

void Conversation::Fail(beast::error_code fault) {
  if (fault == websocket::error::upgrade_declined) {
    std::lock_guard lock(mutex);
    refusal = int(response.result_int());
  }
  End(fault.message());
}
void Conversation::End(const std::string& why) {
  {
    std::lock_guard lock(mutex);
    if (error.empty()) error = why;
  }
  state = WebSocket::State::Closed;
  resolver.cancel();
  beast::get_lowest_layer(stream).close();   // ends what is under way
}

// ---- the handle

WebSocket::WebSocket(WebSocketRequest request) : conversation_(std::make_shared<Conversation>(std::move(request))) {
  asio::post(Exchange::Instance(), [talk = conversation_] { talk->Begin(); });
}
WebSocket& WebSocket::operator=(WebSocket&& other) noexcept {
  if (this == &other) return *this;
  Close();
  conversation_ = std::move(other.conversation_);
  return *this;
}
WebSocket::State WebSocket::state() const { return conversation_ ? conversation_->state.load() : State::Closed; }
int WebSocket::refusal() const {
  if (!conversation_) return 0;
  std::lock_guard lock(conversation_->mutex);
  return conversation_->refusal;
}
std::string WebSocket::error() const {
  if (!conversation_) return "";
  std::lock_guard lock(conversation_->mutex);
  return conversation_->error;
}
bool WebSocket::Send(std::string text) {
  if (state() != State::Open) return false;
  asio::post(Exchange::Instance(), [talk = conversation_, text = std::move(text)] { talk->Say(text); });
  return true;
}
std::optional<std::string> WebSocket::Receive() {
  if (!conversation_) return std::nullopt;
  std::lock_guard lock(conversation_->mutex);
  if (conversation_->received.empty()) return std::nullopt;
  std::string text = std::move(conversation_->received.front());
  conversation_->received.pop_front();
  return text;
}
void WebSocket::Close() {
  if (!conversation_ || conversation_->state.exchange(State::Closed) == State::Closed) return;
  asio::post(Exchange::Instance(), [talk = conversation_] { talk->End("closed"); });
}

}  // namespace engine
