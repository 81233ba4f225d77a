#include "server/web_server.h"

#include <boost/asio/ssl.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/thread_pool.hpp>
#include <boost/asio/write.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>

#include <array>
#include <filesystem>
#include <mutex>

#include "engine/core/log.h"
#include "engine/device/files.h"
#include "engine/device/http.h"
#include "engine/device/web_address.h"
#include "server/crowd.h"
#include "server/door.h"
#include "server/web.h"

namespace game::server {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
using asio::ip::tcp;
using std::chrono::milliseconds;
using std::chrono::seconds;

namespace {

constexpr size_t kLongestBody = 1024 * 1024, kLongestHead = 64 * 1024, kPiece = 64 * 1024;
constexpr seconds kToAsk{15};      // for the whole request
constexpr seconds kToListen{120};  // for each piece of the reply, of which the system takes some at once
constexpr seconds kToPart{2};

// Another file has another tag, so that nobody goes on with the rest of a different one.
std::string TagOf(const std::string& path) {
  std::error_code none;
  auto changed = std::filesystem::last_write_time(path, none).time_since_epoch().count();
  return '"' + std::to_string(changed) + '-' + std::to_string(engine::FileSize(path).value_or(0)) + '"';
}

// Where the rest begins that was asked for ("bytes=700-"), if it is still the same file; 0 for all of it.
uint64_t RestFrom(const WebAsk& ask, const std::string& tag) {
  constexpr std::string_view kFrom = "bytes=";
  const std::string range = ask.Header("range"), only_of = ask.Header("if-range");
  const bool is_rest = range.starts_with(kFrom) && range.find('-') == range.size() - 1;
  return is_rest && (only_of.empty() || only_of == tag) ? std::strtoull(range.c_str() + kFrom.size(), nullptr, 10) : 0;
}

void ReadValues(std::string_view form, std::map<std::string, std::string>& into) {   // "a=1&b=2"
  while (!form.empty()) {
    const std::string_view piece = form.substr(0, form.find('&'));
    form.remove_prefix(std::min(piece.size() + 1, form.size()));
    const size_t equals = std::min(piece.find('='), piece.size()), value = std::min(equals + 1, piece.size());
    if (equals) into[engine::Unescape(piece.substr(0, equals))] = engine::Unescape(piece.substr(value));
  }
}

}  // namespace

// ---- everybody who has come. All of it belongs to its thread, but for the manner and those who look for answers.

class WebServer::Hall {
 public:
  class Visitor;
  Hall(State& state, int port, const std::optional<Proof>& proof)
      : state(state), door_(io, port, [this](int socket) { Welcome(tcp::socket(io, tcp::v4(), socket)); }) {
    if (proof) {
      tls.emplace(asio::ssl::context::tls_server);
      tls->use_certificate_chain_file(proof->certificate);
      tls->use_private_key_file(proof->key, asio::ssl::context::pem);
    }
  }
  ~Hall() {   // they may still be looking
    io.stop();
    for (asio::thread_pool* some : {&for_most, &for_sign_ins}) some->stop(), some->join();
  }
  int port() const { return door_.port(); }
  void Behave(Manner manner) {
    std::lock_guard lock(mutex_);
    manner_ = std::move(manner);
  }
  Manner MannerFor(const std::string& path) {
    std::lock_guard lock(mutex_);
    return (tls ? path.ends_with(manner_.only) : path.starts_with(manner_.only)) ? manner_ : Manner();
  }
  // Browsers tell from whose page a form comes. Other programs, which no page can use, tell nothing.
  bool IsOurs(std::string_view origin) const {
    return std::ranges::any_of(std::array{"127.0.0.1", "localhost"}, [&](const char* name) {
      const std::string own = (tls ? "https://" : "http://") + std::string(name) + ":" + std::to_string(port());
      return engine::SiteOf(own) == engine::SiteOf(origin);
    });
  }

  State& state;
  Crowd crowd;
  std::optional<asio::ssl::context> tls;
  asio::io_context io;
  asio::thread_pool for_most{4}, for_sign_ins{4};   // so that nobody waits for somebody else's password

 private:
  void Welcome(tcp::socket socket);
  Door door_;
  std::mutex mutex_;
  Manner manner_;
};

class WebServer::Hall::Visitor : public std::enable_shared_from_this<Visitor> {
  // Goes on with `next`; whoever has left is forgotten.
  template <class... Brought> auto Then(void (Visitor::*next)(Brought...)) {
    return [self = this->shared_from_this(), next](beast::error_code fault, Brought... brought) {
      if (!fault) (self.get()->*next)(brought...);
    };
  }
  template <class F> void On(const F& speak) { tls_ ? speak(*tls_) : speak(line_); }

 public:
  Visitor(Hall& hall, tcp::socket socket) : hall_(hall), line_(std::move(socket)), pause_(hall.io) {
    if (hall.tls) tls_.emplace(line_, *hall.tls);
    number_ = hall.crowd.Enter([this] { line_.close(); });
  }
  ~Visitor() { hall_.crowd.Left(number_); }
  void Greet() {
    line_.expires_after(kToAsk);
    tls_ ? tls_->async_handshake(asio::ssl::stream_base::server, Then(&Visitor::Listen)) : Listen();
  }

 private:
  void Listen();
  void OnHead(size_t);
  int WhyNot() const;
  void HearBody(size_t);
  void OnAsked(size_t);
  void Answer();
  void Refuse(int status);
  void Reply();
  void Say() {
    line_.expires_after(kToListen);
    On([this](auto& line) { asio::async_write(line, asio::buffer(saying_), Then(&Visitor::OnSaid)); });
  }
  void OnSaid(size_t);
  void SayMore() { Say(); }
  void Part();
  void HearOut();
  void IgnoreMore(size_t heard);

  Hall& hall_;
  beast::tcp_stream line_;
  std::optional<asio::ssl::stream<beast::tcp_stream&>> tls_;
  asio::steady_timer pause_;
  int number_ = 0;
  Manner manner_;

  beast::flat_buffer buffer_;
  http::request_parser<http::string_body> heard_;
  WebAsk ask_;
  WebReply reply_;
  std::string saying_;
  uint64_t next_ = 0, end_ = 0;   // of the file: what is still to be sent
  size_t ignored_ = 0;
};

void WebServer::Hall::Welcome(tcp::socket socket) { std::make_shared<Visitor>(*this, std::move(socket))->Greet(); }

// ---- the question

void WebServer::Hall::Visitor::Listen() {
  heard_.header_limit(kLongestHead);
  heard_.body_limit(UINT64_MAX);   // WhyNot knows a better one
  On([this](auto& line) { http::async_read_header(line, buffer_, heard_, Then(&Visitor::OnHead)); });
}
void WebServer::Hall::Visitor::OnHead(size_t) {
  const auto text = [](beast::string_view view) { return std::string(view.data(), view.size()); };
  const std::string target = text(heard_.get().target());
  const size_t query = std::min(target.find('?'), target.size());
  ask_ = {.method = text(heard_.get().method_string()), .path = engine::Unescape(target.substr(0, query), false)};
  ask_.is_secure = tls_.has_value();
  ReadValues(std::string_view(target).substr(std::min(query + 1, target.size())), ask_.values);
  for (auto& field : heard_.get()) {
    std::string name = text(field.name_string());
    for (char& c : name) if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    ask_.headers.emplace(std::move(name), text(field.value()));
  }
  if (const int refusal = WhyNot()) return Refuse(refusal);
  hall_.crowd.Grow(number_, heard_.content_length().value_or(0));
  if (ask_.Header("expect").empty()) return HearBody(0);
  saying_ = "HTTP/1.1 100 Continue\r\n\r\n";
  On([this](auto& line) { asio::async_write(line, asio::buffer(saying_), Then(&Visitor::HearBody)); });
}
// The status of a request that isn't heard to its end; 0 for all others.
int WebServer::Hall::Visitor::WhyNot() const {
  const bool is_post = ask_.method == "POST";
  if (!is_post && ask_.method != "GET" && ask_.method != "HEAD") return 405;
  if (heard_.chunked()) return 411;   // it might never end
  if (heard_.content_length().value_or(0) > kLongestBody) return 413;
  return is_post && ask_.headers.contains("origin") && !hall_.IsOurs(ask_.Header("origin")) ? 403 : 0;
}
void WebServer::Hall::Visitor::HearBody(size_t) {
  On([this](auto& line) { http::async_read(line, buffer_, heard_, Then(&Visitor::OnAsked)); });
}

void WebServer::Hall::Visitor::OnAsked(size_t) {
  line_.expires_never();
  ask_.body = std::move(heard_.get().body());
  if (ask_.Header("content-type").starts_with("application/x-www-form-urlencoded"))
    ReadValues(ask_.body, ask_.values);   // the form's count, also where the address has others
  manner_ = hall_.MannerFor(ask_.path);
  ask_.refuse = manner_.refuse;
  pause_.expires_after(manner_.silent ? std::chrono::hours(24) : milliseconds(manner_.delay_ms));
  pause_.async_wait(Then(&Visitor::Answer));
}

// ---- the answer

void WebServer::Hall::Visitor::Answer() {
  if (manner_.rubbish) reply_.body = "<h1>What you see here isn't what you asked for.</h1>";
  if (manner_.fail) reply_.status = manner_.fail;
  if (manner_.rubbish || manner_.fail) return Reply();
  const bool is_sign_in = ask_.method == "POST" && !ask_.path.starts_with("/api/");
  asio::post(is_sign_in ? hall_.for_sign_ins : hall_.for_most, [self = shared_from_this()]() mutable {
    auto& io = self->hall_.io;
    self->reply_ = AnswerWeb(self->hall_.state, self->ask_);
    asio::post(io, [self = std::move(self)] { self->Reply(); });   // the last one to know him is the hall's thread
  });
}
void WebServer::Hall::Visitor::Refuse(int status) {
  reply_ = WebReply::Missing(status);
  Reply();
}

void WebServer::Hall::Visitor::Reply() {
  std::string more;
  uint64_t length = reply_.body.size();
  if (!reply_.file.empty()) {
    const std::string tag = TagOf(reply_.file);
    const uint64_t size = engine::FileSize(reply_.file).value_or(0), from = RestFrom(ask_, tag);
    const std::string part = from < size ? std::to_string(from) + "-" + std::to_string(size - 1) : "*";
    more = "ETag: " + tag + "\r\n";
    if (from) more += "Content-Range: bytes " + part + "/" + std::to_string(size) + "\r\n";
    if (from) reply_.status = from < size ? 206 : 416;
    next_ = std::min(from, size), end_ = size;
    length = end_ - next_;
  }
  if (!reply_.location.empty()) more += "Location: " + engine::EscapeUrl(reply_.location) + "\r\n";
  if (!reply_.is_logged) engine::LogInfo(ask_.method + " " + OneLine(ask_.path) + " " + std::to_string(reply_.status));
  saying_ = "HTTP/1.1 " + std::to_string(reply_.status) + " " +
            http::obsolete_reason(http::int_to_status(reply_.status)).to_string() + "\r\nConnection: close\r\nContent-Type: " +
            reply_.type + "\r\nContent-Length: " + std::to_string(manner_.loses_replies ? 1 : length) + "\r\n" + more + "\r\n";
  if (manner_.loses_replies || ask_.method == "HEAD") next_ = end_;
  else saying_ += reply_.body;
  Say();
}

void WebServer::Hall::Visitor::OnSaid(size_t) {
  if (next_ >= end_) return Part();
  const size_t piece = manner_.bytes_per_second ? std::max(1, manner_.bytes_per_second / 20) : kPiece;
  auto bytes = engine::ReadPart(reply_.file, next_, std::min(end_ - next_, piece));
  if (!bytes || bytes->empty()) return;   // it is gone
  next_ += bytes->size();
  saying_ = std::move(*bytes);
  if (!manner_.bytes_per_second) return Say();
  pause_.expires_after(milliseconds(50));
  pause_.async_wait(Then(&Visitor::SayMore));
}

// Whoever is still speaking wouldn't hear the end if the line were cut at once.
void WebServer::Hall::Visitor::Part() {
  line_.expires_after(kToPart);
  if (!tls_) return HearOut();
  tls_->async_shutdown([self = shared_from_this()](beast::error_code) { self->HearOut(); });
}
void WebServer::Hall::Visitor::HearOut() {
  beast::error_code none;
  line_.socket().shutdown(tcp::socket::shutdown_send, none);
  IgnoreMore(0);
}
void WebServer::Hall::Visitor::IgnoreMore(size_t heard) {
  ignored_ += heard;
  saying_.resize(kPiece);
  if (ignored_ < kLongestBody) line_.async_read_some(asio::buffer(saying_), Then(&Visitor::IgnoreMore));
}

// ---- from outside

WebServer::WebServer(State& state, int port, const std::optional<Proof>& proof) try
    : hall_(std::make_unique<Hall>(state, port, proof)), thread_([this] { hall_->io.run(); }) {
} catch (const boost::system::system_error& e) {
  throw std::runtime_error("port " + std::to_string(port) + ": " + e.what());
}
WebServer::~WebServer() {
  hall_->io.stop();
  thread_.join();
}
int WebServer::port() const { return hall_->port(); }
void WebServer::Behave(Manner manner) { hall_->Behave(std::move(manner)); }

}  // namespace game::server
