#include "game/app/app_root_scene.h"

#include "engine/scene/scenes.h"
#include "engine/ui/touch.h"
#include "game/app/game_common_manager.h"
#include "game/app/scene_changer.h"
#include "game/platform/debug.h"
#include "game/platform/debug_account.h"
#include "game/platform/local_notifications.h"
#include "game/platform/permission_check.h"
#include "game/platform/push_client.h"
#include "game/render/fader.h"

namespace game {

COMPONENT(AppRootScene, engine::Component)

void AppRootScene::OnCreate() {
  Debug::SetUp();
  GameCommonManager::SetFrameRateScene(SceneName::APP_ROOT);
  engine::Scenes::SetActive(static_cast<int>(SceneName::APP_ROOT));
  SceneChanger::Instance().Initialize();
  Fader::Instance();   // the cover is there before the first change needs it
  engine::Touches::multi = false;
  LocalPushNotificationManager::Instance().DisplayedNotificationClear();
  PushClient::Setup();
  DebugAccountScene::ShowIfWanted();
}

// The game goes on whatever the player answers.
void AppRootScene::OnStart() {
  PermissionCheck::Instance().RequirePermissions(PermissionCheck::PermissionsRequiredOnLaunch(),
                                                 [self = engine::Ref(this)](bool, bool) { self->EnterTitle(); });
}

engine::Step<> AppRootScene::EnterTitle() {
  auto& changer = SceneChanger::Instance();
  co_await engine::NextFrame();
  co_await engine::NextFrame();
  changer.SceneLoad(SceneName::TITLE);
  co_await engine::Until([&changer] { return !changer.IsLoading(SceneName::TITLE); });
  changer.SceneChange(SceneName::TITLE, false, 0, SceneChanger::DEFAULT_FADE_TIME, true);
  object().Destroy();
}

}  // namespace game
