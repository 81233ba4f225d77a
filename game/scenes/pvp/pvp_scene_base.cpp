#include "game/scenes/pvp/pvp_scene_base.h"

#include "game/platform/sound.h"
#include "game/app/press.h"
#include "game/ui/menu/menu_common.h"

namespace game {

COMPONENT(PvPSceneBase, SceneBaseInMenuCommon, back_to, e_commons, e_backgroundImage, e_commonsDisplayObjects,
          e_commonObjectParts, m_backgroudSpriteType)

void PvPSceneBase::OnEnable() { Sound::Play(Sound::BGM::ID_000, true); }
void PvPSceneBase::init() {
  SceneBaseInMenuCommon::init();
  for (auto& part : e_commonObjectParts) if (part) part->SetActive(true);
  MenuCommon::Instance().ChangeMenuType(MenuCommon::MENU_TYPE::OTHER_NOFOOTER);
  MenuCommon::Instance().SetOnButtonClickReturnCallback({this, [this] { OnButtonClickBack(); }});
}
void PvPSceneBase::OnButtonClickBack() {
  if (back_to == SceneName::TOP) return GoToTopScene();
  if (Press press; press) press.LeadTo(back_to);
}
void PvPSceneBase::GoToTopScene() { MenuCommon::Instance().DefaultOnButtonClickReturn(); }

void PvPSceneBase::setBackground() {
  if (std::exchange(m_backgroudSpriteType, BackgroundSpriteType::BG001) == BackgroundSpriteType::BG001) return;
  BackgroundSpriteChanger::SetBackgroundSprite(m_backgroudSpriteType, *e_backgroundImage);
}
void PvPSceneBase::setCommonDisplay(bool shown) {
  if (e_commons) e_commons->SetActive(shown);
  for (auto& part : e_commonsDisplayObjects) if (part) part->SetActive(shown);
}

}  // namespace game
