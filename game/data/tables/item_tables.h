#pragma once
// Everything that a club can have in its bag.
#include <array>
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
  void SetUniformItem(UniformItemSet& worn) const;
};
// Questions about a category are answered in the table's order.
class ItemDataManager : public ManagerBase<ItemDataManager, ItemData> {
 public:
  ItemDataManager();
  static constexpr int GachaTicketItemId = 11000;   // the ticket that pays for a scout's visit
  // In the bag: what leads to another screen when it is used, and what has a place of its own.
  static constexpr std::array STransitionCategoryIds{
      ItemCategoryId::EXP_UP_TICKET, ItemCategoryId::GACHA_TICKET, ItemCategoryId::GACHA_TICKET_BRONZE,
      ItemCategoryId::FOOTBALLER_STATUS_RESET, ItemCategoryId::SKILL_OVERWRITE};
  static constexpr std::array SNotListUpCategoryIds{ItemCategoryId::AVATAR, ItemCategoryId::EMBLEM,
                                                    ItemCategoryId::ASSISTANT, ItemCategoryId::GOAL_TOKEN,
                                                    ItemCategoryId::INITIALIZE_ITEM};

  using Row = MasterRow<ItemData>;
  static std::vector<Row> GetItemListFromCategoryID(ItemCategoryId category);
  static int GetItemCountFromCategoryID(ItemCategoryId category);
  static int GetItemCountMaxFromCategoryID(ItemCategoryId category);   // pieces that a club can hold of all of them
  static Row GetItemFromCategoryID(ItemCategoryId category, int index);
  static Row GetItemFromCategoryID(ItemCategoryId category, bool is_my_gacha_ticket);   // the first such
};

// What a piece of an item does: so much of something.
struct ItemEfficacy : DataBasis {
  int id = 0, item_id = 0;
  std::string target;
  ItemCategoryId category = ItemCategoryId::NONE;
  int amount = 0;
  FIELDS(id, item_id, target, category, amount)
};
class ItemEfficacyDataManager : public ManagerBase<ItemEfficacyDataManager, ItemEfficacy> {
 public:
  ItemEfficacyDataManager();
  static std::vector<MasterRow<ItemEfficacy>> GetItemEfficacy(ItemCategoryId category);
  static MasterRow<ItemEfficacy> GetItemEfficacy(int item_id);
  static int GetItemEfficacyAmount(int item_id);   // 0: it does nothing by itself
};

// The item that raises the limits of a footballer of some rarity.
struct LimitBreakItemData : DataBasis {
  int id = 0, limit_break_item_id = 0, rarity_id = 0, pc_footballer_speciality_id = 0;
  FIELDS(id, limit_break_item_id, rarity_id, pc_footballer_speciality_id)
};
class LimitBreakItemDataManager : public ManagerBase<LimitBreakItemDataManager, LimitBreakItemData> {
 public:
  LimitBreakItemDataManager();
  static MasterRow<LimitBreakItemData> GetItem(int rarity_id, int speciality_id);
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
  SubstituteItemDataManager();
  static int Substitute(int item_id, bool mine);   // what to show in the player's region, or to give him
};

}  // namespace game
