// What the title's buttons show.
#include "game/ui/web/web_view.h"
#include "tests/game/scenes/title/stage.h"
#include "tests/support/changed_content.h"
#include "tests/support/pictures.h"

namespace game {

struct TitlePages : TitleTest {
  TitlePages() : TitleTest(testing_support::DrawnForPictures()) {}
  std::string Open(const std::string& button) {
    player.Tap("Menu/" + button);
    EXPECT_TRUE(player.Until([] {
      auto* page = engine::FindComponent<WebView>();
      return page && page->Progress() == 100;
    }, 5000));
    player.RunSeconds(0.5);
    testing_support::SavePicture(player, "title_" + button);
    const std::string title = player.Read("Page/Title");
    player.Tap("WebViewDialog/Frame/Close");
    player.RunSeconds(0.5);
    return title;
  }
};

// It arrives with the first pictures.
TEST_F(TitlePages, WearTheBirthdaysPictureInMay) {
  GoTo("2027-05-03 12:00:00");
  OpenGame();
  tour.GoToTitle();
  EXPECT_FALSE(player.Sees("Campaign/Picture"));
  tour.GoToClub();
  for (bool is_restarted : {false, true}) {
    if (is_restarted) player.Restart(), OpenGame();
    else GameStateManager::GotoTitle(false);
    EXPECT_TRUE(Comes([this] { return player.Sees("Campaign/Character") && player.Sees("Controls/Start"); })) << is_restarted;
    player.RunSeconds(1);
    testing_support::SavePicture(player, is_restarted ? "title_campaign_again" : "title_campaign");
  }
}

TEST_F(TitlePages, OpenOverItAndLeadBack) {
  OpenGame();
  tour.GoToTitle();
  EXPECT_EQ(Open("News"), "News");
  player.Tap("Menu/Support");
  ASSERT_TRUE(player.Until([this] { return player.Sees("List/Content/Help centre"); }, 5000));
  player.RunSeconds(0.5);
  testing_support::SavePicture(player, "title_support");
  player.Tap("List/Content/Help centre");
  player.RunSeconds(0.5);
  EXPECT_TRUE(engine::Device::Asked().back().ends_with("/en/questions/")) << engine::Device::Asked().back();
  player.Back();
  player.RunSeconds(0.5);
  EXPECT_EQ(Title().state(), TitleScene::State::TITLE);
  EXPECT_TRUE(Title().IsTapStartButtonEnable());

  EXPECT_FALSE(player.Sees("Menu/Division")) << "there is one";
  Title().OnButtonClickDivisionChange();
  EXPECT_EQ(Title().state(), TitleScene::State::AFTER_DIVISION_CHANGE_BTN);
  ASSERT_TRUE(Comes([this] { return player.Sees("Dialog_Text"); })) << "nobody has a club here yet";
  player.RunSeconds(0.5);
  player.Tap("Buttons/Ok");
  EXPECT_TRUE(Comes([this] { return Title().state() == TitleScene::State::TITLE; }));
  player.RunSeconds(0.5);

  player.Tap("Menu/News");
  ASSERT_TRUE(player.Until([] { return engine::FindComponent<WebView>() != nullptr; }, 5000));
  player.RunSeconds(0.5);
  engine::FindComponent<WebView>()->on_link("longscarf://career");
  player.RunSeconds(1);
  EXPECT_FALSE(player.Sees("WebViewDialog/Frame"));
  EXPECT_EQ(SceneChanger::Instance().GetNowScene(), SceneName::TITLE) << "nobody has signed in yet";
}

// Whoever has chosen where his club plays sees what is for there.
TEST_F(TitlePages, AreThoseOfTheRegion) {
  server.reset();
  content = testing_support::ChangedContent(folder.path() + "/content", "web_view_urls.en.csv", {"\n1,1,0,0,0,", "\n1,1,2,0,0,"});
  Serve();
  OpenGame();
  tour.GoToTitle();
  constexpr int kInGroupTwo = 3;
  SaveDataManager::Data().region_id = kInGroupTwo;
  EXPECT_EQ(Open("News"), "News");
}

}  // namespace game
