#include "game/start/start.h"

#include "engine/device/files.h"
#include "engine/scene/scenes.h"
#include "game/data/scene_name.h"
#include "game/save/storage.h"
#include "game/start/joins/joins.h"

namespace game {

void Start() {
  Utility::SetLegacyDocumentPath(engine::DataFolder() + "/files/Documents/");   // the phone's inner storage
  JoinFeatures();
  engine::Scenes::SetNames({SCENE_NAME_TBL.begin(), SCENE_NAME_TBL.end()});
  engine::Scenes::Load(static_cast<int>(SceneName::APP_ROOT));
}

}  // namespace game
