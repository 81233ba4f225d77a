// What a game tells over its picture follows what happens in it.
#include "game/scenes/training/frame/counters.h"

#include "engine/ui/text.h"
#include "game/scenes/training/frame/mini_game_manager.h"
#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/real_tables.h"

namespace game {

struct TrainingCounters : DialogTest {
  TrainingCounters() {
    testing_support::SetUpTables();
    TextDataManager::Instance().LocalSetup();
    frame = player->Show(MiniGameManager::RESOURCE).GetBelow<MiniGameManager>();
    frame->SetGame(MiniGameDefine::GAMES::FREE_KICK);
    frame->Reset();
  }
  engine::Ref<MiniGameManager> frame;
};

TEST_F(TrainingCounters, CountWhatATryIsWorth) {
  using Grade = MiniGameDefine::GRADE;
  EXPECT_EQ(frame->Earn({.point = 10, .combo_bonus = 2, .combo = 3, .grade = Grade::GREAT, .is_chance_ball = true, .chance_ball_rate = 3}), 36);
  EXPECT_EQ(frame->Earn({.point = 10, .combo_bonus = 2, .grade = Grade::EXELLENT, .chance_ball_rate = 3}), 12);
  frame->Earn({.point = 1, .scored_miss = true});
  frame->Earn({});
  std::vector<int> evaluations;
  for (auto& action : frame->actions()) evaluations.push_back(action.Evaluation);
  EXPECT_EQ(evaluations, (std::vector{4, 5, 2, 1}));
  EXPECT_EQ(frame->actions()[1].ChanceBallRate, 3);
  EXPECT_EQ(frame->header->GetScore(), 49) << "at once";
  player->RunSeconds(0.7);
  EXPECT_EQ(player->Read("Score/Value"), "49") << "counted up";
}

TEST_F(TrainingCounters, EndAfterTheLastBall) {
  auto& life = *frame->header->life;
  life.SetLife(2);
  life.Add(-1), life.Add(-1);
  EXPECT_TRUE(life.IsLastLife());
  EXPECT_FALSE(frame->header->IsGameOver());
  life.Add(-1);
  EXPECT_TRUE(frame->header->IsGameOver());
  frame->Reset();
  EXPECT_FALSE(frame->header->IsGameOver());
  EXPECT_TRUE(player->Sees("Balls/5/Left"));
}

TEST_F(TrainingCounters, ShowHitsInARowFromTheSecondOn) {
  frame->combo->Add(1);
  EXPECT_FALSE(player->Sees("Combo/Panel"));
  frame->combo->Add(149);
  EXPECT_EQ(player->Read("Combo/Panel/Number"), "99");
  EXPECT_EQ(frame->combo->GetCount(), 150);
}

TEST_F(TrainingCounters, RunOutOfTime) {
  frame->header->Setup(0, 10.005f);
  EXPECT_EQ(player->Read("Time/Seconds") + player->Read("Time/Fraction"), "10.01");
  frame->header->timer->StartTimer();
  player->RunSeconds(0.1);
  EXPECT_LT(player->Find("Time/Seconds").Get<engine::Text>()->color.g, 0.5f) << "red: it is getting late";
  player->RunSeconds(10);
  EXPECT_TRUE(frame->header->IsGameOver());
}

}  // namespace game
