#include "game/app/return_to_title_scene.h"

#include "game/app/scene_changer.h"
#include "game/features.h"
#include "game/render/fader.h"
#include "game/session/game_state_manager.h"

namespace game {

COMPONENT(ReturnToTitleScene, SceneBase)

static constexpr double kLongestWait = 10;   // seconds for footballers who never get ready

void ReturnToTitleScene::init() {
  SceneBase::init();
  Fader::Instance().m_AllowsFade = false;
  m_updatePhase = PHASE::WAIT_PROCESS;
  entered_ = engine::Clock::unscaled;
}
void ReturnToTitleScene::exit() {
  SceneBase::exit();
  Fader::Instance().m_AllowsFade = true;
}

void ReturnToTitleScene::OnFrame() {
  switch (m_updatePhase) {
    case PHASE::WAIT_PROCESS:
      if (ask::teams.are_ready() || engine::Clock::unscaled - entered_ > kLongestWait)
        m_updatePhase = PHASE::RETURN_TITLE;
      return;
    case PHASE::RETURN_TITLE: return ReturnToTitle();
    case PHASE::RETURN_TITLE_WAIT: return;
  }
}
void ReturnToTitleScene::ReturnToTitle() {
  if (!SceneChanger::Instance().SceneChange(SceneName::TITLE, true)) return;   // another one is still running
  GameStateManager::ExitGameEtc();
  m_updatePhase = PHASE::RETURN_TITLE_WAIT;
}

}  // namespace game
