#include "game/net/rpc.h"

#include <chrono>
#include <map>
#include <mutex>
#include <thread>

#include <google/protobuf/message.h>
#include <grpcpp/grpcpp.h>
#include <grpcpp/impl/client_unary_call.h>
#include <grpcpp/impl/codegen/proto_utils.h>

#include "engine/device/files.h"
#include "game/net/network_define.h"

namespace game {

static std::string_view NameOf(std::string_view host) { return host.substr(0, host.find(':')); }
bool RpcCall::GetsPlainText(std::string_view host) { return NameOf(host) == "localhost"; }

static std::shared_ptr<grpc::ChannelCredentials> CredentialsFor(const std::string& host,
                                                                const std::string& authorities) {
  if (RpcCall::GetsPlainText(host)) return grpc::InsecureChannelCredentials();
  grpc::SslCredentialsOptions options;
  if (!authorities.empty()) {
    auto trusted = engine::ReadFile(authorities);
    if (!trusted || trusted->empty()) throw std::runtime_error("the trusted authorities can't be read");
    options.pem_root_certs = *trusted;
  }
  return grpc::SslCredentials(options);
}

using Channel = std::shared_ptr<grpc::Channel>;

static Channel OpenChannel(const std::string& host, const std::string& authorities) {
  const std::string name(NameOf(host));
  const std::string port =
      name == host ? ":" + std::to_string(Network::NetworkDefine::GRPC_PORT) : host.substr(name.size());
  const std::string target = (name == "localhost" ? "127.0.0.1" : name) + port;   // this machine needs no look-up
  grpc::ChannelArguments arguments;
  arguments.SetInt(GRPC_ARG_ENABLE_HTTP_PROXY, name != "localhost");
  arguments.SetInt(GRPC_ARG_USE_LOCAL_SUBCHANNEL_POOL, 1);   // a new one doesn't wait because another found nobody
  return grpc::CreateCustomChannel(target, CredentialsFor(host, authorities), arguments);
}

namespace {

using std::chrono::steady_clock;
constexpr std::chrono::seconds kLongestPause{30};

// gRPC hears nothing between calls. Where the server has started again meanwhile, the next one would be said into a line that
// has been closed, and fail; so somebody listens.
class Listener {
 public:
  void ListenTo(grpc::Channel& channel) {
    channel.NotifyOnStateChange(GRPC_CHANNEL_READY, std::chrono::system_clock::now() + kLongestPause, &news_, nullptr);
  }

 private:
  grpc::CompletionQueue news_;   // by which the channel itself has heard of it
  std::thread thread_{[this] {
    void* tag = nullptr;
    for (bool ok = false; news_.Next(&tag, &ok);) {}
  }};
};

// A connection stays open between calls, unless it failed the last one. After a pause it may be dead without anybody
// having noticed, so that a new one is opened.
class OpenChannels {
 public:
  Channel Take(const std::string& host, const std::string& authorities) {
    std::lock_guard lock(mutex_);
    Kept& kept = channels_[{host, authorities}];
    const auto now = steady_clock::now();
    const bool is_fresh = now - std::exchange(kept.used, now) < kLongestPause;
    const bool is_good =
        is_fresh && kept.channel && kept.channel->GetState(false) != GRPC_CHANNEL_TRANSIENT_FAILURE;
    if (!is_good) kept.channel = OpenChannel(host, authorities);
    return kept.channel;
  }
  void Keep(const Channel& channel) { listener_.ListenTo(*channel); }
  void Drop(const Channel& channel) {
    std::lock_guard lock(mutex_);
    std::erase_if(channels_, [&](auto& kept) { return kept.second.channel == channel; });
  }

 private:
  struct Kept {
    Channel channel;
    steady_clock::time_point used;
  };
  std::mutex mutex_;
  std::map<std::pair<std::string, std::string>, Kept> channels_;
  Listener listener_;
};

}  // namespace
static OpenChannels& Channels() {
  static OpenChannels& channels = *new OpenChannels;   // the last call may outlive the main function
  return channels;
}

RpcCall::RpcCall(std::string host, std::string method, std::string authorities, int timeout_ms)
    : host_(std::move(host)), method_(std::move(method)), authorities_(std::move(authorities)),
      context_(std::make_shared<grpc::ClientContext>()) {
  ++under_way_;
  context_->set_deadline(std::chrono::system_clock::now() + std::chrono::milliseconds(timeout_ms));
}

RpcStatus RpcCall::Run(const google::protobuf::Message& request, google::protobuf::Message& reply) {
  using google::protobuf::MessageLite;
  const Channel channel = Channels().Take(host_, authorities_);
  // This is what the generated stubs call. Here, once for all messages, it keeps gRPC's headers out of everything else.
  const grpc::internal::RpcMethod method(method_.c_str(), grpc::internal::RpcMethod::NORMAL_RPC);
  grpc::Status status = grpc::internal::BlockingUnaryCall<MessageLite, MessageLite>(channel.get(), method,
                                                                                    context_.get(), request, &reply);
  const bool is_line_dead = status.error_code() == grpc::DEADLINE_EXCEEDED || status.error_code() == grpc::UNAVAILABLE;
  is_line_dead ? Channels().Drop(channel) : Channels().Keep(channel);
  return {status.error_code(), status.error_message()};
}

void RpcCall::Cancel() { context_->TryCancel(); }

}  // namespace game
