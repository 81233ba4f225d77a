// The prizes of the day, for a score and for all scores of the day.
#include "game/scenes/training/frame/daily_award_list.h"

#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/data/date_text.h"
#include "game/data/tables/campaign_tables.h"
#include "game/data/tables/footballer_tables.h"
#include "game/data/tables/item_tables.h"
#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/real_tables.h"

namespace game {

struct DailyAwards : DialogTest {
  static constexpr int kCoach = 9002, kWater = 1001;
  const std::function<double()> clock = GameTime::device_clock;
  DailyAwards() : DialogTest({.mode = testing_support::DrawnForPictures()}) {
    testing_support::SetUpTables();
    TextDataManager::Instance().LocalSetup();
    GameTime::device_clock = [now = *ParseDateTime("2026-07-16 12:00:00")] { return now; };
    EXPECT_TRUE(CampaignSchedulesDataManager::Instance().Setup(   // scores have a hurdle
        "id,region_group,campaign_type,division_id,target_value,text,image,assetbundle_no,time_zone_type,start_at,end_at,is_display,"
        "display_start_at,display_end_at\n1,0,606,0,0,,,0,1,2026-07-15 00:00:00,2026-07-21 23:59:59,1,,\n", 1));
  }
  ~DailyAwards() { GameTime::device_clock = clock; }
  static std::string Award(int type, int points, const std::string& items) {
    return R"({""daily_training_award_type"":)" + std::to_string(type) + R"(,""point_cnt"":)" + std::to_string(points) +
           R"(,""daily_training_items"":[)" + items + "]}";
  }
  static std::string Item(int kind, int value, int count) {
    return R"({""target_type"":)" + std::to_string(kind) + R"(,""target_value"":)" + std::to_string(value) + R"(,""cnt"":)" + std::to_string(count) + "}";
  }
  DailyAwardList& Build(int now, int total) {
    const std::string awards = Award(1, 20, Item(2, kWater, 2)) + "," + Award(2, 60, "") + "," + Award(3, 300, Item(1, 5, 1)) + "," +
                               Award(4, 45, Item(2, kCoach, 1)) + "," + Award(6, 10, Item(2, kWater, 1));
    EXPECT_TRUE(DailyTrainingScheduleDataManager::Instance().Setup(
        "id,week_num,daily_training_game_type,normal_awards,campaign_awards,time_zone_type,start_at,end_at\n"
        "1,4,4,\"[" + awards + "]\",,0,2026-01-01 00:00:00,2030-01-01 00:00:00\n", 1));
    auto* list = player->Show("Training/Prizes").Get<DailyAwardList>();
    list->e_NowScore = now;
    list->e_TotalScore = total;
    list->BuidPrizeList();
    player->RunSeconds(0.2);
    return *list;
  }
  std::string Row(DailyAwardList& list, int row) {   // "20 points: Tap water ×2"
    engine::GameObject& prize = *list.e_ScrollRect->content->Children().at(row + 1);
    const auto read = [&](const char* part) { return prize.Find(part)->Get<engine::Text>()->text; };
    return read("Score") + ": " + read("Award") + (prize.Find("Reached")->active() ? " ✓" : "");
  }
};

TEST_F(DailyAwards, AreTickedOnceTheyAreReached) {
  auto& list = Build(50, 300);
  ASSERT_EQ(list.PrizeNum(), 4) << "nobody visits today";
  EXPECT_EQ(Row(list, 0), "20 points: Tap water ×2 ✓");
  EXPECT_EQ(Row(list, 1), "60 points: ") << "a prize without anything";
  EXPECT_TRUE(Row(list, 2).starts_with("300 points in all: ") && Row(list, 2).ends_with("✓")) << Row(list, 2);
  EXPECT_TRUE(Row(list, 3).starts_with("45 points: Fumi Hatsuse")) << Row(list, 3);
  EXPECT_FALSE(list.IsComplete());
  EXPECT_TRUE(player->Sees("Prizes/Bar")) << "five are in the table";
  list.StartClearAnim(1);
  list.StartClearAnim(9);
  player->RunSeconds(0.5);
  EXPECT_EQ(Row(list, 1), "60 points:  ✓");
  testing_support::SavePicture(*player, "training_prizes");
  list.DeletePrizeList();
  EXPECT_EQ(list.PrizeNum(), 0);
}

TEST_F(DailyAwards, AreMoreAndBetterInCampaigns) {
  const AwardItem coach{.target_type = 2, .target_value = kCoach, .cnt = 1}, water{.target_type = 2, .target_value = kWater, .cnt = 1};
  const int better = CoachesDataManager::Get(CoachesDataManager::GetCoachFromItemID(kCoach)->next_coach_id)->item_id;
  EXPECT_EQ(DailyAwardList::GetItemName(coach, 1, 1), ItemDataManager::Get(better)->name + " ×2");
  EXPECT_EQ(DailyAwardList::GetItemName(water, 1, 1), "Tap water ×1");
  EXPECT_EQ(DailyAwardList::GetItemName({.target_type = 2, .target_value = -5, .cnt = 1}, 0, 0), "");
}

}  // namespace game
