// A club moves from one phone to another, whose owner has an account of his own.
#include <atomic>
#include <filesystem>

#include "game/data/data_define.h"
#include "game/data/manager_base.h"
#include "game/data/tables/tutorial_tables.h"
#include "game/net/network_manager.h"
#include "game/platform/local_notifications.h"
#include "game/save/local_login_data.h"
#include "game/scenes/title/deep_links.h"
#include "game/ui/menu/menu_common.h"
#include "tests/game/scenes/title/stage.h"
#include "tests/server/phone.h"

namespace game {

struct MovingHouse : TitleTest {
  std::atomic<int> tables = 0;   // that have been fetched
  MovingHouse() : TitleTest(testing_support::DrawnForPictures()) {
    engine::ListenToLog([this](engine::LogLevel, std::string_view line) { tables += line.starts_with("GET /tables/"); });
  }
  ~MovingHouse() { engine::ListenToLog({}); }
  const std::string old_phone = engine::DataFolder(), new_phone = old_phone + "/another phone";

  void Take(const std::string& phone) {
    player.Restart();
    engine::SetDataFolder(phone);
    for (IManagerBase* table : DataDefine::AllManager()) table->Clear();
    SaveDataManager::SetData({});
    LocalLoginDataManager::Load();
    OpenGame();
    NetworkManager::Instance().UpdateUUID();
    tour.GoToTitle();
  }
  void GoToAccount() {
    MenuCommon::Instance().OnButtonClickOthers(MenuCommon::SUBMENU_OTHERS_PANELS::OPTION);
    ASSERT_TRUE(Comes([] { return Tour::IsAt(SceneName::OTHERS); }));
    player.RunSeconds(0.6);
    player.Tap("Tabs/Account");
    player.RunSeconds(0.4);
  }
  void Write(const std::string& field, const std::string& text) {
    player.Tap(field);
    player.Type(text);
    player.Run();
  }
  void Look(const std::string& name) { testing_support::SavePicture(player, "moving_" + name); }
  bool IsHome() { return Comes([] { return Tour::IsAt(SceneName::TOP); }); }

  std::string number;   // of the club that moves
  void SetPassword() {
    GoToAccount();
    Look("settings");
    number = player.Read("Account/Move/Value");
    player.Tap("Account/Move/Password");
    player.RunSeconds(0.5);
    Look("password");
    EXPECT_EQ(player.Read("PassSetting/Frame/Id"), number);
    Write("PassSetting/Frame/Password", "Harbour7");
    player.Tap("PassSetting/Frame/Ok");
    WaitForText("Your transfer password is set");
  }
  void AskToMoveIn() {
    player.Tap("Menu/DeviceChange");
    player.RunSeconds(0.3);
    Write("Frame/Id", number);
    Write("Frame/Password", "Harbour7");
    player.Tap("DeviceChange/Frame/Ok");
  }
  void MoveIn() {
    WaitForText("Welcome home");
    player.Tap("Buttons/Ok");
    player.RunSeconds(0.5);
    tour.GoToTitle();
    tour.PressStart();
  }
  static constexpr const char* kBuyer = "&email=buyer@longscarf.test";
  void SignIn(const char* form) {
    ASSERT_TRUE(Comes([] { return engine::Device::Asked().back().starts_with("OpenBrowser"); }));
    engine::Device::OpenLink(tour.FillIn(engine::Device::Asked().back().substr(12) + kBuyer, form, ""));
  }
};

TEST_F(MovingHouse, LeadsFromTheOldPhonesSettingsToTheFirstMatchOnTheNewOne) {
  OpenGame();
  tour.GoToClub();
  tour.SendFirstScout();
  const int club = GameStateManager::mUserId();
  SetPassword();

  Take(new_phone);
  SaveDataManager::Data().mSeenPvpPlacings = {27001, -27001};
  SaveDataManager::Data().m_ToldStage = {club, -1};   // it has lived here before
  SaveDataManager::Data().m_UnionLastPlayed = "2027-01-02 12:00:00";
  engine::Device::Schedule({.id = 27001, .at = std::time(nullptr) + 86400});
  tables = 0;
  AskToMoveIn();
  MoveIn();
  EXPECT_TRUE(SaveDataManager::Data().mSeenPvpPlacings.empty()) << "another club has heard of its own places";
  EXPECT_EQ(SaveDataManager::Data().m_UnionLastPlayed, "") << "and has played its own day of the guild's week";
  EXPECT_TRUE(engine::Device::Scheduled().empty()) << "its tournaments aren't those of this one";
  EXPECT_EQ(SaveDataManager::Data().m_ToldStage.club, 0) << "it has heard of more elsewhere";
  SignIn("open");
  ASSERT_TRUE(IsHome());
  EXPECT_EQ(tables, 0) << "it speaks the language in which they have come before";
  EXPECT_EQ(GameStateManager::mUserId(), club);
  player.RunSeconds(0.5);
  tour.PlayFirstMatch();

  // An update of the game has found another place for its files meanwhile.
  std::filesystem::create_directory(old_phone + "/files");
  std::filesystem::rename(old_phone + "/Documents", old_phone + "/files/Documents");
  Take(old_phone);
  using Reminders = LocalPushNotificationManager;
  Reminders::Instance().AddSchedule("Tournament", "It’s on", 1, std::chrono::hours(1), Reminders::ANDROID_CHANNEL_ID, 27305, "");
  tour.PressStart();
  WaitForText("Your club has moved to another phone");
  EXPECT_TRUE(engine::Device::Scheduled().empty()) << "the club isn’t here any more";
  Look("old_phone");
  player.Tap("Buttons/Ok");
  EXPECT_TRUE(Comes([this] { return player.Sees("Agreement"); })) << "the next club can begin";
}

// On the new phone he has pressed Start first, and gone back from the terms.
TEST_F(MovingHouse, MissesNoClubThatWasNeverFounded) {
  OpenGame();
  tour.GoToClub();
  const int club = GameStateManager::mUserId();
  SetPassword();

  Take(new_phone);
  const Link account = Link::Read(tour.FillIn(files + "/account/?redirect_uri=longscarf://" + kBuyer, "open", ""));
  server::Phone start(calls, NetworkManager::Instance().mUUID);
  start.account = account.values.at("data[me]"), start.token = account.values.at("data[access_token]");
  ASSERT_EQ(start.Begin(), ResultCode::Success);
  AskToMoveIn();
  MoveIn();
  SignIn("sign-in");
  ASSERT_TRUE(IsHome()) << Told();
  EXPECT_EQ(GameStateManager::mUserId(), club);
}

// The account with which he signs in has a club already, on a tablet.
TEST_F(MovingHouse, LetsWhoeverHasTwoClubsChoose) {
  OpenGame();
  tour.GoToClub();
  const int club = GameStateManager::mUserId();
  SetPassword();
  const Link account = Link::Read(tour.FillIn(files + "/account/?redirect_uri=longscarf://" + kBuyer, "open", ""));
  server::Phone tablet(calls, "tablet");
  tablet.account = account.values.at("data[me]"), tablet.token = account.values.at("data[access_token]");
  tablet.Found();
  user::SaveUserRequest steps;
  steps.set_v260_tutorial_status(TutorialsDataManager::GetIdFromName("V260_TUTORIAL_STATUS_COMPLETE"));
  EXPECT_EQ(tablet.Ask(&user::UserService::Stub::SaveUser, steps), ResultCode::Success);

  Take(new_phone);
  AskToMoveIn();
  MoveIn();
  SignIn("sign-in");
  WaitForText("has moved in, but your account has Tea Urn Rovers");
  Look("two_clubs");
  player.Tap("Buttons/Left");
  ASSERT_TRUE(IsHome()) << Told();
  EXPECT_EQ(GameStateManager::mUserId(), tablet.user);

  // He thinks better of it.
  player.RunSeconds(0.5);
  GameStateManager::GotoTitle(false);
  tour.GoToTitle();
  AskToMoveIn();
  WaitForText("There’s a club on this phone already");
  Look("replace");
  player.Tap("Buttons/Yes");
  MoveIn();
  ASSERT_TRUE(IsHome()) << Told();
  EXPECT_EQ(GameStateManager::mUserId(), club);
}

// Both phones are signed in with the same account.
TEST_F(MovingHouse, TellsAPhoneWhoseClubIsPlayedElsewhere) {
  OpenGame();
  tour.GoToClub();
  const int club = GameStateManager::mUserId();
  const LocalLoginData& account = LocalLoginDataManager::Data();
  server::Phone tablet(calls, "tablet");
  tablet.account = account.m_WayfarerUiid, tablet.token = account.m_AccessToken;
  ASSERT_EQ(tablet.LogIn(), ResultCode::Success);
  EXPECT_EQ(tablet.user, club);

  MenuCommon::Instance().OnButtonClickOthers(MenuCommon::SUBMENU_OTHERS_PANELS::OPTION);
  WaitForText("Your club is being played on another phone now");
  Look("played_elsewhere");
  player.Tap("Buttons/Ok");
  tour.GoToTitle();
  tour.PressStart();
  ASSERT_TRUE(IsHome()) << Told();
  EXPECT_EQ(GameStateManager::mUserId(), club);
  EXPECT_EQ(tablet.Ask(&user::UserService::Stub::GetMyData, {}), ResultCode::SessionError);
  EXPECT_EQ(tablet.LogIn(), ResultCode::UserAlreadyExists) << "which goes on by itself, and is told in its turn";
}

}  // namespace game
