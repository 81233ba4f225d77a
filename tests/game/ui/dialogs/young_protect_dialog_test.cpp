#include "game/ui/dialogs/young_protect_dialog.h"

#include "engine/ui/keys.h"
#include "game/save/save_data.h"
#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/real_tables.h"

namespace game {

TEST(AgeOfAPlayer, CountsABirthdayOfThisMonthAsStillToCome) {
  EXPECT_EQ(YoungProtectDialog::AgeOf(2004, 6, 2024, 6), 19);
  EXPECT_EQ(YoungProtectDialog::AgeOf(2004, 5, 2024, 6), 20);
  EXPECT_EQ(YoungProtectDialog::AgeOf(2024, 6, 2024, 6), 0);
  EXPECT_LT(YoungProtectDialog::AgeOf(2024, 7, 2024, 6), 0);
}

struct Minors : DialogTest {
  Minors() : DialogTest({.mode = testing_support::DrawnForPictures()}) {
    testing_support::SetUpTables();
    TextDataManager::Instance().LocalSetup();
    SaveDataManager::SetData({});
  }
  void Open() {
    YoungProtectDialog::Open(Listen());
    player->RunSeconds(0.3);
  }
};
using Result = YoungProtectDialog::Result;

TEST_F(Minors, AreAskedForTheirAgeOnceAndForTheirParentsUntilTheyAgree) {
  Open();
  Look("young_protect_birth");
  player->Tap("Input/Yes");   // born this month
  Look("young_protect_age");
  player->Tap("Confirm/Yes");
  Look("young_protect_parents");
  player->Tap("Parent/NotYet");
  Look("young_protect_later");
  player->Tap("AskFirst/Yes");
  EXPECT_EQ(heard, Pressed(Result::INCOMPLETE));
  player->Run(2);
  Open();
  EXPECT_FALSE(player->Sees("Input"));
  player->Tap("Parent/Agreed");
  EXPECT_EQ(heard, Pressed(Result::INCOMPLETE, Result::COMPLETE));
  player->Run(2);
  Open();
  EXPECT_EQ(heard.size(), 3u) << "nothing is left to ask";
}

TEST_F(Minors, HaveTheirParentsConsentAlsoWhenTheBackKeyFollowsWithinALongFrame) {
  SaveDataManager::Data().mYoungProtect.mHasAgeConfirm = true;
  BackButtonManager::Instance();   // older than all dialogs, as in the game
  Open();
  player->Press("Parent/Agreed");
  engine::Keys::Back();
  player->Release();
  EXPECT_EQ(heard, Pressed(Result::COMPLETE));
  EXPECT_TRUE(SaveDataManager::Data().mYoungProtect.mHasParentConfirm);
}

}  // namespace game
