#include "engine/core/hook.h"

#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "tests/support/errors.h"

namespace engine {

TEST(Hooks, GiveTheAnswerOrWhatStandsBesideTheirName) {
  Hook<int(int)> twice{"sums.twice"}, price{"sums.price", [](int) { return 5; }};
  EXPECT_EQ(twice(4), 0);
  EXPECT_EQ(price(4), 5);
  twice = [](int number) { return 2 * number; };
  const auto put_back = twice.Remember();
  EXPECT_EQ(twice(4), 8);
  twice.Forget();
  EXPECT_FALSE(twice);
  put_back();
  EXPECT_EQ(twice(4), 8);
}

TEST(Hooks, LoseOnlyTheCallInWhichAnAnswerFails) {
  PrintFrom(LogLevel::Error);
  Hook<bool()> is_ready{"teams.are_ready", [] { return true; }};
  is_ready = []() -> bool { throw std::runtime_error("no team"); };
  EXPECT_TRUE(is_ready());
  EXPECT_THAT(testing_support::TakeErrors(), testing::ElementsAre("teams.are_ready: no team"));
}

}  // namespace engine
