// What a requester adds to a call: its envelope, the way through a background thread and back, and the club's new
// record. All calls reach the same server in this process and open a connection of their own, but for the last.
#include <benchmark/benchmark.h>
#include <grpcpp/grpcpp.h>

#include <thread>

#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/device/files.h"
#include "game/net/network_define.h"
#include "game/net/network_manager.h"
#include "game/net/user_requesters.h"
#include "proto/user.grpc.pb.h"

namespace {

struct Server : user::UserService::Service {
  grpc::Status GetMyData(grpc::ServerContext*, const user::GetMyDataRequest*, user::GetMyDataResponse* reply) override {
    auto& club = *reply->mutable_common()->mutable_response_data()->mutable_common()->mutable_user();
    club.set_id(7);
    club.set_club_name("Long Scarf");
    return grpc::Status::OK;
  }
  Server() {
    grpc::ServerBuilder builder;
    builder.AddListeningPort("127.0.0.1:0", grpc::InsecureServerCredentials(), &port);
    builder.RegisterService(this);
    server = builder.BuildAndStart();
  }
  int port = 0;
  std::unique_ptr<grpc::Server> server;
};

std::shared_ptr<grpc::Channel> Open(int port) {
  grpc::ChannelArguments arguments;
  arguments.SetInt(GRPC_ARG_USE_LOCAL_SUBCHANNEL_POOL, 1);
  return grpc::CreateCustomChannel("127.0.0.1:" + std::to_string(port), grpc::InsecureChannelCredentials(), arguments);
}
bool CallBare(const std::shared_ptr<grpc::Channel>& channel) {
  grpc::ClientContext context;
  user::GetMyDataResponse reply;
  return user::UserService::NewStub(channel)->GetMyData(&context, {}, &reply).ok();
}

void RequesterCall(benchmark::State& state) {
  Server server;
  const engine::TemporaryFolder folder;
  engine::PrintFrom(engine::LogLevel::Error);
  game::Network::NetworkDefine::Setup();
  game::NetworkManager::Instance().mApiURL = "localhost:" + std::to_string(server.port);
  for (auto _ : state) {
    auto call = std::make_shared<game::GetUserApiRequester>();
    for (auto end = game::Ask(call); end.running(); std::this_thread::yield()) engine::World::Frame(0);
    if (!call->mIsSuccess) return state.SkipWithError("the call failed");
  }
}
void BareCall(benchmark::State& state) {
  Server server;
  for (auto _ : state)
    if (!CallBare(Open(server.port))) return state.SkipWithError("the call failed");
}
void BareCallOnAnOpenConnection(benchmark::State& state) {
  Server server;
  auto channel = Open(server.port);
  for (auto _ : state)
    if (!CallBare(channel)) return state.SkipWithError("the call failed");
}
BENCHMARK(RequesterCall)->UseRealTime();
BENCHMARK(BareCall)->UseRealTime();
BENCHMARK(BareCallOnAnOpenConnection)->UseRealTime();

}  // namespace
