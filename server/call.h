#pragma once
// How a service answers its calls. Each has a file below services/ that registers it:
//
//   void SaveUseAgreement(Call& call, const user::SaveUseAgreementRequest&, user::SaveUseAgreementResponse&) {
//     AgreeToTerms(call);
//   }
//   const Service service("user.UserService", {{"SaveUseAgreement", SaveUseAgreement}});
//
// By then the session has been checked, and the request names no other user, unless it is for visitors. A call is one
// transaction: what it wrote is undone when it is refused. The reply's envelope, with the complete user record, is filled
// afterwards.
// Whatever takes longer than a few milliseconds runs in call.Aside.
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "game/data/award_item.h"
#include "game/net/result_code.h"
#include "server/state.h"

namespace google::protobuf { class Descriptor; class Message; }

namespace game::server {

constexpr int kLowestClientVersion = 3, kNewestClientVersion = 3;

struct Refusal {
  ResultCode code;
  std::string why;   // for the log
};
struct ClubIsGone {};   // it has left the game during the call. No refusal: after some of those, calls go on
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
  bool has_played_on = false;   // a match that the player had left: his footballers have learnt from it
  std::vector<AwardItem> kept_in_box = {};   // the bag had no room for it
  std::vector<std::function<void()>> kept = {};   // writes that hold although the call is refused: wrong tries, say

  // Slow work, as db.Aside does it. Throws ClubIsGone when that is so afterwards.
  void Aside(const std::function<void()>& work);
};

enum class For {
  Session,
  Visitors,     // a session, too; the request's user_id names the club that it is about
  Anyone,       // who has none yet
  AnyVersion,   // and also a client that is too old to play
};

// ---- services of the schemas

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

// ---- the way in, whatever form a call has

struct Caller {   // as the request says
  int client_version = 0;
  std::string session_id;
  std::vector<int> users;   // whom it names as itself; 0: nobody
};
struct Outcome {
  ResultCode result = ResultCode::Success;
  std::string why;          // of a refusal, for the log
  bool has_reply = true;    // false: refused before there was one
};
// Checks who calls, and lets `answer` do the rest within one transaction.
Outcome Serve(State& state, const Caller& caller, For who, const std::function<void(Call&)>& answer);

}  // namespace game::server
