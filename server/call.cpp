#include "server/call.h"

#include <google/protobuf/descriptor.h>
#include <google/protobuf/message.h>

#include "engine/core/log.h"
#include "proto/common.pb.h"
#include "server/clubs.h"
#include "server/sessions.h"

namespace game::server {
namespace {

using google::protobuf::DescriptorPool;
using google::protobuf::Message;
using google::protobuf::MessageFactory;
using google::protobuf::MethodDescriptor;

std::map<std::string, Handler, std::less<>>& Handlers() {
  static std::map<std::string, Handler, std::less<>> all;
  return all;
}

const MethodDescriptor* FindMethod(std::string_view path) {
  if (!path.starts_with('/')) return nullptr;
  std::string name(path.substr(1));
  std::replace(name.begin(), name.end(), '/', '.');
  return DescriptorPool::generated_pool()->FindMethodByName(name);
}
std::unique_ptr<Message> Make(const google::protobuf::Descriptor* type) {
  return std::unique_ptr<Message>(MessageFactory::generated_factory()->GetPrototype(type)->New());
}

// The field "common" is the envelope. A few messages have none.
const common::RequestData& EnvelopeOf(const Message& request) {
  auto* field = request.GetDescriptor()->FindFieldByName("common");
  if (!field) return common::RequestData::default_instance();
  return static_cast<const common::CommonRequest&>(request.GetReflection()->GetMessage(request, field)).request_data();
}
common::ResponseData* MakeEnvelope(State& state, Message& reply, ResultCode result) {
  auto* field = reply.GetDescriptor()->FindFieldByName("common");
  if (!field) return nullptr;
  auto* common = static_cast<common::CommonResponse*>(reply.GetReflection()->MutableMessage(&reply, field));
  common->mutable_response_data()->set_result_code(static_cast<int>(result));
  common->mutable_response_data()->set_time(TimeText(state.Now()));
  return common->mutable_response_data();
}

// A request may name its user twice: in the envelope, and in a field of its own.
void RequireOwnUser(const Message& request, const common::RequestData& data, int user) {
  auto* field = request.GetDescriptor()->FindFieldByName("user_id");
  int named = field ? request.GetReflection()->GetInt32(request, field) : 0;
  for (int id : {data.user_id(), named}) Require(!id || id == user, ResultCode::UserNotFound, "another user");
}

void CheckCaller(Call& call, For who, const Message& request) {
  const common::RequestData& data = EnvelopeOf(request);
  bool current = who == For::AnyVersion || data.client_version() >= kLowestClientVersion;
  Require(current, ResultCode::ClientVersionError, "an old client");
  call.user = UserOfSession(call, data.session_id());
  if (who != For::Session) return;
  Require(call.user != 0, ResultCode::SessionError, data.session_id().empty() ? "no session" : "an ended session");
  RequireOwnUser(request, data, call.user);
}

Answer Refuse(State& state, const Message& reply, ResultCode code, std::string why) {
  std::unique_ptr<Message> refusal(reply.New());
  MakeEnvelope(state, *refusal, code);
  return {0, refusal->SerializeAsString(), code, std::move(why)};
}

}  // namespace

Service::Service(std::string_view name, std::initializer_list<Handler> handlers) {
  for (const Handler& handler : handlers)
    Handlers().emplace("/" + std::string(name) + "/" + std::string(handler.name), handler);
}

void CheckServices() {
  for (auto& [path, handler] : Handlers()) {
    const MethodDescriptor* method = FindMethod(path);
    if (!method || method->input_type() != handler.ask() || method->output_type() != handler.reply())
      throw std::logic_error("the schemas know no such " + path);
  }
}

Answer AnswerCall(State& state, std::string_view path, const std::string& request) {
  const MethodDescriptor* method = FindMethod(path);
  auto handler = Handlers().find(path);
  if (!method || handler == Handlers().end()) return {.status = 12};
  auto ask = Make(method->input_type()), reply = Make(method->output_type());
  if (!ask->ParseFromString(request)) return {.status = 3};
  try {
    Transaction change(state.db);
    Call call{state};
    CheckCaller(call, handler->second.who, *ask);
    handler->second.answer(call, *ask, *reply);
    common::ResponseData* envelope = MakeEnvelope(state, *reply, call.result);
    if (call.result == ResultCode::Success) {
      if (envelope && call.user) ReadUser(call, *envelope->mutable_common()->mutable_user());
      change.Commit();
    }
    return {0, reply->SerializeAsString(), call.result, {}};
  } catch (Refusal& refusal) {
    return Refuse(state, *reply, refusal.code, std::move(refusal.why));
  } catch (const std::exception& e) {
    engine::LogError(path, e.what());
    return Refuse(state, *reply, ResultCode::UnknownError, "a fault of the server");
  }
}

Answer RefuseCall(State& state, std::string_view path, ResultCode code) {
  const MethodDescriptor* method = FindMethod(path);
  if (!method) return {.status = 12};
  return Refuse(state, *Make(method->output_type()), code, "as it was told");
}

}  // namespace game::server
