// The bag: each thing used by its own rule, sold and given away, against a server.
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "game/data/constants.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/skill_tables.h"
#include "game/models/other_user.h"
#include "game/models/skill_balls.h"
#include "game/net/item_requesters.h"
#include "game/net/legacy/status_code.h"
#include "game/net/team_requesters.h"
#include "game/net/user_requesters.h"
#include "game/session/team_manager.h"
#include "game/ui/items/button_item.h"
#include "game/ui/items/club_look.h"
#include "game/ui/items/inventory_panels.h"
#include "game/ui/items/item_base_scene.h"
#include "game/ui/items/item_dialog.h"
#include "game/ui/items/item_present_scene.h"
#include "game/ui/kit/item_cell.h"
#include "game/ui/news/notices_dialog.h"
#include "game/ui/profile/skill_ball_dialog.h"
#include "server/database.h"
#include "tests/game/scenes/change_club.h"
#include "tests/game/scenes/grown_club.h"

namespace game {
namespace {

struct Bag : GrownClub {
  int user = 0;
  // Behind the club's back, before its screen asks.
  void Change(const std::string& sql) { ChangeClub(*this, [&](server::Call& call) { call.db.Run(sql); }); }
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
    const auto read = Sent(std::make_shared<GetUserItemStacksApiRequester>());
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
  GoHomeWith({{2001, 31}, {2005, 12}, {1006, 24}, {7101, 1}, {7201, 2}, {7003, 4}, {2008, 2}, {1010, 3}, {1011, 1}, {2006, 6}, {7302, 2},
              {4001, 1}, {7202, 1}, {7102, 2}, {7001, 3}});
  Open();
  EXPECT_TRUE(player.Sees("Banner/Picture"));
  Look("items");
  Tap(2001);
  Look("item_use");
  Press("ItemDialog/Frame/Buttons/Use");
  Answer("match points are full", "Ok");
  EXPECT_EQ(AtServer(2001), 31);

  const int most = GameStateManager::mUserData.mValue()->match_point_max();
  const auto eat = [&](int snack, int before) {
    Change("UPDATE users SET match_point = " + std::to_string(before) + ", match_point_at = " + std::to_string(time(nullptr)));
    GameStateManager::mUserData.mValue()->match_point = before;
    Tap(snack);
    Press("ItemDialog/Frame/Buttons/Use");
    Answer("went down well", "Ok");
    return GameStateManager::mUserData.mValue()->match_point;
  };
  EXPECT_EQ(eat(2001, 1), 2);
  EXPECT_EQ(AtServer(2001), 30);
  ASSERT_TRUE(Comes([] { return GameStateManager::HaveItemStack(2001) == 30; }));
  EXPECT_EQ(eat(2008, most - 1), most + 2) << "three, as it says";

  for (int thing : {1006, 7003, 7302}) {   // a drink, a pin and an alarm clock
    Tap(thing);
    Press("ItemDialog/Frame/Buttons/Use");
    EXPECT_TRUE(IsAt(SceneName::PLAYER_LIST)) << "they are for a footballer's own page";
    Open();
  }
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
}

TEST_F(Bag, LeavesInThePresentBoxWhatItCantTake) {
  GoHomeWith({{5001, 9}, {2001, 4}});
  const std::string present = "INSERT INTO presents(user_id, present_reason_id, target_type, target_value, cnt, created_at) VALUES(" +
                              std::to_string(user) + ", 12, 2, ";
  Change("DELETE FROM presents");
  Change(present + "5001, 2, " + std::to_string(time(nullptr)) + ")");
  NoticesDialog::Open({});
  Press("Notice(Clone)");
  Answer("Your bag is full", "Ok");
  Look("presents_without_room");
  Press("NoticesDialog/Frame/All");
  Answer("Your bag is full", "Ok");
  Change("UPDATE items SET cnt = 8 WHERE item_id = 5001");
  Press("Notice(Clone)");
  Answer("Just the one colour ×1", "Ok");
  EXPECT_EQ(AtServer(5001), 9);
  Press("Notice(Clone)");
  Answer("Your bag is full", "Ok");   // the other one still waits
  Change(present + "2001, 1, " + std::to_string(time(nullptr)) + ")");
  Press("NoticesDialog/Frame/All");
  ASSERT_TRUE(Comes([this] { return player.Sees("AwardDialog/Frame"); }));
  EXPECT_EQ(player.Read("AwardDialog/Frame/SubTitle"), "You’ve picked up all there’s room for.");
}

// ---- things for footballers

struct Yarn : Bag {
  OwnedFootballers AtServer() { return Sent(std::make_shared<GetUserTeamApiRequester>())->mUserFootballers; }
  std::shared_ptr<OwnedFootballerData> Him(const OwnedFootballers& all) {
    for (auto& [key, one] : all) if (one->footballer_id == ball->footballer_id) return one;
    return nullptr;
  }
  std::shared_ptr<OwnedFootballerData> Him() { return Him(GameStateManager::mOwnedFootballerData.mValue()); }
  int Taught() { return Him()->SkillIds()[ball->normal_slot_no - 1]; }
  void ExpectServerToAgree() { EXPECT_EQ(Him(AtServer())->SkillIds(), Him()->SkillIds()); }
  void Teach() {
    Tap(ball->item_id);
    Press("ItemDialog/Frame/Buttons/Use");
    Press("Safe/Place" + std::to_string(ball->normal_slot_no) + "/Choose");
    if (Taught()) Answer("already a skill in this place", "Yes");
    Answer("Learned", "Ok");
    EXPECT_EQ(Taught(), ball->skill_primary_id);
    ExpectServerToAgree();
  }
  MasterRow<SkillBallData> ball;
};

TEST_F(Yarn, IsTaughtWoundBackAndRubbedOut) {
  GoHomeWith({{4001, 1}, {7202, 1}, {7201, 1}});
  ball = SkillBallDataManager::GetFromSkillBallItemId(4001);
  ASSERT_TRUE(Him());
  Open();
  Tap(7201);
  Press("ItemDialog/Frame/Buttons/Use");
  Answer("Nobody needs this", "Ok");
  Teach();
  ASSERT_TRUE(Comes([] { return GameStateManager::HaveItemStack(4001) == 0; }));

  Tap(7202);   // and out of it again, one dialog at a time
  Press("ItemDialog/Frame/Buttons/Use");
  Press("SkillBallList/Safe/List/Content/Row/Choose");
  ASSERT_TRUE(Comes([this] { return player.Sees("SkillBallPlaces/Safe/Place1"); }));
  player.RunSeconds(0.4);
  player.Back();
  ASSERT_TRUE(Comes([this] { return player.Sees("SkillBallList/Safe/List"); }));
  player.RunSeconds(0.4);
  Look("winder");
  player.Back();
  Press("ItemDialog/Frame/Buttons/Use");
  Press("SkillBallList/Safe/List/Content/Row/Choose");
  Press("Safe/Place" + std::to_string(ball->normal_slot_no) + "/Choose");
  Answer("back into a ball", "Yes");
  Answer("is back in your bag", "Ok");
  EXPECT_EQ(Taught(), 0);
  ExpectServerToAgree();
  ASSERT_TRUE(Comes([] { return GameStateManager::HaveItemStack(4001) == 1; }));

  Teach();
  Tap(7201);
  Press("ItemDialog/Frame/Buttons/Use");
  const std::string row = "SkillBallList/Safe/List/Content/Row/";
  ASSERT_TRUE(Comes([&] { return player.Sees(row + "Choose"); }));
  for (int place = 1; place <= SkillPlaces::kPlaces; ++place)
    EXPECT_EQ(player.Sees(row + "Skills/Skill" + std::to_string(place) + "/Words/Yarn"), place == ball->normal_slot_no) << place;
  Look("eraser");
  Press(row + "Press");   // who he is to the club
  ASSERT_TRUE(Comes([this] { return player.Sees("ProfileWindow/Safe/Notes/LineUps"); }));
  Press("Growth/Safe/Balls");
  EXPECT_TRUE(player.Read("Toasts/Toast").starts_with("One item at a time"));
  Press("Growth/Safe/Drinks");
  Press("DrinksWindow/Header/Safe/Title");
  Look("eraser_profile");
  Press("ProfileWindow/Header/Safe/Title");
  Press(row + "Choose");
  WaitForText("Rub out for good");
  Look("eraser_question");
  Answer(SkillDataManager::Get(ball->skill_primary_id)->name, "No");   // what he would lose
  Press(row + "Choose");
  Answer("Rub out for good", "Yes");
  Answer("Rubbed out", "Ok");
  EXPECT_EQ(Taught(), 0);
  ExpectServerToAgree();
}

TEST_F(Yarn, ThatIsWoundBackWaitsInThePresentBoxWhereTheBagHasNoRoom) {
  GoHomeWith({{4001, 1}, {7202, 1}});
  ball = SkillBallDataManager::GetFromSkillBallItemId(4001);
  Open();
  Teach();
  Change("REPLACE INTO items(user_id, item_id, cnt) SELECT id, 4001, 999 FROM users WHERE id = " + std::to_string(GameStateManager::m_userId));
  Tap(7202);
  Press("ItemDialog/Frame/Buttons/Use");
  Press("SkillBallList/Safe/List/Content/Row/Choose");
  Press("Safe/Place" + std::to_string(ball->normal_slot_no) + "/Choose");
  Answer("back into a ball", "Yes");
  Answer("No room. In your present box: " + ItemDataManager::Get(4001)->name, "Ok");
}

TEST_F(Yarn, OfABraceletGivesPointsBack) {
  GoHomeWith({{7104, 1}});
  const std::string him = std::to_string(GameStateManager::mOwnedFootballerData.mValue().begin()->second->id);
  Change("UPDATE footballers SET ability_finish = 7, ability_bonus_point = 2 WHERE id = " + him);
  Enter(SceneName::PLAYER_LIST);   // which reads the squad
  auto owned = [] { return GameStateManager::mOwnedFootballerData.mValue().begin()->second; };
  ASSERT_TRUE(Comes([&] { return owned()->ability_finish == 7; }));
  Open();
  Tap(7104);
  Press("ItemDialog/Frame/Buttons/Use");
  Press("SkillBallList/Safe/List/Content/Row/Choose");
  Answer("gets 7 bonus points back", "Yes");
  Answer("bonus points are back", "Ok");
  EXPECT_EQ(owned()->ability_finish, 0);
  EXPECT_EQ(owned()->ability_bonus_point, 9);
  EXPECT_EQ(Bag::AtServer(7104), 0);
}

// ---- presents

TEST_F(Bag, SendsPresentsToAnotherClub) {
  GoHomeWith({{1006, 24}, {5003, 3}, {5017, 1}, {6037, 2}, {3001, 4}});
  for (const char* step : {"INSERT INTO owners(id) VALUES(99)",
                           "INSERT INTO users(id, owner_id, club_name, field_uniform_items, keeper_uniform_items, created_at) "
                           "VALUES(99, 99, 'Others', '{}', '{}', 0)", "UPDATE users SET total_login_day = 9"})
    Change(step);
  ItemPresentScene::Open({.user_id = 99, .club_name = "<b>Saltmarsh</b> Rovers"});
  Tap(1006);
  Press("Frame/Count/Plus");
  Look("present");
  Press("Frame/Buttons/Present");
  Answer("Send Warm milk ×2 to \u2068<b>Saltmarsh</b> Rovers\u2069?", "Yes");
  Answer("on its way to \u2068<b>Saltmarsh</b> Rovers", "Ok");
  EXPECT_EQ(AtServer(1006), 22);
  Press("Presents/Items/Safe/Tabs/Kits");
  Look("presents");
  Tap(5003);
  EXPECT_EQ(player.Read("Facts/Fact4/Number"), "3");
  player.Back();
  player.RunSeconds(0.4);
  player.Back();
  ASSERT_TRUE(Comes([this] { return !player.Sees("Presents"); }));
  server.reset();
  EXPECT_EQ(server::Database(folder.path() + "/server.db").Number("SELECT cnt FROM presents WHERE user_id = 99 AND target_value = 1006"), 2);
  Serve();
}

// Presents are sent from another club's page, which may lie over the bag's own screen.
TEST_F(Bag, HasLessOnceAPresentHasLeftIt) {
  GoHomeWith({{1006, 24}, {2001, 1}});
  for (const char* step : {"INSERT INTO owners(id) VALUES(99)",
                           "INSERT INTO users(id, owner_id, club_name, field_uniform_items, keeper_uniform_items, created_at) "
                           "VALUES(99, 99, 'Others', '{}', '{}', 0)", "UPDATE users SET total_login_day = 9"})
    Change(step);
  Open();
  const ItemPresentScene& presents = ItemPresentScene::Open({.user_id = 99, .club_name = "Others"});
  ASSERT_TRUE(Comes([&] { return presents.IsFree(); }));
  for (auto* cell : presents.object().AllBelow<ButtonItem>(false)) if (cell->GetItemId() == 1006) cell->OnButtonClick();
  Press("Frame/Buttons/Present");
  Answer("Send Warm milk", "Yes");
  Answer("on its way", "Ok");
  ASSERT_TRUE(Comes([&] { return presents.IsFree(); }));
  player.RunSeconds(0.4);
  player.Back();
  ASSERT_TRUE(Comes([this] { return !player.Sees("Presents"); }));
  Look("items_after_a_present");
  for (auto* cell : engine::GameObject::Root().AllBelow<ButtonItem>(false))
    if (cell->GetItemId() == 1006) EXPECT_EQ(cell->Get<ItemCell>()->count->text, "×23");
}

TEST_F(Bag, LeavesAClubThatCantTakePresentsAnyMore) {
  GoHomeWith({{1006, 24}});
  ask::club.open_other(7);
  ASSERT_TRUE(Comes([this] { return player.Sees("ClubInformation"); })) << Told();
  ItemPresentScene::Open({.user_id = 7, .club_name = "Others"});
  server->Behave({.only = "send_gift", .refuse = ResultCode(Network::StatusCode::INCONSISTENT)});
  Tap(1006);
  Press("Frame/Buttons/Present");
  Answer("Send Warm milk", "Yes");
  Press("ErrorDialog/Frame/Buttons/Ok");
  ASSERT_TRUE(IsAt(SceneName::TOP)) << Told();
  EXPECT_FALSE(player.Sees("Presents") || player.Sees("ClubInformation"));
}

// ---- what the club wears

struct Wardrobe : Bag {
  const UserData& Club() { return *GameStateManager::mUserData.mValue(); }
  void OpenTab(const std::string& tab) {
    Enter(SceneName::PLAYER_LIST);
    Press("Tabs/" + tab);
    ASSERT_TRUE(Comes([this] { return player.Sees("Content/Panel"); }));
  }
  void TryOn(int item) {
    if (HasFatalFailure()) return;
    auto find = [&]() -> InventoryItemPanel* {
      for (auto* panel : engine::GameObject::Root().AllBelow<InventoryItemPanel>(false)) if (panel->ItemId() == item) return panel;
      return nullptr;
    };
    ASSERT_TRUE(Comes([&] { return find() != nullptr; })) << item;
    find()->OnClick_Panel();
    player.Run(2);
  }
};

TEST_F(Wardrobe, ChangesNothingBeforeOk) {
  GoHomeWith({{5003, 1}, {5005, 1}, {5017, 1}, {5002, 1}, {5010, 1}, {6007, 1}, {6037, 1}, {3001, 1200}});
  OpenTab("Kits");
  const UniformItemSet own = Club().field_uniform_items;
  TryOn(5003);
  Look("inventory_kit");
  auto turned = [] { return engine::FindObject("Turntable")->placement().rotation.Angles().y; };
  const float front = turned();
  player.Drag("Kits/Figure", {-250, 0});
  EXPECT_GT(std::abs(turned() - front), 60) << "a finger turns him";
  Look("inventory_kit_turned");
  Press("TryingOn/Cancel");
  EXPECT_FALSE(player.Sees("Kits/TryingOn/OK"));
  EXPECT_EQ(Club().field_uniform_items, own);

  TryOn(5017);
  TryOn(5003);
  Press("TryingOn/OK");
  ASSERT_TRUE(Comes([&] { return Club().field_uniform_items.shirt_item_id == 5003; }));
  EXPECT_EQ(Club().keeper_uniform_items.shirt_item_id, 5017);
  EXPECT_EQ(Club().field_uniform_items.pants_item_id, own.pants_item_id);
  Look("inventory_kit_worn");
  Press("Tabs/Footballers");
  Look("footballers_in_new_kits");

  Press("Tabs/Emblems");
  const int emblem = *Club().emblem_item_id;
  TryOn(6037);
  Look("inventory_emblem");
  Press("Tabs/Items");
  Look("inventory_items");
  Press("Chosen/Use");
  EXPECT_TRUE(Comes([this] { return player.Sees("Right/All"); })) << "drinks are for footballers";
  Press("Tabs/Emblems");
  EXPECT_EQ(*Club().emblem_item_id, emblem) << "he has left without OK";
  TryOn(6037);
  Press("Emblems/TryingOn/OK");
  ASSERT_TRUE(Comes([&] { return *Club().emblem_item_id == 6037; }));

  const auto read = Sent(std::make_shared<GetUserApiRequester>());
  EXPECT_EQ(read->m_UserData->field_uniform_items.shirt_item_id, 5003) << "the server knows";
  EXPECT_EQ(read->m_UserData->emblem_item_id, 6037);

  Change("DELETE FROM items WHERE item_id = 5005");   // sold on another phone
  Press("Tabs/Kits");
  TryOn(5005);
  Press("Kits/TryingOn/OK");
  Answer("have this item any more", "Ok");
  EXPECT_EQ(Club().field_uniform_items.shirt_item_id, 5003);
  EXPECT_FALSE(player.Sees("Kits/TryingOn/OK"));
}

TEST_F(Wardrobe, LeadsWithATicketToTheScoutWhoTakesIt) {
  constexpr int kKeeperTicket = 3006;
  GoHomeWith({{kKeeperTicket, 2}});
  Enter(SceneName::PLAYER_LIST);
  Press("Tabs/Items");
  TryOn(kKeeperTicket);
  Press("Chosen/Use");
  ASSERT_TRUE(IsAt(SceneName::SCOUT)) << Told();
  EXPECT_EQ(player.Read("Price/Line/Number"), "Keeper ticket 1");
  Look("scout_for_a_ticket");
  player.Back();
  EXPECT_TRUE(Comes([this] { return player.Sees("Top/Screen/Safe/Tabs/Tickets/On"); }));
}

TEST_F(Wardrobe, KeepsWhatHasBeenChosenOnTheClubsPageMeanwhile) {
  GoHomeWith({{5003, 1}, {5017, 1}});
  OpenTab("Kits");
  ClubLook wanted = ClubLook::Worn();   // the page lies over this screen
  wanted.field.shirt_item_id = 5003;
  Await(SaveLook(wanted));
  TryOn(5017);
  Press("TryingOn/OK");
  ASSERT_TRUE(Comes([&] { return Club().keeper_uniform_items.shirt_item_id == 5017; }));
  EXPECT_EQ(Club().field_uniform_items.shirt_item_id, 5003);
}

}  // namespace
}  // namespace game
