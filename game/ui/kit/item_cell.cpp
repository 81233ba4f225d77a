#include "game/ui/kit/item_cell.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/string_format.h"
#include "game/data/tables/text_data_manager.h"

namespace game {

COMPONENT(ItemCell, engine::Component, picture, ring, name_text, count)

void ItemCell::Show(int item_id, int64_t number) {
  picture->SetActive(GameCommonManager::SetItemImage(picture.Get(), item_id));
  if (name_text) name_text->SetText(GameCommonManager::GetItemName(item_id));
  if (count) count->SetText(number < 0 ? "" : Utility::StringFormat(TextDataManager::Change("MSG_CARD_T_COUNT"), number));
}
void ItemCell::Select(bool on) {
  if (ring) ring->SetActive(on);
}

}  // namespace game
