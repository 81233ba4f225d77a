#include "game/start/start.h"

#include "engine/scene/scenes.h"
#include "game/data/scene_name.h"
#include "game/start/joins/joins.h"

namespace game {

void Start() {
  JoinFeatures();
  engine::Scenes::SetNames({SCENE_NAME_TBL.begin(), SCENE_NAME_TBL.end()});
  engine::Scenes::Load(static_cast<int>(SceneName::APP_ROOT));
}

}  // namespace game
