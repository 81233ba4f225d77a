// The phone has cleared the game's cache while the game was in the background.
#include <filesystem>

#include "engine/core/world.h"
#include "game/data/game_total_data_manager.h"
#include "game/data/tables/shop_tables.h"
#include "game/net/start_requesters.h"
#include "game/save/storage.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct ClearedCache : GrownClub {
  std::string cache, aside;
  void Leave() {
    cache = Utility::GetCachePath(), aside = engine::DataFolder() + "/aside";
    cache.pop_back();
    engine::World::Pause(true);
    std::filesystem::rename(cache, aside);
  }
  void ComeBack() {
    engine::World::Pause(false);
    WaitForText("Your phone has tidied up");
  }
  void StartAgain() {
    player.Tap("Buttons/Ok");
    ASSERT_TRUE(Comes([this] {
      const auto title = GameStateManager::mTitleScene;
      return title && title->active() && Title().state() == TitleScene::State::TITLE;
    }));
    player.RunSeconds(0.5);
    tour.PressStart();
  }
  void FetchAgain() {
    StartAgain();
    WaitForText("There are 2");   // megabytes: with all the pictures
    player.Tap("Buttons/Yes");
    ASSERT_TRUE(IsAt(SceneName::TOP)) << Told();
  }
};

TEST_F(ClearedCache, IsFetchedAgainFromWhereverThePlayerIs) {
  using enum SceneName;
  GoHome();
  engine::World::Pause(true), engine::World::Pause(false);
  player.RunSeconds(0.5);
  EXPECT_EQ(Told(), "") << "all is there";
  const auto newest = Sent(std::make_shared<GetMasterVersionsApiRequester>(std::vector<std::string>{"web_view_urls", "items"}));
  EXPECT_TRUE(newest->GetVersionData("items"));
  EXPECT_FALSE(GameTotalDataManager::GetInstance().CheckUpdate(newest->mVersionsList)) << "or each way would fetch them";
  for (SceneName place : {TOP, CUP, DAILY_TRAINING, FORMATION, PLAYER_LIST, SCOUT, ITEM_SHOP, OTHERS, CAREER, ITEM, PVP_PVE_SELECTION,
                          PVP_RANKING_TOURNAMENT_SELECTION, PVP_LEADER_BOARD_SCENE, PVP_1DAY, TOP}) {
    SCOPED_TRACE(SceneChanger::GetSceneString(place));
    if (!Tour::IsAt(place)) Enter(place);
    Leave();
    ComeBack();
    if (place == ITEM_SHOP) Look("cleared_cache");
    DialogManager::Instance().AllClose();
    std::filesystem::rename(aside, cache);
    player.RunSeconds(0.3);
    if (HasFatalFailure()) return;
  }

  Enter(ITEM_SHOP);
  Leave();
  ComeBack();
  FetchAgain();
  EXPECT_TRUE(std::filesystem::exists(cache + "/sound.ast"));
  Enter(ITEM_SHOP);
  EXPECT_GT(ShopItemDataManager::AllDataToArray().size(), 5u);
}

TEST_F(ClearedCache, LeadsOutOfAMatchToo) {
  GoToMatch();
  tour.Press("Before/Start");
  tour.Press("Start/Button");
  ASSERT_TRUE(Comes([] { return IsCutScene(SceneChanger::Instance().GetNowScene()); })) << Told();
  player.RunSeconds(3);
  Leave();
  ComeBack();
  Look("cleared_cache_match");
  FetchAgain();
}

TEST_F(ClearedCache, LetsAFoundationGoOn) {
  OpenGame();
  tour.GoToFirstScreen();
  Leave();
  ComeBack();
  StartAgain();   // he has agreed to the download in this run
  ASSERT_TRUE(IsAt(SceneName::INITIAL_REGISTRATION)) << Told();
}

}  // namespace game
