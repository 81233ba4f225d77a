#include "game/start/app_root_scene.h"

#include "engine/scene/scenes.h"
#include "engine/ui/touch.h"
#include "game/app/game_common_manager.h"
#include "game/app/scene_changer.h"
#include "game/platform/debug.h"
#include "game/ui/debug/debug_scenes.h"
#include "game/platform/local_notifications.h"
#include "game/app/permission_check.h"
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
  ShowDebugScenes();
}

// The game goes on whatever the player answers.
void AppRootScene::OnStart() {
  PermissionCheck::Instance().RequirePermissions(PermissionCheck::PermissionsRequiredOnLaunch(),
                                                 {this, [this](bool, bool) { m_state = STATE::INITIALIZE; }});
}

void AppRootScene::OnFrame() {
  auto& changer = SceneChanger::Instance();
  switch (m_state) {
    case STATE::IDLE: return;
    case STATE::INITIALIZE:
      m_state = STATE::SCENE_LOAD;
      return;
    case STATE::SCENE_LOAD:
      changer.SceneLoad(m_nextScene);
      m_state = STATE::SCENE_TRANSITION;
      return;
    case STATE::SCENE_TRANSITION:
      if (!changer.IsLoaded(m_nextScene)) return;
      changer.SceneChange(m_nextScene, false, 0, SceneChanger::DEFAULT_FADE_TIME, true);
      object().Destroy();
  }
}

}  // namespace game
