#include "game/app/start.h"

#include "engine/scene/scenes.h"
#include "game/app/game_common_manager.h"
#include "game/app/scene_changer.h"
#include "game/data/table_screens.h"
#include "game/platform/sound.h"
#include "game/save/save_data.h"

namespace game {

static bool MayInterrupt(SceneName scene) {
  return scene > SceneName::TITLE && !IsCutScene(scene) && scene != SceneName::INITIAL_REGISTRATION;
}

// What the rooms below the scenes ask of them.
static void JoinRooms() {
  SaveDataManager::ApplyWith([](const SaveData& settings) {
    Sound::SetEnableBgm(settings.m_EnableBgm);
    Sound::SetEnableSe(settings.m_SeEnable);
    GameCommonManager::SetFrameRateScene(SceneChanger::Instance().GetNowScene());
  });
  auto& screens = TableScreens::Present();
  screens.is_title = [] { return SceneChanger::Instance().GetNowScene() == SceneName::TITLE; };
  screens.may_interrupt = [] { return MayInterrupt(SceneChanger::Instance().GetNowScene()); };
}

void Start() {
  JoinRooms();
  engine::Scenes::SetNames({SCENE_NAME_TBL.begin(), SCENE_NAME_TBL.end()});
  engine::Scenes::Load(static_cast<int>(SceneName::APP_ROOT));
}

}  // namespace game
