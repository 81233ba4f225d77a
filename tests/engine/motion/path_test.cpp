/*
 * Checks how Follow leads an object along a Path: at which speed, facing where, after which delay
 * and under which parent. The fixture supplies a runner, and AddPath makes paths that share the
 * name "RunUp", so tests with two of them hold on to references instead of looking them up. A test
 * calls Follow, moves the clock on with Frame and then reads the runner's world position and the
 * direction it faces.
 */
#include "engine/motion/path.h"

#include "engine/device/files.h"
#include "engine/scene/templates.h"
#include "tests/engine/core/world.h"

namespace testing_motion {

using namespace engine;
using testing_core::Frame;

struct Paths : testing_core::WorldTest {
  Path& AddPath(GameObject& parent, std::vector<Vec3> points) {
    Path& path = parent.AddChild("path").Add<Path>();
    path.called = "RunUp";
    path.points.assign(points.begin(), points.end());
    return path;
  }
  GameObject& runner = GameObject::Root().AddChild("runner");
  Vec3 Ahead() { return runner.ToWorld().Direction({0, 0, 1}); }
};

TEST_F(Paths, LeadAtAnEvenSpeedAndFaceAhead) {
  // The length is 10, so speed 5 takes 2 s and each half second adds 2.5, although the second
  // point lies at 1.
  AddPath(GameObject::Root(), {{0, 0, 0}, {1, 0, 0}, {10, 0, 0}});   // uneven points
  bool there = false;
  Follow(runner, *Path::Find("RunUp"), {.speed = 5}, {.on_end = [&] { there = true; }});
  EXPECT_LT((Ahead() - Vec3(1, 0, 0)).Length(), 0.01f);
  for (float x : {2.5f, 5.f, 7.5f}) {
    Frame(0.5);
    EXPECT_NEAR(runner.WorldPosition().x, x, 0.1f);
  }
  // Now 2.1 s have passed; the runner must stand exactly on the last point, not beyond it.
  Frame(0.6);
  EXPECT_TRUE(there);
  EXPECT_EQ(runner.WorldPosition(), Vec3(10, 0, 0));
}

TEST_F(Paths, StandInSceneFiles) {
  std::string content = ContentFolder();
  TemporaryFolder folder;
  SetContentFolder(folder.path());
  WriteFile(folder.path() + "/templates/Runs.xml",
            R"(<Object name="Runs"><Path called="RunUp" points="1 2 3, 4 5 6.5"/></Object>)");
  Create("Runs", &GameObject::Root());
  // The content folder is global. It is put back before the ASSERT, which would leave the test on
  // failure.
  SetContentFolder(content);
  ASSERT_TRUE(Path::Find("RunUp"));
  EXPECT_EQ(Path::Find("RunUp")->Points(), (std::vector<Vec3>{{1, 2, 3}, {4, 5, 6.5f}}));
}

TEST_F(Paths, TakeATimeFromWhereTheObjectStandsAndLookAtAnother) {
  GameObject& ball = GameObject::Root().AddChild("ball");
  ball.SetPosition({0, 0, 9});
  runner.SetPosition({0, 0, -3});
  // With from_here the way begins at (0, 0, -3) instead of the first point. At its end the runner
  // looks from (3, 0, 0) to the ball, along (-3, 0, 9).
  Follow(runner, AddPath(GameObject::Root(), {{0, 0, 0}, {3, 0, 0}}), {.from_here = true, .face = &ball}, {.seconds = 2});
  EXPECT_EQ(runner.WorldPosition(), Vec3(0, 0, -3));
  Frame(2.1);
  EXPECT_LT((runner.WorldPosition() - Vec3(3, 0, 0)).Length(), 0.001f);
  EXPECT_LT((Ahead() - Vec3(-3, 0, 9).Normalized()).Length(), 0.01f);
}

TEST_F(Paths, CanBeSlowWhereTheirPointsLieClose) {
  // Without even, each stretch gets the same time: a length of 4 at speed 2 takes 2 s, so the
  // first second covers 1 and the other 3.
  Follow(runner, AddPath(GameObject::Root(), {{0, 0, 0}, {1, 0, 0}, {4, 0, 0}}), {.speed = 2, .even = false});
  Frame(1);
  EXPECT_NEAR(runner.WorldPosition().x, 1, 0.01f);
  Frame(1);
  EXPECT_EQ(runner.WorldPosition(), Vec3(4, 0, 0));
}

TEST_F(Paths, ReplaceTheOneBeforeAndBeginOnTimeInFixedFrames) {
  Path& away = AddPath(GameObject::Root(), {{0, 0, 0}, {0, 0, 100}});
  Path& path = AddPath(GameObject::Root(), {{0, 0, 0}, {100, 0, 0}});
  Follow(runner, away, {.speed = 10});
  Frame(World::kFixedSeconds - Clock::since_fixed);   // the next fixed frame is due in 0.02 s
  Add("referee").on_fixed_frame = [&] { Follow(runner, path, {.speed = 10}); };
  // The new path starts 0.02 s into this frame, which leaves 0.08 s at speed 10, or 0.8.
  Frame(0.1);
  EXPECT_NEAR(runner.WorldPosition().x, 0.8f, 0.001f);
  EXPECT_EQ(runner.WorldPosition().z, 0);
}

TEST_F(Paths, FollowOneAnotherByTheirDelays) {
  Path& first = AddPath(GameObject::Root(), {{0, 0, 0}, {10, 0, 0}});
  Path& second = AddPath(GameObject::Root(), {{10, 0, 0}, {10, 0, 10}});
  // The delayed one is started first: the call after it must not cancel it while it waits.
  Follow(runner, second, {.speed = 10}, {.delay = 1});
  Follow(runner, first, {.speed = 10});
  Frame(0.5);
  EXPECT_NEAR(runner.WorldPosition().x, 5, 0.01f);
  // This frame goes from 0.5 s to 1.4 s, across the end of one path and the start of the other. At
  // 1.5 s the second has run for 0.5 s, hence z 5.
  Frame(0.9);
  Frame(0.1);
  EXPECT_NEAR(runner.WorldPosition().z, 5, 0.01f);
}

TEST_F(Paths, LeadTheOtherWayInAMirroredPlace) {
  GameObject& mirror = GameObject::Root().AddChild("mirror");
  mirror.SetScale({-1, 1, 1});
  runner.SetParent(&mirror, Keep::Local);
  Follow(runner, AddPath(mirror, {{0, 0, 0}, {4, 0, 4}}), {.speed = 4}, {});
  Frame(1);
  // After 1 s the runner has gone 4 along the diagonal, 2.83 on each axis, and the mirror turns x
  // round.
  EXPECT_LT((runner.WorldPosition() - Vec3(-2.83f, 0, 2.83f)).Length(), 0.02f);
  EXPECT_LT((Ahead() - Vec3(-0.7071f, 0, 0.7071f)).Length(), 0.01f);
}

}  // namespace testing_motion
