#include "game/scenes/career/career_mode_scene.h"

#include "engine/core/component.h"
#include "engine/device/device.h"
#include "game/app/career/career_data_manager.h"
#include "game/platform/debug.h"
#include "game/platform/sound.h"
#include "game/ui/menu/menu_common.h"

namespace game {

COMPONENT(CareerModeScene, SceneBaseInMenuCommon, areas, situation, ranking, raid, result)

void CareerModeScene::OnCreate() {
  m_instance = this;
  ClosePages();
  SceneBaseInMenuCommon::OnCreate();
}
void CareerModeScene::init() {
  SceneBaseInMenuCommon::init();
  MenuCommon::Instance().ChangeMenuType(MenuCommon::MENU_TYPE::OTHER_NOFOOTER);
  MenuCommon::Instance().SetFooterLastScene(MenuCommon::FOOTER_MENUS::GAME);
  Sound::Play(Sound::BGM::ID_005, true);
  if (std::exchange(CareerDataManager::Instance().mIsLeagueResult, false)) return Open(result);
  if (CareerDataManager::Instance().mIsResultRanking) return OpenRanking();
  kDevelopment && engine::Preferences::GetInt("debug_raid") ? Open(raid) : OpenAreas();
}
void CareerModeScene::EndLoadScene() {
  SceneBaseInMenuCommon::EndLoadScene();
  if (raid->active_self()) MenuCommon::Instance().UpdateSceneName("MSG_MATCH_BEFORE_T_MATCHCLASS_02");
}
void CareerModeScene::exit() {
  SceneBaseInMenuCommon::exit();
  ClosePages();
}
void CareerModeScene::ClosePages() {
  for (auto& page : {areas, situation, ranking, raid, result}) page->SetActive(false);
}
void CareerModeScene::Open(const engine::Ref<engine::GameObject>& page) {
  ClosePages();
  page->SetActive(true);
}

}  // namespace game
