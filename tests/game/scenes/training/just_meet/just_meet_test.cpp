// A cross is met at the right moment: what that is worth, and the same at any speed. With PICTURES=/some/folder it is filmed.
#include "game/scenes/training/just_meet/just_meet_scene.h"

#include "engine/scene/templates.h"
#include "engine/ui/canvas.h"
#include "game/data/say.h"
#include "game/scenes/training/frame/mini_game_manager.h"
#include "game/session/training_choice.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

using STATE = JustMeetScene::STATE;

struct TimedShots : GrownClub {
  void Begin() {
    GoHome();
    auto* menu = engine::Create("Debug/Trainings");   // as developers open it
    player.Tap("DebugTrainings/JustMeet");
    menu->Destroy();
    ASSERT_TRUE(IsAt(SceneName::JUST_MEET)) << Told();
    trained = TrainingChoice::sSelectPlayerInfo;
    scene = engine::FindComponent<JustMeetScene>();
    frame = engine::FindComponent<MiniGameManager>();
    ASSERT_TRUE(Comes([this] { return frame->IsPlaying(); })) << Told();
  }
  void Cross() {
    EXPECT_TRUE(player.Until([this] { return scene->m_state == STATE::READY && player.Sees("Buttons/Pass"); }));
    played = engine::Clock::scaled + JustMeet::Assist::BALL_START_TIME;
    scene->OnClickStartAssist();
  }
  void WaitUntil(double moment) {   // of a cross, in seconds of the slowest one
    const double at = played + moment * scene->eTimeScale / 2;
    EXPECT_TRUE(player.Until([=] { return engine::Clock::scaled >= at; }));
  }
  int Grade() {
    const size_t before = frame->actions().size();
    EXPECT_TRUE(player.Until([&] { return frame->actions().size() > before; }));
    return frame->actions().back().Evaluation;
  }
  int Play(double press) {          // below 0 not at all
    Cross();
    if (press >= 0) {
      WaitUntil(press);
      scene->OnClickStartShot();
    }
    return Grade();
  }
  double played = 0;                // when the ball is
  engine::Ref<JustMeetScene> scene;
  engine::Ref<MiniGameManager> frame;
  OwnedFootballerInfo trained;
};

enum { Miss = 1, Good = 3, Excellent = 5 };

TEST_F(TimedShots, AreWorthWhatTheirMomentIs) {
  Begin();
  EXPECT_EQ(Play(0.8), Miss);
  EXPECT_EQ(player.Read("Words/Miss"), Say("MSG_MINIGAME_T_EARLY"));
  EXPECT_EQ(Play(1.15), Good);
  EXPECT_EQ(Play(1.75), Excellent);
  EXPECT_EQ(Play(-1), Miss);
  EXPECT_EQ(player.Read("Words/Miss"), Say("MSG_MINIGAME_T_LATE")) << "nobody shot, and nobody just missed";
  player.frame_seconds = 1.0 / 60;
  EXPECT_EQ(Play(1.45), Good);
  ASSERT_TRUE(Comes([this] { return player.Sees("TrainingResult/Frame/OK"); })) << Told();
  Look("just_meet_result");
  EXPECT_GT(GameStateManager::mOwnedFootballerData.mValue().at(trained)->level, 1);
  player.Tap("TrainingResult/Frame/OK");
  ASSERT_TRUE(IsAt(SceneName::DAILY_TRAINING));
  EXPECT_EQ(TrainingChoice::sSelectPlayerInfo, trained) << "chosen again";
}

TEST_F(TimedShots, WaitForWhoeverIsCalledAway) {
  Begin();
  Cross();
  WaitUntil(0.6);
  const auto flies = scene->eBall->object().WorldPosition();
  engine::World::Pause(true);   // the phone rings
  engine::World::Pause(false);
  player.RunSeconds(3);
  Look("just_meet_pause");
  EXPECT_EQ(scene->eBall->object().WorldPosition(), flies);
  EXPECT_EQ(player.Find("MessageDialog").Get<engine::Group>()->alpha, 1) << "the question is seen though time stands still";
  player.Tap("Buttons/Right");
  WaitUntil(1.7);
  scene->OnClickStartShot();
  EXPECT_EQ(Grade(), Excellent);
  Cross();
  WaitUntil(0.3);
  player.Back();
  player.RunSeconds(0.5);
  player.Tap("Buttons/Left");
  ASSERT_TRUE(IsAt(SceneName::DAILY_TRAINING)) << Told();
  EXPECT_FALSE(scene);
  EXPECT_EQ(engine::Clock::time_scale, 1);
}

TEST_F(TimedShots, AreFilmed) {
  if (!std::getenv("PICTURES")) GTEST_SKIP() << "only for those who look";
  Begin();
  player.frame_seconds = 1 / 60.0;
  for (int ball = 0; ball < 3; ++ball) {
    ASSERT_TRUE(player.Until([this] { return scene->m_state == STATE::READY && player.Sees("Buttons/Pass"); }));
    player.RunSeconds(0.3);
    const std::string name = "jm" + std::to_string(ball) + "_";
    testing_support::SavePicture(player, name + "00");
    player.Tap("Buttons/Pass");
    const double meets = engine::Clock::scaled + JustMeet::Assist::BALL_START_TIME + 0.9 * scene->eTimeScale;
    for (int i = 10; i < 34; ++i) {
      player.RunSeconds(0.15);
      if (ball < 2 && engine::Clock::scaled > meets) scene->OnClickStartShot();   // the last one is missed
      testing_support::SavePicture(player, name + std::to_string(i));
    }
  }
}

}  // namespace game
