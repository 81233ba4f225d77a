#include "game/ui/kit/item_cell.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/ui/loading/asset_loading_icon.h"

namespace game {

COMPONENT(ItemCell, engine::Component, picture, ring, name_text, count, loading)

void ItemCell::Show(int item_id, int64_t number) {
  const bool has_picture = GameCommonManager::SetItemImage(picture.Get(), item_id);
  picture->SetActive(has_picture);
  if (loading) has_picture ? loading->Empty() : loading->Error();
  if (name_text) name_text->SetText(GameCommonManager::GetItemName(item_id));
  if (count) count->SetText(number < 0 ? "" : Say("MSG_CARD_T_COUNT", number));
}
void ItemCell::Select(bool on) {
  if (ring) ring->SetActive(on);
}

}  // namespace game
