#pragma once
// A training to start: what it costs in match points, and what would be left of them.
//
//   view->Setup(DailyTrainingDefine::FREE_KICK_SINGLE);
//   view->OnUpdatePlayableStatus("MSG_ERROR_13");   // why it can't be had now; empty: it can, if there are points enough
#include "engine/core/component.h"
#include "game/scenes/training/daily_training_define.h"

namespace engine { class Text; }

namespace game {

class UiButton;

class DailyTrainingCostView : public engine::Component {
 public:
  void Setup(DailyTrainingDefine::TrainingId training);
  void OnUpdatePlayableStatus(const std::string& why_not);
  void OnClickPlay();

  engine::Ref<UiButton> e_playButton;
  engine::Ref<engine::Text> e_useCost, e_currentCost, e_afterCost;
  void Describe(engine::Fields& fields) override;

 private:
  DailyTrainingDefine::TrainingId m_trainingId = DailyTrainingDefine::FREE_KICK_SINGLE;
  bool m_isCostOver = true;   // more than there is
};

}  // namespace game
