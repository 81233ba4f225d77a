#include "game/net/item_requesters.h"

#include "proto/item.pb.h"

namespace game {

static constexpr int kEveryCategory = -1;

GetUserItemStacksApiRequester::GetUserItemStacksApiRequester(std::optional<int> category)
    : ApiRequesterGateway(Network::Command::GetUserItemStacks, "item.ItemService.GetUserItemStacks"),
      Category(category) {
  request.set_category(category.value_or(kEveryCategory));
}
void GetUserItemStacksApiRequester::onSuccess(const item::GetUserItemStacksResponse& reply) {
  for (auto& stack : reply.items())
    mItems.push_back({.item_id = int(stack.item_id()), .category = int(stack.category()), .cnt = int(stack.cnt())});
}

}  // namespace game
