#pragma once
// A small HTTP server on loopback that answers as a test tells it, also over TLS and also badly.
#include <atomic>
#include <functional>
#include <list>
#include <map>
#include <mutex>
#include <string>
#include <thread>

#include "tests/support/certificates.h"

namespace testing_device {

struct Ask {
  std::string method, path, body;
  std::map<std::string, std::string> headers;   // names in small letters
};
struct Answer {
  int status = 200;
  std::map<std::string, std::string> headers;   // Content-Length comes by itself
  std::string body;
  size_t cut_after = std::string::npos;     // closes the connection after so many bytes of the body
  size_t stall_after = std::string::npos;   // or says no more from there on
};

using testing_support::AuthorityAsPem;
using testing_support::Identity;

class HttpServer {
 public:
  using Handler = std::function<Answer(const Ask&)>;   // called by many threads at once
  explicit HttpServer(Handler handler);
  HttpServer(Handler handler, const Identity& identity);
  ~HttpServer();
  std::string url(const std::string& path = "/") const;   // "http://localhost:41234/"
  int connections() const { return connections_; }

 private:
  void Listen();
  void Accept();
  void Serve(int socket);
  Handler handler_;
  void* tls_ = nullptr;
  int socket_ = -1, port_ = 0;
  std::atomic<int> connections_ = 0;
  std::atomic<bool> stop_ = false;
  std::mutex mutex_;
  std::list<std::thread> threads_;
  std::list<int> open_;
};

}  // namespace testing_device
