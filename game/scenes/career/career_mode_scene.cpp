#include "game/scenes/career/career_mode_scene.h"

#include "engine/core/component.h"
#include "game/app/career/career_data_manager.h"
#include "game/platform/sound.h"
#include "game/ui/menu/menu_common.h"

namespace game {

COMPONENT(CareerModeScene, SceneBaseInMenuCommon, areas, situation, ranking)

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
  CareerDataManager::Instance().mIsResultRanking ? OpenRanking() : OpenAreas();
}
void CareerModeScene::exit() {
  SceneBaseInMenuCommon::exit();
  ClosePages();
}
void CareerModeScene::ClosePages() {
  for (auto& page : {areas, situation, ranking}) page->SetActive(false);
}
void CareerModeScene::Open(const engine::Ref<engine::GameObject>& page) {
  ClosePages();
  page->SetActive(true);
}

}  // namespace game
