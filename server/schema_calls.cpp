#include "server/schema_calls.h"

#include <google/protobuf/descriptor.h>
#include <google/protobuf/message.h>

#include "engine/core/json.h"
#include "proto/common.pb.h"
#include "server/clubs.h"
#include "server/untold.h"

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
Caller CallerOf(const Message& request, For who) {
  const common::RequestData& data = EnvelopeOf(request);
  auto* field = who == For::Visitors ? nullptr : request.GetDescriptor()->FindFieldByName("user_id");
  int named = field ? request.GetReflection()->GetInt32(request, field) : 0;
  return {data.client_version(), data.session_id(), {data.user_id(), named}};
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
  Outcome outcome = Serve(state, CallerOf(*ask, handler->second.who), handler->second.who, [&](Call& call) {
    handler->second.answer(call, *ask, *reply);
    common::ResponseData* envelope = MakeEnvelope(state, *reply, call.result);
    if (envelope && call.has_played_on) envelope->set_has_played_on(true);
    if (!envelope || !call.user || call.result != ResultCode::Success) return;
    ReadUser(call, *envelope->mutable_common()->mutable_user());
    for (const AwardItem& item : call.kept_in_box) {
      auto* kept = envelope->add_kept_in_box();
      kept->set_target_type(item.target_type);
      kept->set_target_value(item.target_value);
      kept->set_cnt(item.cnt);
    }
    for (const LeftMatch& match : UntoldMatches(call)) envelope->add_left_matches(engine::ToJson(match));
  });
  if (!outcome.has_reply) return Refuse(state, *reply, outcome.result, std::move(outcome.why));
  return {0, reply->SerializeAsString(), outcome.result, std::move(outcome.why)};
}

Answer RefuseCall(State& state, std::string_view path, ResultCode code) {
  const MethodDescriptor* method = FindMethod(path);
  if (!method) return {.status = 12};
  return Refuse(state, *Make(method->output_type()), code, "as it was told");
}

}  // namespace game::server
