// A play's score, its grade, and the prizes that it has won.
#include "game/scenes/training/frame/award_result.h"

#include "engine/ui/scroll_view.h"
#include "game/data/date_text.h"
#include "game/data/tables/training_tables.h"
#include "game/scenes/training/frame/daily_award_list.h"
#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/real_tables.h"

namespace game {

struct AwardResults : DialogTest {
  using GRADE = MiniGameDefine::GRADE;
  const std::function<double()> clock = GameTime::device_clock;
  AwardResults() : DialogTest({.mode = testing_support::DrawnForPictures()}) {
    testing_support::SetUpTables();
    TextDataManager::Instance().LocalSetup();
    GameTime::device_clock = [now = *ParseDateTime("2026-07-16 12:00:00")] { return now; };
    std::string awards;
    for (auto [type, points] : {std::pair{1, 100}, {2, 300}, {6, 10}, {3, 900}, {4, 200}, {5, 2000}})   // 6: not today
      awards += (awards.empty() ? "" : ",") + std::string(R"({""daily_training_award_type"":)") + std::to_string(type) + R"(,""point_cnt"":)" +
                std::to_string(points) + R"(,""daily_training_items"":[{""target_type"":2,""target_value"":1001,""cnt"":2}]})";
    EXPECT_TRUE(DailyTrainingScheduleDataManager::Instance().Setup(
        "id,week_num,daily_training_game_type,normal_awards,campaign_awards,time_zone_type,start_at,end_at\n"
        "1,4,4,\"[" + awards + "]\",,0,2026-01-01 00:00:00,2030-01-01 00:00:00\n", 1));
  }
  ~AwardResults() { GameTime::device_clock = clock; }
};

TEST_F(AwardResults, GradeTheScoreAndTickOffWhatIsNew) {
  auto& result = *player->Show("Training/AwardResult").Get<MiniGame::Result>();
  for (auto [score, grade] : {std::pair{99, GRADE::MISS}, {250, GRADE::GOOD}, {300, GRADE::GREAT}}) {
    result.ShowResult(score, score, 950, {{.daily_training_award_type = 2}, {.daily_training_award_type = 3}, {.daily_training_award_type = 7}});
    EXPECT_EQ(result.Grade(), grade) << score;
    EXPECT_FALSE(player->Sees("AwardResult/Frame/OK"));
  }
  const auto is_ticked = [&](int row) { return result.awards->e_ScrollRect->content->Children().at(row + 1)->Find("Reached")->active(); };
  player->RunSeconds(0.8);
  EXPECT_TRUE(is_ticked(0));
  EXPECT_FALSE(is_ticked(1) || is_ticked(2)) << "they come one by one";
  player->RunSeconds(1);
  EXPECT_TRUE(is_ticked(1) && !is_ticked(2));
  ASSERT_TRUE(player->Until([this] { return player->Sees("AwardResult/Frame/OK"); }));
  EXPECT_TRUE(is_ticked(2));
  testing_support::SavePicture(*player, "award_result");
  result.Reset();
  EXPECT_EQ(result.awards->PrizeNum(), 0);
}

}  // namespace game
