#include "game/save/local_login_data.h"
#include "game/scenes/title/deep_links.h"
#include "tests/game/scenes/title/stage.h"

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
    for (auto& asked : engine::Device::Asked()) if (asked.starts_with("OpenBrowser ")) pages.push_back(asked.substr(12));
    return pages;
  }
  static std::string State() { return Link::Read(Pages().back()).values.at("state"); }
  bool IsWaiting() { return Title().state() == TitleScene::State::TITLE; }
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

TEST_F(PartnerSignInTest, BeginsAnewWhenItFailedAndTellsOfHalfAnAnswer) {
  const std::string first = State();
  engine::Device::OpenLink("longscarf://?status=FAILED&state=" + first);
  ASSERT_EQ(Pages().size(), 2u);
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

}  // namespace game
