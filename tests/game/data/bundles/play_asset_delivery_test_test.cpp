#include "engine/render/texture.h"
#include "engine/testing/player.h"
#include "engine/ui/image.h"
#include "game/data/bundles/asset_packs.h"
#include "tests/game/data/bundles/bundles_world.h"
#include "tests/support/pictures.h"

namespace testing_bundles {

using Status = AssetBundleRequest::Status;

struct StoreTest : testing::Test {
  engine::Player player{{.mode = testing_support::DrawnForPictures()}};
  AssetPacks& store = AssetPacks::Present();
  std::shared_ptr<AssetBundleRequest> request = std::make_shared<AssetBundleRequest>();
  int asked = 0;

  void SetUp() override { player.Show("Debug/PlayAssetDeliveryTest"); }
  int Width() {
    auto& texture = player.Find("Picture").Get<engine::RawImage>()->texture;
    return texture ? texture->width() : 0;
  }
};

TEST_F(StoreTest, ShowsABundleAtATime) {
  player.Tap("One");
  player.Run(2);
  EXPECT_EQ(Width(), 640) << "the first assistant";
  testing_support::SavePicture(player, "packs");
  player.Tap("One");
  player.Run(2);
  EXPECT_EQ(Width(), 144) << "the first flag";
  player.Tap("One");
  player.Run(2);
  EXPECT_EQ(Width(), 640) << "from the start again";
}

TEST_F(StoreTest, SaysWhatIsMissing) {
  store.is_downloaded = [](auto&) { return false; };
  player.Tap("One");
  EXPECT_EQ(player.Read("Progress"), "assistant1は、未ダウンロードです。");
  EXPECT_EQ(Width(), 0);
}

TEST_F(StoreTest, AsksBeforeItUsesMobileData) {
  auto from_store = store.retrieve_bundle;
  store.retrieve_bundle = [this](auto&) { return request; };
  store.ask_for_mobile_data = [this, ask = store.ask_for_mobile_data] { return ++asked, ask(); };
  request->status = Status::WaitingForWifi;
  player.Tap("One");
  player.Run(5);
  EXPECT_EQ(asked, 1);
  EXPECT_EQ(player.Read("Progress"), "Start");
  request->status = Status::Going;
  request->progress = 0.42f;
  player.Run(2);
  EXPECT_EQ(player.Read("Progress"), "42%");
  *request = *from_store("flag1");
  player.Run(2);
  EXPECT_EQ(Width(), 144);
}

}  // namespace testing_bundles
