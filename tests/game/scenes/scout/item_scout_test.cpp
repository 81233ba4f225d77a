#include "engine/scene/templates.h"
#include "game/data/tables/item_tables.h"
#include "game/net/item_requesters.h"
#include "game/scenes/scout/items/item_gacha_player_presenter.h"
#include "game/scenes/scout/items/item_lottery.h"
#include "game/session/game_state_manager.h"
#include "tests/game/scenes/change_club.h"
#include "tests/game/scenes/grown_club.h"
#include "tests/support/real_tables.h"

namespace game {

struct Thing {
  int id = 0, max_stack = 0;
  FIELDS(id, max_stack)
};
struct ItemScout : GrownClub {
  void Open(int schedule) {
    GoHome();
    Show(schedule);
  }
  void Show(int schedule) {
    SceneChanger::Instance().SceneSetActive(SceneName::TOP, false);
    MenuCommon::Instance().ChangeMenuType(MenuCommon::MENU_TYPE::OTHER_NOFOOTER);
    player.RunSeconds(0.5);
    scout = engine::Create<ItemGachaPlayerPresenter>("Scout/Items/ItemScout");
    scout->on_close = {engine::kAlways, [this] { scout->object().Destroy(); }};
    scout->Open(schedule);
  }
  void Play(const std::string& button) {
    player.Tap(button);
    ASSERT_TRUE(Comes([&] { return player.Sees("Yes"); })) << Told();
    player.RunSeconds(0.4);
    player.Tap("Yes");
    ASSERT_TRUE(Comes([&] { return player.Sees("Strip") && !player.Sees("Won"); })) << Told();
    ASSERT_TRUE(player.Until([&] { return player.Sees("Again"); }));
  }
  engine::Ref<ItemGachaPlayerPresenter> scout;
};

TEST_F(ItemScout, RollsPlaysAgainAndReturns) {
  constexpr int kForTenGoalTokens = 63;
  Open(kForTenGoalTokens);
  Look("item_scout");
  const uint64_t tokens = GameStateManager::mUserData.mValue()->goal_token;
  Play("Start");
  Look("item_scout_reveal");
  server->Behave({.only = "GetUserItemStacks", .refuse = ResultCode::UnknownError});
  Play("Again");   // what was won is shown, whatever the bag says
  EXPECT_EQ(GameStateManager::mUserData.mValue()->goal_token, tokens - 20);
  player.Tap("Close");
  EXPECT_TRUE(player.Until([&] { return !scout; }));
}

TEST_F(ItemScout, SaysWhatIsMissing) {
  constexpr std::pair<int, int> kScouts[] = {{61, 11002}, {62, 3}, {63, 105}};   // and what pays for them
  Open(kScouts[0].first);
  GameStateManager::mUserData.mValue()->medal = 0;
  GameStateManager::mUserData.mValue()->goal_token = 0;
  for (auto [schedule, paid_with] : kScouts) {
    scout->Open(schedule);
    player.Tap("Start");
    WaitForText("You need more of these: " + ItemDataManager::Get(paid_with)->name);
    Look("item_scout_too_expensive_" + std::to_string(schedule));
    EXPECT_FALSE(player.Sees("Yes"));
    player.Tap("MessageDialog/Frame/Buttons/Ok");
    player.RunSeconds(0.5);
  }
}

TEST_F(ItemScout, SaysWhereAPrizeIsThatTheBagCannotHold) {
  constexpr int kForTenGoalTokens = 63;
  GoHome();
  ChangeClub(*this, [](server::Call& call) {
    for (const Thing& thing : call.state.tables.All<Thing>("items"))
      if (thing.max_stack < 1000)
        call.db.Run("INSERT OR REPLACE INTO items(user_id, item_id, cnt) VALUES(?, ?, ?)", call.user, thing.id, thing.max_stack);
  });
  GameStateManager::mItemStack.Refresh(Sent(std::make_shared<GetUserItemStacksApiRequester>())->mItems);
  Show(kForTenGoalTokens);
  Play("Start");
  EXPECT_EQ(player.Read("Toasts/Toast"), "There was no room, so it’s in your present box.");
  Look("item_scout_boxed");
}

TEST(ItemLottery, StopsAtWhatWasWon) {
  testing_support::SetUpTables({"kwt_gacha_schedules", "kwt_gacha_steps", "kwt_gacha_units", "items"});
  engine::Player player;
  player.Show("Scout/Items/Stage").SetActive(true);
  auto* strip = player.Find("Strip").Get<ItemLotteryWindowPresenter>();
  const auto Middle = [&] {
    for (auto* prize : strip->m_contentRoot->AllBelow<ItemLotteryPrizePresenter>())
      if (std::abs(prize->object().LocalPosition().x) < 0.5f) return std::pair(prize->ItemId, prize->ItemCount);
    return std::pair(0, 0);
  };
  for (auto [item, count, shown] : {std::tuple(105, 30, 30), {1001, 3, 3}, {2001, 9, 1}}) {   // other numbers: the same thing at least
    strip->SetupAsync(61);
    auto rolling = strip->RunAsync(item, count);
    ASSERT_TRUE(player.Until([&] { return rolling.finished(); })) << item;
    EXPECT_EQ(Middle(), std::pair(item, shown));
  }
  strip->SetupAsync(61);
  EXPECT_TRUE(strip->RunAsync(99999, 1).finished()) << "what isn't on the strip is shown without it";
  strip->SetupAsync(0);
  EXPECT_TRUE(strip->RunAsync(105, 30).finished());
}

}  // namespace game
