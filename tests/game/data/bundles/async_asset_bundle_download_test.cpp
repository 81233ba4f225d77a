// Downloads in the background, from the game's own server with the bundles that it really has.
#include "game/data/bundles/async_asset_bundle_download.h"

#include "engine/device/device.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/text_data_manager.h"
#include "game/features.h"
#include "server/local_server.h"
#include "tests/game/data/bundles/bundles_world.h"
#include "tests/support/held_port.h"
#include "tests/support/served_tables.h"

namespace testing_bundles {

using Stage = AsyncAssetBundleDownload::TUTORIAL_DOWNLOAD_PROGRESS;

struct Downloads : BundleTest {
  const testing_support::HeldPort port;
  std::optional<server::LocalServer> game_server;
  std::vector<std::string> dialogs;                 // their texts
  std::function<void()> press = [] {};              // the newest one's button
  int sounds_taken = 0, titles = 0, pictures = 0;
  bool has_sounds = false, is_open = false;
  engine::Task<bool> download;                      // the newest

  void SetUp() override {
    BundleTest::SetUp();
    Serve();
    ASSERT_TRUE(AssetBundleDataManager::Instance().Setup(*engine::ReadContent("tables/assetbundles.csv"), 1));
    std::string items = *engine::ReadContent("tables/items.en.csv");
    items.replace(items.find("\n132,"), 5, "\n141,");   // a shirt that a new player has and never sees
    ASSERT_TRUE(ItemDataManager::Instance().Setup(items, 1));
    ask::server.asset_address = [address = game_server->files_address() + "/"] { return address; };
    ask::sounds.are_loaded = [this] { return has_sounds; };
    ask::sounds.drop = [this] { has_sounds = false; };
    ask::sounds.take = [this](AssetBundleRef bundle) {
      sounds_taken += bundle->LoadSound("kick") != nullptr;
      has_sounds = true;
      return engine::Task<>();
    };
    ask::waiting.renew_picture = [this] { ++pictures; };
    ask::server.stall_seconds = [] { return 20.0; };   // the server makes its bundles first
    ask::dialogs.is_error_open = [this] { return is_open; };
    ask::dialogs.tell_error = [this](auto& text, auto closed) { Open(text, closed); };
    ask::dialogs.ask_again = [this](auto& text, auto& button, auto closed) {
      Open(text + "|" + button, [closed] { closed(true); });
    };
    ask::session.go_to_title = [this] { ++titles; };
  }
  void Open(const std::string& text, std::function<void()> closed) {
    dialogs.push_back(text);
    is_open = true;
    press = [this, closed] { is_open = false, closed(); };
  }
  void Serve() {
    game_server.emplace(
        server::Options{.data = device.path() + "/server", .tables = ServedTables(), .files_port = port});
  }
  static AsyncAssetBundleDownload& Run() { return AsyncAssetBundleDownload::Instance(); }
  void Start(Stage stage, std::vector<int> items = {}) { download = Run().DLStart(stage, items); }
  bool Ends() { return ValueOf(download); }
  size_t known = 0;                                 // dialogs that the test has asked for: a call may fail at once
  bool Tells() { return FramesUntil([this] { return dialogs.size() > known; }) && ++known; }
  std::vector<std::string> Here() {
    std::vector<std::string> names;
    for (auto& file : engine::ListFolder(Utility::GetCachePath())) names.push_back(file.name);
    return names;
  }
};

TEST_F(Downloads, FirstBringWhatANewPlayerNeeds) {
  Start(Stage::START, {141, 6001, 7001, 987654321});
  EXPECT_TRUE(engine::Device::IsKeptAwake());
  ASSERT_TRUE(Ends());
  EXPECT_EQ(Here(), (std::vector<std::string>{"emblem1.ast", "sound.ast"}));
  EXPECT_EQ(sounds_taken, 1);
  EXPECT_FALSE(engine::Device::IsKeptAwake());

  Start(Stage::COMPLETE);
  EXPECT_TRUE(download.running());
  ASSERT_TRUE(Ends());
  const auto is_offered = [](auto& bundle) { return bundle->appli_version >= 0; };   // others have been taken back
  EXPECT_EQ(Here().size(), std::ranges::count_if(AssetBundleDataManager::AllDataToArray(), is_offered));
  EXPECT_EQ(sounds_taken, 1) << "these are still the same";
  EXPECT_EQ(WidthOf("flag1", "flag_jp"), 144);
  EXPECT_TRUE(dialogs.empty());

  Run().deleteCachePathAssetData();
  EXPECT_EQ(Here().size(), 0u);
}

TEST_F(Downloads, GoOnWhereTheServerLeftThem) {
  game_server->Behave({.only = "/resources/", .bytes_per_second = 3000000});
  Start(Stage::COMPLETE);
  ASSERT_TRUE(FramesUntil([this] { return Here().size() > 3; }));
  game_server.reset();
  ASSERT_TRUE(Tells());
  EXPECT_EQ(dialogs, std::vector{TextDataManager::Change("MSG_TIMEOUT_D_AGAIN") + "|" +
                                 TextDataManager::Change("MSG_COMMON_B_RETRY")});
  const int fetched = Loader().Index;
  EXPECT_GT(fetched, 2);
  press();
  ASSERT_TRUE(Tells()) << "still nobody there";

  Serve();
  press();
  EXPECT_GE(Loader().Index, fetched) << "what is here isn't fetched again";
  ASSERT_TRUE(Ends());
  EXPECT_EQ(dialogs.size(), 2u);
  EXPECT_EQ(Loader().GetDownloadPercent(), 100);
}

TEST_F(Downloads, ComeBackToTheTitleWhenTheDeviceIsFull) {
  const std::string obstacle = Utility::GetCachePath() + ".emblem1.ast.new.part";
  engine::MakeFolder(obstacle);
  Start(Stage::COMPLETE);
  ASSERT_TRUE(Tells());
  EXPECT_EQ(dialogs, std::vector{TextDataManager::Change("MSG_ASSET_D_NOSHORTAGE")});
  press();
  EXPECT_FALSE(Ends());
  EXPECT_EQ(titles, 1);

  ask::scenes.is_title = [] { return false; };   // the player founds their club meanwhile
  Start(Stage::COMPLETE);
  ASSERT_TRUE(Tells());
  press();
  EXPECT_FALSE(Ends());
  EXPECT_EQ(titles, 1);
  ask::scenes.is_title = [] { return true; };
  Run().ErrorMessageDialog();
  Start(Stage::COMPLETE);
  ASSERT_TRUE(Tells());
  EXPECT_EQ(dialogs.size(), 3u);
  press();
  EXPECT_FALSE(Ends());
  EXPECT_EQ(titles, 2);

  engine::DeleteFolder(obstacle);
  Start(Stage::COMPLETE);
  ASSERT_TRUE(Ends());
  EXPECT_EQ(dialogs.size(), 3u);
}

TEST_F(Downloads, WaitForAnotherErrorToBeRead) {
  is_open = true;
  game_server->Behave({.only = "/resources/", .fail = 500});
  Start(Stage::START);
  ASSERT_TRUE(FramesUntil([] { return !engine::Device::IsKeptAwake(); }));
  for (int i = 0; i < 5; ++i) Frame();
  EXPECT_TRUE(dialogs.empty());
  is_open = false;
  ASSERT_TRUE(Tells());
  for (int i = 0; i < 5; ++i) Frame();
  EXPECT_EQ(dialogs.size(), 1u);
  AsyncAssetBundleDownload::InstanceDestroy();
  press();   // of a dialog that outlived it
  EXPECT_FALSE(AsyncAssetBundleDownload::IsExistInstance());
}

TEST_F(Downloads, LeaveFailuresToWhoeverAskedForThat) {
  game_server->Behave({.only = "/resources/", .fail = 500});
  Start(Stage::INITIAL_REGISTRATION);
  EXPECT_FALSE(Ends());
  EXPECT_TRUE(dialogs.empty());
  game_server->Behave({});
  Run().SetTutorialStateAll();
  Run().ErrorMessageDialog();
  Start(Stage::COMPLETE);
  ASSERT_EQ(dialogs.size(), 1u);
  press();
  ASSERT_TRUE(Ends());
  EXPECT_EQ(Run().GetTutorialState(), Stage::COMPLETE);
}

TEST_F(Downloads, EndEarlyWhenMoreIsAskedForOnTheWay) {
  Start(Stage::START, {131});
  Start(Stage::COMPLETE);
  ASSERT_TRUE(Ends());
  EXPECT_EQ(Here(), (std::vector<std::string>{"avataricon1.ast", "avatartexture1.ast", "sound.ast"}));
  Start(Stage::COMPLETE);
  EXPECT_TRUE(ValueOf(Run().DLStart(Stage::START))) << "a new player waits for nothing that is here";
  EXPECT_TRUE(download.running());
  ASSERT_TRUE(Ends());
  EXPECT_GT(Here().size(), 20u);
}

TEST_F(Downloads, EndWithADialogThatSomebodyElseCloses) {
  game_server->Behave({.only = "/resources/", .fail = 500});
  Start(Stage::START);
  ASSERT_TRUE(Tells());
  is_open = false;   // on the way back to the title
  EXPECT_FALSE(Ends());
  game_server->Behave({});
  Start(Stage::START);
  EXPECT_TRUE(Ends());
  EXPECT_EQ(dialogs.size(), 1u);
}

}  // namespace testing_bundles
