#include "game/app/ahead.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/core/world.h"
#include "game/net/network_manager.h"

namespace game {

static engine::Task<int> Answer(int answer) { co_return answer; }

TEST(Ahead, HoldsForTheNextScreenAlone) {
  Ahead<int> ahead;
  EXPECT_FALSE(ahead.Take().run()) << "nobody has asked";
  ahead.Keep(Answer(7));
  EXPECT_TRUE(ahead.IsAsked());
  EXPECT_TRUE(ahead.Take().finished());
  EXPECT_FALSE(ahead.Take().run()) << "whoever comes later asks again";

  ahead.Keep(Answer(7));
  Newness::EndAll();
  EXPECT_FALSE(ahead.Take().run()) << "there are new tables";
  ahead.Keep(Answer(7));
  NetworkManager::Instance().StartSession("another");
  EXPECT_FALSE(ahead.Take().run()) << "this is another session";
  NetworkManager::Instance().EndSession();
}

static engine::Task<int> AnswerWhen(std::shared_ptr<bool> is_there) {
  co_await engine::Until([is_there] { return *is_there; });
  co_return 7;
}
TEST(Ahead, HoldsHoweverLongTheAnswerTakesAndThenForAMoment) {
  const double moment = std::exchange(Newness::moment, 0.01);
  const auto wait = [] { std::this_thread::sleep_for(std::chrono::milliseconds(20)); };
  Ahead<int> ahead;
  const auto is_there = std::make_shared<bool>(false);
  ahead.Keep(AnswerWhen(is_there));
  wait();
  EXPECT_TRUE(ahead.IsAsked()) << "who asked again would wait twice";
  *is_there = true;
  engine::World::Frame(0.1);
  EXPECT_TRUE(ahead.IsAsked());
  wait();
  EXPECT_FALSE(ahead.IsAsked());
  Newness::moment = moment;
}

}  // namespace game
