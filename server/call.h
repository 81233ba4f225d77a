#pragma once
// How a service answers its calls. Each has a file below services/ that registers it:
//
//   void SaveUseAgreement(Call& call, const user::SaveUseAgreementRequest&, user::SaveUseAgreementResponse&) {
//     call.db.Run("UPDATE users SET use_agreement = 1 WHERE id = ?", call.user);
//   }
//   const Service service("user.UserService", {{"SaveUseAgreement", SaveUseAgreement}});
//
// By then the session has been checked, and the request names no other user. A call is one transaction: what it wrote
// is undone when it is refused. The reply's envelope, with the complete user record, is filled afterwards.
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>

#include "game/net/result_code.h"
#include "server/state.h"

namespace google::protobuf { class Descriptor; }

namespace game::server {

constexpr int kLowestClientVersion = 3, kNewestClientVersion = 3;

struct Refusal {
  ResultCode code;
  std::string why;   // for the log
};
inline void Require(bool fulfilled, ResultCode otherwise, std::string_view why) {
  if (!fulfilled) throw Refusal{otherwise, std::string(why)};
}

struct Call {
  State& state;
  Database& db = state.db;
  const Tables& tables = state.tables;
  int64_t now = state.Now();
  int user = 0;   // whose session it is, and whose record the reply carries; 0 in calls that need neither
  ResultCode result = ResultCode::Success;   // another refuses the call too, but its reply travels
};

enum class For {
  Session,
  Anyone,       // who has none yet
  AnyVersion,   // and also a client that is too old to play
};

struct Handler {
  using Message = google::protobuf::Message;
  template <class Ask, class Reply>
  Handler(std::string_view name, void (*answer)(Call&, const Ask&, Reply&), For who = For::Session)
      : name(name), who(who), answer([answer](Call& call, const Message& ask, Message& reply) {
          answer(call, static_cast<const Ask&>(ask), static_cast<Reply&>(reply));
        }), ask(&Ask::descriptor), reply(&Reply::descriptor) {}
  std::string_view name;
  For who;
  std::function<void(Call&, const Message&, Message&)> answer;
  const google::protobuf::Descriptor* (*ask)();
  const google::protobuf::Descriptor* (*reply)();
};

struct Service {
  Service(std::string_view name, std::initializer_list<Handler> handlers);
};

void CheckServices();   // throws std::logic_error when a handler isn't in the schemas, or is for another message

// What becomes of a call that has arrived: an answer in bytes, or a status of the call itself.
struct Answer {
  int status = 0;   // as gRPC numbers them: 3 unreadable, 12 nobody answers it
  std::string reply;
  ResultCode result = ResultCode::Success;
  std::string why;
};
Answer AnswerCall(State& state, std::string_view path, const std::string& request);   // path: "/user.UserService/Login"
Answer RefuseCall(State& state, std::string_view path, ResultCode code);              // without looking at it

}  // namespace game::server
