/*
 * Checks tweens, which lead a placement, a component's field or a value handed to a callback from
 * one state to another over time. A test starts them on the ball or its lamp, moves the clock on
 * with Frame and looks at what has changed. Callbacks and coroutines note words with Say, and Said
 * returns them and empties the notes, so each check sees just what came since the one before. A
 * tween ends when its time is up, when it is stopped or finished, or with its object.
 */
#include "engine/motion/tween.h"

#include "tests/engine/motion/lamp.h"
#include "tests/support/errors.h"

namespace testing_motion {

struct Tweens : testing_core::WorldTest {
  GameObject& ball = GameObject::Root().AddChild("ball");
  Lamp& lamp = ball.Add<Lamp>();
  float x() const { return ball.placement().position.x; }
  // The tweens that use Tell run from 0 upwards, so -1 shows that the setter has not been called
  // yet.
  float told = -1;
  std::function<void(float)> Tell() { return [this](float value) { told = value; }; }
};

TEST_F(Tweens, MoveFromWhereItIsAndEndExactly) {
  ball.SetPosition({100, 0, 0});
  auto tween = MoveTo(ball, {200, 50, 0}, {.seconds = 0.4, .ease = Ease::OutExpo, .on_end = [] { Say("end"); }});
  // A frame without time must leave the ball at its start, which was read from the object and not
  // passed in.
  Frame(0);
  EXPECT_EQ(x(), 100);
  for (int i = 0; i < 3; ++i) Frame(0.1);
  EXPECT_TRUE(tween.running());
  // After three quarters of the time this ease has covered more than 90% of the way from 100 to
  // 200.
  EXPECT_GT(x(), 190);
  EXPECT_EQ(Said(), "");
  Frame(0.1);
  EXPECT_EQ(ball.placement().position, Vec3(200, 50, 0));
  EXPECT_FALSE(tween.running());
  EXPECT_EQ(Said(), "end ");
}

TEST_F(Tweens, MoveWhatTheyAreGiven) {
  // The short way to 350 degrees is 10 degrees backwards, so half of it is 355 and not 175.
  Quat half = Quat::About({0, 0, 1}, 350);
  Color color;
  ScaleTo(ball, {3, 3, 3}, {.seconds = 0.2});
  SizeTo(ball, {200, 300}, {.seconds = 0.2});
  TurnTo(ball, half, {.seconds = 0.2});
  FieldTo(lamp, "color.a", 0, {.seconds = 0.2});
  FieldTo(lamp, "bulb.power", 8, {.seconds = 0.2});
  // Too large for 32 bits and too fine for a float, so it arrives intact only if the tween keeps
  // more precision.
  FieldTo(lamp, "coins", 30'000'000'001, {.seconds = 0.2});
  TweenValue(ball, Color{0, 0, 0, 1}, Color{1, 0.5f, 0, 1}, [&](Color now) { color = now; }, {.seconds = 0.2});
  Frame(0.1);
  EXPECT_EQ(ball.placement().scale, Vec3(2, 2, 2));
  EXPECT_EQ(ball.placement().size, (Vec2{150, 200}));
  EXPECT_NEAR(ball.placement().rotation.Angles().z, 355, 0.01);
  EXPECT_EQ(lamp.color, (Color{1, 1, 1, 0.5f}));
  EXPECT_EQ(lamp.bulb.power, 4);
  EXPECT_EQ(color, (Color{0.5f, 0.25f, 0, 1}));
  Frame(0.1);
  EXPECT_EQ(lamp.coins, 30'000'000'001);
  // An unknown field and one that holds no number are both refused by the call itself, before any
  // frame.
  EXPECT_THROW(FieldTo(lamp, "colour", 0), std::runtime_error);
  EXPECT_THROW(FieldTo(lamp, "label", 0), std::runtime_error);
}

TEST_F(Tweens, WaitRepeatAndTurnBack) {
  TweenValue(ball, 0.f, 1.f, Tell(), {.seconds = 0.4, .delay = 0.2, .rounds = 2, .to_and_fro = true});
  std::vector<float> seen;
  for (int i = 0; i < 10; ++i) Frame(0.1), seen.push_back(told);
  // The first 0.2 s are the delay. There and back count as two rounds of 0.4 s, so the value
  // climbs by 0.25 a frame to 1 at 0.6 s and is back at 0 after 1 s.
  std::vector<float> wanted{-1, 0, 0.25f, 0.5f, 0.75f, 1, 0.75f, 0.5f, 0.25f, 0};
  for (size_t i = 0; i < wanted.size(); ++i) EXPECT_NEAR(seen[i], wanted[i], 1e-4) << i;
  EXPECT_FALSE(HasTweens(ball));

  // Zero rounds mean no end: 3 s are 30 rounds, and it still runs.
  auto endless = TweenValue(ball, 0.f, 1.f, Tell(), {.seconds = 0.1, .rounds = 0});
  for (int i = 0; i < 100; ++i) Frame(0.03);
  EXPECT_TRUE(endless.running());
}

TEST_F(Tweens, FollowACurveToWhereverItEnds) {
  // The curve may leave the range from 0 to 1: its peak of 2 gives 20 on the way from 0 to 10. It
  // ends at 0, so the tween ends there too, not at 10.
  Curve pulse({{0}, {0.5, Ease::Linear, 2}, {1}});
  TweenValue(ball, 0.f, 10.f, Tell(), {.seconds = 0.4, .curve = pulse});
  Frame(0.2);
  EXPECT_FLOAT_EQ(told, 20);
  Frame(0.2);
  EXPECT_FLOAT_EQ(told, 0);
}

TEST_F(Tweens, RunOnTheClockTheyAreGiven) {
  Clock::time_scale = 0;
  auto scaled = TweenValue(ball, 0.f, 1.f, Tell(), {.seconds = 0.1});
  auto unscaled = TweenValue(ball, 0.f, 1.f, Tell(), {.seconds = 0.1, .clock = TweenClock::Unscaled});
  auto real = TweenValue(ball, 0.f, 1.f, Tell(), {.seconds = 0.01, .clock = TweenClock::Real});
  Frame(0.1);
  EXPECT_TRUE(scaled.running());
  EXPECT_FALSE(unscaled.running());
  // Frame doesn't move the real clock, so the test has to sleep longer than the 0.01 s; the empty
  // frame then lets the tween notice.
  std::this_thread::sleep_for(std::chrono::milliseconds(11));
  Frame(0);
  EXPECT_FALSE(real.running());
  // The scale is global and would otherwise stay at 0 for whatever runs next.
  Clock::time_scale = 1;
}

TEST_F(Tweens, AreStoppedFinishedAndPausedByTheirObject) {
  auto& child = ball.AddChild("child");
  Timing timing{.seconds = 0.4, .on_end = [] { Say("end"); }};
  MoveTo(ball, {100, 0, 0}, timing);
  ScaleTo(child, {3, 3, 3}, timing);
  Frame(0.1);
  PauseTweens(ball, true, Reach::Subtree);
  // This frame doesn't count for paused tweens: x stays at 25, a quarter of the way, and reaches
  // 50 after the next.
  Frame(0.1);
  EXPECT_EQ(x(), 25);
  PauseTweens(ball, false, Reach::Subtree);
  Frame(0.1);
  EXPECT_EQ(x(), 50);
  // Without a reach this concerns the ball alone, so the child's tween goes on. Stopping leaves x
  // where it is and doesn't call on_end; finishing, below, jumps to the end and calls it.
  StopTweens(ball);
  Frame(0.1);
  EXPECT_EQ(x(), 50);
  EXPECT_FALSE(HasTweens(ball));
  EXPECT_TRUE(HasTweens(ball, Reach::Subtree));
  EXPECT_EQ(Said(), "");
  FinishTweens(ball, Reach::Subtree);
  EXPECT_EQ(child.placement().scale, Vec3(3, 3, 3));
  EXPECT_EQ(Said(), "end ");
  Frame();
  EXPECT_EQ(Said(), "");
}

TEST_F(Tweens, AreAwaitedUntilTheyEndInWhateverWay) {
  // Tween and word are passed by value because a coroutine keeps copies of such parameters while
  // it waits; a reference to a temporary would dangle.
  auto wait = [](Lamp&, Tween tween, std::string word) -> Step<> {
    co_await tween;
    Say(word);
  };
  auto& other = GameObject::Root().AddChild("other");
  auto stopped = MoveTo(other, {1, 0, 0}, {.seconds = 9}), gone = MoveTo(other, {1, 0, 0}, {.seconds = 9});
  wait(lamp, MoveTo(ball, {1, 0, 0}, {.seconds = 0.2}), "ended");
  wait(lamp, stopped, "stopped");
  wait(lamp, ScaleTo(other, {1, 0, 0}, {.seconds = 9}), "gone");
  Frame(0.1);
  EXPECT_EQ(Said(), "");
  Frame(0.1);
  EXPECT_EQ(Said(), "ended ");
  stopped.Stop();
  Frame(0.1);
  EXPECT_EQ(Said(), "stopped ");
  other.DestroyNow();
  // The handle tells at once that the object is gone, while the waiting coroutine goes on in the
  // next frame.
  EXPECT_FALSE(gone.running());
  Frame(0.1);
  EXPECT_EQ(Said(), "gone ");
  // This lambda is a temporary that dies before the wait is over, so it captures nothing and gets
  // the lamp as a parameter.
  [](Lamp& self) -> Step<> {
    co_await MoveTo(self.object(), {7, 0, 0}, {.seconds = 0.1, .on_end = [] { Say("end"); }});
    Say("there");
  }(lamp);
  Frame(0.1);
  EXPECT_EQ(Said(), "end there ");
}

TEST_F(Tweens, SurviveWhatTheirCallsDo) {
  // The setter is first called within TweenValue, so the tween is stopped before that call
  // returns.
  TweenValue(ball, 0.f, 1.f, [&](float) { StopTweens(ball); }, {.seconds = 0.1, .on_end = [] { Say("never"); }});
  EXPECT_FALSE(HasTweens(ball));
  auto fail = [](float share) { if (share > 0) throw std::runtime_error("bad setter"); };
  TweenValue(ball, 0.f, 1.f, fail, {.seconds = 0.2});
  // Starts a tween from the end of another while tweens are being run. The setter that throws
  // beside it must not keep either from moving the ball.
  MoveTo(ball, {1, 0, 0}, {.seconds = 0.1, .on_end = [this] { MoveTo(ball, {5, 0, 0}, {.seconds = 0.1}); }});
  Frame(0.1);
  EXPECT_THAT(testing_support::TakeErrors(), testing::ElementsAre(testing::HasSubstr("bad setter")));
  Frame(0.1);
  EXPECT_EQ(x(), 5);
  // on_update finishes its own tween during the very first call: x is 9 without a frame, and
  // on_end comes just once.
  MoveTo(ball, {9, 0, 0}, {.seconds = 9, .on_update = [&] { FinishTweens(ball); }, .on_end = [] { Say("end"); }});
  EXPECT_EQ(x(), 9);
  EXPECT_EQ(Said(), "end ");
  // The first call, with 0, must spare the ball, so that it is destroyed in the middle of a frame.
  // From here on ball and lamp may not be used.
  auto destroy = [&](float share) { if (share > 0) ball.DestroyNow(); };
  TweenValue(ball, 0.f, 1.f, destroy, {.seconds = 0.1, .on_end = [] { Say("never"); }});
  Frame(0.1);
  EXPECT_EQ(Said(), "");

  auto& next = GameObject::Root().AddChild("next");
  auto forgotten = MoveTo(next, {1, 0, 0}, {.seconds = 1});
  World::Clear();
  // A handle may outlive the world it came from, and tweens started after the clearing must work
  // as before.
  EXPECT_FALSE(forgotten.running());
  auto& later = GameObject::Root().AddChild("later");
  MoveTo(later, {1, 0, 0}, {.seconds = 0.1});
  Frame(0.1);
  EXPECT_EQ(later.placement().position.x, 1);
}

}  // namespace testing_motion
