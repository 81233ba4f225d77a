#include "tests/engine/device/http_server.h"

#include <arpa/inet.h>
#include <openssl/pem.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <memory>
#include <stdexcept>

namespace testing_device {
namespace {

struct Free {
  void operator()(EVP_PKEY* key) const { EVP_PKEY_free(key); }
  void operator()(X509* certificate) const { X509_free(certificate); }
  void operator()(SSL* connection) const { SSL_free(connection); }
  void operator()(BIO* text) const { BIO_free(text); }
};
using Key = std::unique_ptr<EVP_PKEY, Free>;
using Certificate = std::unique_ptr<X509, Free>;

void AddExtension(X509* to, X509* issuer, int kind, const std::string& value) {
  X509V3_CTX context;
  X509V3_set_ctx(&context, issuer, to, nullptr, nullptr, 0);
  X509_EXTENSION* extension = X509V3_EXT_conf_nid(nullptr, &context, kind, value.c_str());
  X509_add_ext(to, extension, -1);
  X509_EXTENSION_free(extension);
}
Certificate Sign(const std::string& name, EVP_PKEY* key, X509* issuer, EVP_PKEY* issuer_key, int valid_days) {
  static std::atomic<long> serial = 1;
  Certificate made(X509_new());
  X509_set_version(made.get(), 2);
  ASN1_INTEGER_set(X509_get_serialNumber(made.get()), serial++);
  X509_gmtime_adj(X509_getm_notBefore(made.get()), -10L * 86'400);
  X509_gmtime_adj(X509_getm_notAfter(made.get()), valid_days * 86'400L);
  X509_set_pubkey(made.get(), key);
  X509_NAME_add_entry_by_txt(X509_get_subject_name(made.get()), "CN", MBSTRING_UTF8,
                             reinterpret_cast<const unsigned char*>(name.c_str()), -1, -1, 0);
  X509_set_issuer_name(made.get(), X509_get_subject_name(issuer ? issuer : made.get()));
  if (issuer) AddExtension(made.get(), issuer, NID_subject_alt_name, "DNS:" + name);
  else AddExtension(made.get(), made.get(), NID_basic_constraints, "critical,CA:TRUE");
  X509_sign(made.get(), issuer_key, EVP_sha256());
  return made;
}

struct Authority {
  Key key{EVP_EC_gen("P-256")};
  Certificate certificate;
  explicit Authority(const std::string& name) { certificate = Sign(name, key.get(), nullptr, key.get(), 30); }
};
Authority& AuthorityOf(const std::string& name) {
  static std::map<std::string, std::unique_ptr<Authority>> known;
  auto& authority = known[name];
  if (!authority) authority = std::make_unique<Authority>(name);
  return *authority;
}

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

std::string AuthorityAsPem(const std::string& authority) {
  std::unique_ptr<BIO, Free> text(BIO_new(BIO_s_mem()));
  PEM_write_bio_X509(text.get(), AuthorityOf(authority).certificate.get());
  char* bytes = nullptr;
  const long count = BIO_get_mem_data(text.get(), &bytes);
  return std::string(bytes, count);
}

HttpServer::HttpServer(Handler handler) : handler_(std::move(handler)) { Listen(); }
HttpServer::HttpServer(Handler handler, const Identity& identity) : handler_(std::move(handler)) {
  Authority& authority = AuthorityOf(identity.authority);
  Key key(EVP_EC_gen("P-256"));
  auto certificate =
      Sign(identity.host, key.get(), authority.certificate.get(), authority.key.get(), identity.valid_days);
  SSL_CTX* context = SSL_CTX_new(TLS_server_method());
  SSL_CTX_use_certificate(context, certificate.get());
  SSL_CTX_use_PrivateKey(context, key.get());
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
