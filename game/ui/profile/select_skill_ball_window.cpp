#include "game/ui/profile/select_skill_ball_window.h"

#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "game/data/tables/item_tables.h"
#include "game/models/owned_footballer_data.h"
#include "game/models/skill_balls.h"
#include "game/platform/sound.h"
#include "game/session/game_state_manager.h"
#include "game/ui/kit/item_cell.h"
#include "game/ui/widgets/scroll/scroll_view_control.h"

namespace game {

COMPONENT(SelectSkillBallWindow, FootballerWindow, cell, eInfomationText, eScrollRect, eScrollArrows)

std::vector<ItemStack> SelectSkillBallWindow::BallsFor(const OwnedFootballerData& footballer) {
  auto balls = GameStateManager::GetHaveCategoryItemStack(ItemCategoryId::SKILL_BALL);
  std::erase_if(balls, [&](auto& stack) {
    auto ball = SkillBallDataManager::GetFromSkillBallItemId(stack.item_id);
    return !ball || ball->footballer_id != footballer.footballer_id;
  });
  return balls;
}
SelectSkillBallWindow& SelectSkillBallWindow::Open(const OwnedFootballerData& footballer,
                                                   engine::Callback<void(int item_id)> chosen) {
  auto& window = Make<SelectSkillBallWindow>("Profile/BallsWindow");
  const auto balls = BallsFor(footballer);
  for (auto& stack : balls) {
    auto& made = window.eScrollRect->AddObjectFromTemplate(*window.cell);
    made.Show(stack.item_id, stack.cnt);
    made.Get<engine::Button>()->click.Add(&window, [&window, chosen, id = stack.item_id] {
      Sound::PlayDecideSE();
      window.object().Destroy();
      chosen(id);
    });
  }
  window.eInfomationText->SetActive(balls.empty());
  return window;
}
void SelectSkillBallWindow::OnLateFrame() {
  ShowArrows(eScrollRect->object(), *eScrollRect->Get<engine::ScrollView>()->content, *eScrollArrows.at(0), *eScrollArrows.at(1));
}

}  // namespace game
