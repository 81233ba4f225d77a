#include "game/scenes/items/item_scene.h"

#include "game/ui/items/item_base_scene.h"
#include "game/ui/menu/menu_common.h"

namespace game {

COMPONENT(ItemScene, SceneBaseInMenuCommon, list)

void ItemScene::init() {
  SceneBaseInMenuCommon::init();
  MenuCommon::Instance().ChangeMenuType(MenuCommon::MENU_TYPE::OTHER);
  list->Init();
}
void ItemScene::EndLoadScene() {
  SceneBaseInMenuCommon::EndLoadScene();
  list->ShowTitle();
}

}  // namespace game
