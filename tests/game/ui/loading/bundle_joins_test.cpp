// Pictures and sounds on their way from the game's own server, with the game's own dialogs and sound.
#include "game/data/bundles/async_asset_bundle_download.h"
#include "game/net/network_define.h"
#include "game/net/network_manager.h"
#include "game/platform/sound.h"
#include "server/local_server.h"
#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/held_port.h"
#include "tests/support/served_tables.h"

namespace game {

struct Deliveries : DialogTest {
  engine::TemporaryFolder server_data;
  const testing_support::HeldPort port;
  std::optional<server::LocalServer> server;
  void Serve() {
    server.emplace(server::Options{.data = server_data.path(), .tables = ServedTables(), .files_port = port});
  }
};

TEST_F(Deliveries, EndWhenTheServerIsBackAndThePlayerTriesAgain) {
  Serve();
  const std::string address = server->files_address() + "/";
  Network::NetworkDefine::Setup();
  NetworkManager::Instance().SetURLRedirect("", address, "", "", "");
  ASSERT_TRUE(AssetBundleDataManager::Instance().Setup(*engine::ReadContent("tables/assetbundles.csv"), 1));

  server->Behave({.only = "/resources/", .bytes_per_second = 3'000'000});
  const auto download = AsyncAssetBundleDownload::Instance().DLStart(AsyncAssetBundleDownload::Stage::START);
  player->RunSeconds(0.5);
  server.reset();
  ASSERT_TRUE(player->Until([&] { return player->Sees("ErrorDialog"); }));
  EXPECT_FALSE(Sound::mIsSoundLoad);

  Serve();
  player->Tap("Ok");
  ASSERT_TRUE(player->Until([&] { return download.finished(); }, 3000));
  EXPECT_FALSE(player->Sees("ErrorDialog"));
  Sound::Play(Sound::BGM::ID_004, true);
  EXPECT_TRUE(Sound::IsPlayBgm()) << "music that only the bundle has";
}

}  // namespace game
