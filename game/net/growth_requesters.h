#pragma once
// What makes one footballer of the club grow. Each call brings him back as he is now, and it is the caller who keeps
// him; the stacks that were used, the session has by then.
//
//   auto drink = std::make_shared<UseItemExpGainApiRequester>(player->mOwnedFootballerInfo, chosen);
//   if (co_await Ask(drink)) Keep(*drink->UserFootballer);
//
// Somebody whom the club hasn't got is asked for all the same: the server refuses.
#include <array>

#include "game/data/tables/ability_columns.h"
#include "game/models/item_stack.h"
#include "game/models/owned_footballer_data.h"
#include "game/net/api_requester.h"

namespace footballer { class AssignBonusPointsRequest; class AssignBonusPointsResponse; }
namespace item {
class UseItemExpGainRequest;
class UseItemExpGainResponse;
class UseItemOverwriteSkillRequest;
class UseItemOverwriteSkillResponse;
class UseItemResetStatusRequest;
class UseItemResetStatusResponse;
}  // namespace item

namespace game {

// Experience, for drinks and the like. Those of which none is used are left out.
class UseItemExpGainApiRequester
    : public ApiRequesterGateway<item::UseItemExpGainRequest, item::UseItemExpGainResponse> {
 public:
  UseItemExpGainApiRequester(const OwnedFootballerInfo& target, const std::vector<ItemStack>& used);
  std::shared_ptr<OwnedFootballerData> UserFootballer;

 private:
  void onSuccess(const item::UseItemExpGainResponse& reply) override;
};

// Another skill in one of the four places, for the item that teaches it.
class UseItemOverwriteSkillApiRequester
    : public ApiRequesterGateway<item::UseItemOverwriteSkillRequest, item::UseItemOverwriteSkillResponse> {
 public:
  static constexpr std::array m_indexToTargetName{"skill_id1", "skill_id2", "skill_id3", "setplay_skill_id"};
  UseItemOverwriteSkillApiRequester(const OwnedFootballerInfo& target, int slot, int skill_id);   // throws for no slot
  std::shared_ptr<OwnedFootballerData> TargetFootballer;

 private:
  void onSuccess(const item::UseItemOverwriteSkillResponse& reply) override;
};

// All allocated points back, for an item that the server chooses.
class UseItemResetStatusApiRequester
    : public ApiRequesterGateway<item::UseItemResetStatusRequest, item::UseItemResetStatusResponse> {
 public:
  explicit UseItemResetStatusApiRequester(const OwnedFootballerInfo& target);
  std::shared_ptr<OwnedFootballerData> TargetFootballer;

 private:
  void onSuccess(const item::UseItemResetStatusResponse& reply) override;
};

// Bonus points for his abilities: what each has now, and what it had before.
class AssignBonusPointsApiRequester
    : public ApiRequesterGateway<footballer::AssignBonusPointsRequest, footballer::AssignBonusPointsResponse> {
 public:
  AssignBonusPointsApiRequester(const OwnedFootballerInfo& target, const AbilityArray& now, const AbilityArray& before);
  std::shared_ptr<OwnedFootballerData> m_UserFootballer;

 private:
  void onSuccess(const footballer::AssignBonusPointsResponse& reply) override;
};

}  // namespace game
