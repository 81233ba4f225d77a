#include "game/ui/result/training_result_common_window.h"

#include "tests/game/ui/dialogs/stage.h"

namespace game {

struct TrainingNumbers : DialogTest {
  TrainingNumbers() : DialogTest({.mode = testing_support::DrawnForPictures()}) {}
};

TEST_F(TrainingNumbers, ShowWhatThereIsAndThenAnOk) {
  using Kind = TrainingResultCommonWindow::PanelInfoType;
  TextDataManager::Instance().LocalSetup();
  int answered = -1;
  TrainingResultCommonWindow::Open("Training abroad", "Three weeks by the sea.",
                                   {{{"Experience", "+1,240", Kind::GET_INFO, true}}, std::nullopt, {{"Stamina", "74"}}, {{"", "+3"}}},
                                   {engine::kAlways, [&](Dialog&, int button) { answered = button; }});
  player->Run(2);
  EXPECT_TRUE(player->Sees("Numbers/1"));
  EXPECT_FALSE(player->Sees("Numbers/2")) << "nothing was given for it";
  EXPECT_EQ(player->Read("Numbers/3/Value"), "74");
  EXPECT_TRUE(player->Sees("Numbers/4/Icon"));
  EXPECT_FALSE(player->Sees("Numbers/5"));
  EXPECT_FALSE(player->Sees("Frame/OK"));
  player->RunSeconds(0.6);
  testing_support::SavePicture(*player, "training_numbers");
  player->Tap("Frame/OK");
  player->Run(2);
  EXPECT_EQ(answered, 0);
  EXPECT_FALSE(player->Sees("CommonResult"));
}

}  // namespace game
