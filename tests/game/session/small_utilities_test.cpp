// What is open to a club, what an award is called, and the question for a review.
#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "engine/testing/player.h"
#include "engine/ui/text.h"
#include "game/data/game_time.h"
#include "game/data/tables/footballer_tables.h"
#include "game/models/pc_footballer_data.h"
#include "game/save/save_data.h"
#include "game/session/browser_tabs.h"
#include "game/session/tilk_utility.h"
#include "game/ui/dialogs/review_utility.h"
#include "game/ui/widgets/ui_utilities.h"
#include "tests/support/real_tables.h"

namespace game {

TEST(ContentLocks, OpenStageByStage) {
  EXPECT_TRUE(TilkUtility::IsLockedEventArea()) << "without a club";
  auto club = std::make_shared<UserData>();
  SessionState::mUserData.InitialData(club);
  club->content_status = 4;
  EXPECT_FALSE(TilkUtility::IsLockedEventArea() || TilkUtility::IsLockedAbroad() || TilkUtility::IsLockedArena());
  EXPECT_TRUE(TilkUtility::IsLockedUnion() && TilkUtility::IsLockedCup());
  club->content_status = 2;
  SessionState::mUserBadge = UserBadges{.arena_class = 1};
  EXPECT_FALSE(TilkUtility::IsLockedEventArea() || TilkUtility::IsLockedArena());
  EXPECT_TRUE(TilkUtility::IsLockedAbroad());
}

TEST(Awards, HaveTheNamesOfTheirTables) {
  testing_support::SetUpTables({"game_constants", "items", "pc_footballers", "max_footballers"});
  const int footballer = PcFootballerDataManager::AllData()[0].id;
  const MaxFootballerData& grown = MaxFootballerDataManager::AllData()[0];
  EXPECT_EQ(TilkUtility::GetAwardItemName({2, 31, 1}), "Rematch ticket");
  EXPECT_EQ(TilkUtility::GetAwardItemName({1, footballer, 1}), PcFootballerDataManager::Get(footballer)->name);
  EXPECT_EQ(TilkUtility::GetAwardItemName({3, grown.id, 1}),
            PcFootballerDataManager::Get(grown.pc_footballer_id)->name);
  for (AwardItem unknown : {AwardItem{2, -1, 1}, {1, -1, 1}, {3, -1, 1}, {99, 31, 1}}) {
    EXPECT_FALSE(TilkUtility::IsValidAwardItem(unknown));
    EXPECT_EQ(TilkUtility::GetAwardItemName(unknown), "");
  }
  EXPECT_EQ(TilkUtility::GetItemParams(std::vector<AwardItem>{{2, 31, 4}})[0].cnt, 4);
  EXPECT_EQ(TilkUtility::ControlDigits("1234567", 5), "12345");
  EXPECT_EQ(TilkUtility::ControlDigits("123", 5), "123");
}

TEST(Awards, AreCalledByWhatTheClubGetsWhereItIs) {
  testing_support::SetUpTables({"game_constants", "items", "substitute_items", "region_groups"});
  int& region = SaveDataManager::Data().region_id;
  const int before = region;
  for (auto [here, name] : {std::pair{1, "Melon bread"}, {3, "Jam sandwich"}}) {
    region = here;
    EXPECT_EQ(TilkUtility::GetAwardItemName({2, 2003, 1}), name);
  }
  region = before;
}

struct Review : testing::Test {
  static inline double now = 1'800'000'000;
  engine::Player player;
  void SetUp() override {
    engine::PrintFrom(engine::LogLevel::Error);
    engine::Device::Set({});
    GameTime::device_clock = [] { return now; };
    ASSERT_TRUE(SaveDataManager::Load());
    ReviewRequester::Page() = "https://store.example/scarf/review";
  }
  void TearDown() override { ReviewRequester::Page() = "none"; }
  bool IsAsked() {
    ReviewUtility::ShowReviewRequest(ReviewRequestData::EReviewRequestPoint::LeagueRankUp);
    player.Run(5);
    return player.Sees("Dialog_Text");
  }
};

TEST_F(Review, IsAskedForOnceADayUntilTheStoresPageWasShown) {
  ReviewRequester::Page() = "none";
  EXPECT_FALSE(IsAsked()) << "where nobody takes one";
  now += 24 * 3600 + 1;
  SetUp();
  ASSERT_TRUE(IsAsked());
  player.Tap("No");
  player.Run(5);
  EXPECT_FALSE(IsAsked()) << "on the same day";
  now += 24 * 3600 + 1;
  ASSERT_TRUE(IsAsked());
  player.Tap("Yes");
  player.Run(5);
  EXPECT_EQ(engine::Device::Asked().back(), "OpenBrowser https://store.example/scarf/review");
  now += 48 * 3600;
  SaveDataManager::SetData({});
  ASSERT_TRUE(SaveDataManager::Load());   // after the next start of the game
  EXPECT_FALSE(IsAsked());
}

TEST(Browser, OpensOnlyWebPagesAndTellsNobodyWhich) {
  std::string log;
  engine::ListenToLog([&](engine::LogLevel, std::string_view line) { log += line; });
  EXPECT_TRUE(ChromeCustomTabs::OpenURL("https://scarf.example/login?key=secret"));
  EXPECT_FALSE(ChromeCustomTabs::OpenURL("file:///etc/passwd?key=secret"));
  engine::ListenToLog({});
  EXPECT_NE(log, "");
  EXPECT_EQ(log.find("secret"), log.npos) << "an address can hold the key of the session";
}

TEST(Colours, ComeFromTexts) {
  auto& text = engine::GameObject::Make("Text").Add<engine::Text>();
  EXPECT_TRUE(ClientUtility::ChangeColorByHtmlString(&text, "#ff0000"));
  EXPECT_FALSE(ClientUtility::ChangeColorByHtmlString(&text, "#reddish"));
  EXPECT_EQ(text.color, (engine::Color{1, 0, 0, 1}));
  EXPECT_FALSE(ClientUtility::ChangeColorByHtmlString(nullptr, "#ff0000"));
  engine::World::Clear();
}

}  // namespace game
