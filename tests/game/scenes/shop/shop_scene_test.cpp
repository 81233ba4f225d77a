// The shop against the local server: goods cost money, and some are sold only so often a day.
#include "server/database.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct Shop : GrownClub {
  void Earn(int money) {
    server.reset();
    {
      server::Database database(folder.path() + "/server.db");
      database.Run("UPDATE users SET game_point = ? WHERE id = ?", money, GameStateManager::m_userId);
    }
    Serve();
    Network::NetworkDefine::URL_API_BASE = commands + "api/v100/";
  }
  void Tap(const std::string& button) {
    player.RunSeconds(0.5);
    player.Tap(button);
  }
  void BuyAnOrange() {
    Tap("List/Content/Cell(Clone)");
    ASSERT_TRUE(Comes([this] { return player.Sees("Buttons/Yes"); }));
    Tap("Buttons/Yes");
  }
  int Oranges() const {
    auto& bag = *GameStateManager::mItemStack.mValue();
    auto found = bag.find(2001);
    return found == bag.end() ? 0 : found->second.cnt;
  }
};

TEST_F(Shop, SellsAnOrangeThreeTimesADay) {
  GoHome();
  Earn(1000);
  player.Tap("Status/Tokens");
  ASSERT_TRUE(IsAt(SceneName::ITEM_SHOP)) << Told();
  ASSERT_TRUE(Comes([this] { return player.Sees("Counters/Tools/On"); })) << "tickets are sold there";
  Tap("Counters/Snacks");
  ASSERT_TRUE(Comes([this] { return player.Sees("List/Content/Cell(Clone)"); }));
  Look("shop");
  const int before = Oranges();
  for (int left : {2, 1, 0}) {
    BuyAnOrange();
    const std::string words = left ? std::to_string(left) + " left" : "";
    ASSERT_TRUE(Comes([&] { return player.Read("List/Content/Cell(Clone)/Content/Left") == words; })) << Told();
  }
  EXPECT_EQ(Oranges(), before + 3);
  EXPECT_EQ(GameStateManager::mUserData.mValue()->game_point, 1000 - 3 * 80);
  EXPECT_EQ(player.Read("List/Content/Cell(Clone)/Content/Price"), "Sold out");
  Look("shop_sold_out");
  Tap("Counters/Kits");
  Look("shop_kits");
  Tap("List/Content/Cell(Clone)");
  ASSERT_TRUE(Comes([this] { return player.Sees("Buttons/Yes"); }));
  Look("shop_buy");
  Tap("Buttons/Yes");
  ASSERT_TRUE(Comes([] { return DialogManager::Instance().IsExistErrorDialog(); })) << "no buttons, no shirt";
}

}  // namespace game
