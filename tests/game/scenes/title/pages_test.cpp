// What the title's buttons show.
#include "game/ui/web/web_view.h"
#include "tests/game/scenes/title/stage.h"

namespace game {

struct TitlePages : TitleTest {
  static engine::Screen::Mode Mode() {
    return std::getenv("PICTURES") ? engine::Screen::Mode::Offscreen : engine::Screen::Mode::None;
  }
  TitlePages() : TitleTest(Mode()) {}
  std::string Open(const std::string& button) {
    player.Tap("Menu/" + button);
    EXPECT_TRUE(player.Until([] {
      auto* page = engine::FindComponent<WebView>();
      return page && page->Progress() == 100;
    }, 5000));
    player.RunSeconds(0.5);
    if (auto* folder = std::getenv("PICTURES")) player.Save(std::string(folder) + "/title_" + button + ".png");
    const std::string title = player.Read("Page/Title");
    player.Tap("WebViewDialog/Frame/Close");
    player.RunSeconds(0.5);
    return title;
  }
};

TEST_F(TitlePages, OpenOverItAndLeadBack) {
  OpenGame();
  tour.GoToTitle();
  EXPECT_EQ(Open("News"), "News");
  EXPECT_EQ(Open("Support"), "Help desk");
  EXPECT_EQ(Title().state(), TitleScene::State::TITLE);
  EXPECT_TRUE(Title().IsTapStartButtonEnable());
}

}  // namespace game
