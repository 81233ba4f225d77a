#include "tests/support/http_server.h"

#include <arpa/inet.h>
#include <openssl/ssl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <memory>
#include <stdexcept>

namespace testing_device {
namespace {

struct Free {
  void operator()(SSL* connection) const { SSL_free(connection); }
};

// A connection, plain or not.
struct Line {
  int socket;
  std::unique_ptr<SSL, Free> tls;
  int Read(char* into, int most) { return tls ? SSL_read(tls.get(), into, most) : int(recv(socket, into, most, 0)); }
  bool Write(std::string_view bytes) {
    while (!bytes.empty()) {
      const auto sent = tls ? SSL_write(tls.get(), bytes.data(), int(bytes.size()))
                            : send(socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
      if (sent <= 0) return false;
      bytes.remove_prefix(sent);
    }
    return true;
  }
};

bool ReadAsk(Line& line, Ask& ask) {
  std::string text;
  size_t end;
  char bytes[4096];
  while ((end = text.find("\r\n\r\n")) == std::string::npos) {
    const int count = line.Read(bytes, sizeof bytes);
    if (count <= 0) return false;
    text.append(bytes, count);
  }
  const size_t blank = text.find(' ');
  ask.method = text.substr(0, blank);
  ask.path = text.substr(blank + 1, text.find(' ', blank + 1) - blank - 1);
  for (size_t at = text.find("\r\n") + 2; at < end;) {
    const size_t colon = text.find(':', at), next = text.find("\r\n", at);
    std::string name = text.substr(at, colon - at);
    std::transform(name.begin(), name.end(), name.begin(), [](unsigned char c) { return std::tolower(c); });
    ask.headers[name] = text.substr(colon + 2, next - colon - 2);
    at = next + 2;
  }
  ask.body = text.substr(end + 4);
  const size_t length = ask.headers.count("content-length") ? std::stoul(ask.headers["content-length"]) : 0;
  while (ask.body.size() < length) {
    const int count = line.Read(bytes, sizeof bytes);
    if (count <= 0) return false;
    ask.body.append(bytes, count);
  }
  return true;
}

}  // namespace

HttpServer::HttpServer(Handler handler) : handler_(std::move(handler)) { Listen(); }
HttpServer::HttpServer(Handler handler, const Identity& identity) : handler_(std::move(handler)) {
  SSL_CTX* context = SSL_CTX_new(TLS_server_method());
  testing_support::Prove(context, identity);
  tls_ = context;
  Listen();
}
HttpServer::~HttpServer() {
  stop_ = true;
  shutdown(socket_, SHUT_RDWR);
  {
    std::lock_guard lock(mutex_);
    for (int socket : open_) shutdown(socket, SHUT_RDWR);
  }
  threads_.front().join();   // the one that accepts: none is added after it
  for (auto& thread : threads_) if (thread.joinable()) thread.join();
  close(socket_);
  SSL_CTX_free(static_cast<SSL_CTX*>(tls_));
}
std::string HttpServer::url(const std::string& path) const {
  return std::string(tls_ ? "https" : "http") + "://localhost:" + std::to_string(port_) + path;
}

void HttpServer::Listen() {
  socket_ = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  socklen_t size = sizeof address;
  if (bind(socket_, reinterpret_cast<sockaddr*>(&address), size) || listen(socket_, 128))
    throw std::runtime_error("no port");
  getsockname(socket_, reinterpret_cast<sockaddr*>(&address), &size);
  port_ = ntohs(address.sin_port);
  std::signal(SIGPIPE, SIG_IGN);   // a client may hang up while we speak
  threads_.emplace_back([this] { Accept(); });
}
void HttpServer::Accept() {
  while (!stop_) {
    const int socket = accept4(socket_, nullptr, nullptr, SOCK_CLOEXEC);
    if (socket < 0) continue;
    std::lock_guard lock(mutex_);
    if (stop_) {
      close(socket);
      return;
    }
    ++connections_;
    open_.push_back(socket);
    threads_.emplace_back([this, socket] { Serve(socket); });
  }
}
void HttpServer::Serve(int socket) {
  Line line{socket, {}};
  if (tls_) {
    line.tls.reset(SSL_new(static_cast<SSL_CTX*>(tls_)));
    SSL_set_fd(line.tls.get(), socket);
  }
  Ask ask;
  if ((!tls_ || SSL_accept(line.tls.get()) == 1) && ReadAsk(line, ask)) {
    Answer answer = handler_(ask);
    std::string head = "HTTP/1.1 " + std::to_string(answer.status) + " x\r\nConnection: close\r\nContent-Length: " +
                       std::to_string(answer.body.size()) + "\r\n";
    for (auto& [name, value] : answer.headers) head += name + ": " + value + "\r\n";
    line.Write(head + "\r\n");
    if (ask.method != "HEAD")
      line.Write(std::string_view(answer.body).substr(0, std::min(answer.cut_after, answer.stall_after)));
    char rest;
    if (answer.stall_after != std::string::npos) line.Read(&rest, 1);   // until the client gives up
    if (tls_) SSL_shutdown(line.tls.get());
  }
  std::lock_guard lock(mutex_);
  open_.remove(socket);
  close(socket);
}

}  // namespace testing_device
