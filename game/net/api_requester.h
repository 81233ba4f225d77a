#pragma once
// One call to the game server and back. A class per call: it fills its request when it is made and reads its reply.
//
//   Send(this, std::make_shared<SaveUserApiRequester>(changes), {
//       .onSuccessListener = [this](SaveUserApiRequester& save) { ShowTeams(save.mUserTeams); },
//       .onFailureListener = [this](ResultCode code) { return code == ResultCode::NgWord && ShowRefused(); }});
//
//   auto save = std::make_shared<SaveUserApiRequester>(changes);   // or in a step
//   if (co_await Ask(save)) ShowTeams(save->mUserTeams);
//
// A call ends once, after a new login and a second sending when the server has ended the session. A failure that nobody
// claims shows its text, in its turn; its button leads to the title, and the screen needs no text of its own. Once the
// player has gone back there, a call that was under way has failed, and nothing is shown. An answer that was made before the
// player's last change is asked for anew: club_news.h.
// See login_api_requester.h for how such a class is written: its .cpp alone knows the messages.
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/core/step.h"
#include "game/net/club_news.h"
#include "game/net/result_code.h"
#include "game/net/user_data.h"

namespace common { class CommonRequest; class CommonResponse; }
namespace google::protobuf { class Message; }

namespace game {

// In a success listener the session still holds the club as it was before the call; whoever awaits Ask finds the new
// one. All are called on the main thread, and never once the component that sent the call is gone. When no server
// answers, or none that knows the call, only finallyAction is: the error leads to the title.
template <class Requester> struct Listeners {
  std::function<void(Requester&)> onSuccessListener;
  std::function<bool(ResultCode)> onFailureListener;   // true: handled, so no error is shown
  std::function<void()> finallyAction;                 // after either, also when the error is being shown
  bool showConnection = false;                         // raises the loading mark meanwhile
};

class ApiRequesterBase {
 public:
  static constexpr int MAX_RELOGIN_COUNT = 3;

  virtual ~ApiRequesterBase() = default;
  ApiRequesterBase(const ApiRequesterBase&) = delete;

  const Network::Command mCommand;
  // Once the call has ended:
  bool mIsSuccess = false;
  int mStatusCode = 0;                        // of the connection: 0 when a reply came
  ResultCode mResultCode = ResultCode::Success;
  std::string mErrorMessage;                  // the server's own words
  std::optional<UserData> m_UserData;         // the club after the call, when the reply told
  const common::CommonResponse* mCommonData() const;   // none without a reply

 protected:
  using Reader = void (*)(ApiRequesterBase&, const google::protobuf::Message& reply);
  // `rpc` is a method of the schemas: "user.UserService.Login".
  ApiRequesterBase(Network::Command command, const char* rpc, std::shared_ptr<google::protobuf::Message> request,
                   const google::protobuf::Message& reply, Reader read);
  static common::CommonRequest GetDicWithBaseParam();   // who asks, with which client and in which session

  std::shared_ptr<google::protobuf::Message> request_;
  std::shared_ptr<google::protobuf::Message> reply_;   // the last one

 private:
  friend struct Sending;
  const char* const rpc_;
  const Reader read_;
  ClubNews news_{mCommand};
};

template <class T0, class T1>   // the request and the reply
class ApiRequesterGateway : public ApiRequesterBase {
 public:
  const T1& Response() const { return static_cast<const T1&>(*reply_); }   // once it has succeeded

 protected:
  ApiRequesterGateway(Network::Command command, const char* rpc)
      : ApiRequesterBase(command, rpc, std::make_shared<T0>(), T1::default_instance(), Read),
        request(static_cast<T0&>(*request_)) {}

  T0& request;   // its envelope is filled already
  virtual void onSuccess(const T1& reply) {}   // turns it into results; what it throws makes the call a failure
  virtual void onRefused(const T1& reply) {}   // for who reads the reply of a refused call too

 private:
  static void Read(ApiRequesterBase& self, const google::protobuf::Message& reply) {
    auto& requester = static_cast<ApiRequesterGateway&>(self);
    auto& answer = static_cast<const T1&>(reply);
    self.mIsSuccess ? requester.onSuccess(answer) : requester.onRefused(answer);
  }
};

// Who sent a call, and what becomes of its end.
struct Order {
  Listeners<ApiRequesterBase> listeners;
  engine::Ref<engine::Component> owner;
  bool is_owned = false;
  bool is_silent = false;   // its failure is told by the call that it serves
  bool IsHeard() const { return !is_owned || owner; }
};
engine::Task<bool> SendOrder(std::shared_ptr<ApiRequesterBase> requester, Order order);

// The end tells whether it succeeded. Without an owner the listeners are always called.
template <std::derived_from<ApiRequesterBase> R>
engine::Task<bool> Send(engine::Component* owner, std::shared_ptr<R> requester, Listeners<R> listeners) {
  Order order{.owner = owner, .is_owned = owner != nullptr};
  order.listeners.onFailureListener = std::move(listeners.onFailureListener);
  order.listeners.finallyAction = std::move(listeners.finallyAction);
  order.listeners.showConnection = listeners.showConnection;
  if (listeners.onSuccessListener)
    order.listeners.onSuccessListener = [then = std::move(listeners.onSuccessListener)](ApiRequesterBase& sent) {
      then(static_cast<R&>(sent));
    };
  return SendOrder(std::move(requester), std::move(order));
}
// For steps and tasks: whoever awaits this reads the results.
template <std::derived_from<ApiRequesterBase> R>
engine::Task<bool> Ask(std::shared_ptr<R> requester, bool showConnection = false) {
  return Send<R>(nullptr, std::move(requester), {.onSuccessListener = [](R&) {}, .showConnection = showConnection});
}
// For whoever tells of a failure himself, whatever it is: nothing is shown, and the player stays where he is.
template <class R> engine::Task<bool> AskQuietly(std::shared_ptr<R> requester, bool showConnection = true) {
  return SendOrder(std::move(requester), {.listeners = {.showConnection = showConnection}, .is_silent = true});
}

}  // namespace game
