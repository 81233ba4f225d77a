#include "engine/device/link_door.h"
#include "game/net/network_define.h"
#include "game/save/local_login_data.h"
#include "game/save/storage.h"
#include "game/scenes/title/deep_links.h"
#include "game/scenes/title/partner_sign_in.h"
#include "tests/game/scenes/title/stage.h"
#include "tests/support/errors.h"
#include "tests/support/without_browser.h"

namespace game {

struct PartnerSignInTest : TitleTest {
  void SetUp() override {
    TitleTest::SetUp();
    OpenGame();
    tour.GoToTitle();
    tour.PressStart();
    ASSERT_TRUE(Comes([] { return !Pages().empty(); }));
    player.RunSeconds(0.5);
  }
  static std::vector<std::string> Pages() {
    std::vector<std::string> pages;
    for (auto& asked : engine::Device::Asked())
      if (asked.starts_with("OpenBrowser ")) pages.push_back(asked.substr(12));
    return pages;
  }
  static std::string State() { return Link::Read(Pages().back()).values.at("state"); }
  bool IsWaiting() { return Title().state() == TitleScene::State::TITLE; }
  void OpenAccountWithTwoLocks() { EXPECT_NE(tour.FillIn(Pages().back(), "open", "kettle"), ""); }
  static const LocalLoginData& Account() { return LocalLoginDataManager::Data(); }
};

TEST_F(PartnerSignInTest, TakesOnlyTheLinkThatItWaitsFor) {
  EXPECT_TRUE(IsWaiting());
  const std::string good = "longscarf://?status=SUCCESS&data[access_token]=stolen&data[me]=7";
  for (const std::string& other : {good, good + "&state=", good + "&state=" + std::string(32, '0')}) {
    engine::Device::OpenLink(other);
    player.Run(3);
    EXPECT_TRUE(IsWaiting());
    EXPECT_EQ(Account().m_AccessToken, "");
  }
  const std::string state = State();
  engine::Device::OpenLink(good + "&state=" + state);
  EXPECT_EQ(Account().m_AccessToken, "stolen");
  EXPECT_FALSE(IsWaiting());
  engine::Device::OpenLink("longscarf://?status=SUCCESS&data[access_token]=again&data[me]=8&state=" + state);
  EXPECT_EQ(Account().m_AccessToken, "stolen");
}

TEST_F(PartnerSignInTest, BeginsWithAnAccountUntilTheresOneAndTellsTheAddressWhereNoBrowserOpens) {
  EXPECT_EQ(Link::Read(Pages().back()).values.at("step"), "open");
  SaveDataManager::Data().m_MakeUserData = true;
  const testing_support::WithoutBrowser nowhere;
  tour.PressStart();
  WaitForText("No browser has opened");
  EXPECT_FALSE(Link::Read(Pages().back()).values.contains("step"));
  EXPECT_NE(Told().find(Pages().back()), std::string::npos);
  EXPECT_EQ(engine::Device::Asked().back(), "CopyText " + Pages().back());
  engine::Device::OpenLink(tour.FillIn(Pages().back(), "open", ""));   // from whatever browser
  EXPECT_TRUE(Comes([] { return GameStateManager::mUserId() > 0; }));
}

TEST_F(PartnerSignInTest, EndsWithTheLinkThatTheBrowserHandsToTheRunningGame) {
  const engine::LinkDoor door;
  const std::string link = tour.FillIn(Pages().back(), "open", "");
  ASSERT_TRUE(engine::LinkDoor::Hand(link));
  EXPECT_TRUE(Comes([] { return GameStateManager::mUserId() > 0; }));
  EXPECT_NE(Account().m_AccessToken, "");
}

TEST_F(PartnerSignInTest, GoesOnWhateverThePlayerHasOpenedMeanwhile) {
  player.Tap("Menu/DeviceChange");
  player.RunSeconds(0.5);
  engine::Device::OpenLink("longscarf://?status=FAILED&state=" + State());
  ASSERT_TRUE(Comes([] { return Pages().size() == 2; }));
  player.RunSeconds(0.5);
  EXPECT_FALSE(player.Sees("DeviceChange/Frame")) << "he has thought better of it";
  player.Back();
  WaitForText("Quit ");
  tour.SignInWithBrowser();
  EXPECT_TRUE(Comes([] { return SceneChanger::Instance().GetNowScene() == SceneName::INITIAL_REGISTRATION; }));
}

TEST_F(PartnerSignInTest, BeginsAnewWhenItFailedAndTellsOfHalfAnAnswer) {
  const std::string first = State();
  engine::Device::OpenLink("longscarf://?status=FAILED&state=" + first);
  ASSERT_TRUE(Comes([] { return Pages().size() == 2; }));
  EXPECT_NE(State(), first);
  player.Run(3);
  engine::Device::OpenLink("longscarf://?state=" + State());
  WaitForText("8005");
  player.Tap("Ok");
  player.RunSeconds(0.5);
  EXPECT_TRUE(IsWaiting());
  tour.PressStart();
  EXPECT_TRUE(Comes([] { return Pages().size() == 3; }));
}

TEST_F(PartnerSignInTest, AsksForTheSecondStepOfAnAccountThatHasOne) {
  OpenAccountWithTwoLocks();
  tour.SignInWithBrowser();
  WaitForText("8007");
  const std::string token = Account().m_AccessToken;
  player.Tap("Ok");
  ASSERT_TRUE(Comes([] { return Pages().size() == 2; }));
  EXPECT_EQ(Link::Read(Pages().back()).values.at("step"), "mfa");
  player.RunSeconds(0.5);
  tour.SignInWithBrowser("kettle");
  EXPECT_TRUE(Comes([] { return GameStateManager::mUserId() > 0; }));
  EXPECT_EQ(Account().m_AccessToken, token);
}

// Whoever answers for the server could otherwise ask for tokens anywhere.
TEST_F(PartnerSignInTest, SendsNoTokenToStrangers) {
  OpenAccountWithTwoLocks();
  tour.SignInWithBrowser();
  WaitForText("8007");
  for (const char* address : {"https://elsewhere.test/account/", "http://localhost:1@elsewhere.test/", "http://localhost\\@elsewhere.test/"}) {
    NetworkManager::Instance().mWayfarerURL = address;
    player.Tap("Ok");
    player.RunSeconds(0.5);
    if (Told().empty()) Title().Get<PartnerSignIn>()->WayfarerMFALoginProcess();
    WaitForText("8002");
    EXPECT_EQ(Pages().size(), 1u) << address;
    EXPECT_THAT(testing_support::TakeErrors(), testing::ElementsAre(testing::HasSubstr("no address that may be trusted")));
  }
}

TEST_F(PartnerSignInTest, TakesDevelopersByTheirFile) {
  using Network::NetworkDefine;
  Network::ServerEnv servers = NetworkDefine::serverEnv();
  servers.serverType = Network::SERVER_TYPE::DEVELOP;
  NetworkDefine::SetServerEnv(servers);
  NetworkManager::Instance().mApiURL = calls;
  tour.PressStart();
  WaitForText("Wayfarer/LoginData");
  player.Tap("Ok");
  player.RunSeconds(0.5);
  const std::string file = Utility::GetDocumentPath() + "Wayfarer/LoginData.json";
  ASSERT_FALSE(engine::WriteFile(file, R"({"uiid": "7", "accessToken": "mine"})"));
  tour.PressStart();
  WaitForText("8100");   // the server doesn't know it
  EXPECT_EQ(Pages().size(), 1u);
}

}  // namespace game
