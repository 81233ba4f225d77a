#include "game/scenes/training/just_meet/rules.h"

#include <gtest/gtest.h>

#include "engine/testing/player.h"
#include "game/data/tables/training_tables.h"

namespace game {

using Define = JustMeetDefine;

TEST(JustMeetRules, ComeFromTheTableAsFarAsItGoes) {
  engine::Player player;
  ASSERT_TRUE(DailyTrainingGameDataManager::Instance().Setup(
      "id,daily_training_game_type,setting_type,status1,status2,status3,status4,status5,status6,status7,status8,status9,status10\n"
      "1,1,4,1,9,2,3,4,0,0,0,0,0\n"
      "2,1,45,10,20,30,40,50,0,0,0,0,0\n"
      "3,1,48,35,25,15,5,1,0,0,0,0,0\n"
      "4,2,1,7,7,7,7,7,7,7,7,7,7\n", 1));
  Define define;
  define.InitMasterData();
  EXPECT_EQ(define.SCORE_TBL, (std::array{1, 2, 3, 4}));
  EXPECT_EQ(define.COURSE_TBL[4], (Define::Courses{50, 33, 33}));
  EXPECT_EQ(define.DIFFICULT_TBL[1][static_cast<int>(Define::COURSE::LOW)][0], 25) << "low crosses come first";
  EXPECT_EQ(define.DIFFICULT_TBL[1][static_cast<int>(Define::COURSE::HIGH)][0], 10);
  EXPECT_EQ(define.ChanceBallLottery, (std::array{90, 10})) << "as it is built in";
}

TEST(JustMeetRules, GiveAFastCrossTheSameWindowsInLessTime) {
  using Timing = std::optional<Define::TIMING>;
  for (float scale : {2.f, 1.f, 0.5f}) {
    const auto judge = [=](double at_slowest) { return Define::Judge(at_slowest * scale / 2, scale); };
    EXPECT_EQ(judge(-0.5), Timing(Define::TIMING::MISS)) << "before the ball was played";
    EXPECT_EQ(judge(0.95), Timing(Define::TIMING::MISS));
    EXPECT_EQ(judge(1.05), Timing(Define::TIMING::GOOD_GR));
    EXPECT_EQ(judge(1.35), Timing(Define::TIMING::GOOD_YE));
    EXPECT_EQ(judge(1.95), Timing(Define::TIMING::GREAT));
    EXPECT_EQ(judge(2.05), Timing());
  }
}

}  // namespace game
