// Whatever happens to the tables, the player reads it and gets on: the whole game, by tapping.
#include "game/data/constants.h"
#include "game/data/data_base_check.h"
#include "game/data/data_define.h"
#include "game/data/game_total_data_manager.h"
#include "game/features.h"
#include "game/save/storage.h"
#include "tests/game/scenes/title/stage.h"

namespace game {

struct TableTroubles : TitleTest {
  void AgreeToDownload() {
    WaitForText("There are ");
    player.Tap("Yes");
  }
  // The half second lets the game act on the tap, so that a following wait doesn't find the same
  // dialog again.
  void PressOk() {
    player.Tap("Ok");
    player.RunSeconds(0.5);
  }
  // Waits for the state rather than testing it once. mTitleScene is checked first because Title()
  // is only of use once the scene exists.
  bool IsAtTitle() {
    return Comes([&] {
      return GameStateManager::mTitleScene && Title().state() == TitleScene::State::TITLE &&
             Title().object().active() && !SceneChanger::Instance().IsSceneChanging();
    });
  }
  bool IsIn(SceneName scene) {
    auto& changer = SceneChanger::Instance();
    return Comes([&] { return changer.GetNowScene() == scene && !changer.IsSceneChanging(); });
  }
  static GameTotalDataManager& Tables() { return GameTotalDataManager::GetInstance(); }
};

TEST_F(TableTroubles, AServerThatFallsSilent) {
  server->Behave({.only = "/tables/", .silent = true});
  OpenGame();
  // Shortens the wait before the game calls a download stalled; it has to be set before the
  // download is agreed to.
  ask::server.stall_seconds = [] { return 1.0; };
  AgreeToDownload();
  for (int patience = 0; patience < 2; ++patience) {
    WaitForText("taking longer");
    EXPECT_EQ(player.Read("Ok"), "Try again");
    // The first retry meets the same silence and has to bring the dialog back. Only before the
    // second does the server recover.
    if (patience == 1) server->Behave({});
    PressOk();
  }
  EXPECT_TRUE(IsAtTitle());
  EXPECT_TRUE(Tables().IsSetupSuccess() && Tables().FileExists());
}

TEST_F(TableTroubles, AServerThatSendsRubbish) {
  server->Behave({.only = "/tables/", .rubbish = true});
  OpenGame();
  AgreeToDownload();
  WaitForText("24002");
  server->Behave({});
  PressOk();
  ASSERT_TRUE(IsAtTitle());
  tour.PressStart();
  tour.WaitFor("sign-in", [] { return engine::Device::Asked().back().starts_with("OpenBrowser"); });
  tour.SignInWithBrowser();
  // After the failed download the tables are only asked for here, once the player has signed in.
  EXPECT_TRUE(Comes([] { return Tables().IsSetupSuccess() && Tables().FileExists(); })) << Told();
}

TEST_F(TableTroubles, ADamagedCacheAndAConstantThatHasGone) {
  OpenGame();
  tour.GoToTitle();
  const std::string cache = Utility::GetCachePath() + DataDefine::Find("game_constants")->CacheFile();
  std::string bytes = *engine::ReadFile(cache);
  // One flipped bit leaves the size as it was, so only a check of the content can notice the
  // damage.
  bytes[bytes.size() / 2] ^= 1;
  ASSERT_FALSE(engine::WriteFile(cache, bytes));
  player.Restart();
  OpenGame();
  AgreeToDownload();
  ASSERT_TRUE(IsAtTitle());
  EXPECT_GT(GameConstantDataManager::GetOrDefault("MAX_MEDAL", 0), 0);
  EXPECT_EQ(engine::ReadFile(cache)->size(), bytes.size());

  ASSERT_TRUE(SceneChanger::Instance().SceneChange(SceneName::OTHERS, true));
  ASSERT_TRUE(IsIn(SceneName::OTHERS));
  GameConstantDataManager::Get("GONE");
  WaitForText("25000");
  // Asking again while the dialog is open, and then closing it from elsewhere, mustn't lose the
  // message: it comes back until the player presses Ok. Only that clears the failure and leads to
  // the title.
  GameConstantDataManager::Get("GONE");
  DialogManager::Instance().AllClose();   // by whoever: the player hasn't read it yet
  WaitForText("25000");
  PressOk();
  EXPECT_TRUE(IsAtTitle());
  EXPECT_FALSE(DataBaseCheck::IsFailed());
  EXPECT_EQ(Told(), "");
}

TEST_F(TableTroubles, ARefreshThatFailsBehindAnotherDialog) {
  OpenGame();
  tour.GoToTitle();
  ASSERT_TRUE(SceneChanger::Instance().SceneChange(SceneName::OTHERS, true));
  ASSERT_TRUE(IsIn(SceneName::OTHERS));
  DialogManager::Instance().CallAppliDialogBase("Half-time", BaseDialog::ButtonType::Ok);
  // The file doesn't exist, so this refresh fails while the other dialog is still open.
  Tables().SetupAll({{"items", files + "/tables/none.enc", 12345}}, true);
  ASSERT_TRUE(Comes([] { return !Tables().Preparation(); }));
  // Gives the failure time to show itself, so the next line proves that it waits its turn.
  player.RunSeconds(0.5);
  EXPECT_EQ(Told(), "Half-time");
  PressOk();
  WaitForText("23000");
  PressOk();
  // A failed refresh during play leads to the top scene, not back to the title.
  EXPECT_TRUE(IsIn(SceneName::TOP));
}

}  // namespace game
