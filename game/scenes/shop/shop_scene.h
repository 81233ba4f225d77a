#pragma once
// The shop: counters with goods for what the club has, and one where it swaps medals and tickets. A tap on something opens
// its window, where the player says how many. offers.h knows what there is.
#include "engine/core/step.h"
#include "game/app/expected.h"
#include "game/app/scene_base.h"
#include "game/scenes/shop/offers.h"
#include "game/ui/widgets/scroll/recycle_scroll_view_controller.h"

namespace engine { class Group; class RawImage; class Text; }

namespace game {

class AwardIcon;
class RemainingTime;

class ShopCell : public engine::Component, public IRecyclableView<Offer> {
 public:
  void Setup(const Offer* offer) override;
  void OnClick();
  const Offer* offer() const { return offer_; }
  engine::Ref<AwardIcon> icon;
  engine::Ref<engine::Text> goods_name, price, usual_price, left, period;
  engine::Ref<RemainingTime> ends;   // in its last month
  engine::Ref<engine::GameObject> money, sold_out, new_mark;   // money: the picture of what pays
  void Describe(engine::Fields& fields) override;

 private:
  const Offer* offer_ = nullptr;
};

// What the club has of that which pays at a counter, where the frame doesn't tell it.
class CounterPurse : public engine::Component {
 public:
  void Show(const std::vector<int>& payments);
  std::vector<engine::Ref<engine::GameObject>> coins;
  std::vector<engine::Ref<engine::Text>> counts;
  void Describe(engine::Fields& fields) override;
};

class ShopScene : public SceneBaseInMenuCommon, public Expected {
 public:
  void OnCounter(int counter);              // a Counter
  void OnTap(const Offer& offer);
  void OnClickLegal();                      // who sells, what for, and what can be returned

  engine::Ref<ScrollGridViewControlReuseObject> list;
  engine::Ref<ShopCell> cell;
  engine::Ref<engine::GameObject> banner, counters, new_swaps;   // without a banner the counters spread out
  engine::Ref<CounterPurse> kits_purse, emblems_purse, swaps_purse;
  void Describe(engine::Fields& fields) override;

 private:
  void init() override;
  void afterInit() override;
  void OnExpected() override;
  engine::Step<> Open();
  engine::Step<> SpreadOut();
  engine::Step<> StayCurrent();
  engine::Step<> ShowCounter();
  engine::Step<> Have(Offer offer);
  bool IsStillSo(const Offer& told) const;
  void Show(bool keeps_place);
  void ShowPurses();
  Counter counter_ = Counter::Snacks;
  bool opens_ = false;   // it chooses its counter itself, without a sound
  bool knows_swaps_ = false;
  std::shared_ptr<Offers> offers_ = std::make_shared<Offers>();
  std::vector<Offer> shown_;
  engine::Task<bool> fetching_, fetching_swaps_;
  engine::Step<> having_;
};

}  // namespace game
