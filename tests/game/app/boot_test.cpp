#include "tests/game/app/stage.h"

#include "engine/ui/text.h"
#include "game/start/app_root_scene.h"
#include "game/ui/debug/debug_scenes.h"
#include "game/platform/sound.h"
#include "game/render/fader.h"
#include "game/save/save_data.h"
#include "game/save/uiid_utility.h"
#include "tests/support/errors.h"

namespace game {

using enum SceneName;

struct Boot : Stage {
  bool ReachesTheTitle() {
    Start();
    Run(3);
    changer = &SceneChanger::Instance();
    for (int i = 0; i < 60 && (changer->GetNowScene() != TITLE || changer->IsSceneChanging()); ++i) Run();
    return changer->IsActive(TITLE);
  }
};

TEST_F(Boot, LeadsToTheTitleAndLeavesNothingBehind) {
  ASSERT_TRUE(ReachesTheTitle());
  EXPECT_EQ(changer->PrevSceneName(), INVALID);
  EXPECT_EQ(Fader::Instance().GetState(), Fader::State::FADE_NONE);
  EXPECT_FALSE(engine::FindComponent<AppRootScene>(true));
  EXPECT_FALSE(engine::FindObject("PermissionCheck", true));
  EXPECT_TRUE(Sound::IsPlayBgm());
}

TEST_F(Boot, LeadsToTheTitleWithAllPermissionsDenied) {
  using engine::Permission;
  engine::DeviceSettings old_phone;
  old_phone.api_level = 18;
  old_phone.answers["android.permission.POST_NOTIFICATIONS"] = {Permission::DeniedForEver};
  old_phone.answers["android.permission.WRITE_EXTERNAL_STORAGE"] = {Permission::Denied, Permission::DeniedForEver};
  engine::Device::Set(old_phone);
  EXPECT_TRUE(ReachesTheTitle());
}

TEST_F(Boot, AppliesTheSettingsOnceTheyAreRead) {
  ASSERT_TRUE(ReachesTheTitle());
  Enter(FREE_KICK);
  ASSERT_TRUE(SaveDataManager::Load());
  SaveDataManager::Data().m_EnableBgm = false;
  SaveDataManager::Data().m_FrameRate = 30;
  ASSERT_TRUE(SaveDataManager::Save() && SaveDataManager::Load());
  EXPECT_FALSE(Sound::IsPlayBgm());
  EXPECT_TRUE(Sound::mEnableSe());
  EXPECT_EQ(engine::Loop::FrameRate(), 30);
}

TEST_F(Boot, ShowsDevelopersNoMoreThanTheBeginningOfTheDeviceId) {
  engine::Preferences::SetInt("debug_account", 1);
  ASSERT_TRUE(ReachesTheTitle());
  const std::string shown = engine::FindComponent<DebugAccountScene>()->text->text, id = UiidUtility::Get();
  EXPECT_NE(shown.find(id.substr(0, 6)), shown.npos) << shown;
  EXPECT_EQ(shown.find(id.substr(0, 7)), shown.npos);
}

TEST_F(Boot, KeepsALogForDevelopersWhoWantOne) {
  engine::Preferences::SetInt("log_file", 1);
  ASSERT_TRUE(ReachesTheTitle());
  engine::LogWarning("the kettle boils");
  engine::ListenToLog({});
  const std::string log = engine::ReadFile(data.path() + "/Documents/log.txt").value_or("");
  EXPECT_NE(log.find("\nwarning: the kettle boils\n"), log.npos) << log;
}

// With the game's own content: whatever is wrong in one of its files is named here.
TEST_F(Boot, EverySceneCanBeEntered) {
  ASSERT_TRUE(ReachesTheTitle());
  for (int n = 1; n < SCENE_NAME_MAX; ++n) {
    const auto scene = static_cast<SceneName>(n);
    if (scene == CUP || scene == DAILY_TRAINING) continue;   // open with the server's answer alone: see their own tests
    Enter(scene);
    EXPECT_THAT(testing_support::TakeErrors(), testing::IsEmpty()) << SceneChanger::GetSceneString(scene);
  }
}

}  // namespace game
