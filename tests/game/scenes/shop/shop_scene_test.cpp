// The shop against the local server: goods cost money, some are sold only so often a day, medals are swapped, and whoever can't
// have something is told why.
#include "engine/sound/audio_source.h"
#include "engine/ui/text.h"
#include "game/net/item_requesters.h"
#include "game/net/legacy/requests/items.h"
#include "game/platform/sound.h"
#include "game/scenes/shop/shop_scene.h"
#include "game/ui/items/purse.h"
#include "game/ui/widgets/remaining_time.h"
#include "tests/game/scenes/answered.h"
#include "tests/game/scenes/change_club.h"
#include "tests/game/scenes/grown_club.h"
#include "tests/support/changed_content.h"

namespace game {

constexpr int kOrange = 1, kCocoa = 14, kStrikerTicket = 110, kOneColour = 105001, kDeckchair = 105002;   // goods
constexpr int kScoutForMedals = 5, kTwoScouts = 101;   // swaps

struct Shop : GrownClub {
  // What it has of each kind of money, and of other things.
  void Own(const std::map<std::string, int>& money, const std::map<int, int>& bag = {}) {
    ChangeClub(*this, [&](server::Call& call) {
      for (auto& [column, count] : money) call.db.Run("UPDATE users SET " + column + " = ? WHERE id = ?", count, call.user);
      for (auto& [item, count] : bag) {
        call.db.Run("DELETE FROM items WHERE user_id = ? AND item_id = ?", call.user, item);
        if (count) call.db.Run("INSERT INTO items(user_id, item_id, cnt) VALUES(?, ?, ?)", call.user, item, count);
      }
    });
  }
  void Open(const std::string& counter) {
    if (SceneChanger::Instance().GetNowScene() != SceneName::ITEM_SHOP) Enter(SceneName::ITEM_SHOP);
    Tap("Counters", counter);
    ASSERT_TRUE(Comes([&] { return player.Sees(counter + "/On") && player.Sees("List/Content/Cell(Clone)"); })) << Told();
  }
  void Tap(const std::string& place, const std::string& name) {
    if (HasFatalFailure()) return;
    for (const char* row : {"/Upper/", "/Lower/"}) if (player.Sees(place + row + name)) return Press(place + row + name);
    FAIL() << "no " << name;
  }
  void Press(const std::string& button) {
    if (HasFatalFailure()) return;
    ASSERT_TRUE(Comes([&] { return player.Sees(button) && !DialogManager::Instance().IsScreenBlocked(); })) << button << " / " << Told();
    player.RunSeconds(0.4);
    player.Tap(button);
    player.RunSeconds(0.4);
  }
  ShopCell* CellOf(int id) {   // of the goods or the swap
    for (auto* cell : engine::GameObject::Root().AllBelow<ShopCell>(false)) if (cell->offer() && cell->offer()->id == id) return cell;
    return nullptr;
  }
  void Choose(int goods) {   // its window opens
    if (HasFatalFailure()) return;
    ASSERT_TRUE(CellOf(goods)) << goods;
    CellOf(goods)->OnClick();
    ASSERT_TRUE(Comes([this] { return player.Sees("ItemDialog/Frame"); })) << goods;
    player.RunSeconds(0.4);
  }
  void Take(int count = 1) {
    for (int i = 1; i < count; ++i) Press("ItemDialog/Frame/Count/Plus");
    ASSERT_TRUE(Comes([this] { return !player.Sees("Toast/Tick"); })) << "of the last purchase";
    Press("ItemDialog/Frame/Buttons/Buy");
    ASSERT_TRUE(Comes([this] { return player.Sees("Toast/Tick"); })) << "good news has a tick; " << Told();
  }
};

TEST_F(Shop, SellsThreeOrangesADayAndTicketsForTokens) {
  GoHome();
  Own({{"game_point", 1000}, {"goal_token", 50}});
  Sound::Play(Sound::BGM::ID_001, true);   // as whoever comes from training hears it
  player.Tap("Status/Tokens");
  ASSERT_TRUE(IsAt(SceneName::ITEM_SHOP)) << Told();
  EXPECT_EQ(Sound::GetInstance()->eBgmAudio->clip, "music_home");
  ASSERT_TRUE(Comes([this] { return player.Sees("Upper/Tools/On"); })) << "tickets are sold there";
  Choose(kStrikerTicket);
  EXPECT_EQ(player.Read("Facts/Fact2/Number"), "50");
  Take(2);
  ASSERT_TRUE(Comes([] { return HeldOf(105) == 10; })) << HeldOf(105);
  EXPECT_TRUE(Comes([this] { return player.Read("Status/Tokens") == "10"; })) << "the frame says " << player.Read("Status/Tokens");
  Open("Snacks");
  Look("shop");
  const int64_t before = HeldOf(2001);
  Choose(kOrange);
  Look("shop_buy");
  Take(3);
  Look("shop_sold_out");
  EXPECT_EQ(HeldOf(2001), before + 3);
  EXPECT_EQ(HeldOf(1), 1000 - 3 * 80);
  EXPECT_EQ(CellOf(kOrange)->price->text, "Sold out");
  Choose(kOrange);
  EXPECT_NE(player.Read("ItemDialog/Frame/Refusal/Text").find("tomorrow"), std::string::npos);
  player.Back();
}

TEST_F(Shop, TellsBelowItsGoodsWhoSellsThem) {
  GoHome();
  int pages = 0;
  for (const char* counter : {"Snacks", "Swaps"}) {
    Open(counter);
    for (int i = 0; i < 6; ++i) player.Drag("List", engine::Vec2{0, 300});
    player.RunSeconds(1);
    Look(std::string("shop_legal_") + counter);
    Press("List/Content/Legal");
    const auto asked = engine::Device::Asked();
    EXPECT_EQ(std::ranges::count_if(asked, [](auto& ask) { return ask.starts_with("OpenBrowser ") && ask.ends_with("/en/legal/"); }), ++pages);
  }
}

// Also to whoever has waited for it there.
TEST_F(Shop, SellsTheNextDaysOrangesAsSoonAsItBegins) {
  GoTo("2027-01-12 23:50:00");
  GoHome();
  Own({{"game_point", 1000}});
  Open("Snacks");
  Choose(kOrange);
  Take(3);
  ASSERT_EQ(CellOf(kOrange)->price->text, "Sold out");
  server->MoveClock(1800);
  Sent(std::make_shared<GetUserItemStacksApiRequester>());   // the phone's own clock has gone on as well
  EXPECT_TRUE(Comes([this] { return CellOf(kOrange)->price->text == "80"; }));
}

TEST_F(Shop, NamesWhatIsMissingWithItsPicture) {
  GoHome();
  Own({{"game_point", 79}, {"free_money", 3}, {"medal", 4}, {"goal_token", 19}}, {{5001, 9}, {1001, 999}});
  const struct { const char* counter; int goods; const char* words; bool is_missing; } cases[] = {
      {"Snacks", kOrange, "You need 1 more: Club money", true},
      {"Tools", kStrikerTicket, "You need 1 more: Goal token", true},
      {"Kits", kDeckchair, "You need 2 more: Brass button", true},
      {"Kits", kOneColour, "You can’t hold any more of these.", false},
      {"Swaps", kScoutForMedals, "You need 1 more: Cup medal", true},
      {"Swaps", kTwoScouts, "You need 1 more: Cup invitation", true},
  };
  for (auto& each : cases) {
    Open(each.counter);
    Choose(each.goods);
    if (HasFatalFailure()) return;
    Look(std::string("shop_no_") + each.counter);
    EXPECT_EQ(player.Read("ItemDialog/Frame/Refusal/Text"), each.words) << each.goods;
    EXPECT_EQ(player.Sees("Refusal/Missing"), each.is_missing) << each.goods;
    EXPECT_NE(player.Sees("Refusal/Sign"), each.is_missing) << each.goods;
    EXPECT_FALSE(player.Sees("ItemDialog/Frame/Buttons/Buy")) << each.goods;
    player.Back();
    ASSERT_TRUE(Comes([this] { return !player.Sees("ItemDialog/Frame"); }));
  }
  EXPECT_EQ(player.Read("Lower/Kits/Purse/Count1"), "3");
  EXPECT_EQ(player.Read("Lower/Swaps/Purse/Count1"), "4");
}

TEST_F(Shop, SellsThreeInASaleAndSwapsAMedal) {
  GoTo("2027-02-05 01:00:00");   // cocoa at half price
  GoHome();
  Own({{"game_point", 1000}, {"medal", 20}}, {{3015, 2}});
  Open("Snacks");
  EXPECT_EQ(CellOf(kCocoa)->usual_price->text, "500");
  EXPECT_EQ(CellOf(kCocoa)->price->text, "250");
  player.Drag("List", engine::Vec2{0, 300});
  Look("shop_sale");
  Choose(kCocoa);
  Look("shop_buy_in_sale");
  Take(3);
  EXPECT_EQ(HeldOf(1), 250);
  EXPECT_EQ(CellOf(kCocoa)->left->text, "7 left");

  EXPECT_TRUE(player.Sees("Lower/Swaps/New"));
  Open("Swaps");
  EXPECT_FALSE(player.Sees("Lower/Swaps/New")) << "he has seen them";
  Look("shop_swaps");
  Choose(kScoutForMedals);
  const int64_t tickets = HeldOf(3001);
  Look("shop_swap");
  EXPECT_EQ(player.Read("ItemDialog/Frame/Buttons/Buy"), "Swap");
  Take(2);
  EXPECT_EQ(HeldOf(3), 10);
  EXPECT_EQ(HeldOf(3001), tickets + 2);
  Choose(kTwoScouts);
  Take();
  EXPECT_EQ(HeldOf(3015), 1);
  EXPECT_EQ(HeldOf(3001), tickets + 4);
}

TEST_F(Shop, TellsHowLongASwapIsStillThere) {
  constexpr int kWinterMilk = 20271;   // until the end of February
  GoTo("2027-01-20 12:00:00");
  GoHome();
  Open("Swaps");
  ASSERT_TRUE(CellOf(kWinterMilk));
  EXPECT_FALSE(CellOf(kWinterMilk)->ends->object().active_self());
  GoTo("2027-02-17 12:00:00");
  Enter(SceneName::OTHERS);
  Open("Swaps");
  player.RunSeconds(0.5);
  EXPECT_EQ(CellOf(kWinterMilk)->ends->Get<engine::Text>()->text, "12 days left");
  for (int i = 0; i < 3; ++i) player.Drag("List", engine::Vec2{0, 300});
  Look("shop_swap_ends");
  for (auto* cell : engine::GameObject::Root().AllBelow<ShopCell>(false)) EXPECT_TRUE(cell->offer()) << cell->goods_name->text;
}

TEST_F(Shop, KeepsItsPlaceForWhoeverTurnsBackFromSwapsThatComeLate) {
  GoHome();
  Answered answered;
  server->Behave({.only = "get_user_exchanges", .delay_ms = 3000});
  Open("Snacks");
  Tap("Counters", "Swaps");
  ASSERT_FALSE(player.Sees("List/Content/Cell(Clone)")) << "they are still on their way";
  Tap("Counters", "Snacks");
  player.Drag("List", engine::Vec2{0, 300});
  player.RunSeconds(1);
  const auto place = [this] { return player.Find("List/Content").placement().position.y; };
  const float before = place();
  ASSERT_GT(before, 0);
  ASSERT_TRUE(Comes([&] { return answered["get_user_exchange_tickets"] > 0; }));
  Sent(std::make_shared<MessageGetUserShops>());   // behind them
  EXPECT_EQ(place(), before);
}

// The goods may be known before anything of the shop is shown.
TEST_F(Shop, LeavesRoomForItsBannerOnAQuickLine) {
  GoHome();
  constexpr double kLongFade = 2;
  SceneChanger::Instance().SceneChange(SceneName::ITEM_SHOP, true, kLongFade, 0);
  ASSERT_TRUE(IsAt(SceneName::ITEM_SHOP)) << Told();
  player.RunSeconds(0.5);
  Look("shop_banner");
  ASSERT_TRUE(player.Sees("Banner/Picture"));
  EXPECT_LT(player.Find("Counters").LocalRect().width, 700) << "they lie beside it";
}

TEST_F(Shop, TakesNoMoreThanItsWindowHasTold) {
  GoHome();
  Own({{"game_point", 1000}});
  Open("Snacks");
  Choose(kOrange);
  server.reset();
  content = testing_support::ChangedContent(folder.path() + "/content", "shop_items.csv", {"[1],80,80,1,3,", "[1],300,300,1,3,"});
  Serve();
  Press("ItemDialog/Frame/Buttons/Buy");
  WaitForText("This has just changed");
  Look("shop_changed");
  EXPECT_EQ(HeldOf(1), 1000);
  player.Tap("Ok");
  player.RunSeconds(0.5);
  EXPECT_EQ(CellOf(kOrange)->price->text, "300");
  Choose(kOrange);
  Take();
  EXPECT_EQ(HeldOf(1), 700);
}

TEST_F(Shop, KeepsWhoeverHasPaidElsewhereMeanwhile) {
  GoHome();
  Own({{"goal_token", 20}}, {{3015, 1}});
  const struct { const char* counter; int goods; const char* words; } cases[] = {
      {"Tools", kStrikerTicket, "You need 20 more: Goal token"},
      {"Swaps", kTwoScouts, "You need 1 more: Cup invitation"},
  };
  for (auto& each : cases) {
    Open(each.counter);
    Choose(each.goods);
    Own({{"goal_token", 0}}, {{3015, each.goods == kStrikerTicket}});
    Press("ItemDialog/Frame/Buttons/Buy");
    if (HasFatalFailure()) return;
    WaitForText("This has just changed");
    player.Tap("Ok");
    player.RunSeconds(0.5);
    Choose(each.goods);
    if (HasFatalFailure()) return;
    EXPECT_EQ(player.Read("ItemDialog/Frame/Refusal/Text"), each.words);
    player.Back();
    ASSERT_TRUE(Comes([this] { return !player.Sees("ItemDialog/Frame"); }));
  }
}

}  // namespace game
