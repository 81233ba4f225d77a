#include "server/rpc_server.h"

#include <boost/asio/io_context.hpp>
#include <grpcpp/alarm.h>
#include <grpcpp/generic/async_generic_service.h>
#include <grpcpp/grpcpp.h>
#include <unistd.h>

#include <optional>
#include <thread>

#include "engine/core/log.h"
#include "server/door.h"
#include "server/schema_calls.h"

namespace game::server {
namespace {

using std::chrono::steady_clock;

std::string Bytes(const grpc::ByteBuffer& buffer) {
  std::vector<grpc::Slice> slices;
  buffer.Dump(&slices);
  std::string bytes;
  for (auto& slice : slices) bytes.append(reinterpret_cast<const char*>(slice.begin()), slice.size());
  return bytes;
}

void LogCall(std::string_view path, const Answer& answer, steady_clock::time_point since) {
  static constexpr std::pair<int, const char*> kStatus[] = {{3, "UNREADABLE"}, {12, "UNIMPLEMENTED"}};
  std::string line = OneLine(path.substr(path.starts_with('/')));
  std::string result = "STATUS_" + std::to_string(answer.status);
  for (auto& [status, name] : kStatus) if (answer.status == status) result = name;
  line += " " + (answer.status ? result : ResultName(answer.result));
  if (!answer.why.empty()) line += " (" + answer.why + ")";
  auto took = std::chrono::duration_cast<std::chrono::microseconds>(steady_clock::now() - since).count();
  char time[32];
  snprintf(time, sizeof time, " %.1f ms", took / 1000.0);
  engine::LogInfo(line + time);
}

// One call, from its first byte to its last. Deletes itself.
class OneCall : public grpc::ServerGenericBidiReactor {
 public:
  OneCall(State& state, const Manner& manner, const std::atomic<int>& manners, std::string path)
      : state_(state), manner_(manner), manners_(manners), path_(std::move(path)) {
    StartRead(&request_);
  }

 private:
  void OnReadDone(bool ok) override {
    if (!ok) return Refuse(grpc::Status(grpc::StatusCode::INVALID_ARGUMENT, "no request"));
    if (manner_.silent) return;
    if (!manner_.delay_ms) return Reply();
    auto then = std::chrono::system_clock::now() + std::chrono::milliseconds(manner_.delay_ms);
    alarm_.Set(then, [this](bool in_time) { in_time ? Reply() : End(grpc::Status::CANCELLED); });
  }
  void OnCancel() override {
    is_left_ = true;
    if (manner_.silent) End(grpc::Status::CANCELLED);
    else if (manner_.delay_ms) alarm_.Cancel();
  }
  void OnDone() override { delete this; }

  void Reply() {
    if (manner_.fail) return Refuse(grpc::Status(static_cast<grpc::StatusCode>(manner_.fail), manner_.detail));
    Answer answer = manner_.refuse ? RefuseCall(state_, path_, *manner_.refuse)
                                   : AnswerCall(state_, path_, Bytes(request_));
    LogCall(path_, answer, since_);
    if (manner_.loses_replies) return End(grpc::Status(grpc::StatusCode::UNAVAILABLE, ""));
    if (answer.status) return End(grpc::Status(static_cast<grpc::StatusCode>(answer.status), ""));
    grpc::Slice slice(manner_.rubbish ? std::string(40, '\xff') : answer.reply);
    reply_ = grpc::ByteBuffer(&slice, 1);
    SendBy(steady_clock::now() + std::chrono::milliseconds(manner_.late_ms));
  }
  void SendBy(steady_clock::time_point latest) {
    if (is_left_) return End(grpc::Status::CANCELLED);
    if (manners_ != manner_number_ || steady_clock::now() >= latest) return Send();
    next_look_.emplace().Set(std::chrono::system_clock::now() + std::chrono::milliseconds(20), [this, latest](bool) { SendBy(latest); });
  }
  void Send() {
    if (!ended_.exchange(true)) StartWriteAndFinish(&reply_, grpc::WriteOptions(), grpc::Status::OK);
  }
  void Refuse(const grpc::Status& status) {
    LogCall(path_, {.status = status.error_code()}, since_);
    End(status);
  }
  void End(const grpc::Status& status) {
    if (!ended_.exchange(true)) Finish(status);
  }

  State& state_;
  const Manner manner_;
  const std::atomic<int>& manners_;             // how many there have been
  const int manner_number_ = manners_;
  const std::string path_;
  const steady_clock::time_point since_ = steady_clock::now();
  grpc::ByteBuffer request_, reply_;
  grpc::Alarm alarm_;
  std::optional<grpc::Alarm> next_look_;        // whether a late answer may go
  std::atomic<bool> is_left_ = false, ended_ = false;
};

}  // namespace

class RpcServer::Generic : public grpc::CallbackGenericService {
 public:
  explicit Generic(State& state) : state_(state) {}
  grpc::ServerGenericBidiReactor* CreateReactor(grpc::GenericCallbackServerContext* context) override {
    std::lock_guard lock(mutex_);
    bool concerned = context->method().ends_with(manner_.only);
    return new OneCall(state_, concerned ? manner_ : Manner(), manners_, context->method());
  }
  void Behave(Manner manner) {
    std::lock_guard lock(mutex_);
    manner_ = std::move(manner);
    ++manners_;
  }

 private:
  State& state_;
  std::mutex mutex_;
  Manner manner_;
  std::atomic<int> manners_ = 0;
};

// The library's own door would stay closed for good once the system has had no more places.
class RpcServer::Entrance {
 public:
  Entrance(grpc::ServerBuilder& builder, int port)
      : door_(io_, port, [this](int socket) { LetIn(socket); }),
        inside_(builder.experimental().AddExternalConnectionAcceptor(FromSocket, grpc::InsecureServerCredentials())) {}
  ~Entrance() {
    io_.stop();
    if (thread_.joinable()) thread_.join();
  }
  void Open() { thread_ = std::thread([this] { io_.run(); }); }   // once the server has started
  int port() const { return door_.port(); }

 private:
  static constexpr auto FromSocket = grpc::ServerBuilder::experimental_type::ExternalConnectionType::FROM_FD;
  void LetIn(int socket) {
    constexpr int kMost = 16000;   // sockets have the lowest numbers that are free
    if (socket > kMost) return (void)close(socket);
    grpc::experimental::ExternalConnectionAcceptor::NewConnectionParameters guest;
    guest.fd = socket;
    inside_->HandleNewConnection(&guest);
  }
  boost::asio::io_context io_;
  Door door_;
  std::unique_ptr<grpc::experimental::ExternalConnectionAcceptor> inside_;
  std::thread thread_;
};

RpcServer::RpcServer(State& state, int port) : calls_(std::make_unique<Generic>(state)) {
  CheckServices();
  grpc::ServerBuilder builder;
  builder.AddChannelArgument(GRPC_ARG_SERVER_HANDSHAKE_TIMEOUT_MS, 15'000);
  builder.AddChannelArgument(GRPC_ARG_MAX_CONCURRENT_STREAMS, 100);   // calls of one phone that have no answer yet
  builder.RegisterCallbackGenericService(calls_.get());
  entrance_ = std::make_unique<Entrance>(builder, port);
  server_ = builder.BuildAndStart();
  if (!server_) throw std::runtime_error("calls can't be taken");
  entrance_->Open();
}
RpcServer::~RpcServer() {
  entrance_.reset();
  server_->Shutdown(std::chrono::system_clock::now());   // whatever is under way is cut off
}
int RpcServer::port() const { return entrance_->port(); }

void RpcServer::Behave(Manner manner) { calls_->Behave(std::move(manner)); }

}  // namespace game::server
