/*
 * Checks whom a stream tells, and what happens when listeners subscribe, stop, throw or destroy
 * things while it is telling. A subscription has an owner and ends with it, or earlier when it is
 * stopped by hand. A StreamValue also keeps its latest value, which it tells a new listener at
 * once.
 */
#include "engine/core/stream.h"

#include "tests/engine/core/world.h"
#include "tests/support/errors.h"

namespace testing_core {

using namespace engine;

struct Streams : WorldTest {
  Noisy& first = Add("first");
  Noisy& second = Add("second");
  Stream<int> goals;
  void SetUp() override {
    WorldTest::SetUp();
    Said();
  }
  std::function<void(int)> Write(std::string who) {
    return [who](int number) { Say(who + std::to_string(number)); };
  }
};

TEST_F(Streams, TellUntilTheOwnerIsDestroyedOrTheSubscriptionStopped) {
  goals.Subscribe(&first, Write("a"));
  auto subscription = goals.Subscribe(&second, Write("b"));
  // Hiding an owner leaves its subscription alive, unlike a step.
  first.object().SetActive(false);
  Said();
  goals.Emit(1);
  EXPECT_EQ(Said(), "a1 b1 ");
  subscription.Stop();
  goals.Emit(2);
  EXPECT_EQ(Said(), "a2 ");
  first.object().DestroyNow();
  Said();
  goals.Emit(3);
  EXPECT_EQ(Said(), "");
  {
    // The subscription ends with this block, so page hears 4 but not 5.
    Subscriptions page;
    goals.Subscribe(page, Write("page"));
    goals.Emit(4);
  }
  goals.Emit(5);
  EXPECT_EQ(Said(), "page4 ");
}

TEST_F(Streams, MayChangeWhileTheyTell) {
  Subscription last;
  goals.Subscribe(&first, [&](int number) {
    Say("a" + std::to_string(number));
    if (number != 1) return;
    // Listeners ended here are skipped even in the running Emit(1), and the new one first hears 2.
    last.Stop();
    goals.Subscribe(&first, Write("new"));
    second.object().DestroyNow();
  });
  goals.Subscribe(&second, Write("destroyed"));
  goals.Subscribe(&first, Write("b"));
  last = goals.Subscribe(&first, Write("stopped"));
  goals.Emit(1);
  EXPECT_EQ(Said(), "a1 second.disable second.destroy b1 ");
  goals.Emit(2);
  EXPECT_EQ(Said(), "a2 b2 new2 ");
}

TEST_F(Streams, MayBeDestroyedByAListener) {
  auto stream = std::make_unique<Stream<std::string>>();
  stream->Subscribe(&first, [&, word = std::string("a long word that lies on the heap")](const std::string& told) {
    // This destroys the very listener that is running, yet the next line still reads its captured
    // word and the told text, so Emit must keep both until the call returns.
    stream.reset();
    Say(word == told ? "same" : "other");
  });
  stream->Subscribe(&first, [](const std::string&) { Say("never"); });
  stream->Emit("a long word that lies on the heap");
  EXPECT_EQ(Said(), "same ");

  auto value = std::make_unique<StreamValue<std::string>>("a long word that lies on the heap");
  value->Subscribe(&first, [&](const std::string& told) {
    // The value is told inside Subscribe, so it is destroyed before Subscribe has returned.
    value.reset();
    Say(std::to_string(told.size()));
  });
  EXPECT_EQ(Said(), "33 ");
}

TEST_F(Streams, GoOnAfterAnErrorInAListener) {
  goals.Subscribe(&first, [](int) { throw std::runtime_error("bad listener"); });
  goals.Subscribe(&second, Write("b"));
  goals.Emit(1);
  EXPECT_EQ(Said(), "b1 ");
  EXPECT_THAT(testing_support::TakeErrors(), testing::ElementsAre(testing::HasSubstr("bad listener")));
}

TEST_F(Streams, OfAValueTellItAtOnceAndThenOnlyChanges) {
  StreamValue<int> level(3);
  level.Subscribe(&first, Write("a"));
  level.changes().Subscribe(&first, Write("changes"));
  EXPECT_EQ(Said(), "a3 ");
  level.Set(3);
  EXPECT_EQ(Said(), "");
  level.Set(4);
  EXPECT_EQ(Said(), "a4 changes4 ");
  first.object().DestroyNow();
  level.Subscribe(&first, Write("gone"));
  EXPECT_EQ(Said(), "first.disable first.destroy ");
}

TEST_F(Streams, OfAValueLeaveNobodyWithAnOlderOne) {
  StreamValue<int> level(1);
  level.Subscribe(&first, [&](int now) {
    Say("a" + std::to_string(now));
    // Set(3) runs while 2 is still being told. The second listener then hears 3 and never 2, as a
    // late 2 would leave it with an outdated value.
    if (now == 2) level.Set(3);
  });
  level.Subscribe(&second, Write("b"));
  Said();
  level.Set(2);
  EXPECT_EQ(Said(), "a2 a3 b3 ");
}

}  // namespace testing_core
