#include "game/ui/profile/select_skill_ball_window.h"

#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "game/app/session/game_state_manager.h"
#include "game/data/tables/item_tables.h"
#include "game/models/skill_balls.h"
#include "game/platform/sound.h"
#include "game/ui/kit/item_cell.h"

namespace game {

COMPONENT(SelectSkillBallWindow, FootballerWindow, cell, eInfomationText, eScrollRect)

SelectSkillBallWindow& SelectSkillBallWindow::Open(const OwnedFootballerData& footballer,
                                                   std::function<void(int item_id)> chosen) {
  auto& window = Make<SelectSkillBallWindow>("Profile/BallsWindow");
  bool is_empty = true;
  for (auto& stack : GameStateManager::GetHaveCategoryItemStack(ItemCategoryId::SKILL_BALL)) {
    auto ball = SkillBallDataManager::GetFromSkillBallItemId(stack.item_id);
    if (!ball || ball->footballer_id != footballer.footballer_id) continue;
    is_empty = false;
    auto* made = window.cell->object().Clone(window.eScrollRect->content.Get()).Get<ItemCell>();
    made->object().SetActive(true);
    made->Show(stack.item_id, stack.cnt);
    made->Get<engine::Button>()->click.Add(&window, [&window, chosen, id = stack.item_id] {
      Sound::PlayDecideSE();
      window.object().Destroy();
      chosen(id);
    });
  }
  window.eInfomationText->SetActive(is_empty);
  return window;
}
}  // namespace game
