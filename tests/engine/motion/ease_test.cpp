#include "engine/motion/ease.h"

#include <gtest/gtest.h>

#include "engine/core/fields.h"

using namespace engine;

TEST(Eases, BeginAtTheStartAndEndAtTheEnd) {
  for (auto& [number, name] : EnumNames<Ease>()) {
    Ease ease = static_cast<Ease>(number);
    float slack = name.ends_with("Expo") ? 0.001f : 1e-5f;
    EXPECT_NEAR(Eased(ease, 0), 0, slack) << name;
    EXPECT_NEAR(Eased(ease, 1), 1, slack) << name;
    if (name.starts_with("InOut")) EXPECT_NEAR(Eased(ease, 0.5f), 0.5f, slack) << name;
  }
}

TEST(Eases, FollowTheUsualEquations) {
  struct { Ease ease; float t, value; } cases[] = {
      {Ease::InQuad, 0.5f, 0.25f},       {Ease::OutCubic, 0.5f, 0.875f},      {Ease::InOutQuint, 0.25f, 0.015625f},
      {Ease::OutSine, 0.5f, 0.707107f},  {Ease::OutExpo, 0.1f, 0.5f},         {Ease::InCirc, 0.6f, 0.2f},
      {Ease::InBack, 0.5f, -0.087698f},  {Ease::InOutBack, 0.25f, -0.099682f}, {Ease::OutElastic, 0.3f, 0.875f},
      {Ease::OutBounce, 0.5f, 0.765625f}, {Ease::InBounce, 0.5f, 0.234375f},  {Ease::Hold, 0.99f, 0},
  };
  for (auto& one : cases) EXPECT_NEAR(Eased(one.ease, one.t), one.value, 1e-4f) << EnumName(one.ease) << " " << one.t;
}

TEST(Curves, AreDrawnByKeysAndReadAsAField) {
  Curve curve;
  ASSERT_TRUE(ReadText(curve, "0: 1; 0.5: 2; 1 InQuad: 4; 2 Hold: 5"));
  std::map<double, float> wanted{{-1, 1}, {0.25, 1.5f}, {0.5, 2}, {0.75, 2.5f}, {1.9, 4}, {2, 5}, {9, 5}};
  for (auto [at, value] : wanted) EXPECT_FLOAT_EQ(curve.At(at), value) << at;
  EXPECT_EQ(curve.ToText(), "0: 1; 0.5: 2; 1 InQuad: 4; 2 Hold: 5");
  for (auto* wrong : {"1", "x: 1", "0: 1; 0: 2", "0 Quick: 1", "0: one", "-1: 0"})
    EXPECT_FALSE(ReadText(curve, wrong)) << wrong;
  EXPECT_FLOAT_EQ(curve.At(2), 5);
}
