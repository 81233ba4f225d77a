#include "game/session/item_stack.h"

namespace game {

static void Put(ItemStacks& stacks, const std::vector<ItemStack>& changed) {
  for (auto& stack : changed) {
    if (stack.cnt > 0) stacks.insert_or_assign(stack.item_id, stack);
    else stacks.erase(stack.item_id);
  }
}

void ItemStackParam::UpdateData(const std::vector<ItemStack>& changed) {
  if (mValue()) return Put(*mValue(), changed);
  auto first = std::make_shared<ItemStacks>();
  Put(*first, changed);
  InitialData(std::move(first));
}

void ItemStackParam::UpdateData(const std::vector<std::shared_ptr<ItemStack>>& changed) {
  std::vector<ItemStack> stacks;
  for (auto& stack : changed)
    if (stack) stacks.push_back(*stack);
  UpdateData(stacks);
}

void ItemStackParam::Refresh(const std::vector<ItemStack>& held, ItemCategoryId category) {
  if (category == ItemCategoryId{}) {
    auto all = std::make_shared<ItemStacks>();
    Put(*all, held);
    return UpdateData(std::move(all));
  }
  if (mValue()) std::erase_if(*mValue(), [=](auto& entry) { return entry.second.category == int(category); });
  UpdateData(held);
}

}  // namespace game
