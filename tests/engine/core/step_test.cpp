/*
 * Checks when steps and tasks run, wait, finish, fail and are ended, by comparing a transcript of
 * words. A call runs the coroutine up to its first wait, and Frame carries it on from there. Said
 * returns the words and empties the transcript, so an expectation covers only what was said since
 * the last call of Said. Steps end when their object is hidden or destroyed, while a component's
 * tasks go on when it is hidden and end when it is destroyed.
 */
#include "engine/core/step.h"

#include "tests/engine/core/world.h"
#include "tests/support/errors.h"

namespace testing_core {

using namespace engine;

// Its destructor speaks, so the transcript shows the moment at which a coroutine's locals are
// destroyed, whether it finished, threw or was stopped.
struct Loud {
  std::string name;
  explicit Loud(std::string name) : name(std::move(name)) {}
  ~Loud() { Say("~" + name); }
};

struct Walker : Component {
  Ref<Walker> other;
  bool open = false;
  Step<> mine;

  Step<> Count(int n) {
    Loud loud("count");
    for (int i = 0; i < n; ++i) {
      Say(std::to_string(i));
      co_await NextFrame();
    }
    Say("done");
  }
  Step<int> Seven() {
    co_await NextFrame();
    co_return 7;
  }
  Step<std::string> Word() {
    co_await NextFrame();
    co_return "a long word that lies on the heap";
  }
  Step<> Hear(Step<std::string> word) { Say(std::to_string((co_await word).size())); }
  Step<> Nest() {
    int seven = co_await Seven();
    Say(std::to_string(seven));
    co_await Count(1);
    Say("out");
  }
  Step<> AwaitOther() {
    Loud loud("outer");
    co_await other->Count(5);
    Say("never");
  }
  // Ended gives false for a step that was stopped or threw, and this step goes on, where a plain
  // co_await would end it too.
  Step<> AwaitOtherAnyway() { Say(co_await Ended(other->Count(5)) ? "finished" : "stopped"); }
  Step<> AwaitMine() {
    co_await mine;
    Say("never");
  }
  Step<> AwaitOthersFailure() { co_await other->Fail(false); }
  Step<> AwaitFailureAnyway() { Say(co_await Ended(Fail(false)) ? "finished" : "failed"); }
  Step<> HideMyself(bool at_once) {
    Loud loud("hide");
    if (!at_once) co_await NextFrame();
    object().SetActive(false);
    // Hiding its own object doesn't cut a step off in mid-run: it goes on to its next wait, and
    // its locals are destroyed there.
    Say("still");
    co_await NextFrame();
    Say("never");
  }
  Step<> DestroyMyself() {
    Loud loud("gone");
    co_await NextFrame();
    object().DestroyNow();
    // This reads a member after DestroyNow, so the walker has to stay in memory until its running
    // step has reached a wait.
    Say(open ? "" : "still");
    co_await NextFrame();
    Say("never");
  }
  Step<> StopMyself() {
    // Inner runs to its first wait inside this call, so mine is assigned before Inner stops it a
    // frame later.
    mine = Inner();
    co_await NextFrame();
    Say("outer");
  }
  Step<> Inner() {
    co_await NextFrame();
    mine.Stop();
    co_await NextFrame();
    Say("never");
  }
  Step<> Fail(bool at_once) {
    Loud loud("fail");
    if (!at_once) co_await NextFrame();
    throw std::runtime_error("bad step");
  }
  Step<> Catch(bool at_once) {
    try {
      co_await Fail(at_once);
    } catch (const std::exception& e) {
      Say(e.what());
    }
    co_await NextFrame();
    Say("went on");
  }
  Step<> Wait() {
    // With frames of 0.1 seconds this ends in the third one, as 0.2 is too little and 0.3 enough.
    co_await Seconds(0.25);
    Say("time");
    co_await Until([this] { return open; });
    Say("open");
  }
  Step<> WaitOnBothClocks() {
    co_await UnscaledSeconds(0.1);
    Say("unscaled");
    co_await Seconds(0.1);
    Say("scaled");
  }
  Step<> Together() {
    // The three wait for two, one and three frames, so this goes on in the third, right after Long
    // has said task.
    co_await All(Count(2), Seven(), Long());
    Say("all");
  }
  Task<int> Long() {
    for (int i = 0; i < 3; ++i) co_await NextFrame();
    Say("task");
    co_return 3;
  }
  Step<> Work(std::string text) {
    Loud loud("work");
    std::string twice = co_await Background([](std::string t) { return t + t; }, text);
    Say(twice);
    try {
      co_await Background([](int) { throw std::runtime_error("in job"); }, 1);
    } catch (const std::exception& e) {
      Say(e.what());
    }
  }
  Step<> Deep(int n) {
    if (n > 0) co_await Deep(n - 1);
    else co_await NextFrame();
  }
  Step<> AtTheEnd() {
    co_await EndOfFrame();
    Say("end");
  }
};
static const Register<Walker> walker("Walker");

struct StepTest : WorldTest {
  Walker& walker = GameObject::Root().AddChild("walker").Add<Walker>();
  Walker& other = GameObject::Root().AddChild("other").Add<Walker>();
  void SetUp() override {
    WorldTest::SetUp();
    walker.other = &other;
  }
  // Work starts its second job only once a frame has brought the first one's result, so finishing
  // jobs and running a frame must happen twice.
  void Settle() {
    FinishBackground();
    Frame();
    FinishBackground();
    Frame();
  }
};

TEST_F(StepTest, RunsToItsFirstWaitInsideTheCall) {
  walker.Count(1);
  EXPECT_EQ(Said(), "0 ");
  Frame();
  EXPECT_EQ(Said(), "done ~count ");
  walker.Count(0);
  EXPECT_EQ(Said(), "done ~count ");
}

TEST_F(StepTest, GoesOnInTheSameFrameWhenWhatItAwaitsEnds) {
  walker.Nest();
  Frame();
  EXPECT_EQ(Said(), "7 0 ");
  Frame();
  EXPECT_EQ(Said(), "done ~count out ");
  walker.Together();
  for (int i = 0; i < 3; ++i) Frame();
  EXPECT_EQ(Said(), "0 1 done ~count task all ");
}

TEST_F(StepTest, EndsWithWhatItAwaits) {
  walker.AwaitOther();
  walker.AwaitOtherAnyway();
  Said();
  other.object().SetActive(false);
  Frame();
  EXPECT_EQ(Said(), "~count ~outer ~count stopped ");
}

TEST_F(StepTest, GivesItsValueToAllWhoAwaitIt) {
  auto word = walker.Word();
  walker.Hear(word);
  other.Hear(word);
  Frame();
  // Both get the whole text of 33 characters; had the first listener moved it out, the second
  // could not count on finding it.
  EXPECT_EQ(Said(), "33 33 ");
  other.Hear({});
  Frame();
  EXPECT_EQ(Said(), "");
  EXPECT_EQ(testing_support::TakeErrors().size(), 1);
}

TEST_F(StepTest, MayEndOthersOfItsComponentWhileAllAreStopped) {
  std::function<void()> ends[] = {[&] { walker.StopSteps(); }, [&] { walker.object().SetActive(false); },
                                  [&] { walker.object().DestroyNow(); }};
  for (auto& end : ends) {
    walker.object().SetActive(true);
    walker.mine = walker.Count(9);
    // AwaitMine depends on Count and belongs to the same component, so each way of ending has to
    // stop both without AwaitMine going on.
    walker.AwaitMine();
    Said();
    end();
    EXPECT_EQ(Said(), "~count ");
  }
}

TEST_F(StepTest, EndsWhenItsObjectIsHiddenOrDestroyedAlsoFromWithin) {
  for (bool at_once : {true, false}) {
    walker.HideMyself(at_once);
    Frame();
    Frame();
    EXPECT_EQ(Said(), "still ~hide ");
    walker.object().SetActive(true);
  }
  walker.StopMyself();
  Frame();
  Frame();
  EXPECT_EQ(Said(), "outer ");
  walker.DestroyMyself();
  Frame();
  Frame();
  EXPECT_EQ(Said(), "still ~gone ");
}

TEST_F(StepTest, OnAHiddenObjectDoesNotRun) {
  walker.object().SetActive(false);
  walker.Count(3);
  EXPECT_EQ(Said(), "");
}

TEST_F(StepTest, HandsItsErrorToWhoeverAwaitsItElseToTheLog) {
  for (bool at_once : {true, false}) {
    walker.Fail(at_once);
    Frame();
    Frame();
    EXPECT_THAT(testing_support::TakeErrors(), testing::ElementsAre("a step: bad step"));
    EXPECT_EQ(Said(), "~fail ");
    walker.Catch(at_once);
    for (int i = 0; i < 3; ++i) Frame();
    EXPECT_EQ(Said(), "~fail bad step went on ");
  }
}

TEST_F(StepTest, LogsItsErrorWhereNobodyIsLeftToTakeIt) {
  walker.AwaitFailureAnyway();
  Frame();
  EXPECT_EQ(Said(), "~fail failed ");
  // Ended hands over only a bool, so the text of the error goes to the log.
  EXPECT_EQ(testing_support::TakeErrors().size(), 1);
  walker.AwaitOthersFailure();
  walker.object().DestroyNow();
  Frame();
  EXPECT_EQ(Said(), "~fail ");
  EXPECT_EQ(testing_support::TakeErrors().size(), 1);
}

TEST_F(StepTest, DoesNotBeginWhereItsObjectIsGone) {
  walker.object().DestroyNow();
  EXPECT_FALSE(walker.Long().running());
  walker.Count(1);
  EXPECT_EQ(Said(), "");
}

TEST_F(StepTest, ATaskGoesOnWhileHiddenAndEndsWithItsObject) {
  auto task = walker.Long();
  walker.object().SetActive(false);
  for (int i = 0; i < 4; ++i) Frame();
  EXPECT_EQ(Said(), "task ");
  EXPECT_TRUE(task.finished());
  walker.Long();
  walker.object().DestroyNow();
  for (int i = 0; i < 4; ++i) Frame();
  EXPECT_EQ(Said(), "");
}

TEST_F(StepTest, WaitsForTimeAndConditions) {
  walker.Wait();
  Frame();
  Frame();
  EXPECT_EQ(Said(), "");
  Frame();
  EXPECT_EQ(Said(), "time ");
  Frame();
  walker.open = true;
  Frame();
  EXPECT_EQ(Said(), "open ");

  // At scale 0 the wait in Seconds can't end, however many frames pass, while the unscaled one
  // does.
  Clock::time_scale = 0;
  walker.WaitOnBothClocks();
  for (int i = 0; i < 3; ++i) Frame();
  EXPECT_EQ(Said(), "unscaled ");
  Clock::time_scale = 1;
  Frame();
  EXPECT_EQ(Said(), "scaled ");

  walker.AtTheEnd();
  // The frame is run in its two halves here, because the step goes on only in EndFrame.
  World::Frame(0.1);
  EXPECT_EQ(Said(), "");
  World::EndFrame();
  EXPECT_EQ(Said(), "end ");
}

TEST_F(StepTest, BringsBackgroundWorkHome) {
  walker.Work("ab");
  Settle();
  EXPECT_EQ(Said(), "abab in job ~work ");
  walker.Work("ab");
  walker.object().DestroyNow();
  Settle();
  EXPECT_EQ(Said(), "~work ");
}

TEST_F(StepTest, MayBeALambdaWithoutCaptures) {
  // Parameters are kept in the coroutine, but captures lie in the lambda object, which may be gone
  // after a wait. The text is taken by value for a like reason: the temporary made from the
  // literal dies with the call.
  auto lambda = [](Walker& self, std::string text) -> Step<> {
    co_await NextFrame();
    Say(text + (self.open ? "open" : "shut"));
  };
  lambda(walker, "it is ");
  Frame();
  EXPECT_EQ(Said(), "it is shut ");
}

TEST_F(StepTest, MayAwaitAThousandDeep) {
  auto run = walker.Deep(1000);
  Frame();
  EXPECT_TRUE(run.finished());
}

// A plain class: its tasks outlive every screen.
struct Server {
  int calls = 0;
  Task<int> Call(int number) {
    ++calls;
    co_await NextFrame();
    // The counter is read after the wait and includes this call, so Call(4) gives 4 + 1 = 5 when
    // it is the first.
    co_return number + calls;
  }
  Task<> After(Task<int> call) { Say(std::to_string(co_await call)); }
};
static Server server;
TEST_F(StepTest, DoesNotHearALateReplyInAClosedScreen) {
  server.calls = 0;
  auto ask = [](Walker&) -> Step<> { Say(std::to_string(co_await server.Call(4))); };
  ask(walker);
  Frame();
  EXPECT_EQ(Said(), "5 ");
  ask(walker);
  walker.object().DestroyNow();
  Frame();
  EXPECT_EQ(Said(), "");
  EXPECT_EQ(server.calls, 2);
}
TEST_F(StepTest, OfPlainClassesEndWithTheApp) {
  server.After(server.Call(1));
  World::Clear();
  Frame();
  EXPECT_EQ(Said(), "");
}

TEST(BackgroundJobs, AreWaitedForWithThoseThatTheyAdd) {
  static std::atomic<bool> done;
  static auto work = [](int milliseconds) { std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds)); };
  InBackground([] {
    work(5);
    // The outer job ends after about 35 milliseconds and this one needs 60, so waiting for the
    // outer job alone would leave done false.
    InBackground([] { work(60), done = true; });
    work(30);   // so that another thread takes it
  });
  FinishBackground();
  EXPECT_TRUE(done);
}

TEST(MainThread, RunsEachActionOnceAndLaterOnesInTheNextFrame) {
  said.clear();
  OnMainThread([] { throw std::runtime_error("one fails"); });
  OnMainThread([] {
    Say("first");
    // An action added during the run is kept for the next one, so an action that adds itself again
    // can't hold the caller for ever.
    OnMainThread([] { Say("second"); });
  });
  RunMainThreadActions();
  EXPECT_EQ(Said(), "first ");
  EXPECT_EQ(testing_support::TakeErrors().size(), 1);
  RunMainThreadActions();
  EXPECT_EQ(Said(), "second ");
}

}  // namespace testing_core
