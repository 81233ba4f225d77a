#include "game/net/api_requester.h"

#include <google/protobuf/descriptor.h>
#include <google/protobuf/message.h>

#include "engine/core/json.h"
#include "engine/core/log.h"
#include "game/data/date_text.h"
#include "game/data/game_time.h"
#include "game/features.h"
#include "game/net/login_api_requester.h"
#include "game/net/network_define.h"
#include "game/net/network_manager.h"
#include "game/net/rpc.h"
#include "game/net/server_error.h"
#include "game/net/server_user.h"
#include "game/save/local_login_data.h"
#include "game/session/game_state_manager.h"
#include "proto/common.pb.h"

namespace game {
namespace {

using google::protobuf::Message;
using Network::Command;
using Network::NetworkDefine;

constexpr int kUnknown = 2, kDeadlineExceeded = 4, kUnimplemented = 12, kUnavailable = 14;   // as gRPC numbers them

common::CommonRequest& EnvelopeOf(Message& request) {
  auto* field = request.GetDescriptor()->FindFieldByName("common");
  return static_cast<common::CommonRequest&>(*request.GetReflection()->MutableMessage(&request, field));
}
const common::CommonResponse* EnvelopeOf(const Message* reply) {
  auto* field = reply ? reply->GetDescriptor()->FindFieldByName("common") : nullptr;
  if (!field || !reply->GetReflection()->HasField(*reply, field)) return nullptr;
  return &static_cast<const common::CommonResponse&>(reply->GetReflection()->GetMessage(*reply, field));
}

// The server's words behind the name of the result: "KWT_SESSION_ERROR: signed in elsewhere".
std::string MessageIn(std::string detail) {
  constexpr std::string_view kPrefix = "KWT_";
  for (size_t at; (at = detail.find(kPrefix)) != detail.npos;) detail.erase(at, kPrefix.size());
  const size_t end = detail.find(": ");
  return end == detail.npos ? detail : detail.substr(end + 1);
}

template <class F, class... A> void Tell(const F& listener, A&&... arguments) {
  if (!listener) return;
  try {
    listener(arguments...);
  } catch (const std::exception& e) {
    engine::LogError("after a call to the server", e.what());
  }
}

struct CancelledWithItsTask {   // the game is ending: nobody waits for the time-out
  std::shared_ptr<RpcCall> call;
  ~CancelledWithItsTask() { call->Cancel(); }
};

struct Outcome {
  int status = 0;
  ResultCode code = ResultCode::WrongStatusCode;
  std::string message;
};

}  // namespace

ApiRequesterBase::ApiRequesterBase(Command command, const char* rpc, std::shared_ptr<Message> request,
                                   const Message& reply, Reader read)
    : mCommand(command), request_(std::move(request)), reply_(reply.New()), rpc_(rpc), read_(read) {
  auto* method = google::protobuf::DescriptorPool::generated_pool()->FindMethodByName(rpc);
  if (!method || method->input_type() != request_->GetDescriptor() || method->output_type() != reply.GetDescriptor())
    throw std::logic_error(std::string("the schemas have no such call: ") + rpc);
  EnvelopeOf(*request_) = GetDicWithBaseParam();
}

common::CommonRequest ApiRequesterBase::GetDicWithBaseParam() {
  const NetworkManager& network = NetworkManager::Instance();
  common::CommonRequest envelope;
  common::RequestData& data = *envelope.mutable_request_data();
  data.set_client_type(NetworkDefine::CLIENT_TYPE);
  data.set_client_version(NetworkDefine::CLIENT_VERSION);
  data.set_client_edition(static_cast<int>(NetworkDefine::ClientEdition));
  data.set_bundle_version(NetworkDefine::BUNDLE_VERSION());
  data.set_uuid(network.mUUID);
  data.set_session_id(network.mSessionId);
  if (network.mUserId > 0) data.set_user_id(network.mUserId);
  return envelope;
}

const common::CommonResponse* ApiRequesterBase::mCommonData() const { return EnvelopeOf(reply_.get()); }

struct Sending {
  static engine::Task<bool> Run(std::shared_ptr<ApiRequesterBase> call, Order order);

 private:
  // A login that calls refused together wait for: each of its own would end the session of the others.
  struct Relogin {
    std::shared_ptr<LoginApiRequester> login;
    engine::Task<bool> end;
  };
  static inline Relogin relogin;
  static const Relogin& LogInAgain(int count);
  static engine::Task<bool> OpenSession(std::shared_ptr<LoginApiRequester> login);

  static engine::Task<Outcome> TransmitInSession(std::shared_ptr<ApiRequesterBase> call);
  static engine::Task<Outcome> Transmit(std::shared_ptr<ApiRequesterBase> call);
  static Outcome Judge(const ApiRequesterBase& call, const RpcStatus& status);
  static bool IsRefusedSession(const ApiRequesterBase& call, const Outcome& outcome);
  static bool IsLogin(const ApiRequesterBase& call) { return dynamic_cast<const LoginApiRequester*>(&call); }
  static ResultCode ToldAs(const ApiRequesterBase& call);
  static bool IsLate(const ApiRequesterBase& call);
  static std::string& SessionOf(const ApiRequesterBase& call);

  static void CallbackNetwork(ApiRequesterBase& call, const Outcome& outcome, const Order& order);
  static void TakeUser(ApiRequesterBase& call);
  static void Read(ApiRequesterBase& call);
  static void Succeed(ApiRequesterBase& call, const Order& order);
  static void Fail(const ApiRequesterBase& call, const Order& order);
};

engine::Task<bool> SendOrder(std::shared_ptr<ApiRequesterBase> requester, Order order) {
  return Sending::Run(std::move(requester), std::move(order));
}

engine::Task<bool> Sending::Run(std::shared_ptr<ApiRequesterBase> call, Order order) {
  if (order.listeners.showConnection) ask::waiting.raise();
  Outcome outcome = co_await TransmitInSession(call);
  while (outcome.code == ResultCode::Success && !IsLate(*call) && call->news_.MustAskAgain()) {
    SessionOf(*call) = NetworkManager::Instance().mSessionId;
    outcome = co_await TransmitInSession(call);
  }
  if (order.listeners.showConnection && ask::waiting.is_marked()) ask::waiting.lower();
  if (outcome.code == ResultCode::Success && IsLate(*call)) outcome.code = ResultCode::SessionError;
  CallbackNetwork(*call, outcome, order);
  co_return call->mIsSuccess;
}

engine::Task<Outcome> Sending::TransmitInSession(std::shared_ptr<ApiRequesterBase> call) {
  Outcome outcome = co_await Transmit(call);
  for (int count = 0; count < ApiRequesterBase::MAX_RELOGIN_COUNT && IsRefusedSession(*call, outcome); ++count) {
    NetworkManager& network = NetworkManager::Instance();
    if (SessionOf(*call) == network.mSessionId) {   // otherwise another call has logged in meanwhile
      const Relogin again = LogInAgain(count);
      if (!co_await again.end) {
        if (!again.login->mIsSuccess) outcome = {again.login->mStatusCode, ToldAs(*again.login), again.login->mErrorMessage};
        break;
      }
      if (IsLate(*call)) break;
    }
    SessionOf(*call) = network.mSessionId;
    outcome = co_await Transmit(call);
  }
  co_return outcome;
}

const Sending::Relogin& Sending::LogInAgain(int count) {
  if (!relogin.end.running()) {
    const LocalLoginData& data = LocalLoginDataManager::Data();
    relogin.login = std::make_shared<LoginApiRequester>(NetworkManager::Instance().mUUID, data.m_WayfarerUiid,
                                                        data.m_AccessToken, count);
    relogin.end = OpenSession(relogin.login);
  }
  return relogin;
}
engine::Task<bool> Sending::OpenSession(std::shared_ptr<LoginApiRequester> login) {
  const std::string ended = NetworkManager::Instance().mSessionId;
  if (!co_await Run(login, {.is_silent = true}) || login->m_SessionId.empty()) co_return false;   // there is no club now
  NetworkManager& network = NetworkManager::Instance();
  if (network.mSessionId == ended) network.StartSession(login->m_SessionId);   // else the player has left meanwhile
  co_return true;
}

engine::Task<Outcome> Sending::Transmit(std::shared_ptr<ApiRequesterBase> call) {
  const NetworkManager& network = NetworkManager::Instance();
  std::string path = "/" + std::string(call->rpc_);
  path[path.rfind('.')] = '/';
  auto rpc = std::make_shared<RpcCall>(network.mApiURL, path, network.TrustedAuthorities(),
                                       NetworkDefine::GetTimeOutReadWriteTime());
  const CancelledWithItsTask guard{rpc};
  ask::developers.hear_of_call(call->rpc_, network.mApiURL);
  call->reply_.reset(call->reply_->New());
  call->news_.GoOut();
  try {
    const RpcStatus status = co_await engine::Background(
        [](std::shared_ptr<RpcCall> rpc, std::shared_ptr<Message> request, std::shared_ptr<Message> reply) {
          return rpc->Run(*request, *reply);
        },
        rpc, call->request_, call->reply_);
    co_return Judge(*call, status);
  } catch (const std::exception& e) {
    engine::LogError(call->rpc_, e.what());
  }
  co_return Outcome{};
}

Outcome Sending::Judge(const ApiRequesterBase& call, const RpcStatus& status) {
  if (status.code == 0) {
    const common::CommonResponse* envelope = call.mCommonData();
    return {.code = envelope && envelope->has_response_data() ? ResultCode{envelope->response_data().result_code()}
                                                              : ResultCode::WrongStatusCode};
  }
  const bool is_offline = status.code != kDeadlineExceeded && !NetworkDefine::IsEnableNetwork();
  return {status.code, is_offline ? ResultCode::WrongStatusCode : NamedResult(status.detail), MessageIn(status.detail)};
}

std::string& Sending::SessionOf(const ApiRequesterBase& call) {
  return *EnvelopeOf(*call.request_).mutable_request_data()->mutable_session_id();
}
// A login finds no user where the club has moved to another phone. Of other calls that says that they have found nobody.
ResultCode Sending::ToldAs(const ApiRequesterBase& call) {
  const bool has_moved = IsLogin(call) && call.mResultCode == ResultCode::UserNotFound;
  return has_moved ? ResultCode::OwnerNotFound : call.mResultCode;
}
// Since the call was sent, the player has gone back to the title, or even gone on with another club.
bool Sending::IsLate(const ApiRequesterBase& call) {
  const NetworkManager& network = NetworkManager::Instance();
  const int club = EnvelopeOf(*call.request_).request_data().user_id();
  return !SessionOf(call).empty() && (!network.IsSession() || (club && club != network.mUserId));
}
bool Sending::IsRefusedSession(const ApiRequesterBase& call, const Outcome& outcome) {
  return outcome.code == ResultCode::SessionError && !IsLogin(call) && call.mCommand != Command::GetBadge && !IsLate(call);
}

void Sending::CallbackNetwork(ApiRequesterBase& call, const Outcome& outcome, const Order& order) {
  call.mStatusCode = outcome.status;
  call.mResultCode = outcome.code;
  call.mErrorMessage = outcome.message;
  call.mIsSuccess = outcome.status == 0 && outcome.code == ResultCode::Success;
  if (call.mCommonData() && outcome.code != ResultCode::WrongStatusCode) Read(call);
  if (call.mIsSuccess) {
    Succeed(call, order);
  } else {
    engine::LogWarning(std::string(call.rpc_) + ": " + ResultName(call.mResultCode) + ", status " +
                       std::to_string(call.mStatusCode));
    if (!order.is_silent && call.mCommand != Command::GetBadge) Fail(call, order);
  }
  if (order.IsHeard()) Tell(order.listeners.finallyAction);
}

void Sending::TakeUser(ApiRequesterBase& call) {
  const common::ResponseData& data = call.mCommonData()->response_data();
  GameTime::UpdateServerTime(data.time());
  if (data.has_played_on()) call.news_.HearOfLeftMatch();
  if (!data.common().has_user() || IsLate(call)) return;
  for (auto& item : data.kept_in_box())
    GameStateManager::mKeptInBox.push_back({item.target_type(), item.target_value(), item.cnt()});
  const common::UserData& record = data.common().user();
  auto& known = GameStateManager::mUserData.mValue();
  if (known && known->user_id == record.id() && !call.news_.IsNewest(ParseDateTime(data.time()).value_or(0))) {
    call.m_UserData = *known;
    return;
  }
  GameStateManager::mLeftMatches.clear();
  for (auto& match : data.left_matches()) engine::FromJson(match, GameStateManager::mLeftMatches.emplace_back());
  ServerUser::Set(record);
  call.m_UserData = known && known->user_id == record.id() ? *known : UserData();   // keeps what the record lacks
  CopyFrom(*call.m_UserData, record);
}

void Sending::Read(ApiRequesterBase& call) {
  try {
    TakeUser(call);
    call.read_(call, *call.reply_);
  } catch (const std::exception& e) {
    engine::LogError(call.rpc_, e.what());
    if (call.mIsSuccess) call.mResultCode = ResultCode::WrongStatusCode;
    call.mIsSuccess = false;
  }
}

static void TakeClub(const UserData& club) {
  GameStateManager::mUserData.UpdateData(GameStateManager::ToShare(club));
}
void Sending::Succeed(ApiRequesterBase& call, const Order& order) {
  if (order.IsHeard()) Tell(order.listeners.onSuccessListener, call);
  const bool is_awaited = order.listeners.onSuccessListener || order.is_silent;
  if (!is_awaited || !call.m_UserData) return;
  Tell(std::function(TakeClub), *call.m_UserData);
  if (IsUpdateMenuUserParam(call.mCommand)) ask::menu.refresh();
}

static bool OfferToListeners(const ApiRequesterBase& call, const Order& order) {
  bool claimed = false;
  if (order.listeners.onFailureListener && order.IsHeard())
    Tell(std::function<void()>([&] { claimed = order.listeners.onFailureListener(call.mResultCode); }));
  return claimed;
}
void Sending::Fail(const ApiRequesterBase& call, const Order& order) {
  const int status = call.mStatusCode;
  const bool is_unheard = status == kUnknown || status == kUnimplemented || status == kUnavailable;
  if (!is_unheard && OfferToListeners(call, order)) return;
  if (call.mResultCode == ResultCode::ZqProfileApiErrFailed) LocalLoginDataManager::SetWayfarerLoginData("", "");
  const bool is_late = IsLate(call), opens = !is_late && !ask::dialogs.is_error_open();
  // The player is told now; and a mark that a screen has raised itself for this call would stay for ever.
  if ((opens || !order.listeners.showConnection) && ask::waiting.is_marked()) ask::waiting.lower();
  if (!is_late) Tell(ShowInTurn, is_unheard ? ErrorOf(status) : ErrorOf(ToldAs(call), call.mErrorMessage));
}

}  // namespace game
