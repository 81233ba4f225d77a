#include "game/data/tables/item_tables.h"

#include "engine/core/log.h"
#include "game/data/string_format.h"
#include "game/save/models/avatar_infomation.h"

namespace game {

MASTER_TABLE(ItemDataManager)

void ItemData::AfterSetup() { description = Utility::WithLineBreaks(description); }

void ItemData::SetupUniform(UniformAvatarInfomation& worn) const {
  const bool is_clothing = category == ItemCategoryId::AVATAR || category == ItemCategoryId::SCOUT_AVATAR;
  switch (is_clothing ? avatar_part_type : ItemAvatarPartType::NONE) {
    case ItemAvatarPartType::SHIRT:
      worn.shirt_id = id;
      worn.shirt_color_id = 0;
      worn.number_id = avatar_number_id;
      return;
    case ItemAvatarPartType::TROUSERS: worn.pants_id = id, worn.pants_color_id = 0; return;
    case ItemAvatarPartType::SOCKS: worn.socks_id = id, worn.socks_color_id = 0; return;
    case ItemAvatarPartType::SHOES: worn.shoes_id = id, worn.shoes_color_id = 0; return;
    case ItemAvatarPartType::GLOVE: worn.gloves_id = id, worn.gloves_color_id = 0; return;
    default: engine::LogWarning("not avatar id=" + std::to_string(id));
  }
}

}  // namespace game
