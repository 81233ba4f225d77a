#include "game/scenes/career/career_blank_scene.h"

#include "engine/core/component.h"
#include "game/app/career/career_road.h"
#include "game/app/scene_changer.h"
#include "game/ui/menu/menu_common.h"

namespace game {

COMPONENT(CareerBlankScene, SceneBase)

void CareerBlankScene::OnFrame() {
  auto& changer = SceneChanger::Instance();
  if (m_isDone || changer.IsSceneChanging()) return;
  m_isDone = true;
  MenuCommon::Instance().ChangeMenuType(MenuCommon::MENU_TYPE::HIDE);
  if (changer.PrevSceneName() == SceneName::CAREER) changer.SceneChange(SceneName::CAREER, true);
  else CareerRoad::GetLeagueInfo();
}

}  // namespace game
