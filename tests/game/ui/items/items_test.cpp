// The bag: each thing used by its own rule, sold and given away, against a server.
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "game/data/constants.h"
#include "game/data/tables/item_tables.h"
#include "game/models/skill_balls.h"
#include "game/net/item_requesters.h"
#include "game/net/team_requesters.h"
#include "game/team/team_manager.h"
#include "game/ui/items/button_item.h"
#include "game/ui/items/item_base_scene.h"
#include "game/ui/items/item_dialog.h"
#include "server/database.h"
#include "tests/game/scenes/grown_club.h"

namespace game {
namespace {

struct Bag : GrownClub {
  int user = 0;
  // Behind the club's back, before its screen asks.
  void Change(const std::string& sql) {
    server.reset();
    {
      server::Database db(folder.path() + "/server.db");
      server::Transaction change(db);
      db.Run(sql);
      change.Commit();
    }
    Serve();
    Network::NetworkDefine::URL_API_BASE = commands + "api/v100/";   // which has another port now
  }
  void GoHomeWith(const std::vector<std::pair<int, int>>& items, const std::string& change = "SELECT 1") {
    GoHome();
    user = GameStateManager::mUserId();
    std::string rows;
    for (auto& [item, count] : items)
      rows += (rows.empty() ? "(" : ", (") + std::to_string(user) + ", " + std::to_string(item) + ", " + std::to_string(count) + ")";
    Change("INSERT OR REPLACE INTO items(user_id, item_id, cnt) VALUES " + rows);
    if (change != "SELECT 1") Change(change);
  }
  void Open() {
    Enter(SceneName::ITEM);
    auto is_ready = [] {
      auto* list = engine::FindComponent<ItemBaseScene>();
      return list && list->mState() == ItemBaseScene::State::Ready;
    };
    ASSERT_TRUE(Comes(is_ready));
    player.RunSeconds(0.6);
  }
  void Tap(int item) {   // its cell
    if (HasFatalFailure()) return;
    auto find = [&]() -> ButtonItem* {
      for (auto* cell : engine::GameObject::Root().AllBelow<ButtonItem>(false)) if (cell->GetItemId() == item) return cell;
      return nullptr;
    };
    ASSERT_TRUE(Comes([&] { return find() && !DialogManager::Instance().IsScreenBlocked(); })) << item;
    player.RunSeconds(0.3);
    find()->OnButtonClick();
    player.Run(2);
  }
  int64_t AtServer(int item) {
    auto read = std::make_shared<GetUserItemStacksApiRequester>();
    auto call = Ask(read);
    EXPECT_TRUE(Comes([&] { return !call.running(); }));
    for (auto& stack : read->mItems) if (stack.item_id == item) return stack.cnt;
    return 0;
  }
  void Press(const std::string& button) {
    if (HasFatalFailure()) return;
    ASSERT_TRUE(Comes([&] { return player.Sees(button) && !DialogManager::Instance().IsScreenBlocked(); })) << button << " / " << Told();
    player.RunSeconds(0.4);
    player.Tap(button);
    player.Run(2);
  }
  void Answer(const std::string& part, const std::string& button) {
    if (HasFatalFailure()) return;
    WaitForText(part);
    Press("MessageDialog/Frame/Buttons/" + button);
  }
};

TEST_F(Bag, FeedsAClubOnlyWhenItIsHungry) {
  GoHomeWith({{2001, 31}, {2005, 12}, {1006, 24}, {7101, 1}, {7201, 2}, {7003, 4}, {2008, 2}, {1010, 3}, {1011, 1}, {2006, 6},
              {4001, 1}, {7202, 1}, {7102, 2}, {7001, 3}});
  Open();
  Look("items");
  Tap(2001);
  Look("item_use");
  Press("ItemDialog/Frame/Buttons/Use");
  Answer("match points are full", "Ok");
  EXPECT_EQ(AtServer(2001), 31);

  Change("UPDATE users SET match_point = 1, match_point_at = " + std::to_string(time(nullptr)));
  GameStateManager::mUserData.mValue()->match_point = 1;
  Tap(2001);
  Press("ItemDialog/Frame/Buttons/Use");
  Answer("went down well", "Ok");
  EXPECT_EQ(AtServer(2001), 30);
  EXPECT_GT(GameStateManager::mUserData.mValue()->match_point, 1);
  ASSERT_TRUE(Comes([] { return GameStateManager::HaveItemStack(2001) == 30; }));

  Tap(7003);
  EXPECT_FALSE(player.Sees("ItemDialog/Frame/Buttons/Use")) << "pins are for a footballer's own page";
  EXPECT_TRUE(player.Sees("ItemDialog/Frame/Facts/Fact4"));
  EXPECT_FALSE(player.Sees("ItemDialog/Frame/Facts/Fact1"));
  player.Back();
  Tap(1006);
  Press("ItemDialog/Frame/Buttons/Use");
  EXPECT_TRUE(IsAt(SceneName::PLAYER_LIST)) << "where somebody can drink it";
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
}

TEST_F(Bag, SellsAfterAsking) {
  GoHomeWith({{1006, 24}, {7102, 2}, {5003, 3}, {5004, 1}, {8001, 1}}, "UPDATE users SET game_point = 999999900");
  auto money = [] { return GameStateManager::mUserData.mValue()->game_point; };
  Open();
  Press("Tabs/Sell");
  Look("items_to_sell");
  auto listed = [&](int item) {
    for (auto* cell : engine::GameObject::Root().AllBelow<ButtonItem>(false)) if (cell->GetItemId() == item) return true;
    return false;
  };
  EXPECT_TRUE(listed(5003));
  EXPECT_FALSE(listed(5004)) << "the last shirt stays";
  EXPECT_FALSE(listed(8001));
  Tap(1006);
  Press("Frame/Count/Plus");
  Press("Frame/Count/Plus");
  Look("item_sell");
  EXPECT_EQ(player.Read("Facts/Fact1/Number"), "150");
  EXPECT_EQ(player.Read("Facts/Fact3/Number"), "999,999,999");
  auto& dialog = *engine::FindComponent<ItemDialog>();
  for (auto [typed, counts] : {std::pair("99", 24), {"0", 1}, {"", 1}, {"3", 3}}) {
    dialog.eInputField->SetText(typed);
    dialog.InputEndEdit();
    EXPECT_EQ(dialog.GetInputValue(), counts) << typed;
  }
  Press("Frame/Buttons/Sell");
  Answer("Warm milk ×3?", "Yes");
  Answer("can’t hold that much", "No");
  EXPECT_EQ(AtServer(1006), 24) << "nothing was sold";

  Tap(7102);
  Press("Frame/Buttons/Sell");
  Answer("Team bracelet ×1?", "Yes");
  Answer("hard to find again", "Yes");
  Answer("can’t hold that much", "Yes");
  Answer("Sold: Team bracelet", "Ok");
  EXPECT_EQ(AtServer(7102), 1);
  EXPECT_EQ(money(), 999999999);

  Tap(5003);
  EXPECT_EQ(player.Read("Facts/Fact4/Number"), "3") << "with the one that is worn";
  Press("Frame/Buttons/Sell");
  Answer("Lighthouse hoops ×1?", "Yes");
  Answer("Sold: Lighthouse hoops", "Ok");
  EXPECT_EQ(AtServer(5003), 2);
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
}

}  // namespace
}  // namespace game
