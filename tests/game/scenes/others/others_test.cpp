// The settings, and what is left of them after a restart.
#include "engine/ui/button.h"
#include "game/data/tables/language_data_manager.h"
#include "game/net/user_requesters.h"
#include "game/platform/local_notifications.h"
#include "game/ui/menu/menu_common.h"
#include "game/scenes/others/notification_time_dialog.h"
#include "tests/game/scenes/title/stage.h"
#include "tests/support/pictures.h"

namespace game {

struct Settings : TitleTest {
  Settings() : TitleTest(testing_support::DrawnForPictures()) {}
  void GoThere() {
    OpenGame();
    tour.GoToClub();
    player.RunSeconds(1);
    DialogManager::Instance().AllClose();
    MenuCommon::Instance().OnButtonClickOthers(MenuCommon::SUBMENU_OTHERS_PANELS::OPTION);
    ASSERT_TRUE(Comes([] {
      auto& changer = SceneChanger::Instance();
      return changer.GetNowScene() == SceneName::OTHERS && !changer.IsSceneChanging();
    })) << Told();
    player.RunSeconds(0.6);
  }
  void Look(const std::string& name) {
    player.RunSeconds(0.4);
    testing_support::SavePicture(player, "settings_" + name);
  }
  bool IsAtTitle() {
    return Comes([] { return SceneChanger::Instance().GetNowScene() == SceneName::TITLE; });
  }
};

// Whoever has chosen the wrong language needs them before his first match.
TEST_F(Settings, AreOpenFromTheFirstMomentAtHome) {
  OpenGame();
  tour.GoToClub();
  ASSERT_TRUE(Comes([this] { return player.Sees("SecretaryDialog/Frame"); }));
  while (player.Sees("SecretaryDialog/Frame")) player.Tap("SecretaryDialog/Frame"), player.RunSeconds(0.5);
  ASSERT_TRUE(Comes([this] { return player.Sees("SecretaryWindow/Frame/Ok"); })) << "the first presents";
  player.Tap("SecretaryWindow/Frame/Ok");
  player.RunSeconds(0.5);
  player.Tap("Buttons/Shop");
  player.RunSeconds(0.3);
  EXPECT_FALSE(Tour::IsAt(SceneName::ITEM_SHOP)) << "first comes the scout";
  player.Tap("Community");
  player.RunSeconds(0.6);
  player.Tap("Others/Tiles/Bag");
  Look("from_the_first_moment");
  EXPECT_TRUE(Tour::IsAt(SceneName::TOP));
  player.Tap("Others/Tiles/Settings");
  ASSERT_TRUE(Comes([] { return Tour::IsAt(SceneName::OTHERS); })) << Told();
  player.RunSeconds(0.6);
  player.Back();
  ASSERT_TRUE(Comes([] { return Tour::IsAt(SceneName::TOP); })) << Told();
}

TEST_F(Settings, SurviveARestart) {
  GoThere();
  Look("sound");
  player.Tap("Music/Switch");
  player.Tap("Rate/Saving");
  player.Tap("Notifications/On/Switch");
  player.Tap("Notifications/End");
  Look("time");
  player.Tap("Hours/Cell(Clone)");   // the first one: nine o'clock
  player.Tap("TimeDialog/Frame/Ok");
  player.RunSeconds(0.3);
  EXPECT_EQ(player.Read("Notifications/End/Content/Text"), "9:00");
  EXPECT_FALSE(player.Find("Notifications/On/Switch").Get<engine::Toggle>()->on) << "the phone decides that";
  engine::DeviceSettings desktop = engine::Device::Settings();
  desktop.on_desktop = true;
  engine::Device::Set(desktop);
  player.Tap("Notifications/Phone/Open");
  EXPECT_EQ(player.Read("Toasts/Toast"), "Only a phone has these settings.");

  player.Tap("Tabs/Account");
  Look("account");
  EXPECT_EQ(player.Read("Club/Name/Value"), "Saltmarsh Rovers");
  const auto rename = Ask(std::make_shared<SaveUserApiRequester>(ClubChanges{.clubName = "Kettle Town"}));   // on its page, from the chat
  ASSERT_TRUE(Comes([&] { return rename.finished(); }));
  EXPECT_EQ(player.Read("Club/Name/Value"), "Kettle Town");
  player.Restart();
  SaveDataManager::Load();
  auto& save = SaveDataManager::Data();
  EXPECT_FALSE(save.m_EnableBgm);
  EXPECT_TRUE(save.m_SeEnable);
  EXPECT_EQ(save.m_FrameRate, 30);
  EXPECT_EQ(save.m_LocalNotificationEndHour, 9);
}

TEST_F(Settings, ChangeTheLanguageOfAllOfIt) {
  GoThere();
  player.Tap("Language/Change");
  player.RunSeconds(0.5);
  player.Tap("日本語");
  player.Tap("SelectLanguageDialog/Frame/Ok");
  player.RunSeconds(0.5);
  player.Tap("Yes");
  ASSERT_TRUE(IsAtTitle());
  EXPECT_EQ(SaveDataManager::Data().m_languageID, DataBase::JA);
}

TEST_F(Settings, DeleteTheAccountAfterTwoQuestions) {
  GoThere();
  using Reminders = LocalPushNotificationManager;
  Reminders::Instance().AddSchedule("Tournament", "It’s on", 1, std::chrono::hours(1), Reminders::ANDROID_CHANNEL_ID, 27305, "");
  player.Tap("Tabs/Account");
  player.RunSeconds(0.3);
  player.Tap("Delete/Delete");
  player.RunSeconds(0.5);
  player.Tap("OkRevers");
  player.RunSeconds(0.5);
  player.Tap("CancelRevers");
  player.RunSeconds(0.5);
  EXPECT_FALSE(DialogManager::Instance().IsExistDialogAll()) << "nothing is asked of the server";
  player.Tap("Delete/Delete");
  for (int i = 0; i < 2; ++i) {
    player.RunSeconds(0.5);
    player.Tap("OkRevers");
  }
  WaitForText(TextDataManager::Change("MSG_OTHERS_D_ACCOUNT_DELETED").substr(0, 20));
  EXPECT_TRUE(engine::Device::Scheduled().empty()) << "nobody is reminded of a club that is gone";
  player.Tap("Ok");
  EXPECT_TRUE(IsAtTitle());
}

TEST(NotificationTimes, ThatNobodyCouldChooseAreMidnight) {
  engine::Player player;
  SaveDataManager::Data().m_LocalNotificationStartHour = 25;
  SaveDataManager::Data().m_LocalNotificationStartMinute = 7;
  EXPECT_EQ(NotificationTimeDialog::Saved()[0], NotificationTimeDialog::Time());
}

}  // namespace game
