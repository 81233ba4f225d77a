#include "game/scenes/top/top_scene.h"

#include "engine/ui/text.h"
#include "game/app/session/game_state_manager.h"

namespace game {

COMPONENT(TopScene, SceneBaseInMenuCommon, club_name)

void TopScene::init() {
  SceneBaseInMenuCommon::init();
  if (auto& club = GameStateManager::mUserData.mValue()) club_name->SetText(club->club_name);
}

}  // namespace game
