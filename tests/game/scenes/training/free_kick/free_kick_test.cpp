// A flick kicks the ball where the finger went, and physics tells what becomes of it: the same at any number of frames.
#include "tests/game/scenes/training/free_kick/kicks.h"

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
    EXPECT_TRUE(Kick(post).shot.is_blocked);
  }
  for (int i : {0, 1}) {
    EXPECT_LT((straight[i].crossed - straight[2].crossed).Length(), 0.05f);
    EXPECT_LT((bent[i].crossed - bent[2].crossed).Length(), 0.1f);
  }
}

TEST_F(FreeKicks, AreFilmed) {
  if (!std::getenv("PICTURES")) GTEST_SKIP() << "only for those who look";
  Begin();
  player.frame_seconds = 1 / 60.0;
  testing_support::SavePicture(player, "fk_ready");
  Flick(scene->target->object().WorldPosition(), 0.12f);
  Film("fk_run", 4, 0.25);
  Film("fk_fly", 12, 0.1);
  Film("fk_after", 3, 0.4);
}

}  // namespace game
