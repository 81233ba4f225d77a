// Home as a club finds it that has its first steps behind it. With PICTURES=/some/folder its pictures stay there.
#include "game/render/avatar/portrait.h"
#include "game/scenes/top/top_scene.h"
#include "game/ui/menu/menu_footer.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct AtHome : TitleTest {
  AtHome() : TitleTest(testing_support::DrawnForPictures()) {}
  void Look(const std::string& name) {
    player.RunSeconds(1);
    testing_support::SavePicture(player, name);
  }
  bool ComesHome() {
    return Comes([] {
      auto& changer = SceneChanger::Instance();
      return changer.GetNowScene() == SceneName::TOP && !changer.IsSceneChanging();
    });
  }
  bool EndFirstSteps() {
    auto& steps = SaveDataManager::Data().m_TutorialEventData;
    steps.SetEventFlag(TutorialData::Define::EventFlag::V260_TUTORIAL_STATUS_COMPLETE);
    return steps.SendUserSaveData({}) && Comes([&] { return steps.IsEndSendUserSaveData(); });
  }
};

TEST_F(AtHome, ANewClubCanPressScoutAlone) {
  OpenGame();
  tour.GoToClub();
  ASSERT_TRUE(Comes([this] { return player.Sees("SecretaryDialog/Frame"); }));
  for (int taps = 0; taps < 9 && player.Sees("SecretaryDialog/Frame"); ++taps) {
    player.Tap("SecretaryDialog/Frame");
    player.RunSeconds(0.5);
  }
  Look("home_new");
  for (const char* button : {"Game", "Team", "Squad", "Scout", "Training", "Shop", "Community"}) {
    const bool is_usable = player.Find(std::string("Buttons/") + button).Get<MenuFooterButton>()->is_usable;
    EXPECT_EQ(is_usable, button == std::string_view("Scout")) << button;
  }
}

TEST_F(AtHome, TheDaysBonusComesFirstAndEachBadgeTellsHowMuchWaits) {
  OpenGame();
  tour.GoToClub();
  ASSERT_TRUE(EndFirstSteps());
  GameStateManager::GotoTitle(false);
  ASSERT_TRUE(Comes([this] { return GameStateManager::mTitleScene && Title().IsTapStartButtonEnable(); }));
  player.RunSeconds(0.5);
  tour.PressStart();
  ASSERT_TRUE(ComesHome());
  ASSERT_TRUE(Comes([this] { return player.Sees("Frame/Ok"); }));
  for (int windows = 0; windows < 5 && player.Sees("Frame/Ok"); ++windows) {
    player.RunSeconds(3);
    player.Tap("ItemGetEffect/Mask");
    Look("login_bonus" + std::to_string(windows));
    player.Tap("Frame/Ok");
    player.RunSeconds(2);
  }
  EXPECT_FALSE(player.Sees("Frame/Ok"));
  ASSERT_TRUE(Comes([this] { return !player.Sees("WebViewDialog"); })) << "on some days a page tells what is on";
  Look("home");
  EXPECT_TRUE(player.Sees("Notices/Badge")) << "the bonus waits there";
  EXPECT_EQ(UnlockContentStageManager::mAnnounced, GameStateManager::mUserData.mValue()->content_status);
  player.Tap("Bonus");
  EXPECT_TRUE(Comes([this] { return player.Sees("Frame/Ok"); }));
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
}

struct GrownHome : GrownClub {};

TEST_F(GrownHome, TellsHowTheLeagueStands) {
  GoHome();
  const std::string next = "AwayDays/Content/Line", place = "Rivals/Content/Line";
  ASSERT_TRUE(Comes([&] { return player.Read(next) == "Choose a league"; }));
  EnterLeague();
  const std::string rival = CareerDataManager::Instance().mNextMatchUser->club_name;
  CareerDataManager::Forget();   // a fresh start knows nothing of it
  TopScene::Instance()->Refresh();
  ASSERT_TRUE(Comes([&] { return player.Read(next) == "Next: " + rival; })) << player.Read(next);
  EXPECT_TRUE(player.Read(place).ends_with(" of 8")) << player.Read(place);
  EXPECT_TRUE(Comes([&] { return player.Find("Rivals/Content/Rival").Get<Portrait>()->IsShown(); }));
  Look("home_league");
}

}  // namespace game
