#include "engine/core/callback.h"

#include "tests/engine/core/world.h"

namespace testing_core {

using engine::Callback;

struct Callbacks : WorldTest {
  int heard = 0;
};

TEST_F(Callbacks, DoNothingOnceTheirOwnerIsGone) {
  auto& owner = Add("owner");
  const Callback<int(int)> owned = {&owner, [this](int by) { return heard += by; }};
  const Callback<int(int)> free = {engine::kAlways, [this](int by) { return heard += by; }};
  EXPECT_EQ(owned(2), 2);
  owner.object().Destroy();
  Frame();
  EXPECT_FALSE(owned);
  EXPECT_EQ(owned(2), 0);
  EXPECT_EQ(free(3), 5);
}

TEST_F(Callbacks, KeepTheirOwnerWhereTheArgumentsAreLeftOut) {
  auto& owner = Add("owner");
  const Callback<void()> deaf = {&owner, [this] { ++heard; }};
  const Callback<void(int)> passed_on = deaf, none = Callback<void()>();
  passed_on(7);
  EXPECT_EQ(heard, 1);
  EXPECT_FALSE(none);
  owner.object().Destroy();
  Frame();
  passed_on(7);
  EXPECT_EQ(heard, 1);
}

TEST_F(Callbacks, MayReplaceThemselvesWhileTheyRun) {
  Callback<void()> kept;
  kept = {engine::kAlways, [this, &kept, name = std::string(40, 'x')] {
    kept = nullptr;
    heard = static_cast<int>(name.size());
  }};
  kept();
  kept();
  EXPECT_EQ(heard, 40);
}

}  // namespace testing_core
