#include "game/ui/web/browser.h"

#include "engine/device/device.h"
#include "game/data/tables/web_tables.h"
#include "game/save/local_login_data.h"
#include "game/ui/web/web_view_dialog.h"
#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/pictures.h"
#include "tests/support/without_browser.h"

namespace game {

struct BrowserLinks : DialogTest {
  BrowserLinks() : DialogTest({.mode = testing_support::DrawnForPictures()}) {
    PageValues::present = [] { return PageValues{.session_id = "our tea"}; };
    LocalLoginDataManager::Data().m_AccessToken = "a/key";
  }
  ~BrowserLinks() override { LocalLoginDataManager::Data() = {}; }
};

// Also from a page that is open, and never with what lets others in.
TEST_F(BrowserLinks, TellTheirAddressWhereNoneOpens) {
  const testing_support::WithoutBrowser nowhere;
  Manager().CallWebViewDialog(WebViewDialog::ButtonType::Close, "News", "", "file:///nowhere", false, Listen());
  player->RunSeconds(0.5);
  for (auto [address, is_told] : {std::pair{"https://scarf.example/terms/", true},
                                  {"https://scarf.example/?session_id=our%20tea", false},
                                  {"https://scarf.example/?access_token=a%2Fkey", false},
                                  {"file:///etc/passwd", false}}) {
    EXPECT_FALSE(OpenInBrowser(address));
    player->RunSeconds(0.5);
    const std::string text = player->Read("Dialog_Text");
    EXPECT_TRUE(text.starts_with("No browser has opened"));
    EXPECT_EQ(text.find(address) != text.npos, is_told) << address;
    EXPECT_EQ(engine::Device::Asked().back() == std::string("CopyText ") + address, is_told) << address;
    Look(is_told ? "no_browser" : "no_browser_and_no_address");
    player->Tap("Ok");
    player->RunSeconds(0.5);
  }
}

}  // namespace game
