#include "game/data/tables/uniform_item_set.h"

#include "engine/core/json.h"
#include "game/data/tables/avatar_infomation.h"
#include "game/data/tables/item_tables.h"
#include "game/save/json_helper.h"

namespace game {

PlayerAvatarType UniformItemSet::GetPlayerType() const {
  auto shirt = ItemDataManager::Get(shirt_item_id);
  return shirt ? shirt->avatar_player_type : PlayerAvatarType::FieldPlayer;
}

bool UniformItemSet::IsValid() const {
  using enum ItemAvatarPartType;
  const std::pair<int, ItemAvatarPartType> places[] = {{shirt_item_id, SHIRT}, {pants_item_id, TROUSERS},
                                                       {socks_item_id, SOCKS}, {shoes_item_id, SHOES},
                                                       {gloves_item_id, GLOVE}};
  const PlayerAvatarType player = GetPlayerType();
  for (auto [id, part] : places) {
    if (id < 1) return false;
    auto item = ItemDataManager::Get(id);
    if (item && (item->category != ItemCategoryId::AVATAR || item->avatar_part_type != part ||
                 item->avatar_player_type != player)) return false;
  }
  return true;
}

bool UniformItemSet::CheckUse(int item_id) const {
  if (item_id < 1) return false;
  for (int id : {shirt_item_id, pants_item_id, socks_item_id, shoes_item_id, gloves_item_id})
    if (id == item_id) return true;
  return false;
}

void UniformItemSet::SetupUniform(UniformAvatarInfomation& worn) const {
  worn.player_type = GetPlayerType();
  for (int id : {shirt_item_id, pants_item_id, socks_item_id, shoes_item_id, gloves_item_id})
    if (auto item = ItemDataManager::Get(id)) item->SetupUniform(worn);
}

UniformItemSet GetUserUniformItemSet(std::string_view text) {
  UniformItemSet set;
  if (!text.empty()) JsonHelper::FromText(text, set);
  return set;
}
std::string GetUserUniformItemSetJsonString(const UniformItemSet& set) { return engine::ToJson(set); }

}  // namespace game
