// Thumbs win and lose the chase, whatever the number of frames. With PICTURES=/some/folder it is filmed.
#include "tests/game/scenes/training/hard_chaser/thumb.h"

#include "game/data/tables/language_data_manager.h"

namespace game {

TEST_F(Chases, EndAsTheThumbDeservesAtAnyNumberOfFrames) {
  GoHome();
  std::vector<std::vector<int>> seen;
  for (int frames : {20, 30, 60}) {
    SCOPED_TRACE(frames);
    Begin();
    player.frame_seconds = 1.0 / frames;
    const auto before = Learnt();
    PlayBall(GRADE::EXELLENT, 6);
    EXPECT_EQ(scene->level(), 3) << "won: the next one is harder";
    PlayBall(GRADE::EXELLENT, 5);
    EXPECT_EQ(frame->actions().back().Evaluation, 3) << "too tired to shoot";
    PlayBall(GRADE::MISS, 1000);
    EXPECT_EQ(player.Read("Words/Miss"), TextDataManager::Change("MSG_MINIGAME_T_CONCEDED")) << "that was no near miss";
    EXPECT_EQ(scene->level(), 3) << "lost: an easier one again";
    EXPECT_EQ(frame->combo->GetCount(), 0);
    auto& worth = seen.emplace_back();
    for (auto& action : frame->actions())
      if (action.Evaluation > 1) worth.push_back(action.Evaluation * 1000 + action.ComboCount);
    if (frames == 60) {
      server.reset();
      ASSERT_TRUE(Comes([this] { return player.Sees("Dialog_Text"); })) << "it can't be saved";
      Serve();
      player.Tap("Buttons/Right");
    }
    ASSERT_TRUE(SeesResult()) << Told();
    EXPECT_GT(Learnt(), before);
    EXPECT_EQ(seen.back(), seen.front());
    player.Tap("TrainingResult/Frame/OK");
    ASSERT_TRUE(IsAt(SceneName::DAILY_TRAINING));
  }
}

TEST_F(Chases, CanBeLeftAtAnyTime) {
  GoHome();
  Begin();
  player.RunSeconds(1);
  player.Tap("Buttons/Shoot");
  EXPECT_EQ(frame->actions().size(), 1u);
  player.Back();
  player.RunSeconds(0.5);
  Look("chase_pause");
  const float run = scene->chase->Reached();
  player.RunSeconds(1);
  EXPECT_EQ(scene->chase->Reached(), run) << "nobody runs on meanwhile";
  player.Tap("Buttons/Left");
  ASSERT_TRUE(IsAt(SceneName::DAILY_TRAINING));
  EXPECT_FALSE(scene) << "it has gone";
  EXPECT_EQ(engine::Clock::time_scale, 1);
}

TEST_F(Chases, AreFilmed) {
  if (!std::getenv("PICTURES")) GTEST_SKIP() << "only for those who look";
  GoHome();
  Begin();
  Look("chase_how");
  const auto film = [&](const std::string& name, GRADE wanted, int presses) {
    double next = 0;
    int picture = 10;
    ASSERT_TRUE(player.Until([&] {
      Press(wanted, presses);
      if (engine::Clock::scaled >= next) {
        testing_support::SavePicture(player, name + std::to_string(picture++));
        next = engine::Clock::scaled + (scene->state() == STATE::GAME_HOLD || scene->state() == STATE::GAME_WAIT ? 0.7 : 0.3);
      }
      return scene->state() == STATE::GAME_END;
    }, 3000));
    EXPECT_TRUE(player.Until([this] { return scene->state() != STATE::GAME_END || frame->header->IsGameOver(); }));
  };
  film("chase_won", GRADE::EXELLENT, 6);
  scene->eChanceBallFlag = true;
  film("chase_slide", GRADE::EXELLENT, 5);
  film("chase_shot", GRADE::MISS, 2);
}

TEST_F(Chases, AreFilmedInJapaneseOnAWidePhone) {
  if (!std::getenv("PICTURES")) GTEST_SKIP() << "only for those who look";
  GoHome();
  engine::Screen::Resize(2400, 1080);
  SaveDataManager::Data().m_languageID = DataBase::JA;
  TextDataManager::Instance().LocalSetup();
  Begin();
  Look("chase_wide_how");
  int presses = 2;
  (void)player.Until([&] { return Press(GRADE::EXELLENT, presses), presses == 0; });
  testing_support::SavePicture(player, "chase_wide");
  player.Back();
  Look("chase_wide_pause");
}

}  // namespace game
