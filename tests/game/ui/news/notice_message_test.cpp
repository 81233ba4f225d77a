#include "game/ui/news/notice_message.h"

#include <gtest/gtest.h>

#include "engine/testing/player.h"
#include "game/data/constants.h"
#include "game/data/tables/present_reasons_data_manager.h"
#include "game/data/tables/text_data_manager.h"
#include "game/models/pc_footballer_data.h"
#include "game/models/pvp_tables.h"
#include "game/net/bonus_requesters.h"
#include "tests/support/real_tables.h"

namespace game {

struct Notices : testing::Test {
  engine::Player player;
  Notices() {
    testing_support::SetUpTables();
    TextDataManager::Instance().LocalSetup();
  }
  static std::string Says(const char* type, int reason, UserNotice notice) {
    notice.NoticeType = *type ? GameConstantDataManager::Get(type)->intValue : 0;
    notice.PresentReasonId = reason;
    return BuildNoticeMessage(notice);
  }
};

TEST_F(Notices, SayWhatHasComeAndWhy) {
  const auto cup = PvpScheduleDataManager::AllDataToArray().at(0);
  const auto day = BigPvpScheduleDataManager::AllDataToArray().at(0);
  const std::string who = PcFootballerDataManager::Get(7)->name;
  EXPECT_EQ(Says("", 12, {.TargetType = 2, .TargetValue = 1003, .Cnt = 3}), "A mission, done and signed for: Orange squash ×3");
  EXPECT_EQ(Says("PVP_NOTICE_TYPE_LOGINBONUS_NOTICE", 2, {.TargetType = 2, .TargetValue = 1003, .Cnt = 2000}),
            "You came by today: Orange squash ×2,000");
  EXPECT_EQ(Says("NOTICE_TYPE_LEAGUE_NOTICE", 7, {.TargetType = 6, .Cnt = 20}),
            "From the league, with a firm handshake. Goal tokens: 20");
  const std::string prize = Says("PVP_NOTICE_TYPE_TOURNAMENT_RESULT", 4, {.NoticeValue1 = cup->id, .NoticeValue2 = 2, .Cnt = 35});
  EXPECT_TRUE(prize.starts_with(cup->name + ", 20")) << prize;
  EXPECT_TRUE(prize.ends_with(": 2nd.\nPrize: 35 goal tokens")) << prize;
  const std::string guest = Says("NOTICE_TYPE_PVP1DAY_NOTICE", 8,
                                 {.NoticeValue1 = day->id, .NoticeValue2 = 22, .TargetType = 1, .TargetValue = 7, .Cnt = 1});
  EXPECT_TRUE(guest.ends_with(": 22nd.\n" + who + " would like to join you.")) << guest;
}

TEST_F(Notices, AlwaysNameThePresent) {
  for (const char* language : {"en", "ja"}) {
    const auto reasons = engine::ReadFile("content/tables/present_reasons." + std::string(language) + ".csv");
    ASSERT_TRUE(PresentReasonsDataManager::Instance().Setup(*reasons, 1));
    for (auto& reason : PresentReasonsDataManager::MakeList())
      if (reason->id == 1 || reason->id > 9)   // the others have a kind of their own
        EXPECT_TRUE(Says("", reason->id, {.TargetType = 2, .TargetValue = 1003, .Cnt = 3}).ends_with("Orange squash ×3"))
            << language << ": " << reason->text;
  }
}

TEST_F(Notices, NameWhatATournamentGaveThatNoTableKnows) {
  const std::pair<const char*, int> kinds[] = {{"NOTICE_TYPE_PVP_AWARD_ITEM", 5}, {"PVP_NOTICE_TYPE_TOURNAMENT_TOKENBACK", 6},
                                               {"NOTICE_TYPE_PVP1DAY_ITEM", 9}};
  for (auto& [type, reason] : kinds)
    EXPECT_EQ(Says(type, reason, {.NoticeValue1 = -1, .NoticeValue2 = 2, .TargetType = 2, .TargetValue = 1003, .Cnt = 3}), "Orange squash ×3");
}

TEST_F(Notices, NamePresentsByTheirKinds) {
  const std::string grown = PcFootballerDataManager::Get(83)->name;
  const std::pair<AwardItem, std::string> cases[] = {{{2, 1003, 2}, "Orange squash ×2"},
                                                     {{3, 83, 110}, grown + " joins your club"},
                                                     {{6, 0, 1500}, "Goal tokens ×1,500"}};
  for (auto& [present, receipt] : cases) EXPECT_EQ(ReceiptOf(present), receipt);
  EXPECT_EQ(ReceiptOf({4, 1003, 1}).find("Orange"), std::string::npos) << "a title is no squash";
}

}  // namespace game
