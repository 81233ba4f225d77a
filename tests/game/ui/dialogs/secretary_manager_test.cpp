// The assistant's words: letter by letter, page by page.
#include "game/ui/dialogs/secretary_manager.h"

#include "engine/loop.h"
#include "engine/ui/image.h"
#include "tests/game/ui/dialogs/stage.h"

namespace game {

struct Assistant : DialogTest {
  Assistant() : DialogTest({.mode = testing_support::DrawnForPictures()}) {}
};

TEST_F(Assistant, IsLedOnByTouchesAnywhere) {
  Manager().CallSecretaryDialog("Mrs Penhale", "A quick brown cat sits on the ball.#%$p#CD", Listen(), true);
  player->Run(3);
  EXPECT_EQ(player->Read("SecretaryDialog/Frame/Title"), "Mrs Penhale");
  EXPECT_LT(player->Read("SecretaryDialog/Frame/Text").size(), 10u) << "she has just begun";
  EXPECT_TRUE(player->Sees("SecretaryDialog/Frame/More"));
  player->Tap("SecretaryDialog/Frame");
  EXPECT_EQ(player->Read("SecretaryDialog/Frame/Text"), "A quick brown cat sits on the ball.");
  player->Tap("SecretaryDialog/Frame");
  player->Run(5);
  EXPECT_EQ(player->Read("SecretaryDialog/Frame/Text"), "CD");
  EXPECT_FALSE(player->Sees("SecretaryDialog/Frame/More"));
  EXPECT_TRUE(heard.empty());
  player->Back();
  player->Run(2);
  EXPECT_EQ(heard, std::vector{0});
  EXPECT_FALSE(Manager().IsExist(Kind::Secretary));
}

TEST_F(Assistant, SaysAgainWhatSheHasSaidBefore) {
  Manager().CallSecretaryDialog("Mrs Penhale", "One#%$p#Two", Listen());
  player->RunSeconds(0.5);
  EXPECT_FALSE(player->Sees("SecretaryDialog/Frame/Before"));
  player->Tap("SecretaryDialog/Frame");
  player->RunSeconds(0.5);
  Look("assistant_second_page");
  player->Tap("SecretaryDialog/Frame/Before");
  player->RunSeconds(0.5);
  EXPECT_EQ(player->Read("SecretaryDialog/Frame/Text"), "One");
  EXPECT_FALSE(player->Sees("SecretaryDialog/Frame/Before"));
  EXPECT_TRUE(heard.empty());
}

TEST_F(Assistant, MovesNoWordWhileSheSpeaks) {
  Manager().CallSecretaryDialog("Mrs Penhale", "The squad is keen, and there is room on the bus.", Listen());
  player->Run(3);
  player->Tap("SecretaryDialog/Frame");
  EXPECT_EQ(player->Read("SecretaryDialog/Frame/Text"), "The squad is keen, and there is room \non the bus.");
}

TEST_F(Assistant, GoesAtTheBackKeyAlsoWithoutWords) {
  Manager().CallSecretaryDialog("Mrs Penhale", "", Listen());
  player->Run(2);
  player->Back();
  player->Run(2);
  EXPECT_EQ(heard, std::vector{0});
}

TEST_F(Assistant, LeavesTheScreenBehindHerClearToTheEnd) {
  Manager().CallSecretaryDialogClear("Mrs Penhale", "One#%$p#Two");
  player->Run(3);
  EXPECT_FALSE(player->Sees("CanvasLeavingMask/Mask"));
  player->Tap("SecretaryDialog/Frame");
  Manager().AddNetworkAccess();
  EXPECT_EQ(Manager().object().Find("CanvasSecretaryScreenMask/Mask")->Get<engine::Image>()->color.a, 0);
  Manager().SubNetworkAccess();
  player->Back();
  player->Run(3);
  ASSERT_FALSE(Manager().IsExist(Kind::Secretary));
  EXPECT_FALSE(player->Sees("CanvasLeavingMask/Mask"));
}

TEST_F(Assistant, SpeaksAsFastOnEveryPhone) {
  const int before = engine::Loop::FrameRate();
  for (auto [rate, letters] : {std::pair{60, 2}, {30, 4}, {20, 6}, {1, 120}, {120, 2}}) {
    engine::Loop::SetFrameRate(rate);
    EXPECT_EQ(SecretaryManager::MessageLetterCount(), letters) << rate;
  }
  engine::Loop::SetFrameRate(before);
}

TEST_F(Assistant, KeepsMarksWhole) {
  const std::string text = "<color=#ff0000>abc</color>def <b>ク<i>リ</i></b>";
  for (auto [count, shown] : {std::pair{0, ""},
                              {2, "<color=#ff0000>ab</color>"},
                              {4, "<color=#ff0000>abc</color>d"},
                              {9, "<color=#ff0000>abc</color>def <b>ク<i>リ</i></b>"},
                              {8, "<color=#ff0000>abc</color>def <b>ク</b>"}})
    EXPECT_EQ(SecretaryManager::MessageTagCheck(text, count), shown) << count;
  EXPECT_EQ(SecretaryManager::MessageTagCheck("1 < 2", 5), "1 < 2");
  EXPECT_EQ(SecretaryManager::MessageTagCheck("\u2068<b>FC\u2069 won", 3), "\u2068<b>\u2069") << "a name's marks are letters";
}

}  // namespace game
