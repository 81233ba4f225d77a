/*
 * Answers what an item looks like, how many of a kind fit in the bag, what it does and what
 * replaces it in a region. The category queries share one filtered list, so counts, limits and
 * indexes agree with each other. Clothing is changed on a UniformAvatarInfomation; the variant for
 * an item set converts to that form and back. Picture paths are put together from the item's
 * category, its bundle number and its image name.
 */
#include "game/data/tables/item_tables.h"

#include <algorithm>

#include "engine/core/log.h"
#include "game/data/string_format.h"
#include "game/data/tables/region_tables.h"
#include "game/data/tables/avatar_infomation.h"

namespace game {

MASTER_TABLE(ItemDataManager, .name = "items", .by_language = true)
MASTER_TABLE(SubstituteItemDataManager, .name = "substitute_items", .id_field = "")
MASTER_TABLE(ItemEfficacyDataManager, .name = "item_efficacy")
MASTER_TABLE(LimitBreakItemDataManager, .name = "limit_break_items")

void ItemData::AfterSetup() { description = Utility::WithLineBreaks(description); }

// Gives only the prefix of the bundle; AssetBundleFilename adds the number, so STATUS_RESET5 with
// number 2 becomes "item_mental2". Categories not named here share "item".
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
  // For anything but clothing the part column is ignored and NONE is used, so the item ends in the
  // default: a warning, with `worn` unchanged.
  switch (is_clothing ? avatar_part_type : ItemAvatarPartType::NONE) {
    case ItemAvatarPartType::SHIRT:
      worn.shirt_id = id;
      // The colour goes back to 0 with each new piece; otherwise the colour chosen for the
      // previous one would carry over. A shirt also brings its own number.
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

void ItemData::SetUniformItem(UniformItemSet& worn) const {
  UniformAvatarInfomation looks;
  // What is worn now has to be loaded first, since the whole set is overwritten at the end and the
  // other pieces would otherwise be lost.
  looks.SetItem(worn);
  SetupUniform(looks);
  worn = looks.ToItemSet();
}

std::string ItemData::LoadIcon() const {
  return image.empty() ? "" : "bundles/" + AssetBundleFilename() + "/" + image;
}
std::string ItemData::LoadTexture() const {
  return texture_name.empty() ? ""
                              : "bundles/avatartexture" + std::to_string(texture_assetbundle_no) + "/" + texture_name;
}

// ---- by category

using Row = ItemDataManager::Row;

std::vector<Row> ItemDataManager::GetItemListFromCategoryID(ItemCategoryId category) {
  return Where([=](auto& item) { return item.category == category; });
}
int ItemDataManager::GetItemCountFromCategoryID(ItemCategoryId category) {
  return static_cast<int>(GetItemListFromCategoryID(category).size());
}
int ItemDataManager::GetItemCountMaxFromCategoryID(ItemCategoryId category) {
  // The sum is kept in 64 bits and capped at the end: two stacks of 2000000000 make 4000000000,
  // which is returned as 2147483647.
  int64_t most = 0;
  for (auto& item : GetItemListFromCategoryID(category)) most += item->max_stack;
  return static_cast<int>(std::min<int64_t>(most, INT32_MAX));
}
Row ItemDataManager::GetItemFromCategoryID(ItemCategoryId category, int index) {
  auto items = GetItemListFromCategoryID(category);
  // The index counts within the category in table order, from 0; a negative one or one past the
  // end gives an empty row.
  return index >= 0 && index < std::ssize(items) ? items[index] : nullptr;
}
// Pass a real bool here: an int, such as the item's own is_my_gacha_ticket column, selects the
// overload above and is taken as an index.
Row ItemDataManager::GetItemFromCategoryID(ItemCategoryId category, bool is_my_gacha_ticket) {
  return First([=](auto& item) {
    return item.category == category && item.is_my_gacha_ticket == int(is_my_gacha_ticket);
  });
}

// ---- what items do

std::vector<MasterRow<ItemEfficacy>> ItemEfficacyDataManager::GetItemEfficacy(ItemCategoryId category) {
  // Goes by the category column of the efficacy row itself; the item's row is not consulted.
  return Where([=](auto& row) { return row.category == category; });
}
MasterRow<ItemEfficacy> ItemEfficacyDataManager::GetItemEfficacy(int item_id) {
  return First([=](auto& row) { return row.item_id == item_id; });
}
int ItemEfficacyDataManager::GetItemEfficacyAmount(int item_id) {
  auto row = GetItemEfficacy(item_id);
  // A missing row and an amount of 0 look the same to the caller.
  return row ? row->amount : 0;
}
MasterRow<LimitBreakItemData> LimitBreakItemDataManager::GetItem(int rarity_id, int speciality_id) {
  return First([=](auto& row) {
    return row.rarity_id == rarity_id && row.pc_footballer_speciality_id == speciality_id;
  });
}

// ---- substitutes

bool SubstituteItemData::IsOkRegionGroup(const std::vector<int>& groups) const {
  // Group 0 passes even when the region belongs to no group.
  return public_region_group == 0 || std::find(groups.begin(), groups.end(), public_region_group) != groups.end();
}
int SubstituteItemDataManager::Substitute(int item_id, bool mine) {
  auto row = First([=](auto& row) { return row.item_id == item_id; });
  // An item without a row here is shown everywhere as itself.
  if (!row) return item_id;
  std::vector<int> groups;
  // A region can belong to several groups, and one match is enough.
  for (auto& group : RegionGroupDataManager::GetFromRegionId(DataBasis::GetRegion()))
    groups.push_back(group->region_group);
  if (row->IsOkRegionGroup(groups)) return item_id;
  // Reached only outside the item's region. With item 10 and substitute 20, the player's own
  // always becomes 20; somebody else's stays 10 if can_display is set and becomes 20 if not. The
  // substitute is not looked up again in turn.
  return mine || !row->can_display ? row->substitute_item_id : item_id;
}

}  // namespace game
