#pragma once
// How a training's game is played: a page for each picture that there is of it.
//
//   TrainingDescriptionDialog::Open(DailyTrainingDefine::FREE_KICK);
#include "game/scenes/training/daily_training_define.h"
#include "game/ui/dialogs/dialog.h"

namespace engine { class Text; }

namespace game {

class PageScrollRect;

class TrainingDescriptionDialog : public Dialog {
 public:
  static TrainingDescriptionDialog& Open(DailyTrainingDefine::GameType game);
  void Enter() override;
  void OnFinish();
  void OnClickLeft();
  void OnClickRight();

  DailyTrainingDefine::GameType e_gameType = DailyTrainingDefine::NUM;
  engine::Ref<PageScrollRect> e_pageScrollRect;
  engine::Ref<engine::GameObject> e_page, e_marker;                     // copied; hidden
  engine::Ref<engine::GameObject> e_closeButton, e_leftButton, e_rightButton;
  engine::Ref<engine::Text> e_titleText;
  float e_scrollSnapTime = 0.5f;   // seconds
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  int AddPages();
  void AddPage(const std::string& picture, const std::string& words);
  void ShowArrows();
  int shown_page_ = -1;
};

}  // namespace game
