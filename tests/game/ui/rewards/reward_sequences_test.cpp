#include "game/ui/rewards/reward_sequences.h"

#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/real_tables.h"

namespace game {

struct RewardSequences : DialogTest {
  RewardSequences() {
    testing_support::SetUpTables();
    TextDataManager::Instance().LocalSetup();
  }
  bool ComesAndGoes() {
    if (!player->Until([this] { return player->Sees("AwardDialog/Frame"); })) return false;
    player->RunSeconds(0.3);
    player->Tap("AwardDialog/Frame/Ok");
    return true;
  }
};

TEST_F(RewardSequences, ComeOneAfterTheOtherAndEndOnce) {
  const AwardItem token{2, 105, 5};
  int ends = 0;
  Manager().CallAppliDialogBase("First things first.", Type::Ok);
  CallCampaignItemDialog({{1, 0, {token, token}}, {2, 0, {}}, {2, 0, {token}}}, Listen(), "MSG_RESULT_T_TITLE", {engine::kAlways, [&] { ++ends; }});
  CallGetItemDialog({{0, 2, 105, 1}}, Listen());   // in vain: something is open
  player->RunSeconds(0.5);
  EXPECT_FALSE(player->Sees("AwardDialog/Frame"));
  player->Tap("Buttons/Ok");
  ASSERT_TRUE(ComesAndGoes());
  EXPECT_TRUE(heard.empty()) << "only the last one is told of";
  ASSERT_TRUE(ComesAndGoes());
  EXPECT_EQ(heard.size(), 1u);
  player->Run(3);
  EXPECT_EQ(ends, 1);
}

}  // namespace game
