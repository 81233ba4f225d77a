#pragma once
// The training ground: one footballer is chosen, and a game that he learns from. The game has a scene of its own and leads
// back here, where the same footballer is then chosen again.
#include "game/app/scene_base.h"
#include "game/scenes/training/daily_training_define.h"

namespace game {

class TrainingContentUi;

class DailyTrainingScene : public SceneBaseInMenuCommon {
 public:
  enum class State { MANUAL, START, GAMES };   // START: the way to the game is asked for until it is free
  void ClickStartButton(DailyTrainingDefine::TrainingId training);
  void ClickDescription();
  void OnButtonClickBack();

  engine::Ref<TrainingContentUi> e_contentUi;
  void Describe(engine::Fields& fields) override;

 private:
  void init() override;
  void exit() override;
  void OnFrame() override;
  engine::Task<> CatchUp();            // sends what a game before had to put off, and asks what today's games have brought
  State m_state = State::MANUAL;
};

}  // namespace game
