#include "game/ui/rewards/reward_sequences.h"

#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/real_tables.h"

namespace game {

struct RewardSequences : DialogTest {
  static constexpr int kThing = 2, kToken = 105;
  RewardSequences() : DialogTest({.mode = testing_support::DrawnForPictures()}) {
    testing_support::SetUpTables();
    TextDataManager::Instance().LocalSetup();
  }
  static std::shared_ptr<GetCampaignItem> Gift(int type, int hurdle, std::vector<AwardItem> awards) {
    return std::make_shared<GetCampaignItem>(GetCampaignItem{type, hurdle, std::move(awards)});
  }
};

TEST_F(RewardSequences, BringAllAtOnce) {
  const AwardItem tokens{kThing, kToken, 5};
  const auto shown = CallCampaignItemDialog({Gift(1, 0, {tokens, tokens}), Gift(2, 3, {}), Gift(3, 7, {tokens}), nullptr});
  ASSERT_TRUE(player->Until([this] { return player->Sees("AwardDialog/Frame"); }));
  player->RunSeconds(0.3);
  EXPECT_EQ(player->Read("AwardDialog/Frame/SubTitle"), "For signing up, and for the nice handwriting. Matches in this cup: 7");
  EXPECT_TRUE(shown.running());
  player->Tap("AwardDialog/Frame/Ok");
  EXPECT_TRUE(player->Until([&] { return !shown.running(); }));
}

TEST_F(RewardSequences, HaveTheAssistantTellOfEachPrizeOfTheWeek) {
  const auto prize = std::make_shared<WeekTotalPointAward>();
  static_cast<AwardItem&>(*prize) = {kThing, kToken, 5};
  const auto shown = CallWeekTotalPointAwardDialog({prize, nullptr, prize});
  for (int window = 0; window < 2; ++window) {
    ASSERT_TRUE(player->Until([] { return DialogManager::Instance().IsExist(DialogCallType::SecretaryWindow); })) << window;
    player->RunSeconds(2);
    Look("prize_of_the_week");
    player->Tap("SecretaryWindow/Frame/Ok");
    player->Run(3);
  }
  EXPECT_FALSE(shown.running());
}

}  // namespace game
