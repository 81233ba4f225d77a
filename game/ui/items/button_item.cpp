#include "game/ui/items/button_item.h"

#include "engine/core/component.h"
#include "game/platform/sound.h"
#include "game/ui/items/item_base_scene.h"
#include "game/ui/kit/item_cell.h"

namespace game {

COMPONENT(ButtonItem, engine::Component, OnButtonClick)

void ButtonItem::SetParamItemStack(const ItemStack& stack, Type type) {
  mItemStack = stack;
  Get<ItemCell>()->Show(stack.item_id, type == Type::Use ? stack.cnt : -1);
}
void ButtonItem::Setup(const ItemStack* stack) {
  object().SetActive(stack != nullptr);
  if (stack) SetParamItemStack(*stack, Type::Use);
}
void ButtonItem::OnButtonClick() {
  Sound::PlayDecideSE();
  if (auto* list = object().GetAbove<ItemBaseScene>()) list->OnButtonClick(mItemStack);
}

}  // namespace game
