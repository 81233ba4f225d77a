#include "game/net/rpc.h"

#include <chrono>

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

static std::shared_ptr<grpc::Channel> OpenChannel(const std::string& host, const std::string& authorities) {
  const std::string name(NameOf(host));
  const std::string port =
      name == host ? ":" + std::to_string(Network::NetworkDefine::GRPC_PORT) : host.substr(name.size());
  const std::string target = (name == "localhost" ? "127.0.0.1" : name) + port;   // this machine needs no look-up
  grpc::ChannelArguments arguments;
  arguments.SetInt(GRPC_ARG_ENABLE_RETRIES, 0);              // a call may spend something: it is sent once
  arguments.SetInt(GRPC_ARG_USE_LOCAL_SUBCHANNEL_POOL, 1);   // nor does it wait because another one found nobody
  return grpc::CreateCustomChannel(target, CredentialsFor(host, authorities), arguments);
}

RpcCall::RpcCall(std::string host, std::string method, std::string authorities, int timeout_ms)
    : host_(std::move(host)), method_(std::move(method)), authorities_(std::move(authorities)),
      context_(std::make_shared<grpc::ClientContext>()) {
  context_->set_deadline(std::chrono::system_clock::now() + std::chrono::milliseconds(timeout_ms));
}

RpcStatus RpcCall::Run(const google::protobuf::Message& request, google::protobuf::Message& reply) {
  using google::protobuf::MessageLite;
  auto channel = OpenChannel(host_, authorities_);
  // This is what the generated stubs call. Here, once for all messages, it keeps gRPC's headers out of everything else.
  const grpc::internal::RpcMethod method(method_.c_str(), grpc::internal::RpcMethod::NORMAL_RPC);
  grpc::Status status = grpc::internal::BlockingUnaryCall<MessageLite, MessageLite>(channel.get(), method,
                                                                                    context_.get(), request, &reply);
  return {status.error_code(), status.error_message()};
}

void RpcCall::Cancel() { context_->TryCancel(); }

}  // namespace game
