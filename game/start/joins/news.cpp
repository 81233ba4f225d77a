// What home tells, for those who ask from elsewhere.
#include "game/features.h"
#include "game/scenes/top/top_scene.h"

namespace game {

template <void (TopScene::*click)()> static void Press() {
  if (auto* home = TopScene::Instance()) (home->*click)();
}

void JoinNews() {
  ask::news.open = Press<&TopScene::OnButtonClickNews>;
  ask::news.open_missions = Press<&TopScene::OnButtonClickMissions>;
}

}  // namespace game
