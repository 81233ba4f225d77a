// Motions of bodies, played by an Animator as all clips are.
#include "engine/motion/motion.h"

#include "engine/motion/animator.h"
#include "engine/render/body.h"
#include "tests/engine/core/world.h"

namespace testing_motion {

using namespace engine;
using testing_core::Frame;

// The Animator sits on the player and the BodyView on a child, so clips have to find the bones
// below their animator. Members are made in the order written, and the later two need the player.
struct MovingBodies : testing_core::WorldTest {
  GameObject& player = GameObject::Root().AddChild("Player");
  BodyView& body = player.AddChild("HighModel").Add<BodyView>();
  Animator& animator = player.Add<Animator>();

  // When an ASSERT fails in SetUp, gtest skips the test itself, so none runs with a body that
  // could not be dressed.
  void SetUp() override {
    WorldTest::SetUp();
    body.model = "footballer";
    ASSERT_TRUE(body.Wear({"HighModel/body00"}));
    animator.SetFile("Common/Footballer");
  }
  Vec3 Foot() { return player.FindBelow("R_foot")->WorldPosition(); }
};

TEST_F(MovingBodies, MeetTheBallWhereTheirMotionSays) {
  const Motion* shot = Motions::Find("motions")->Named("DriveShotARight").get();
  ASSERT_TRUE(shot);
  const Motion::Moment* kick = shot->When("kick");
  ASSERT_TRUE(kick && kick->has_ball);
  std::vector<std::string> moments;
  animator.on_moment = [&](auto& moment) { moments.push_back(moment.name); };
  player.SetPosition({3, 0, 1});
  animator.Play("DriveShotARight");
  // Stops 0.01 s short of the kick, so that the next frame of 0.01 s lands right on it.
  Frame(kick->at - 0.01);
  EXPECT_TRUE(moments.empty());
  Frame(0.01);
  EXPECT_EQ(moments, std::vector<std::string>{"kick"});
  // The moment tells the ball's place relative to the player, who stands at (3, 0, 1), so it is
  // taken into the world before the foot is compared with it.
  EXPECT_LT((Foot() - player.ToWorld() * kick->ball).Length(), 0.25f);
  Frame(5);
  EXPECT_TRUE(animator.finished());
  EXPECT_EQ(moments.back(), "land");
}

TEST_F(MovingBodies, RunBackwardsAndStandStill) {
  animator.Play("FullSpeed", 0.5);
  Frame(0.1);
  Vec3 there = Foot();
  Frame(0.1);
  EXPECT_GT((Foot() - there).Length(), 0.1f);
  // Going 0.1 s backwards undoes the last frame, which brings the foot back to where it was noted.
  animator.speed = -1;
  Frame(0.1);
  EXPECT_LT((Foot() - there).Length(), 0.001f);
  Frame(0.5);   // a whole round back
  EXPECT_LT((Foot() - there).Length(), 0.001f);
  animator.speed = 0;
  Frame(0.2);
  EXPECT_LT((Foot() - there).Length(), 0.001f);

  // The speed is set before Play, since its sign decides at which end the clip begins. Joy lasts
  // 1.6 s: at speed -2 that is 0.8 s, and the frame of 0.9 s runs past the beginning. The surplus
  // is dropped, so 0.3 s forward then gives 0.3 / 1.6.
  animator.speed = -2;
  animator.Play("Joy");   // from its end
  EXPECT_FALSE(animator.finished());
  Frame(0.9);
  EXPECT_TRUE(animator.finished());
  animator.speed = 1;
  Frame(0.3);
  EXPECT_FALSE(animator.finished());
  EXPECT_NEAR(animator.normalized_time(), 0.3 / 1.6, 0.001);
}

TEST_F(MovingBodies, GoOverFromOneMotionToTheNextWithoutAJump) {
  animator.Play("FullSpeed");
  Frame(0.2);
  for (const char* next : {"Joy", "Stand", "SlidingRight"}) {   // the third comes while the second is still on its way in
    animator.CrossFade(next, 0.2);
    // Six frames make 0.1 s, half of the fade, so the next fade has to set out from a mixed pose.
    for (int i = 0; i < 6; ++i) {
      Vec3 before = Foot();
      Frame(1 / 60.0);
      EXPECT_LT((Foot() - before).Length(), 0.2f) << next << i;
    }
  }
  Frame(0.2);
  Vec3 mixed = Foot();
  // The last fade is over, so the clip alone at the same time must give the same pose, with
  // nothing left of the earlier ones.
  animator.Play("SlidingRight", animator.normalized_time());
  EXPECT_LT((Foot() - mixed).Length(), 0.001f);
}

TEST_F(MovingBodies, StayOnTheGroundWhileTheyGetUp) {
  animator.Play("Lie");
  Frame(0.2);
  animator.CrossFade("Stand", 0.4);
  // Twenty frames of 0.02 s span the whole fade. The lowest bone may neither sink into the ground
  // nor hang above it.
  for (int i = 0; i < 20; ++i) {
    Frame(0.02);
    float lowest = 1;
    for (auto& bone : body.Bones()) lowest = std::min(lowest, bone->WorldPosition().y);
    EXPECT_GT(lowest, -0.01f);
    EXPECT_LT(lowest, 0.12f);
  }
}

TEST_F(MovingBodies, KeepTheirPoseWhileTheyGetAnotherMachine) {
  animator.CrossFade("Joy", 0.2);   // the very first, out of the pose at rest
  Frame(0.8);
  Vec3 before = Foot();
  animator.SetFile("");
  animator.SetFile("Common/Footballer");
  animator.CrossFade("SlidingRight", 0.2);
  // This is 0.5% of the fade, so the foot must still be about where the old machine left it.
  Frame(0.001);
  EXPECT_LT((Foot() - before).Length(), 0.02f);
}

TEST_F(MovingBodies, MoveWithPhysicsIfAsked) {
  animator.Play("FullSpeed");
  animator.fixed = true;
  Frame(0.03);
  EXPECT_NEAR(animator.normalized_time(), 0.04, 0.001);   // one fixed frame of 0.02 s
}

TEST_F(MovingBodies, KeepPaceWithTheGroundAndGoOnWithTheSameFoot) {
  animator.SetFile("Match/Footballer");
  animator.Play("Walk");
  // The lambda keeps z between its calls, so the second run goes on where the first ended and the
  // player never jumps back.
  auto run = [&, z = 0.f](float speed, int frames) mutable {
    for (int i = 0; i < frames; ++i) {
      player.SetPosition({0, 0, z += speed * 0.02f});
      Frame(0.02);
    }
  };
  run(0.75f, 50);
  double before = animator.normalized_time();
  run(0.75f, 52);   // a round at its own speed, which is twice as fast
  EXPECT_NEAR(animator.normalized_time(), before + 0.5, 0.01);
  animator.CrossFade("HalfSpeed", 0.2);
  // The new clip takes over the share of the round at once, before a frame has run; fmod drops a
  // full round.
  EXPECT_NEAR(animator.normalized_time(), std::fmod(before + 0.5, 1), 0.01);
}

TEST_F(MovingBodies, ChangeUnderTheAnimatorAbove) {
  GameObject& other = GameObject::Root().AddChild("Other");
  body.object().SetParent(&other);
  Vec3 left = other.FindBelow("R_foot")->WorldPosition();
  BodyView& second = player.AddChild("HighModel").Add<BodyView>();
  second.model = "footballer";
  second.Wear({"HighModel_02/body02"});
  // The second body has the name and place of the first, so the animator must look up its bones
  // anew before it plays.
  animator.Rebind();
  // No frame follows, so Play has to set the pose itself.
  animator.Play("Squat", 0.5);
  EXPECT_LT(player.FindBelow("head")->WorldPosition().y, 1.3f);
  EXPECT_EQ(other.FindBelow("R_foot")->WorldPosition(), left);
}

}  // namespace testing_motion
