#pragma once
// Calls in the form of the schemas, from their bytes to those of the reply.
#include <string>
#include <string_view>

#include "server/call.h"

namespace game::server {

void CheckServices();   // throws std::logic_error when a handler isn't in the schemas, or is for another message

struct Answer {
  int status = 0;   // of the call itself, as gRPC numbers them: 3 unreadable, 12 nobody answers it
  std::string reply;
  ResultCode result = ResultCode::Success;
  std::string why;
};
Answer AnswerCall(State& state, std::string_view path, const std::string& request);   // path: "/user.UserService/Login"
Answer RefuseCall(State& state, std::string_view path, ResultCode code);              // without looking at it

}  // namespace game::server
