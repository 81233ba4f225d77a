#include "server/web_server.h"

#include <httplib.h>

#include "engine/core/log.h"
#include "engine/device/files.h"
#include "server/web.h"

namespace game::server {
namespace {

constexpr size_t kPiece = 64 * 1024;

WebAsk Read(const httplib::Request& from) {
  WebAsk ask{.method = from.method, .path = from.path, .body = from.body};
  for (auto& [name, value] : from.params) ask.values[name] = value;   // the form's come last, and count
  for (auto& [name, value] : from.headers) {
    std::string small = name;
    for (char& c : small) if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    ask.headers.emplace(small, value);
  }
  return ask;
}

// Another file has another tag, so that nobody goes on with the rest of a different one.
std::string TagOf(const std::string& path) {
  auto changed = std::filesystem::last_write_time(path).time_since_epoch().count();
  return '"' + std::to_string(changed) + '-' + std::to_string(engine::FileSize(path).value_or(0)) + '"';
}

// Where the rest begins that was asked for, if it is still the same file; 0 for all of it.
uint64_t RestFrom(const httplib::Request& ask, const std::string& tag) {
  bool same = !ask.has_header("If-Range") || ask.get_header_value("If-Range") == tag;
  if (!same || ask.ranges.size() != 1 || ask.ranges[0].second != -1) return 0;
  return std::max<int64_t>(ask.ranges[0].first, 0);
}

}  // namespace

// Another line of the log tells of this thread's present reply.
static thread_local bool is_told = false;

static std::unique_ptr<httplib::Server> Make(const std::optional<WebServer::Proof>& proof) {
  if (!proof) return std::make_unique<httplib::Server>();
  auto server = std::make_unique<httplib::SSLServer>(proof->certificate.c_str(), proof->key.c_str());
  if (!server->is_valid()) throw std::runtime_error("no certificate in " + proof->certificate);
  return server;
}

WebServer::WebServer(State& state, int port, const std::optional<Proof>& proof)
    : state_(state), http_(Make(proof)), is_secure_(proof.has_value()) {
  auto answer = [this](const httplib::Request& ask, httplib::Response& reply) {
    Answer(const_cast<httplib::Request&>(ask), reply);   // the library's own object, which isn't const
  };
  http_->Get(".*", answer);
  http_->Post(".*", answer);
  http_->set_logger([](const httplib::Request& ask, const httplib::Response& reply) {   // also what was never read
    if (std::exchange(is_told, false)) return;
    engine::LogInfo(ask.method + " " + OneLine(ask.path) + " " + std::to_string(reply.status));
  });
  http_->set_payload_max_length(1024 * 1024);
  http_->set_keep_alive_max_count(1);   // no connection is left that the end would have to wait for
  http_->set_keep_alive_timeout(1);
  http_->set_socket_options([this](int socket) {
    int yes = 1;   // another server's port can't be shared, but one that has just closed can be taken again
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    listener_ = socket;
  });
  port_ = port ? (http_->bind_to_port("127.0.0.1", port) ? port : 0) : http_->bind_to_any_port("127.0.0.1");
  if (port_ <= 0) throw std::runtime_error("port " + std::to_string(port) + " is taken");
  constexpr int kWaiting = 1024;   // a first start asks for hundreds of files at once, and the library holds five of them
  listen(listener_, kWaiting);
  thread_ = std::thread([this] { http_->listen_after_bind(); });
  while (!http_->is_running()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
}

WebServer::~WebServer() {
  ending_ = true;
  http_->stop();
  thread_.join();
}

void WebServer::Behave(Manner manner) {
  std::lock_guard lock(mutex_);
  manner_ = std::move(manner);
}
Manner WebServer::MannerFor(const std::string& path) {
  std::lock_guard lock(mutex_);
  const bool is_meant = is_secure_ ? path.ends_with(manner_.only) : path.starts_with(manner_.only);
  return is_meant ? manner_ : Manner();
}

void WebServer::Wait(int ms) const {
  auto end = std::chrono::steady_clock::now() + std::chrono::milliseconds(ms);
  while (!ending_ && std::chrono::steady_clock::now() < end) std::this_thread::sleep_for(std::chrono::milliseconds(5));
}

bool WebServer::Misbehave(const Manner& manner, httplib::Response& reply) {
  if (manner.silent) Wait(24 * 3600 * 1000);
  Wait(manner.delay_ms);
  if (manner.rubbish) reply.set_content("<h1>What you see here isn't what you asked for.</h1>", "text/html");
  if (manner.fail) reply.status = manner.fail;
  return manner.silent || manner.rubbish || manner.fail;
}

void WebServer::Answer(httplib::Request& ask, httplib::Response& reply) {
  Manner manner = MannerFor(ask.path);
  if (!Misbehave(manner, reply)) {
    WebAsk what = Read(ask);
    what.is_secure = is_secure_;
    what.refuse = manner.refuse;
    WebReply answer = AnswerWeb(state_, std::move(what));
    reply.status = answer.status;
    is_told = answer.is_logged;
    if (manner.loses_replies)   // the line breaks after the headers
      return reply.set_content_provider(1, answer.type, [](size_t, size_t, httplib::DataSink&) { return false; });
    if (!answer.location.empty()) reply.set_header("Location", answer.location);
    if (answer.file.empty()) reply.set_content(answer.body, answer.type);
    else SendFile(answer, ask, reply, manner.bytes_per_second);
  }
}

void WebServer::SendFile(const WebReply& answer, httplib::Request& ask, httplib::Response& reply, int speed) {
  const std::string path = answer.file, tag = TagOf(path);
  uint64_t size = engine::FileSize(path).value_or(0), from = RestFrom(ask, tag);
  ask.ranges.clear();   // the library would cut what is already cut
  reply.set_header("ETag", tag);
  if (from >= size && from) {
    reply.status = 416;
    return reply.set_header("Content-Range", "bytes */" + std::to_string(size));
  }
  if (from) {
    reply.status = 206;
    auto range = std::to_string(from) + "-" + std::to_string(size - 1) + "/" + std::to_string(size);
    reply.set_header("Content-Range", "bytes " + range);
  }
  if (!size) return;
  size_t piece = speed ? std::max(1, speed / 20) : kPiece;
  reply.set_content_provider(size - from, answer.type, [=, this](size_t at, size_t left, httplib::DataSink& to) {
    auto bytes = engine::ReadPart(path, from + at, std::min(left, piece));
    if (!bytes || ending_) return false;
    if (speed) Wait(50);
    return to.write(bytes->data(), bytes->size());
  });
}

}  // namespace game::server
