#include "game/app/ways.h"

#include "engine/core/step.h"
#include "game/app/scene_changer.h"
#include "game/session/game_state_manager.h"

namespace game {

static engine::Task<> present;

static engine::Task<> GoTo(SceneName scene) {
  while (!SceneChanger::Instance().SceneChange(scene, true)) co_await engine::NextFrame();
}
void Ways::Enter(SceneName scene) {
  present.Stop();
  present = GoTo(scene);
}

// What the title reads once it is there.
static void LeaveWord(TitleState state, bool for_maintenance) {
  GameStateManager::mIsMaintenance = for_maintenance;
  GameStateManager::mIsBackToTitle = state == TitleState::TITLE;
  GameStateManager::mIsChangeRegion = !GameStateManager::mIsBackToTitle;
}
static engine::Task<> GoBack(TitleState state, bool for_maintenance) {
  auto& changer = SceneChanger::Instance();
  changer.Divert(SceneName::RETURN_TO_TITLE);   // the next screen would open without a club, or wait for one
  co_await engine::Until([&changer] { return !changer.IsSceneChanging(); });   // the title may be just on its way out
  const SceneName now = changer.GetNowScene();
  const bool is_there = now == SceneName::TITLE || now == SceneName::RETURN_TO_TITLE;
  if (!is_there) changer.SceneChange(SceneName::RETURN_TO_TITLE, true);
  if (GameStateManager::mTitleScene) ask::title.reset(state, GameStateManager::m_IsCashDelete);
  else LeaveWord(state, for_maintenance);
}
void Ways::BeginTitle(TitleState state, bool for_maintenance) {
  present.Stop();
  present = GoBack(state, for_maintenance);
}

}  // namespace game
