#pragma once
// Everything that a club can have in its bag.
#include <optional>

#include "game/data/manager_base.h"
#include "game/data/tables/uniform_item_set.h"

namespace game {

enum class ItemCategoryId : int32_t {
  FRIEND_POINT = -1, NONE, FOR_TRAINING, FOR_MATCH, REVENGE_TICKET, EXP_UP_TICKET, AVATAR, EMBLEM, COACH,
  STUDENT_TICKET, ASSISTANT, SKILL_EEASER, SKILL_BALL, SKILL_SPOIT, TRADE_TICKET, BAZAAR, UNION_WHISTLE,
  STATUS_RESET = 20, STATUS_RESET6, STATUS_RESET5, STATUS_RESET4, LIMIT_BREAK = 30,
  POINT_CLUB_MONEY = 100, POINT_TILK_FREE, POINT_TILK_TOLL, POINT_MEDAL, POINT_UNION, GOAL_TOKEN,
  SCOUT_AVATAR = 150, GACHA_TICKET_PREMIUM = 201, INITIALIZE_ITEM = 203, FOOTBALLER_STATUS_RESET = 500,
  SKILL_OVERWRITE, GACHA_TICKET = 1100, GACHA_TICKET_BRONZE
};
enum class ItemAvatarPartType : int32_t { NONE, SHIRT, TROUSERS, SOCKS, SHOES, GLOVE, KIND };

struct ItemData : DataBasis {
  int id = 0;
  std::string name;
  ItemCategoryId category = ItemCategoryId::NONE;
  int rarity_id = 0;
  std::string description, image;
  int assetbundle_no = 0, max_stack = 0;
  int other_can_present = 0, other_can_trade = 0, can_send_guild_box = 0, can_sell = 0, sell_price = 0;
  int seq = 0, is_my_gacha_ticket = 0, substitute_item_id = 0;
  ItemAvatarPartType avatar_part_type = ItemAvatarPartType::NONE;
  PlayerAvatarType avatar_player_type = PlayerAvatarType::FieldPlayer;
  int avatar_number_id = 0;
  std::string texture_name;
  int texture_assetbundle_no = 0;
  std::string coach_model_name;
  int coach_assetbundle_no = 0;
  std::string mental_trainer_model_name;
  int mental_trainer_assetbundle_no = 0, awake_point = 0, sell_result_item_id = 0;
  FIELDS(id, name, category, rarity_id, description, image, assetbundle_no, max_stack, other_can_present,
         other_can_trade, can_send_guild_box, can_sell, sell_price, seq, is_my_gacha_ticket, substitute_item_id,
         avatar_part_type, avatar_player_type, avatar_number_id, texture_name, texture_assetbundle_no,
         coach_model_name, coach_assetbundle_no, mental_trainer_model_name, mental_trainer_assetbundle_no, awake_point,
         sell_result_item_id)

  void AfterSetup();
  // Pictures, by the names of sprites; empty without one.
  std::string LoadIcon() const;
  std::string LoadTexture() const;                                 // of clothing: the cloth itself
  std::string AssetBundleFilename() const;                         // where the first one comes from: "emblem1"
  std::optional<std::string> TextureAssetBundleFilename() const;   // and the second
  // Puts a piece of clothing on. Other items change nothing.
  void SetupUniform(UniformAvatarInfomation& worn) const;
};
class ItemDataManager : public ManagerBase<ItemDataManager, ItemData> {
 public:
  ItemDataManager() : ManagerBase({.name = "items", .by_language = true}) {}
};

// What stands in for an item where that one is not public.
struct SubstituteItemData : DataBasis {
  int id = 0, item_id = 0;
  int public_region_group = 0;   // 0: everywhere
  int substitute_item_id = 0, can_display = 0;
  FIELDS(id, item_id, public_region_group, substitute_item_id, can_display)
  bool IsOkRegionGroup(const std::vector<int>& groups) const;
};
class SubstituteItemDataManager : public ManagerBase<SubstituteItemDataManager, SubstituteItemData> {
 public:
  SubstituteItemDataManager() : ManagerBase({.name = "substitute_items", .id_field = ""}) {}
  static int Substitute(int item_id, bool mine);   // what to show in the player's region, or to give him
};

}  // namespace game
