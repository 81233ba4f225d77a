#include "game/app/game_common_manager.h"
#include "game/app/scene_changer.h"
#include "game/app/ways.h"
#include "game/features.h"
#include "game/net/server_error.h"
#include "game/platform/sound.h"
#include "game/save/save_data.h"
#include "game/session/game_state_manager.h"
#include "game/ui/guidance/tutorial_manager.h"
#include "game/ui/web/browser.h"
#include "game/ui/widgets/button_panel.h"

namespace game {

static bool MayInterrupt(SceneName scene) {
  return scene > SceneName::TITLE && !IsCutScene(scene) && scene != SceneName::INITIAL_REGISTRATION;
}

// The message that asks for a new version stays, in front of all others. The next call brings it back.
static engine::Task<> GoToStore() {
  if (GameCommonManager::OpenUpdateURL()) co_return;
  ask::dialogs.close_all();
  co_await TellNoBrowser(GameStateManager::mUpdateLocation());
  GameStateManager::GotoTitle(false);
}

void JoinScenes() {
  ask::scenes.enter = Ways::Enter;
  ask::scenes.begin_title = [](TitleState state, bool for_maintenance) {
    DropWaitingError();
    TutorialManager::EndAll();
    Ways::BeginTitle(state, for_maintenance);
  };
  ask::scenes.go_home = [] {
    ask::footballers.close_windows();   // they lie over any screen
    TutorialManager::EndAll();
    if (SceneChanger::Instance().Divert(SceneName::TOP)) return;   // the next screen waits for what was refused
    SceneChanger::Instance().DeleteScene(SceneName::CUP);
    Ways::Enter(SceneName::TOP);
  };
  ask::scenes.go_to_store = [] { GoToStore(); };
  ask::scenes.is_title = [] { return SceneChanger::Instance().GetNowScene() == SceneName::TITLE; };
  ask::scenes.may_interrupt = [] { return MayInterrupt(SceneChanger::Instance().GetNowScene()); };
  SaveDataManager::ApplyWith([](const SaveData& settings) {
    Sound::SetEnableBgm(settings.m_EnableBgm);
    Sound::SetEnableSe(settings.m_SeEnable);
    GameCommonManager::SetFrameRateScene(SceneChanger::Instance().GetNowScene());
  });
}

}  // namespace game
