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
  std::string name(path.substr(path.starts_with('/') ? 1 : 0));
  std::replace(name.begin(), name.end(), '/', '.');
  return DescriptorPool::generated_pool()->FindMethodByName(name);
}
std::unique_ptr<Message> Make(const google::protobuf::Descriptor* type) {
  return std::unique_ptr<Message>(MessageFactory::generated_factory()->GetPrototype(type)->New());
}

// The field "common" of a request or reply; none in the few that have no envelope.
template <class Envelope> const Envelope* EnvelopeOf(const Message& message) {
  auto* field = message.GetDescriptor()->FindFieldByName("common");
  return field ? dynamic_cast<const Envelope*>(&message.GetReflection()->GetMessage(message, field)) : nullptr;
}
common::ResponseData* Envelope(Message& reply) {
  auto* field = reply.GetDescriptor()->FindFieldByName("common");
  auto* common = field ? reply.GetReflection()->MutableMessage(&reply, field) : nullptr;
  return common ? static_cast<common::CommonResponse*>(common)->mutable_response_data() : nullptr;
}

// A request may name its user twice: in the envelope, and in a field of its own.
void RequireOwnUser(const Message& request, const common::RequestData& data, int user) {
  auto* field = request.GetDescriptor()->FindFieldByName("user_id");
  int named = field ? request.GetReflection()->GetInt32(request, field) : 0;
  for (int id : {data.user_id(), named}) Require(!id || id == user, ResultCode::UserNotFound, "another user");
}

void CheckCaller(Call& call, const Handler& handler, const Message& request) {
  if (handler.who == For::AnyVersion) return;
  auto* common = EnvelopeOf<common::CommonRequest>(request);
  Require(common != nullptr, ResultCode::SessionError, "no envelope");
  const common::RequestData& data = common->request_data();
  Require(data.client_version() >= kLowestClientVersion, ResultCode::ClientVersionError, "an old client");
  if (handler.who == For::Anyone) return;
  call.user = UserOfSession(call, data.session_id());
  RequireOwnUser(request, data, call.user);
}

void FillEnvelope(Call& call, Message& reply) {
  common::ResponseData* envelope = Envelope(reply);
  if (!envelope) return;
  envelope->set_result_code(static_cast<int>(call.result));
  envelope->set_time(TimeText(call.now));
  if (call.user && call.result == ResultCode::Success) ReadUser(call, *envelope->mutable_common()->mutable_user());
}

Answer Refuse(State& state, const Message& reply, ResultCode code, std::string why) {
  std::unique_ptr<Message> refusal(reply.New());
  if (common::ResponseData* envelope = Envelope(*refusal)) {
    envelope->set_result_code(static_cast<int>(code));
    envelope->set_time(TimeText(state.Now()));
  }
  return {0, refusal->SerializeAsString(), code, std::move(why)};
}

}  // namespace

Service::Service(std::string_view name, std::initializer_list<Handler> handlers) {
  for (const Handler& handler : handlers)
    Handlers().emplace(std::string(name).append(1, '/').append(handler.name), handler);
}

Answer AnswerCall(State& state, std::string_view path, const std::string& request) {
  const MethodDescriptor* method = FindMethod(path);
  auto handler = Handlers().find(path.substr(path.starts_with('/') ? 1 : 0));
  if (!method || handler == Handlers().end()) return {.status = 12};
  auto ask = Make(method->input_type()), reply = Make(method->output_type());
  if (!ask->ParseFromString(request)) return {.status = 3};
  try {
    Transaction change(state.db);
    Call call{state};
    CheckCaller(call, handler->second, *ask);
    handler->second.answer(call, *ask, *reply);
    FillEnvelope(call, *reply);
    if (call.result == ResultCode::Success) change.Commit();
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
