// What home tells, for those who ask from elsewhere.
#include "game/features.h"
#include "game/scenes/top/top_scene.h"

namespace game {

void JoinNews() {
  ask::news.open = [] {
    if (auto* home = TopScene::Instance()) home->OnButtonClickNews();
  };
}

}  // namespace game
