// Volumes, balls and what they meet.
#include "engine/core/component.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigid_body.h"
#include "engine/render/body.h"
#include "tests/engine/core/world.h"

namespace testing_physics {

using namespace engine;
using testing_core::Frame;

// Volumes write into the log who comes (+) and who goes (-), each under its own name, so a test
// can compare the whole course of events at once.
struct Physics : testing_core::WorldTest {
  std::vector<std::string> log;

  Collider& AddCollider(const char* name, const Vec3& at, Collider::Shape shape = Collider::Shape::Box, GameObject& parent = GameObject::Root()) {
    GameObject& o = parent.AddChild(name);
    o.SetPosition(at);
    Collider& collider = o.Add<Collider>();
    collider.shape = shape;
    return collider;
  }
  Collider& AddVolume(const char* name, const Vec3& at, GameObject& parent = GameObject::Root()) {
    Collider& volume = AddCollider(name, at, Collider::Shape::Box, parent);
    volume.trigger = true;
    volume.Refresh();
    // The handler keeps the bare pointer, so the name must outlive the volume, as string literals
    // do.
    volume.on_contact = [this, name](const Contact& contact) { log.push_back(std::string(name) + (contact.begins ? " + " : " - ") + contact.other->name()); };
    return volume;
  }
  // Has a RigidBody that isn't set free, unlike a ball's: tests move it by its position, and
  // volumes notice it.
  GameObject& AddRunner(const Vec3& at) {
    Collider& runner = AddCollider("runner", at, Collider::Shape::Sphere);
    runner.object().Add<RigidBody>();
    return runner.object();
  }
  RigidBody& AddBall(const Vec3& at) {
    Collider& ball = AddCollider("ball", at, Collider::Shape::Sphere);
    ball.radius = 0.11f;
    RigidBody& body = ball.object().Add<RigidBody>();
    body.free = true;
    body.mass = 0.43f;
    // Refresh comes last, after the radius, the mass and the freedom to move have been set.
    ball.Refresh();
    return body;
  }
  // The box reaches 1 up and down from y -1, so its top lies at y 0, where balls roll.
  void AddGround() { AddCollider("ground", {0, -1, 0}).object().SetScale({200, 2, 200}); }
  void Run(double seconds) {
    // The small slack makes up for rounding in the sum: Run(0.1) gives five frames, even if five
    // times 0.02 adds up to slightly less than 0.1.
    for (double t = 0; t < seconds - 1e-6; t += 0.02) Frame(0.02);
  }
};

TEST_F(Physics, TellsOnceWhoComesIntoAVolume) {
  AddVolume("start", {0, 0, 0});
  AddVolume("kick", {5, 0, 0});
  AddCollider("post", {5, 0, 0});   // doesn't move, so it doesn't enter
  GameObject& runner = AddRunner({0.2f, 0, 0});
  Run(0.1);
  EXPECT_EQ(log, (std::vector<std::string>{"start + runner"}));   // stood there from the beginning
  log.clear();
  // Steps of 0.1 lead through both volumes over many frames, yet each entry and each exit may be
  // told just once.
  for (float x = 0.2f; x < 8; x += 0.1f) {
    runner.SetPosition({x, 0, 0});
    Frame(0.02);
  }
  EXPECT_EQ(log, (std::vector<std::string>{"start - runner", "kick + runner", "kick - runner"}));
}

TEST_F(Physics, MindsLayersAndWhatIsHidden) {
  Collider& volume = AddVolume("volume", {0, 0, 0});
  // One bit for each layer; the runner's first layer isn't among them, so the volume ignores it.
  volume.touches = 1u << GameObject::Layer("Referees");
  volume.Refresh();
  GameObject& runner = AddRunner({});
  Run(0.1);
  EXPECT_TRUE(log.empty());
  // The runner doesn't move: the change of layer alone has to count as coming in.
  runner.SetLayer(GameObject::Layer("Referees"));
  Run(0.1);
  EXPECT_EQ(log.size(), 1u);
  // A hidden volume forgets who was inside without telling that he left. Shown again, it tells the
  // entry anew, hence two entries and no exit.
  volume.object().SetActive(false);
  Run(0.1);
  volume.object().SetActive(true);
  Run(0.1);
  EXPECT_EQ(log, (std::vector<std::string>{"volume + runner", "volume + runner"}));
}

TEST_F(Physics, TellsNobodyBeforeHisStart) {
  AddRunner({});
  testing_core::Noisy& referee = Add("referee");
  Frame(0.02);
  // The volume is made around the runner in the middle of a fixed frame, so they touch before its
  // components have started.
  referee.on_fixed_frame = [&] {
    AddVolume("volume", {}).on_contact = [](const Contact&) { testing_core::Say("touch"); };
    FindObject("volume")->Add<testing_core::Noisy>().tag = "volume";
  };
  testing_core::Said();
  Frame(0.02);
  // A missing start would give npos, the largest value, and fail here. A missing touch would pass,
  // so the next line asks for it.
  EXPECT_LT(testing_core::said.find("volume.start"), testing_core::said.find("touch"));
  EXPECT_NE(testing_core::said.find("touch"), std::string::npos);
}

// As those do that notice a whole team when it is placed.
TEST_F(Physics, NoticesWhoIsDeepInsideAVolume) {
  // The runners are tiny and far from the volume's faces, so they are found only if it counts as
  // solid and not as a shell.
  AddVolume("pitch", {}).size = {400, 60, 400};
  FindObject("pitch")->Get<Collider>()->Refresh();
  for (float x : {-50.f, 0.f, 52.f}) AddRunner({x, 0, x / 2}).Get<Collider>()->radius = 0.11f;
  Run(0.1);
  EXPECT_EQ(log.size(), 3u);
}

TEST_F(Physics, WorksInMirroredPlaces) {
  GameObject& mirror = GameObject::Root().AddChild("mirror");
  mirror.SetScale({-1, 1, 1});
  // Mirrored, the volume stands at x -5. The runner waits where its turned centre should be, and a
  // turn the wrong way round would put that at z 2.
  Collider& volume = AddVolume("volume", {5, 0, 0}, mirror);
  volume.center = {2, 0, 0};
  volume.object().SetRotation(Quat::FromAngles({0, 90, 0}));   // so the centre lies at z -2
  AddRunner({-5, 0, -2});
  Run(0.1);
  EXPECT_EQ(log, (std::vector<std::string>{"volume + runner"}));

  AddGround();
  RigidBody& ball = AddBall({3, 0.11f, 0});
  // The ball keeps its place in the world under the mirror, and its velocity is meant in the world
  // too: x grows from 3. Without loss it would gain 1 in half a second; on the ground it gains
  // about 0.7.
  ball.object().SetParent(&mirror);
  ball.SetVelocity({2, 0, 0});
  Run(0.5);
  EXPECT_NEAR(ball.object().WorldPosition().x, 3.7f, 0.15f);
  Vec3 top = ball.object().ToWorld().Direction({0, 1, 0});
  // Rolling towards positive x is a turn about negative z, also below a mirrored parent.
  EXPECT_LT(ball.Spin().z, -5);   // rolls forward
  EXPECT_NEAR(top.Length(), 1, 0.001f);
}

TEST_F(Physics, LetsABallBounceRollAndStop) {
  AddGround();
  RigidBody& ball = AddBall({0, 2, 0});
  float highest = 0;
  bool down = false;
  for (int i = 0; i < 100; ++i) {
    Frame(0.02);
    float y = ball.object().WorldPosition().y;
    EXPECT_GT(y, 0);
    down |= y < 0.3f;
    // Heights count only once the ball has been down, or the 2 it was dropped from would be the
    // highest.
    if (down) highest = std::max(highest, y);
  }
  EXPECT_GT(highest, 0.5f);
  EXPECT_LT(highest, 1.5f);
  // Lets the bouncing die away, so that the next second measures rolling alone.
  Run(4);
  ball.SetVelocity({3, 0, 0});
  Run(1);
  float rolled = ball.object().WorldPosition().x;
  EXPECT_GT(rolled, 1.5f);
  Run(20);
  EXPECT_LT(ball.Velocity().Length(), 0.2f);
  // A position set by hand must win over the one the simulation holds.
  ball.object().SetWorldPosition({7, 1, 7});   // put there
  Run(0.04);
  EXPECT_NEAR(ball.object().WorldPosition().x, 7, 0.1f);
}

TEST_F(Physics, BendsTheWayOfASpinningBall) {
  RigidBody& ball = AddBall({0, 2, 0});
  ball.SetVelocity({0, 0, 25});
  // The ball bends towards spin x velocity: up (y) x forward (z) gives positive x. In 0.8 s it
  // flies about 20 forward and between 1 and 6 aside.
  ball.SetSpin({0, 40, 0});
  ball.falls = false;
  ball.curl = 0.005f;
  ball.Get<Collider>()->Refresh();   // it flies on
  Run(0.8);
  EXPECT_GT(ball.object().WorldPosition().x, 1);
  EXPECT_LT(ball.object().WorldPosition().x, 6);
}

TEST_F(Physics, StopsAFastBallAtAPostAndTellsHowHard) {
  Collider& post = AddCollider("post", {0, 1, 10});
  post.size = {0.12f, 2, 0.12f};
  post.Refresh();
  std::vector<Contact> touches;
  post.on_contact = [&](const Contact& contact) { touches.push_back(contact); };
  RigidBody& ball = AddBall({0, 1, 0});
  // A push is mass times speed, so the ball leaves at 30. That is 0.6 in a frame of 0.02 s, more
  // than ball and post are thick together (0.34), so it could skip the post if only its places at
  // each frame were tested.
  ball.Push({0, 0, 30 * 0.43f});
  Run(0.6);
  EXPECT_LT(ball.Velocity().z, -5);
  ASSERT_FALSE(touches.empty());
  EXPECT_TRUE(touches[0].solid);
  EXPECT_GT(touches[0].push, 5);
  EXPECT_LT((touches[0].at - Vec3(0, 1, 10)).Length(), 0.7f);
}

TEST_F(Physics, LetsABallHitTheBonesOfABody) {
  BodyView& body = GameObject::Root().AddChild("HighModel").Add<BodyView>();
  body.model = "footballer";
  ASSERT_TRUE(body.Wear({"HighModel/body00"}));
  Collider& shin = body.object().FindBelow("L_calf")->Add<Collider>();
  shin.shape = Collider::Shape::Capsule;
  shin.radius = 0.07f;
  shin.height = 0.4f;
  shin.center = {0.2f, 0, 0};   // along the bone
  shin.Refresh();
  std::vector<std::string> hits;
  shin.on_contact = [&](const Contact& contact) { hits.push_back(contact.other->name()); };
  // The centre is given in the bone's own space, so the bone's pose decides where the shin is in
  // the world.
  Vec3 target = shin.object().ToWorld() * shin.center;
  EXPECT_NEAR(target.y, 0.3f, 0.05f);
  RigidBody& ball = AddBall(target + Vec3(0, 0, 4));
  // Without falling the ball stays level with the shin; 4 at speed 20 takes 0.2 s, half of the
  // run.
  ball.falls = false;
  ball.Get<Collider>()->Refresh();
  ball.SetVelocity({0, 0, -20});
  Run(0.4);
  EXPECT_EQ(hits[0], "ball");
  EXPECT_GT(ball.Velocity().z, 0);
}

TEST_F(Physics, FindsWhatABallWouldMeet) {
  AddVolume("zone", {0, 0, 3});
  AddCollider("wall", {0, 0, 6});
  AddCollider("aside", {3, 0, 4});
  // Hits come in the order of the way, volumes included. The zone's face is at z 2.5 and the ball
  // touches it 0.11 earlier, at 2.39 of 10, so its share is 0.239. The box at x 3 is out of reach.
  auto hits = SphereCast({0, 0, 0}, {0, 0, 10}, 0.11f);
  ASSERT_EQ(hits.size(), 2u);
  EXPECT_EQ(hits[0].collider->name(), "zone");
  EXPECT_NEAR(hits[0].share, 0.239f, 0.01f);
  EXPECT_EQ(hits[1].collider->name(), "wall");
  EXPECT_TRUE(SphereCast({0, 0, 0}, {0, 0, 10}, 0.11f, 1u << GameObject::Layer("Elsewhere")).empty());
}

}  // namespace testing_physics
