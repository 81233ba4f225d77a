#pragma once
// A phone at the other end of the wire: real calls to a server in this process.
#include <grpcpp/grpcpp.h>

#include "engine/device/files.h"
#include "game/net/result_code.h"
#include "proto/user.grpc.pb.h"
#include "server/local_server.h"

namespace game::server {

inline std::shared_ptr<grpc::Channel> ChannelTo(const std::string& address) {   // "localhost:5022"
  return grpc::CreateChannel("127.0.0.1" + address.substr(address.find(':')), grpc::InsecureChannelCredentials());
}

class Phone {
 public:
  template <class Stub, class Request, class Reply>
  using Method = grpc::Status (Stub::*)(grpc::ClientContext*, const Request&, Reply*);

  explicit Phone(const LocalServer& server) : Phone(server.calls_address()) {}
  Phone(const LocalServer& server, std::string uuid) : Phone(server.calls_address(), std::move(uuid)) {}
  explicit Phone(const std::string& address, std::string uuid = "0a1b2c3d-0000-4000-8000-000000000001")
      : uuid(std::move(uuid)), channel_(ChannelTo(address)) {}

  // phone.Ask(&user::UserService::Stub::Login, request, reply)
  template <class Stub, class Request, class Reply>
  ResultCode Ask(Method<Stub, Request, Reply> method, Request request, Reply& reply) {
    auto* data = request.mutable_common()->mutable_request_data();
    data->set_client_version(version);
    data->set_session_id(session);
    data->set_uuid(uuid);
    if (user) data->set_user_id(user);
    grpc::ClientContext context;
    context.set_deadline(std::chrono::system_clock::now() + std::chrono::milliseconds(patience_ms));
    reply.Clear();
    Stub stub(channel_);
    status = (stub.*method)(&context, request, &reply);
    if (!status.ok()) return ResultCode::WrongStatusCode;
    const common::ResponseData& answer = reply.common().response_data();
    if (answer.common().has_user()) club = answer.common().user();
    return static_cast<ResultCode>(answer.result_code());
  }
  // For whoever doesn't read the reply.
  template <class Stub, class Request, class Reply>
  ResultCode Ask(Method<Stub, Request, Reply> method, const Request& request) {
    Reply reply;
    return Ask(method, request, reply);
  }

  ResultCode LogIn(user::LoginResponse& reply) {
    user::LoginRequest ask;
    ask.set_uuid(uuid);
    ask.set_zqid(account);
    ask.set_access_token(token);
    return Enter(&user::UserService::Stub::Login, ask, reply);
  }
  ResultCode LogIn() {
    user::LoginResponse reply;
    return LogIn(reply);
  }
  ResultCode Begin() {
    user::CreateDummyUserRequest ask;
    ask.set_uuid(uuid);
    ask.set_zqid(account);
    ask.set_access_token(token);
    ask.set_region_id(region);
    ask.set_language_id(2);
    user::CreateDummyUserResponse reply;
    return Enter(&user::UserService::Stub::CreateDummyUser, ask, reply);
  }
  static user::SignUpRequest Registration() {
    user::SignUpRequest ask;
    ask.set_club_name("Tea Urn Rovers");
    ask.set_short_club_name("TUR");
    ask.set_hometown_id(73);
    ask.set_nationality_id(3);
    ask.set_v260_tutorial_status(66);
    return ask;
  }
  ResultCode Found(user::SignUpResponse& reply) {
    Begin();
    return Ask(&user::UserService::Stub::SignUp, Registration(), reply);
  }
  void Found() {
    user::SignUpResponse reply;
    Found(reply);
  }

  std::string uuid, session, account, token;
  int user = 0, version = 3, region = 3, patience_ms = 20000;
  common::UserData club;   // as the last reply brought it
  grpc::Status status;

 private:
  template <class Stub, class Request, class Reply>
  ResultCode Enter(Method<Stub, Request, Reply> method, const Request& ask, Reply& reply) {
    user = 0;
    ResultCode result = Ask(method, ask, reply);
    if (result == ResultCode::Success) session = reply.session_id(), user = club.id();
    return result;
  }
  std::shared_ptr<grpc::Channel> channel_;
};

}  // namespace game::server
