#include "game/data/tables/training_tables.h"

#include "engine/testing/player.h"
#include "game/data/date_text.h"
#include "game/models/training_guests.h"
#include "tests/support/real_tables.h"

namespace game {

using Schedules = DailyTrainingScheduleDataManager;

struct TrainingTables : testing::Test {
  engine::Player player;
  const std::function<double()> clock = GameTime::device_clock;
  ~TrainingTables() { GameTime::device_clock = clock; }
  static int TodayAt(std::string_view time) {
    GameTime::device_clock = [now = *ParseDateTime(time)] { return now; };
    const auto today = Schedules::Today();
    return today ? today->id : 0;
  }
};

TEST_F(TrainingTables, HaveADayThatBeginsAtFour) {
  const std::string rows = "id,week_num,daily_training_game_type,normal_awards,campaign_awards,time_zone_type,start_at,end_at\n"
                           "1,0,4,[],,0,2026-01-01 00:00:00,2030-01-01 00:00:00\n"
                           "2,1,4,[],,0,2026-01-01 00:00:00,2030-01-01 00:00:00\n"
                           "3,1,4,[],,0,2026-06-01 00:00:00,2030-01-01 00:00:00\n"
                           "4,1,4,[],,0,2026-07-01 00:00:00,2026-07-08 00:00:00\n"
                           "5,2,4,[],,0,,\n";
  ASSERT_TRUE(Schedules::Instance().Setup(rows, 1));
  EXPECT_EQ(TodayAt("2027-01-04 03:59:59"), 1) << "Sunday's night";
  EXPECT_EQ(TodayAt("2027-01-04 04:00:00"), 3) << "the newest that holds";
  EXPECT_EQ(TodayAt("2026-03-02 12:00:00"), 2);
  EXPECT_EQ(TodayAt("2027-01-05 12:00:00"), 0) << "a row without a period";
}

TEST_F(TrainingTables, ListTheCampaignsPrizesLast) {
  DailyTrainingScheduleData day;
  day.normal_awards = R"([{"daily_training_award_type":1,"point_cnt":20,"daily_training_items":[{"target_type":2,"target_value":7,"cnt":3}]}])";
  day.campaign_awards = R"([{"daily_training_award_type":4,"point_cnt":90}])";
  ASSERT_TRUE(day.DecodeAwardData());
  ASSERT_EQ(day.m_AwardDataList.size(), 2u);
  EXPECT_EQ(day.m_AwardDataList[0].daily_training_items.at(0).cnt, 3);
  EXPECT_EQ(day.m_AwardDataList[1].daily_training_award_type, DailyTrainingAward::HIGHEST_POINT_SCORE_HURDLE);
  day.normal_awards = "{}";
  EXPECT_FALSE(day.DecodeAwardData());
  EXPECT_EQ(day.m_AwardDataList.size(), 2u) << "they stay";
}

TEST_F(TrainingTables, BringGuests) {
  testing_support::SetUpTables({"daily_training_advertises", "pc_footballers"});
  const auto drawn = DailyTrainingAdvertisesDataManager::GetGameSettingData(1);   // ten and a keeper, in any order
  ASSERT_TRUE(drawn);
  EXPECT_EQ(drawn->GetFootBallerDataIndex(true, 0), 10);
  EXPECT_EQ(drawn->GetFootBallerDataIndex(true, 1), -1);
  std::set<int> field;
  for (int i = 0; i < 10; ++i) field.insert(drawn->GetFootBallerDataIndex(false, i));
  EXPECT_EQ(field, (std::set{0, 1, 2, 3, 4, 5, 6, 7, 8, 9}));
  const auto listed = DailyTrainingAdvertisesDataManager::GetGameSettingData(3);   // as they stand there
  EXPECT_EQ(listed->GetFootBallerDataIndex(false, 4), 4);
  EXPECT_EQ(listed->GetFootBallerDataIndex(true, 4), -1);
  EXPECT_EQ(listed->GetFootBallerDataIndex(false, 11), -1) << "there are eleven";
  EXPECT_FALSE(DailyTrainingAdvertisesDataManager::GetGameSettingData(99));
}

}  // namespace game
