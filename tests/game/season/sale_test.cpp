// A day after the cups: what they bring is swapped in the shop, where there is a sale, too, and helps a footballer. All of it
// as somebody does it who taps what a person would tap. Its pictures:
//
//   PICTURES=/some/folder LANGUAGE=ja ./check CalendarSale
#include "engine/testing/reading.h"
#include "engine/ui/touch.h"
#include "game/data/date_text.h"
#include "game/data/tables/item_tables.h"
#include "game/scenes/shop/shop_scene.h"
#include "game/ui/footballers/player_panel_base.h"
#include "game/ui/items/purse.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct CalendarSale : GrownClub {
  void SetUp() override {
    GrownClub::SetUp();
    server->MoveClock(*ParseDateTime("2027-02-05 12:00:00") - std::time(nullptr));
    tour.on_look = [this](const std::string& screen) {
      EXPECT_EQ(engine::WhatReadsBadly(), "") << "at " << screen;
      Look(screen);
    };
  }
  void TakePresents() {
    constexpr int kClubMoney = 1, kCupMedal = 3;
    server->SendPresents(kClubMoney, 1000);
    server->SendPresents(kCupMedal, 22);
    tour.Press("Buttons/Squad");   // whoever comes home hears of them
    tour.GoHome();
    tour.TakeGifts();
  }

  int Number(const std::string& place) {   // "Top level 1,060"
    std::string digits = player.Read(place);
    std::erase_if(digits, [](char letter) { return letter < '0' || letter > '9'; });
    EXPECT_FALSE(digits.empty()) << place << " says " << player.Read(place);
    return digits.empty() ? 0 : std::stoi(digits);
  }
  // One of many that are called alike: he moves the list until he sees it.
  std::string Find(const std::string& list, engine::GameObject& thing) {
    const engine::GameObject& view = player.Find(list);
    const auto beside = [&] {
      const engine::Vec2 at = engine::Touches::ToPixel(thing, thing.LocalRect().center());
      return view.LocalRect().center().y - engine::Touches::ToLocal(view, at).y;
    };
    constexpr float kFar = 120, kThumb = 200;
    for (int i = 0; i < 20 && std::abs(beside()) > kFar; ++i) player.Drag(list, engine::Vec2{0, std::clamp(beside(), -kThumb, kThumb)});
    player.RunSeconds(0.5);
    return thing.name = "Wanted";
  }
  std::string FindGoods(int item) {
    for (auto* cell : player.Find("Safe/List").AllBelow<ShopCell>(false))
      if (cell->offer() && cell->offer()->contents.front().target_value == item) return Find("Safe/List", cell->object());
    throw std::runtime_error("the shop lacks item " + std::to_string(item));
  }
  // Some of them, with all numbers that follow from it.
  void Buy(const std::string& cell, int count, const std::string& picture) {
    const Offer goods = *player.Find(cell).Get<ShopCell>()->offer();
    const int price = Number(cell + "/Content/Price/Text"), item = goods.contents.front().target_value;
    tour.Look(picture);
    tour.Press(cell, "ItemDialog/Frame", picture + "_one");
    const int money = Number("Facts/Fact2/Number"), had = Number("Facts/Fact4/Number");
    for (int i = 1; i < count; ++i) tour.Press("ItemDialog/Frame/Count/Plus");
    EXPECT_EQ(Number("Facts/Fact1/Number"), price * count);
    EXPECT_EQ(Number("Facts/Fact3/Number"), money - price * count);
    tour.Look(picture + "_some");
    tour.Press("ItemDialog/Frame/Buttons/Buy");
    tour.WaitFor("goods", [&] { return HeldOf(item) == had + count; });
    EXPECT_EQ(HeldOf(goods.Payment()), money - price * count);
    tour.Look(picture + "_bought");
  }
  void GoShopping() {
    constexpr int kCocoa = 1010, kPin = 7002, kRooster = 7301;
    tour.Press("Buttons/Shop", "Safe/List/Content/Cell", "shop");
    const std::string cocoa = FindGoods(kCocoa);
    EXPECT_EQ(Number(cocoa + "/Content/Price/Usual"), 2 * Number(cocoa + "/Content/Price/Text")) << "it is at half price";
    Buy(cocoa, 3, "sale");
    tour.Press("Lower/Swaps", "Safe/List/Content/Cell", "swaps");
    Buy(FindGoods(kPin), 1, "swap_pin");
    Buy(FindGoods(kRooster), 3, "swap");
    tour.GoHome();
  }

  static bool HasPinFor(const PlayerPanelBase& panel) {
    const auto pin = panel.player() ? LimitBreakItemDataManager::GetItem(panel.player()->mRarityCount, 0) : nullptr;
    return pin && GameStateManager::HaveItemStack(pin->limit_break_item_id) > 0;
  }
  void HelpFootballer() {
    tour.Press("Buttons/Squad", "Content/Panel", "squad");
    const auto panels = player.Find("Safe/List").AllBelow<PlayerPanelBase>(false);
    const auto lucky = std::ranges::find_if(panels, [](auto* panel) { return HasPinFor(*panel); });
    ASSERT_NE(lucky, panels.end());
    player.Hold(Find("List/View", (*lucky)->object()), 0.8);
    tour.PressOn([this] { return player.Sees("ProfileWindow"); });
    const int top = Number("Papers/Top");
    tour.Press("Growth/Safe/Pin", "LimitBreakDialog/Frame/OK", "limit");
    tour.Press("LimitBreakDialog/Frame/OK");
    tour.WaitFor("effect", [this] { return player.Sees("LimitBreakEffect/Screen/Words"); });
    player.RunSeconds(1);
    tour.Look("limit_breaks");
    player.Tap("LimitBreakEffect/Screen/Skip");
    tour.PressOn([this] { return player.Sees("ProfileWindow") && !player.Sees("MessageDialog"); });
    EXPECT_GT(Number("Papers/Top"), top);
    tour.Look("profile_with_a_pin");

    const char* wake = "AwakeDialog/Foot/Safe/OK";
    tour.Press("Growth/Safe/Wake", wake, "awakening");
    while (!tour.CanPress(wake)) tour.Press("Items/Item0/Plus");
    tour.Look("awakening_chosen");
    tour.Press(wake);
    tour.PressOn([this] { return player.Sees("ProfileWindow") && !player.Sees("AwakeDialog"); });
    EXPECT_EQ(Number("Papers/Awake"), 1);
    tour.Look("profile_awake");
    tour.Press("ProfileWindow/Header/Safe/Title");
    tour.GoHome();
  }
};

TEST_F(CalendarSale, HelpsAFootballerWithWhatCupsBring) {
  GoHome();
  TakePresents();
  GoShopping();
  HelpFootballer();
}

}  // namespace game
