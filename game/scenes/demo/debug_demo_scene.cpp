#include "game/scenes/demo/debug_demo_scene.h"

#include "engine/core/component.h"
#include "game/app/scene_changer.h"
#include "game/session/game_state_manager.h"
#include "game/ui/menu/menu_common.h"

namespace game {

COMPONENT(DebugDemoScene, engine::Component, tap, OnTap)

void DebugDemoScene::Load() {
  const auto& club = GameStateManager::mUserData.mValue();
  for (auto& row : AdvertiseDemoDataManager::Instance().GetDataList(club ? club->division_id : 0)) demo_.SceneObjectSettup(*row);
  demo_.Load();
}
void DebugDemoScene::Cover(bool is_covered) {
  tap->SetActive(is_covered);
  SceneChanger::Instance().SceneSetActive(SceneName::TOP, !is_covered);
  MenuCommon::Instance().SetActive(!is_covered);
}
void DebugDemoScene::OnFrame() {
  const auto& changer = SceneChanger::Instance();
  const bool is_home = changer.GetNowScene() == SceneName::TOP && !changer.IsSceneChanging();
  if (!is_home && demo_.State() != Advertise::STATE::NONE) return Leave();
  if (is_home && !has_begun_) has_begun_ = true, Load();
  demo_.Update();
  if (demo_.State() == Advertise::STATE::NONE && tap->active_self()) Cover(false);   // nothing could be shown
  if (!demo_.Is1stLoaded()) return;
  Cover(true);
  demo_.Start();
}
// Something else has led away from home, as the end of a session does. Back there it begins anew.
void DebugDemoScene::Leave() {
  demo_.Stop();
  tap->SetActive(false);
  has_begun_ = false;
}
void DebugDemoScene::OnTap() {
  demo_.Stop();
  Cover(false);
}

}  // namespace game
