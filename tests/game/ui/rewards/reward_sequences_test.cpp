#include "game/ui/rewards/reward_sequences.h"

#include "game/data/say.h"
#include "game/session/game_state_manager.h"
#include "game/ui/rewards/award_icon.h"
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
  EXPECT_EQ(player->Read("AwardDialog/Frame/SubTitle"), "For signing up, and for the nice handwriting.\nMatches in this cup: 7");
  EXPECT_EQ(player->Read("Panel(Clone)/Count"), "×15") << "of the same";
  Look("gifts_of_a_cup");
  EXPECT_TRUE(shown.running());
  player->Tap("AwardDialog/Frame/Ok");
  EXPECT_TRUE(player->Until([&] { return !shown.running(); }));
}

// They pile up while nobody is told of them.
TEST_F(RewardSequences, LeaveRoomForTheButtonHoweverManyComeAtOnce) {
  Records<GetCampaignItem> gifts;
  for (int match = 1; match <= 12; ++match) gifts.push_back(Gift(3, match, {{kThing, 1000 + match, 5}}));
  const auto shown = CallCampaignItemDialog(gifts);
  ASSERT_TRUE(player->Until([this] { return player->Sees("AwardDialog/Frame"); }));
  EXPECT_TRUE(player->Sees("Shades/Down")) << "there are more below";
  Look("many_gifts_of_a_cup");
  player->Tap("AwardDialog/Frame/Ok");
  EXPECT_TRUE(player->Until([&] { return !shown.running(); }));
}

// Also in a campaign's week, when several things come at once.
TEST_F(RewardSequences, SayWhereToLookForWhatTheBagCannotHold) {
  constexpr int kBag = 1, kClubHouse = 2, kBox = 6, kFootballer = 1, kTea = 1001;
  const auto find = [](int type, int value, int where) { return Find{{{type, value, 1}}, where}; };
  const std::string tea = AwardIcon::NameOf({kThing, kTea, 1}), footballer = AwardIcon::NameOf({kFootballer, 1, 1});
  EXPECT_EQ(GiftOf({find(kThing, kTea, kBag)}, false).words, Say("MSG_RESULT_D_GETAWARD1"));
  EXPECT_EQ(GiftOf({find(kThing, kTea, kBox)}, false).words, Say("MSG_RESULT_D_GETAWARD3"));
  EXPECT_EQ(GiftOf({find(kThing, kTea, 0)}, true).awards.size(), 0u) << "nothing was found";
  const auto week = GiftOf({find(kThing, kToken, kBag), find(kThing, kTea, kBox), find(kFootballer, 1, kClubHouse)}, true);
  EXPECT_EQ(week.words, Say("MSG_RESULT_D_GETAWARD_CAMPAIGN") + "\nIn the club house: " + footballer + "\nNo room. In your present box: " + tea);
  EXPECT_EQ(week.awards.size(), 3u);
  const auto shown = CallGetItemDialog({week}, "To take home");
  ASSERT_TRUE(player->Until([this] { return player->Sees("AwardDialog/Frame"); }));
  EXPECT_TRUE(player->Sees("Position") && player->Sees("Flag")) << "of the footballer";
  Look("finds_of_a_campaign");
}

// As the server tells with its reply, whatever kind of gift it is.
TEST_F(RewardSequences, SayOnceHowManyTheBagHadNoRoomFor) {
  constexpr int kBox = 6, kTea = 1001;
  const AwardItem tea{kThing, kTea, 3};
  const std::string line = "No room. In your present box: " + AwardIcon::NameOf(tea);
  const auto keep = [&](int count) { GameStateManager::mKeptInBox = {{kThing, kTea, count}}; };
  keep(3);
  EXPECT_EQ(GiftOf({Find{{tea}, kBox}}, false).words, Say("MSG_RESULT_D_GETAWARD3"));
  keep(2);
  EXPECT_EQ(GiftOf({Find{{tea}, kBox}}, false).words, Say("MSG_RESULT_D_GETAWARD1") + "\n" + line + " ×2");
  EXPECT_TRUE(GameStateManager::mKeptInBox.empty());
  keep(2);
  const auto of_cup = CallCampaignItemDialog({Gift(3, 7, {tea})});
  ASSERT_TRUE(player->Until([this] { return player->Sees("AwardDialog/Frame"); }));
  EXPECT_TRUE(player->Read("AwardDialog/Frame/SubTitle").ends_with("\n" + line + " ×2")) << player->Read("AwardDialog/Frame/SubTitle");
  Look("gift_partly_boxed");
  player->Tap("AwardDialog/Frame/Ok");
  ASSERT_TRUE(player->Until([&] { return !of_cup.running(); }));
  keep(1);
  const auto prize = std::make_shared<WeekTotalPointAward>();
  static_cast<AwardItem&>(*prize) = tea;
  const auto of_week = CallWeekTotalPointAwardDialog({prize});
  ASSERT_TRUE(player->Until([] { return DialogManager::Instance().IsExist(DialogCallType::SecretaryWindow); }));
  player->RunSeconds(2);
  player->Tap("SecretaryWindow/Frame/Ok");
  player->Run(3);
  EXPECT_EQ(player->Read("SecretaryWindow/Frame/TextAbove"), line + " ×1") << "on a page of its own";
  Look("prize_partly_boxed");
  player->Tap("SecretaryWindow/Frame/Ok");
  EXPECT_TRUE(player->Until([&] { return !of_week.running(); }));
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
