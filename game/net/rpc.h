#pragma once
// One call to the game server, from its connection to its end. Its time runs from the moment it is made.
#include <atomic>
#include <memory>
#include <string>
#include <string_view>

namespace google::protobuf { class Message; }
namespace grpc { class ClientContext; }

namespace game {

struct RpcStatus {
  int code = 0;         // as gRPC numbers them: 0 delivered, 4 too late, 14 nobody there, ...
  std::string detail;   // the server's own words, when it refused the call
};

class RpcCall {
 public:
  // A host is "name" or "name:port". It must show a certificate of its name from one of `authorities` (a PEM file;
  // empty: of those that the phone trusts), unless it gets plain text.
  RpcCall(std::string host, std::string method, std::string authorities, int timeout_ms);
  ~RpcCall() { --under_way_; }
  RpcCall(const RpcCall&) = delete;

  // Sends and waits. For a background thread; once.
  RpcStatus Run(const google::protobuf::Message& request, google::protobuf::Message& reply);
  void Cancel();   // from any thread, at any time
  static bool GetsPlainText(std::string_view host);   // "localhost" alone
  static int UnderWay() { return under_way_; }        // all calls whose end nobody has heard of yet

 private:
  static inline std::atomic<int> under_way_ = 0;
  std::string host_, method_, authorities_;
  std::shared_ptr<grpc::ClientContext> context_;
};

}  // namespace game
