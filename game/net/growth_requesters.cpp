#include "game/net/growth_requesters.h"

#include <stdexcept>

#include "engine/core/each.h"
#include "game/models/stockyard_data_manager.h"
#include "game/net/owned_footballer.h"
#include "game/session/session_state.h"
#include "proto/footballer.pb.h"
#include "proto/item.pb.h"

namespace game {

using Footballer = std::shared_ptr<OwnedFootballerData>;

// Those of the club house are in no squad, but grow like everybody else.
template <class Request> static void Name(Request& request, const OwnedFootballerInfo& target) {
  if (auto message = GetGrpcUserFootballer(target)) return *request.mutable_user_footballer() = *message, void();
  if (auto stored = StockyardDataManager::mInstance().Get(target)) CopyFrom(*request.mutable_user_footballer(), *stored);
}
static Footballer Received(const footballer::UserFootballer& message) {
  google::protobuf::RepeatedPtrField<footballer::UserFootballer> one;
  *one.Add() = message;
  auto owned = GetOwnedFootballerData(one);
  return owned.empty() ? nullptr : owned.begin()->second;
}
template <class Message> static ItemStack ToStack(const Message& stack) {
  return {int(stack.item_id()), int(stack.category()), int(stack.cnt())};
}
template <class Reply> static void TakeStack(const Reply& reply) {
  if (!reply.has_item()) throw std::runtime_error("a reply without the item that was used");
  SessionState::mItemStack.UpdateData(std::vector{ToStack(reply.item())});
}

UseItemExpGainApiRequester::UseItemExpGainApiRequester(const OwnedFootballerInfo& target,
                                                       const std::vector<ItemStack>& used)
    : ApiRequesterGateway(Network::Command::UseItemExpGain, "item.ItemService.UseItemExpGain") {
  Name(request, target);
  for (const ItemStack& item : used) {
    if (item.cnt < 1) continue;
    auto* stack = request.add_items();
    stack->set_item_id(item.item_id);
    stack->set_cnt(item.cnt);
  }
}
void UseItemExpGainApiRequester::onSuccess(const item::UseItemExpGainResponse& reply) {
  std::vector<ItemStack> left;
  for (auto& stack : reply.items()) left.push_back(ToStack(stack));
  SessionState::mItemStack.UpdateData(left);
  UserFootballer = Received(reply.user_footballer());
}

UseItemOverwriteSkillApiRequester::UseItemOverwriteSkillApiRequester(const OwnedFootballerInfo& target, int slot,
                                                                     int skill_id)
    : ApiRequesterGateway(Network::Command::UseItemOverwriteSkill, "item.ItemService.UseItemOverwriteSkill") {
  Name(request, target);
  request.set_target(m_indexToTargetName.at(slot));
  request.set_overwrite_skill_id(skill_id);
}
void UseItemOverwriteSkillApiRequester::onSuccess(const item::UseItemOverwriteSkillResponse& reply) {
  TakeStack(reply);
  TargetFootballer = Received(reply.user_footballer());
}

UseItemResetStatusApiRequester::UseItemResetStatusApiRequester(const OwnedFootballerInfo& target)
    : ApiRequesterGateway(Network::Command::UseItemResetStatus, "item.ItemService.UseItemResetStatus") {
  Name(request, target);
}
void UseItemResetStatusApiRequester::onSuccess(const item::UseItemResetStatusResponse& reply) {
  TakeStack(reply);
  TargetFootballer = Received(reply.user_footballer());
}

#define ADDED(request, ability) request.set_ability_##ability(now[at] - before[at]), ++at;
AssignBonusPointsApiRequester::AssignBonusPointsApiRequester(const OwnedFootballerInfo& target, const AbilityArray& now,
                                                             const AbilityArray& before)
    : ApiRequesterGateway(Network::Command::AssignBonusPoints, "footballer.FootballerService.AssignBonusPoints") {
  Name(request, target);
  size_t at = 0;
  EACH(ADDED, request, finish, heading, control, assist, vision, deffense, tackle, kick_power, kick_accuracy, speed,
       toughness, stamina, saving, jump, positioning, reaction, coaching)
}
void AssignBonusPointsApiRequester::onSuccess(const footballer::AssignBonusPointsResponse& reply) {
  m_UserFootballer = Received(reply.user_footballer());
  if (!m_UserFootballer) throw std::runtime_error("a reply without the footballer");
}

}  // namespace game
