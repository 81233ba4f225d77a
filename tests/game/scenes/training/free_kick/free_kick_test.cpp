// A flick kicks the ball where the finger went, and physics tells what becomes of it: the same at any number of frames.
#include "tests/game/scenes/training/free_kick/kicks.h"

#include "game/data/say.h"

namespace game {

TEST_F(FreeKicks, GoWhereTheFingerWentAtAnyNumberOfFrames) {
  using Grade = MiniGameDefine::GRADE;
  Begin();
  const Vec3 post{52.5f, 1.2f, 3.72f}, wide{52.5f, 1, 6};
  std::vector<Outcome> straight, bent;
  for (int frames : {20, 30, 60}) {
    player.frame_seconds = 1.0 / frames;
    SCOPED_TRACE(frames);
    straight.push_back(Kick(Target()));
    EXPECT_TRUE(straight.back().shot.is_in);
    EXPECT_EQ(straight.back().shot.hit, Grade::EXELLENT) << "the middle of the target";
    bent.push_back(Kick(Target() + Vec3{0, 0.3f, 0}, 0.15f));
    EXPECT_TRUE(bent.back().shot.is_in);
    const auto missed = Kick(wide).shot;
    EXPECT_TRUE(missed.is_wide && !missed.is_blocked);
    EXPECT_EQ(player.Read("Words/Miss"), Say("MSG_MINIGAME_T_WIDE")) << "by metres";
    EXPECT_TRUE(Kick(post).shot.is_blocked);
    EXPECT_EQ(player.Read("Words/Miss"), Say("MSG_MINIGAME_T_MISS"));
  }
  for (int i : {0, 1}) {
    EXPECT_LT((straight[i].crossed - straight[2].crossed).Length(), 0.05f);
    EXPECT_LT((bent[i].crossed - bent[2].crossed).Length(), 0.1f);
  }
}

TEST_F(FreeKicks, TakeNoOtherMoveOfTheFinger) {
  Begin();
  const Vec2 ball = scene->camera->Get<engine::Camera>()->ToScreen(scene->ball->object().WorldPosition()).xy();
  const Vec2 up{0, 250};
  struct { Vec2 from, way; const char* why; } others[] = {{{200, 0}, up, "beside the ring"}, {{0, 100}, {0, -220}, "down"},
                                                          {{0, 0}, {250, 40}, "sideways"}, {{0, 0}, {0, 100}, "short"}};
  for (auto& other : others) {
    Swipe(ball + other.from, other.way);
    player.RunSeconds(0.3);
    EXPECT_TRUE(IsBallReady()) << other.why;
  }
  Swipe(ball, up);
  player.RunSeconds(0.3);
  EXPECT_FALSE(IsBallReady());
}

TEST_F(FreeKicks, AreSteeredOnTheirWay) {
  Begin();
  const Vec3 straight = Kick(Target()).crossed;
  WaitForBall();
  const int before = frame->actions().size();
  Flick(Target());
  ASSERT_TRUE(player.Until([this] { return scene->ball->object().WorldPosition().x > 20; }));
  Swipe({500, 300}, {250, 0});
  ASSERT_TRUE(player.Until([&] { return int(frame->actions().size()) > before; }));
  EXPECT_LT(scene->mark->object().WorldPosition().z, straight.z - 0.2f) << "to the right";
}

TEST_F(FreeKicks, WaitInTheAirDuringACall) {
  Begin();
  const Outcome straight = Kick(Target());
  WaitForBall();
  const int before = frame->actions().size();
  Flick(Target());
  const auto ball = [this] { return scene->ball->object().WorldPosition(); };
  ASSERT_TRUE(player.Until([&] { return ball().x > 30; }));
  engine::World::Pause(true);
  const Vec3 hangs = ball();
  engine::World::Pause(false);
  player.RunSeconds(2);
  Look("fk_call");
  EXPECT_LT((ball() - hangs).Length(), 0.01f);
  player.Tap("Buttons/Right");
  ASSERT_TRUE(player.Until([&] { return int(frame->actions().size()) > before; }));
  EXPECT_EQ(scene->ball->shot(), straight.shot);
  EXPECT_LT((scene->mark->object().WorldPosition() - straight.crossed).Length(), 0.05f);
}

TEST_F(FreeKicks, LeaveTimeRunningHoweverTheyEnd) {
  Begin();
  player.Back();
  player.RunSeconds(0.5);
  player.Tap("Buttons/Left");
  ASSERT_TRUE(IsAt(SceneName::DAILY_TRAINING));
  EXPECT_EQ(engine::Clock::time_scale, 1);
  Enter(SceneName::FREE_KICK);
  ASSERT_TRUE(Comes([this] { return IsBallReady(); }));
  player.Back();
  player.RunSeconds(0.5);
  EXPECT_EQ(engine::Clock::time_scale, 0);
  GameStateManager::GotoTitle(false);   // as after an error that can't be mended
  ASSERT_TRUE(IsAt(SceneName::TITLE));
  EXPECT_EQ(engine::Clock::time_scale, 1);
  EXPECT_FALSE(engine::FindComponent<FreeKickScene>());
}

TEST_F(FreeKicks, TeachWhoeverWasChosen) {
  GoHome();
  Enter(SceneName::DAILY_TRAINING);
  ASSERT_TRUE(Comes([this] { return player.Sees("Squad/Pick/List/View/Content/Card") && !RpcCall::UnderWay(); }));
  player.RunSeconds(0.5);
  player.Tap("Content/Card");
  const auto chosen = TrainingChoice::sSelectPlayerInfo;
  const auto footballer = [&] { return GameStateManager::mOwnedFootballerData.mValue().at(chosen); };
  const auto before = std::pair(footballer()->level, footballer()->level_experience);
  const int points = GameStateManager::mUserData.mValue()->match_point;
  Look("fk_choose");
  player.Tap("Single/Start");
  ASSERT_TRUE(IsAt(SceneName::FREE_KICK)) << Told();
  FindGame();
  for (int ball = 0; ball < 5; ++ball) {
    ASSERT_TRUE(Comes([this] { return IsBallReady(); })) << Told();
    Flick(Target());
    ASSERT_TRUE(player.Until([&] { return int(frame->actions().size()) > ball; }));
  }
  ASSERT_TRUE(Comes([this] { return player.Sees("TrainingResult/Frame/OK"); })) << Told();
  Look("fk_result");
  EXPECT_GT(std::pair(footballer()->level, footballer()->level_experience), before);
  player.Tap("TrainingResult/Frame/OK");
  ASSERT_TRUE(IsAt(SceneName::DAILY_TRAINING));
  Look("fk_again");
  EXPECT_EQ(TrainingChoice::sSelectPlayerInfo, chosen) << "to train on";
  EXPECT_EQ(GameStateManager::mUserData.mValue()->match_point, points - 1);
}

TEST_F(FreeKicks, AreFilmed) {
  if (!std::getenv("PICTURES")) GTEST_SKIP() << "only for those who look";
  Begin();
  player.frame_seconds = 1 / 60.0;
  Look("fk_ready");
  const auto film = [this](const std::string& name, const Vec3& to, float bend) {
    WaitForBall();
    Flick(to, bend);
    Film(name + "_run", 4, 0.25);
    Film(name + "_fly", 10, 0.1);
    (void)player.Until([this] { return scene->ball->shot().IsOver() || scene->ball->shot().is_blocked; });
    Film(name + "_net", 8, 0.04);
    Film(name + "_after", 3, 0.4);
  };
  film("fk_in", Target(), 0);
  film("fk_bent", Target(), 0.12f);
  film("fk_goal", {52.5f, 1.7f, 2.2f}, 0);
  for (int place : {1, 4}) {
    scene->e_CustomVariation = place;
    WaitForBall();
    Look("fk_from" + std::to_string(place));
    film("fk_side" + std::to_string(place), Target(), place == 1 ? 0.12f : -0.12f);
  }
  film("fk_post", {52.5f, 1.2f, -3.72f}, 0);
}

}  // namespace game
