#include "game/team/game_random.h"

#include <set>

#include <gtest/gtest.h>

namespace game {

TEST(Chance, DrawsThousandthsWithBothEnds) {
  GameRandom random(1);
  std::set<float> drawn;
  int below_half = 0;
  for (int i = 0; i < 100000; ++i) {
    const float number = random.Random01();
    drawn.insert(number);
    below_half += number < 0.5f;
  }
  EXPECT_EQ(drawn.size(), 1001u);
  EXPECT_EQ(*drawn.begin(), 0);
  EXPECT_EQ(*drawn.rbegin(), 1);
  EXPECT_NEAR(below_half, 100000 * 500 / 1001, 1000);
}

TEST(Chance, StaysBetweenItsEnds) {
  GameRandom random(2);
  EXPECT_EQ(random.RandomFloat(2.5f, 2.5f), 2.5f);
  EXPECT_EQ(random.RandomInt(1, 1), 0);
  std::set<int> drawn;
  for (int i = 0; i < 1000; ++i) {
    EXPECT_GE(random.RandomFloat(0.1234f, 0.2f), 0.1234f);
    drawn.insert(random.RandomInt(0, 9));
  }
  EXPECT_EQ(drawn.size(), 9u);
  EXPECT_EQ(*drawn.rbegin(), 8);
}

TEST(Chance, IsTheSameFromTheSameSeed) {
  GameRandom one(26), other(26);
  for (int i = 0; i < 10; ++i) EXPECT_EQ(one.RandomInt(0, 1000000), other.RandomInt(0, 1000000));
}

}  // namespace game
