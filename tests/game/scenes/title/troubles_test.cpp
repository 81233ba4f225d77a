// Whatever goes wrong on the way into the game ends in a text and a way on.
#include <atomic>
#include <filesystem>

#include "game/net/network_define.h"
#include "game/save/local_login_data.h"
#include "game/save/storage.h"
#include "tests/game/scenes/title/stage.h"
#include "tests/support/without_browser.h"

namespace game {

struct Troubles : TitleTest {
  std::atomic<int> resumed = 0;   // files of which the server sent only the rest
  Troubles() {
    engine::ListenToLog([this](engine::LogLevel, std::string_view line) {
      if (line.starts_with("GET ") && line.ends_with(" 206")) ++resumed;
    });
  }
  ~Troubles() { engine::ListenToLog({}); }
  void SignIn() {
    tour.PressStart();
    tour.WaitFor("sign-in", [] { return engine::Device::Asked().back().starts_with("OpenBrowser"); });
    tour.SignInWithBrowser();
  }
  bool ArrivesInGame() {
    return Comes([] { return SceneChanger::Instance().GetNowScene() == SceneName::INITIAL_REGISTRATION; });
  }
  bool IsAtTitle() {
    return Comes([&] { return Title().state() == TitleScene::State::TITLE && Title().object().active(); });
  }
  void Download() {
    WaitForText("There are ");
    player.Tap("Yes");
  }
};

TEST_F(Troubles, AServerThatDiesDuringTheDownload) {
  server->Behave({.only = "/tables/", .bytes_per_second = 200'000});
  OpenGame();
  WaitForText("There are ");
  player.Tap("Yes");
  const char* const progress = "LoadingCircle/Mark/Text";
  ASSERT_TRUE(Comes([&] { return player.Sees(progress) && atoi(player.Read(progress).c_str()) > 3; }));
  server.reset();
  WaitForText(" ");
  Serve();
  player.Tap("Ok");
  ASSERT_TRUE(IsAtTitle());
  player.RunSeconds(0.5);
  SignIn();
  EXPECT_TRUE(ArrivesInGame());
  EXPECT_EQ(resumed, 1);
}

// Some of a file is here, but not all.
static bool IsArriving() {
  return std::ranges::any_of(std::filesystem::directory_iterator(Utility::GetCachePath()), [](auto& entry) {
    std::error_code gone;
    return entry.path().extension() == ".part" && entry.file_size(gone) > 0 && !gone;
  });
}
// What has arrived isn't fetched again, and what broke off goes on.
TEST_F(Troubles, AServerThatDiesDuringThePictures) {
  OpenGame();
  tour.GoToTitle();
  server->Behave({.only = "/resources/", .bytes_per_second = 4'000'000});
  SignIn();
  const std::string first = Utility::GetCachePath() + "sound.ast";
  ASSERT_TRUE(Comes([&] { return engine::FileExists(first) && IsArriving(); }));
  const auto arrived = std::filesystem::last_write_time(first);
  server.reset();
  WaitForText("That’s taking longer");
  Serve();
  player.Tap("Ok");
  EXPECT_TRUE(ArrivesInGame());
  EXPECT_EQ(std::filesystem::last_write_time(first), arrived);
  EXPECT_EQ(resumed, 1);
}

TEST_F(Troubles, AServerThatIsClosedFromTheStart) {
  server->Behave({.refuse = ResultCode::Maintenance});
  OpenGame();
  WaitForText("Code 7");
  server->Behave({});
  player.Tap("Ok");
  ASSERT_TRUE(IsAtTitle());
  player.RunSeconds(0.5);
  SignIn();
  Download();
  EXPECT_TRUE(ArrivesInGame());
}

// The title's pages need it, too, even the first time.
TEST_F(Troubles, AServerThatWakesUpAfterTheGame) {
  server.reset();
  OpenGame();
  for (const char* in_vain : {"", "Support", "News"}) {
    if (*in_vain) player.Tap(in_vain);
    WaitForText("Code 14");
    player.Tap("Ok");
    ASSERT_TRUE(IsAtTitle());
    player.RunSeconds(0.5);
  }
  Serve();
  player.Tap("News");
  EXPECT_TRUE(player.Until([this] { return player.Sees("Page/Title"); }, 5000));
}

TEST_F(Troubles, AnAppThatIsTooOld) {
  using Network::NetworkDefine;
  const int newest = std::exchange(NetworkDefine::CLIENT_VERSION, 2);
  OpenGame();
  WaitForText("new version");
  player.Tap("Ok");
  EXPECT_EQ(engine::Device::Asked().back(), "OpenBrowser " + files + "/") << "the store, as the server told";
  EXPECT_EQ(GameStateManager::m_lowestClientVersion, newest);
  player.RunSeconds(0.5);
  WaitForText("new version");
  const testing_support::WithoutBrowser nowhere;
  player.Tap("Ok");
  WaitForText("No browser has opened");
  EXPECT_NE(Told().find(files), std::string::npos);
  player.Tap("Ok");
  EXPECT_TRUE(IsAtTitle());
  NetworkDefine::CLIENT_VERSION = newest;
}

TEST_F(Troubles, AClosedServer) {
  OpenGame();
  tour.GoToTitle();
  server->Behave({.only = "Login", .refuse = ResultCode::Maintenance});
  SignIn();
  WaitForText("Code 7");
  server->Behave({});
  player.Tap("Ok");
  ASSERT_TRUE(IsAtTitle());
  player.RunSeconds(0.5);
  tour.PressStart();
  EXPECT_TRUE(ArrivesInGame());
}

TEST_F(Troubles, AForgottenSignIn) {
  OpenGame();
  tour.GoToTitle();
  LocalLoginDataManager::SetWayfarerLoginData("long gone", "7");
  tour.PressStart();
  WaitForText("8100");
  player.Tap("Ok");
  ASSERT_TRUE(IsAtTitle());
  player.RunSeconds(0.5);
  SignIn();
  EXPECT_TRUE(ArrivesInGame());
}

// The server knows the account, but has no club for it.
TEST_F(Troubles, ALoginWithoutAClub) {
  OpenGame();
  tour.GoToTitle();
  server->Behave({.only = "Login", .refuse = ResultCode::Success});
  SignIn();
  EXPECT_TRUE(ArrivesInGame());
  EXPECT_GT(GameStateManager::mUserId(), 0);
}

TEST_F(Troubles, ACallInTheMiddleOfTheFoundation) {
  OpenGame();
  tour.GoToTitle();
  SignIn();
  ASSERT_TRUE(ArrivesInGame());
  const int user = GameStateManager::mUserId();
  player.Restart();   // the phone needed the room
  OpenGame();
  tour.GoToTitle();
  tour.PressStart();
  EXPECT_TRUE(ArrivesInGame());
  EXPECT_EQ(GameStateManager::mUserId(), user);
  EXPECT_EQ(std::ranges::count(tour.seen(), "terms"), 1);
}

TEST_F(Troubles, ABrokenBundle) {
  OpenGame();
  tour.GoToTitle();
  server->Behave({.only = "/resources/", .rubbish = true});
  SignIn();
  WaitForText("That’s taking longer");
  server->Behave({});
  player.Tap("Ok");
  EXPECT_TRUE(ArrivesInGame());
}

TEST_F(Troubles, AFullDisk) {
  OpenGame();
  const std::string tables = Utility::GetCachePath() + "tables1.zip";
  ASSERT_FALSE(engine::WriteFile(tables + "/chairs", "stacked"));
  Download();
  WaitForText("Your phone is out of space");
  engine::DeleteFolder(tables);
  player.Tap("Ok");
  ASSERT_TRUE(IsAtTitle());
  player.RunSeconds(0.5);
  tour.GoToTitle();
  const std::string in_the_way = Utility::GetCachePath() + "sound.ast/chairs";
  ASSERT_FALSE(engine::WriteFile(in_the_way, "stacked"));
  SignIn();
  WaitForText("Your phone is out of space");
  engine::DeleteFolder(Utility::GetCachePath() + "sound.ast");
  player.Tap("Ok");
  ASSERT_TRUE(IsAtTitle());
  player.RunSeconds(0.5);
  tour.PressStart();
  EXPECT_TRUE(ArrivesInGame());
}

TEST_F(Troubles, AFullDiskDuringTheFoundation) {
  OpenGame();
  tour.GoToTitle();
  const std::string in_the_way = Utility::GetCachePath() + "stadiumbg.ast";   // not one of the first
  ASSERT_FALSE(engine::WriteFile(in_the_way + "/chairs", "stacked"));
  SignIn();
  WaitForText("Your phone is out of space");
  EXPECT_EQ(SceneChanger::Instance().GetNowScene(), SceneName::INITIAL_REGISTRATION);
  player.Tap("Ok");
  player.RunSeconds(0.5);
  tour.FoundClub();
  WaitForText("Your phone is out of space");
  engine::DeleteFolder(in_the_way);
  player.Tap("Ok");
  ASSERT_TRUE(IsAtTitle());
  player.RunSeconds(0.5);
  tour.PressStart();
  EXPECT_TRUE(Comes([] { return SceneChanger::Instance().GetNowScene() == SceneName::TOP; }));
  EXPECT_TRUE(engine::FileExists(in_the_way));
}

TEST_F(Troubles, NoWishToDownload) {
  OpenGame();
  WaitForText("There are ");
  for (const char* second_thoughts : {"Start", "ReDownload"}) {
    player.Tap("No");
    player.RunSeconds(0.5);
    player.Tap(second_thoughts);
    WaitForText("There are ");
  }
  player.Tap("No");
  player.RunSeconds(0.5);
  player.Back();
  WaitForText("Quit ");
  player.Tap("No");
  player.RunSeconds(0.5);
  player.Tap("Start");
  Download();
  EXPECT_TRUE(IsAtTitle());
}

TEST_F(Troubles, AWayBackInTheMiddleOfTheLogo) {
  OpenGame();
  GameStateManager::GotoTitle(false);
  tour.GoToTitle();
  EXPECT_EQ(SaveDataManager::Data().m_languageID, 2) << "the question comes all the same";
  EXPECT_FALSE(Title().e_LogoObj->active());
}

TEST_F(Troubles, ASecondWishForAnotherLanguage) {
  OpenGame();
  tour.GoToTitle();
  GameStateManager::ChangeRegion();
  player.Run(2);   // the tables are being read
  GameStateManager::ChangeRegion();
  EXPECT_TRUE(IsAtTitle());
}

TEST_F(Troubles, ADamagedSave) {
  SaveDataManager::Save();
  ASSERT_FALSE(engine::WriteFile(Utility::GetDocumentPath() + "game.sav", "tea"));
  OpenGame();
  WaitForText("This phone’s settings were damaged");
  player.Tap("Ok");
  WaitForText("There are ");
  EXPECT_EQ(SaveDataManager::Data().m_languageID, 2);
  EXPECT_TRUE(SaveDataManager::Save()) << "what the player does from here on is kept again";
  EXPECT_EQ(engine::ReadFile(Utility::GetDocumentPath() + "game.sav.unread"), "tea");
}

// A club is the server's: it can be played, though the phone forgets its settings.
TEST_F(Troubles, APhoneThatKeepsNothing) {
  engine::DeleteFolder(engine::DataFolder() + "/Documents");
  ASSERT_FALSE(engine::WriteFile(engine::DataFolder() + "/Documents", "tea"));
  OpenGame();
  tour.GoToTitle();
  SignIn();
  EXPECT_TRUE(ArrivesInGame());
  EXPECT_FALSE(SaveDataManager::Save());
}

// As after a copy of the data to another build, which has phrases of its own.
TEST_F(Troubles, ADamagedSaveWhenTheGamePlaysByItself) {
  OpenGame();
  tour.GoToTitle();
  player.Restart();
  ASSERT_FALSE(engine::WriteFile(Utility::GetDocumentPath() + "game.sav", "enciphered elsewhere"));
  OpenGame();
  tour.GoToTitle();
  EXPECT_NE(std::ranges::find(tour.seen(), "new_settings"), tour.seen().end());
  EXPECT_TRUE(IsAtTitle());
}

}  // namespace game
