#include "game/data/tables/item_tables.h"

#include <algorithm>

#include "engine/core/log.h"
#include "game/data/string_format.h"
#include "game/data/tables/region_tables.h"
#include "game/data/tables/avatar_infomation.h"

namespace game {

MASTER_TABLE(ItemDataManager)
MASTER_TABLE(SubstituteItemDataManager)

void ItemData::AfterSetup() { description = Utility::WithLineBreaks(description); }

static std::string_view PicturesOf(ItemCategoryId category) {
  switch (category) {
    case ItemCategoryId::AVATAR:
    case ItemCategoryId::SCOUT_AVATAR: return "avataricon";
    case ItemCategoryId::EMBLEM: return "emblem";
    case ItemCategoryId::COACH: return "item_coach";
    case ItemCategoryId::ASSISTANT: return "item_assistant";
    case ItemCategoryId::STATUS_RESET:
    case ItemCategoryId::STATUS_RESET6:
    case ItemCategoryId::STATUS_RESET5:
    case ItemCategoryId::STATUS_RESET4: return "item_mental";
    default: return "item";
  }
}
std::string ItemData::AssetBundleFilename() const {
  return std::string(PicturesOf(category)) + std::to_string(assetbundle_no);
}
std::optional<std::string> ItemData::TextureAssetBundleFilename() const {
  if (category != ItemCategoryId::AVATAR) return std::nullopt;
  return "avatartexture" + std::to_string(texture_assetbundle_no);
}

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

std::string ItemData::LoadIcon() const {
  return image.empty() ? "" : "bundles/" + AssetBundleFilename() + "/" + image;
}
std::string ItemData::LoadTexture() const {
  return texture_name.empty() ? ""
                              : "bundles/avatartexture" + std::to_string(texture_assetbundle_no) + "/" + texture_name;
}

bool SubstituteItemData::IsOkRegionGroup(const std::vector<int>& groups) const {
  return public_region_group == 0 || std::find(groups.begin(), groups.end(), public_region_group) != groups.end();
}
int SubstituteItemDataManager::Substitute(int item_id, bool mine) {
  auto row = First([=](auto& row) { return row.item_id == item_id; });
  if (!row) return item_id;
  std::vector<int> groups;
  for (auto& group : RegionGroupDataManager::GetFromRegionId(DataBasis::GetRegion()))
    groups.push_back(group->region_group);
  if (row->IsOkRegionGroup(groups)) return item_id;
  return mine || !row->can_display ? row->substitute_item_id : item_id;
}

}  // namespace game
