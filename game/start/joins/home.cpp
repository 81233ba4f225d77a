#include "game/features.h"
#include "game/scenes/top/top_scene.h"

namespace game {

void JoinHome() {
  ask::home.open = [](bool training, bool achievement) {
    TopScene::mTraningOpen = training;
    TopScene::mAchievementOpen = achievement;
  };
}

}  // namespace game
