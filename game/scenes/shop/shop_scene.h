#pragma once
// The shop: four counters with goods for what the club has. A tap on something asks whether to buy it.
#include <map>

#include "engine/core/step.h"
#include "game/app/scene_base.h"
#include "game/data/tables/shop_tables.h"
#include "game/ui/widgets/scroll/recycle_scroll_view_controller.h"

namespace engine { class GridGroup; class RawImage; class Text; }

namespace game {

class AwardIcon;
struct MessageGetUserShops;

class ShopCell : public engine::Component, public IRecyclableView<ShopItemData> {
 public:
  void Setup(const ShopItemData* goods) override;
  void OnClick();
  engine::Ref<AwardIcon> icon;
  engine::Ref<engine::Text> goods_name, price, left;
  engine::Ref<engine::GameObject> money;    // the picture of what pays
  void Describe(engine::Fields& fields) override;

 private:
  const ShopItemData* goods_ = nullptr;
};

class ShopScene : public SceneBaseInMenuCommon {
 public:
  void OnCounter(int category);             // a ShopItemData::Category
  void Buy(const ShopItemData& goods);
  int LeftOf(const ShopItemData& goods) const;   // how many may still be bought; only of limited goods

  engine::Ref<ScrollGridViewControlReuseObject> list;
  engine::Ref<ShopCell> cell;
  engine::Ref<engine::GameObject> banner;   // without one the counters spread out
  engine::Ref<engine::GridGroup> counters;
  void Describe(engine::Fields& fields) override;

 private:
  void init() override;
  void afterInit() override;
  engine::Step<> Open();
  engine::Step<> BuyOne(MasterRow<ShopItemData> goods);
  void Take(const MessageGetUserShops& reply);
  void Show(bool keeps_place);
  void SpreadOut();
  ShopItemData::Category category_ = ShopItemData::Category::Snacks;
  std::vector<MasterRow<ShopItemData>> shown_;
  std::map<int, int> bought_;               // in this day or month
  bool is_buying_ = false;
};

}  // namespace game
