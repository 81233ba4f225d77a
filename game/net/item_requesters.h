#pragma once
// What a club has in its bag.
#include "game/net/api_requester.h"

namespace item { class GetUserItemStacksRequest; class GetUserItemStacksResponse; }

namespace game {

// Of one category of the table of items, or all. Nothing else hears of them.
class GetUserItemStacksApiRequester
    : public ApiRequesterGateway<item::GetUserItemStacksRequest, item::GetUserItemStacksResponse> {
 public:
  struct Stack {
    int item_id = 0, category = 0, cnt = 0;   // also those that are used up
  };
  explicit GetUserItemStacksApiRequester(std::optional<int> category = std::nullopt);
  const std::optional<int> Category;
  std::vector<Stack> mItems;

 private:
  void onSuccess(const item::GetUserItemStacksResponse& reply) override;
};

}  // namespace game
