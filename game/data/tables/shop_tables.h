#pragma once
// What the shop sells, and for what.
#include "game/data/award_item.h"
#include "game/data/game_time.h"
#include "game/data/manager_base.h"

namespace game {

struct ShopItemData : DataBasis {
  enum class Category { None, Snacks, Tools, Kits, Emblems };
  int id = 0;
  Category category = Category::None;
  std::string shop_item_contents, payment_item_ids;   // JSON
  int price = 0, sale_price = 0;                      // sale_price: while a sale names what it brings
  int limit_type = 0, limit_number = 0;               // so often a day (1) or a month (2); 0: always
  int min_club_level = 0, seq = 0;
  GameTime::TimeZoneType time_zone_type{};
  std::string start_at, end_at;
  FIELDS(id, category, shop_item_contents, payment_item_ids, price, sale_price, limit_type, limit_number, min_club_level, seq,
         time_zone_type, start_at, end_at)

  std::vector<AwardItem> contents;
  std::vector<int> payments;     // items, or kinds of money: any one of them pays
  void AfterSetup();
};
class ShopItemDataManager : public ManagerBase<ShopItemDataManager, ShopItemData> {
 public:
  ShopItemDataManager();
  static std::vector<MasterRow<ShopItemData>> OnSale(ShopItemData::Category category, int club_level);   // now, in order
};

}  // namespace game
