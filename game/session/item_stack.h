#pragma once
// What a club has in its bag: so many of each item, never none. Whoever asks how many calls HaveItemStack; whoever has a
// reply with stacks hands them over:
//
//   GameStateManager::mItemStack.UpdateData(reply->mItems);                              // the stacks that have changed
//   GameStateManager::mItemStack.Refresh(reply->mItems, ItemCategoryId::SKILL_BALL);     // all that there are of a kind
#include <map>
#include <memory>
#include <vector>

#include "game/models/item_stack.h"
#include "game/session/game_state_param.h"

namespace game {

enum class ItemCategoryId : int32_t;
using ItemStacks = std::map<int, ItemStack>;   // by item

class ItemStackParam : public GameStateParam<std::shared_ptr<ItemStacks>> {   // none until the server has told
 public:
  using GameStateParam::UpdateData;
  // Takes over those that have changed. Listeners hear only of the first stacks of all.
  void UpdateData(const std::vector<ItemStack>& changed);
  void UpdateData(const std::vector<std::shared_ptr<ItemStack>>& changed);
  // What isn't among these is gone. Listeners hear of it, unless they are the stacks of one category alone.
  void Refresh(const std::vector<ItemStack>& held, ItemCategoryId category = {});
};

}  // namespace game
