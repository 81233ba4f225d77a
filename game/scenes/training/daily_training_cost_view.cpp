#include "game/scenes/training/daily_training_cost_view.h"

#include "engine/ui/text.h"
#include "game/data/tables/training_tables.h"
#include "game/scenes/training/daily_training_scene.h"
#include "game/session/game_state_manager.h"
#include "game/ui/kit/colors.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(DailyTrainingCostView, engine::Component, e_playButton, e_useCost, e_currentCost, e_afterCost, OnClickPlay)

void DailyTrainingCostView::Setup(DailyTrainingDefine::TrainingId training) {
  m_trainingId = training;
  const auto row = DailyTrainingStaminaDataManager::GetGameSettingData(training);
  object().SetActive(row != nullptr);   // what has no price can't be had
  if (!row) return;
  const int cost = row->stamina_cost, have = GameStateManager::mUserData.mValue()->match_point;
  m_isCostOver = have < cost;
  e_useCost->SetText(std::to_string(cost));
  e_currentCost->SetText(std::to_string(have));
  e_afterCost->SetText(std::to_string(have - cost));
  e_afterCost->SetColor(m_isCostOver ? Colors::kSentOff : Colors::kInk);
}
void DailyTrainingCostView::OnUpdatePlayableStatus(const std::string& why_not) {
  e_playButton->Refuse(m_isCostOver ? "MSG_MATCH_BEFORE_D_NO_POINTS" : why_not);
}
void DailyTrainingCostView::OnClickPlay() { object().GetAbove<DailyTrainingScene>()->ClickStartButton(m_trainingId); }

}  // namespace game
