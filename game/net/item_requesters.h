#pragma once
// What a club has in its bag.
#include "game/models/item_stack.h"
#include "game/net/api_requester.h"

namespace item { class GetUserItemStacksRequest; class GetUserItemStacksResponse; }

namespace game {

// Of one category of the table of items, or all. Nothing else hears of them.
class GetUserItemStacksApiRequester
    : public ApiRequesterGateway<item::GetUserItemStacksRequest, item::GetUserItemStacksResponse> {
 public:
  explicit GetUserItemStacksApiRequester(std::optional<int> category = std::nullopt);
  const std::optional<int> Category;
  std::vector<ItemStack> mItems;   // also those that are used up

 private:
  void onSuccess(const item::GetUserItemStacksResponse& reply) override;
};

}  // namespace game
