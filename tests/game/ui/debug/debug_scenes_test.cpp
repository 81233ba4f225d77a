#include "game/session/game_state_manager.h"
#include "game/ui/debug/debug_scenes.h"

#include <gtest/gtest.h>

#include "engine/device/device.h"
#include "engine/testing/player.h"
#include "game/data/asset_bundle_data_manager.h"
#include "game/save/save_data.h"

namespace game {

struct DeveloperScenes : testing::Test {
  engine::Player player;
  void SetUp() override {
    for (const char* mark : {"debug_account", "debug_api_url", "debug_asset_version"})
      engine::Preferences::SetInt(mark, 1);
  }
};

TEST_F(DeveloperScenes, TellOfTheClubThatHasLoggedIn) {
  ShowDebugScenes();
  player.Run(2);
  EXPECT_EQ(player.Read("Account").find("user_id"), std::string::npos);
  GameStateManager::mUserData.UpdateData(std::make_shared<UserData>(UserData{.user_id = 77}));
  player.Run(2);
  EXPECT_NE(player.Read("Account").find("user_id:「77」"), std::string::npos) << player.Read("Account");
}

TEST_F(DeveloperScenes, ShowTheLastFourAddresses) {
  for (const char* name : {"first", "login", "shop", "cup", "match"}) DebugApiUrlScene::AddApiUrl(name, "at home");
  ShowDebugScenes();
  player.Run(2);
  const std::string shown = player.Read("ApiUrl");
  EXPECT_NE(shown.find("login"), shown.npos) << shown;
  EXPECT_EQ(shown.find("first"), shown.npos) << shown;
}

TEST_F(DeveloperScenes, ListTheAssetBundlesOfThisPhone) {
  const std::string shipped = *engine::ReadContent("tables/assetbundles.csv");
  std::string catalogue = shipped.substr(0, shipped.find('\n') + 1);
  SaveData save;
  for (int id = 1; id <= 40; ++id) {
    catalogue += std::to_string(id) + ",bundle" + std::to_string(id) + ",1,,,,,,,,,,\n";
    save.m_strAssetbundleId.list.push_back(id);
    save.m_strAssetbundleVer.list.push_back(id * 10);
  }
  SaveDataManager::SetData(save);
  ASSERT_TRUE(AssetBundleDataManager::Instance().Setup(catalogue, 1));
  ShowDebugScenes();
  player.Run(2);
  EXPECT_TRUE(player.Read("Left").starts_with("1: 10: bundle1\n")) << player.Read("Left");
  EXPECT_TRUE(player.Read("Right").starts_with("18: 180: bundle18\n"));
  engine::FindComponent<DebugAssetVersionScene>()->SetPageNo(1);
  player.Run(2);
  EXPECT_TRUE(player.Read("Left").ends_with("40: 400: bundle40\n")) << player.Read("Left");
}

}  // namespace game
