// Pages of the game, from the server's list to the page itself.
#include "engine/device/http.h"
#include "game/data/constants.h"
#include "game/data/tables/web_tables.h"
#include "game/net/network_manager.h"
#include "game/net/start_requesters.h"
#include "server/local_server.h"
#include "tests/game/net/peer.h"
#include "tests/support/real_tables.h"
#include "tests/support/served_tables.h"

namespace game {

struct PagesOfTheServer : testing_net::ClientTest {
  engine::TemporaryFolder folder;
  server::LocalServer server{{.data = folder.path(), .tables = ServedTables()}};
  void SetUp() override {
    ClientTest::SetUp();
    NetworkManager::Instance().SetURLRedirect(server.calls_address(), "", server.files_address(), "", "");
  }
};

TEST_F(PagesOfTheServer, OpenAsTheServerListsThem) {
  testing_support::SetUpTables({"game_constants"});
  RunFrames(Ask(std::make_shared<GetMasterVersionsApiRequester>(std::vector<std::string>{"web_view_urls"})));
  for (auto* type : {"URL_WEBVIEW_TYPE_FAQ", "URL_WEBVIEW_TYPE_SUPPORT", "URL_WEBVIEW_TYPE_WEB_CONTACT"}) {
    auto page = WebViewUrlDataManager::GetUrlFromUrlType(1, {}, GameConstantDataManager::Get(type)->intValue, true);
    ASSERT_TRUE(page) << type;
    const engine::HttpCall call({.url = page->GetURL()});
    RunFrames([&] { return call.done(); });
    EXPECT_TRUE(call.reply().ok()) << type;
  }
}

TEST_F(PagesOfTheServer, LearnWhoAsks) {
  NetworkManager& network = NetworkManager::Instance();
  WebViewUrlData page;
  page.url = "<url>/?<xxxasd>&<session_id>";
  SetClub({.user_id = 7});
  const std::string id = network.GetEncryptUserId();
  EXPECT_EQ(id.size(), 24u);
  EXPECT_EQ(id.find_first_of("=/+"), id.npos);
  EXPECT_EQ(page.GetURL(), server.files_address() + "/?" + id + "&old");
  network.EndSession();
  EXPECT_EQ(network.GetEncryptUserId(), "");
  EXPECT_EQ(page.GetURL(), server.files_address() + "/?&");
  GameStateManager::mUserData.ClearData();
  EXPECT_EQ(page.GetURL(), server.files_address() + "/?null&");
}

}  // namespace game
