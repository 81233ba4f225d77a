#include "game/models/guild_item_tables.h"

#include <algorithm>

namespace game {

MASTER_TABLE(GuildItemsDataManager, .name = "guild_items", .by_language = true)
MASTER_TABLE(GuildInitialItemStacksDataManager, .name = "guild_initial_item_stacks")

std::string GuildItemsData::LoadImage() const {
  const char* bundle = category == CLOTHING ? "avataricon_guild" : category == EMBLEM ? "emblem_guild" : nullptr;
  return bundle && !image.empty() ? "bundles/" + (bundle + std::to_string(assetbundle_no)) + "/" + image : "";
}
std::string GuildItemsData::LoadTexture() const {
  if (category != CLOTHING || texture_name.empty()) return "";
  return "bundles/avatartexture_guild" + texture_assetbundle_no + "/" + texture_name;
}

bool GuildItemFilter::Takes(const GuildItemsData& item) const {
  if (category == ALL) return true;
  return item.category == category && (part == 0 || part == int(item.avatar_part_type)) &&
         (category != GuildItemsData::CLOTHING || player == int(item.avatar_player_type));
}
std::vector<MasterRow<GuildItemsData>> GuildItemsDataManager::MakeList(const GuildItemFilter& filter) {
  auto items = Where([&](auto& item) { return filter.Takes(item); });
  std::ranges::stable_sort(items, {}, [](auto& item) { return item->seq; });
  return items;
}
std::vector<GuildItemStack> GuildInitialItemStacksDataManager::MakeListForGuildItemStack(
    const GuildItemFilter& filter) {
  std::vector<GuildItemStack> stacks;
  const auto begin_with = AllDataToArray();
  for (auto& item : GuildItemsDataManager::MakeList(filter))
    for (auto& row : begin_with)
      if (row->guild_item_id == item->id) stacks.push_back({item->id, item->category, row->cnt});
  return stacks;
}

}  // namespace game
