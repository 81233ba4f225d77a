// Pages of the local server in their dialog.
#include "engine/core/fields.h"
#include "engine/device/device.h"
#include "engine/ui/text.h"
#include "engine/ui/touch.h"
#include "game/app/scene_changer.h"
#include "game/features.h"
#include "game/save/save_data.h"
#include "game/ui/web/web_view.h"
#include "server/local_server.h"
#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/pictures.h"

namespace game {

using ButtonType = WebViewDialog::ButtonType;
using WebResult = WebViewDialog::Result;

struct WebViews : DialogTest {
  engine::TemporaryFolder folder;
  server::LocalServer server{{.data = folder.path()}};
  WebViews() : DialogTest({.mode = testing_support::DrawnForPictures()}) {}

  WebViewDialog& Open(const std::string& path, ButtonType type = ButtonType::Close, bool is_secretary = false,
                      bool is_news = false, bool has_check_box = false) {
    auto* dialog = Manager().CallWebViewDialog(type, "News", "Calendar", server.files_address() + path, is_secretary,
                                               Listen(), is_news, has_check_box);
    EXPECT_TRUE(player->Until([&] { return View().Progress() == 100; }, 2000));
    player->RunSeconds(0.5);
    return *dialog;
  }
  void TapWord(const char* thing, const std::string& word) {
    auto& text = *player->Find(thing).Get<engine::Text>();
    const size_t at = text.text.find(word);
    for (auto& letter : text.Letters()) {
      if (letter.begin != at) continue;
      const engine::Vec2 pixel = engine::Touches::ToPixel(text.object(), letter.rect.center());
      engine::Touches::Down(0, pixel);
      player->Run();
      engine::Touches::Up(0, pixel);
      player->Run();
    }
  }
  static WebView& View() { return *engine::FindComponent<WebView>(); }
};

TEST_F(WebViews, ShowPagesOfEveryKind) {
  Open("/en/news/40/", ButtonType::BothClose, true, false, true);
  EXPECT_TRUE(player->Sees("Secretary") && player->Sees("LowerClose") && player->Sees("Check"));
  EXPECT_EQ(player->Read("Page/Title"), "Quiet hours");
  player->RunSeconds(0.5);
  Look("web_page");
  for (auto [path, name] : {std::pair("/en/odds/", "odds"), {"/en/questions/", "questions"}, {"/ja/news/1/", "news"}}) {
    Manager().AllClose();
    player->Run(2);
    Open(path, ButtonType::UpClose, false, true);
    EXPECT_FALSE(player->Sees("Secretary"));
    player->RunSeconds(0.5);
    Look(std::string("web_") + name);
  }
}

TEST_F(WebViews, ReportTheirButtonAndHideWhatIsMarked) {
  using Case = std::tuple<ButtonType, const char*, std::vector<int>>;
  for (auto& [type, button, result] : {Case{ButtonType::Close, "Frame/Close", Pressed(WebResult::Close)},
                                       {ButtonType::UpClose, "Frame/Upper", Pressed(WebResult::Up)},
                                       {ButtonType::BothClose, "Frame/LowerClose", Pressed(WebResult::BottomClose)}}) {
    auto& dialog = Open("/en/news/40/", type, false, false, true);
    dialog.SetWebViewUrlDataId(40);
    player->Tap("Frame/Check");
    player->Tap(button);
    player->RunSeconds(0.3);
    EXPECT_EQ(std::exchange(heard, {}), result) << button;
    EXPECT_FALSE(Manager().IsExist(Kind::WebView));
    EXPECT_EQ(SaveDataManager::Data().mHideNewsIdList, std::vector{40});
  }
}

TEST_F(WebViews, ObeyTheBackKeyOnlyWithoutALowerButton) {
  for (auto [type, closes] : {std::pair{ButtonType::BothClose, false},
                              {ButtonType::BottomCloseOnly, false},
                              {ButtonType::Close, true}}) {
    Open("/en/news/40/", type);
    player->Back();
    player->RunSeconds(0.3);
    EXPECT_EQ(Manager().IsExist(Kind::WebView), !closes) << engine::EnumName(type);
    Manager().AllClose();
    player->Run(2);
  }
}

TEST_F(WebViews, FollowLinksWhereTheyLead) {
  std::string pressed;
  ask::menu.press_career = [&] { pressed += "career"; };
  Open("/en/calendar/12/");
  TapWord("Page/Text", "The year");
  const auto is_there = [&] { return player->Sees("Page/Title") && player->Read("Page/Title") == "Calendar"; };
  ASSERT_TRUE(player->Until(is_there, 2000));
  auto& dialog = *engine::FindComponent<WebViewDialog>();
  View().on_link("longscarf://tea");
  EXPECT_TRUE(Manager().IsExist(Kind::WebView)) << "nobody knows that one";
  for (int tap = 0; tap < 2; ++tap) dialog.TriggerOpenURL("longscarf://career");
  player->RunSeconds(0.3);
  EXPECT_EQ(pressed, "career");
  EXPECT_EQ(heard, Pressed(WebResult::CloseSceneChange));
}

TEST_F(WebViews, SayWhenThereIsNoPage) {
  Open("/en/nowhere/");
  EXPECT_TRUE(player->Read("Page/Text").starts_with("No connection"));
  EXPECT_FALSE(Manager().IsEnable()) << "the mark of loading has gone";
  EXPECT_EQ(Manager().CallWebViewDialog(ButtonType::Close, "", "", "", false), nullptr);
}

}  // namespace game
