#pragma once
// A cell that shows one stack of items (Items/Cell): its picture and name, and in lists how many there are. Whoever
// taps it is heard by the list that the cell stands in.
#include "engine/core/object.h"
#include "game/models/item_stack.h"
#include "game/ui/widgets/scroll/recycle_scroll_view_controller.h"

namespace game {

class ButtonItem : public engine::Component, public IRecyclableView<ItemStack> {
 public:
  enum class Type { Select, Use };   // Use: with the number
  void SetParamItemStack(const ItemStack& stack, Type type);
  void Setup(const ItemStack* stack) override;
  int GetItemId() const { return mItemStack.item_id; }   // 0: none yet
  void OnButtonClick();
  void Describe(engine::Fields& fields) override;

 private:
  ItemStack mItemStack;
};

}  // namespace game
