#pragma once
// What an item scout may bring, how likely, and at what price.
#include <vector>

#include "game/data/tables/gacha_tables.h"
#include "game/ui/widgets/scroll/recycle_scroll_view_controller.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class ScoutBannerView;

struct ItemGachaPrize {
  MasterRow<GachaUnitsData> unit;
  int total_weight = 0;   // of all prizes
};
class ItemGachaPrizePresenter : public engine::Component, public IRecyclableView<ItemGachaPrize> {
 public:
  void Setup(const ItemGachaPrize* prize) override;   // an item that nobody knows leaves the cell empty
  engine::Ref<engine::GameObject> m_itemIcon;
  engine::Ref<engine::Text> m_prizeName, m_weightText;
  void Describe(engine::Fields& fields) override;
};

class ItemGachaDetailPresenter : public engine::Component {
 public:
  void Setup(int schedule_id);
  void ShowPrice();                                   // anew, after a change of what the club has

  engine::Ref<ScrollGridViewControlReuseObject> m_scrollView;
  engine::Ref<ItemGachaPrizePresenter> row;           // to be copied
  engine::Ref<ScoutBannerView> m_bannerView;
  engine::Ref<engine::Image> ground;                  // goes on where the banner's picture ends
  engine::Ref<engine::GameObject> m_costIcon;
  engine::Ref<engine::Text> m_costText, held;
  void Describe(engine::Fields& fields) override;

 private:
  void ColorGround(const GachaSchedulesData& scout);
  int m_gachaScheduleId = 0;
  std::vector<ItemGachaPrize> prizes_;
};

}  // namespace game
