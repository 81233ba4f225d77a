/*
 * Turns colours into hue, saturation and brightness and back, and tries the edges: grey, channels
 * below 0 and values out of range.
 */
#include "game/render/hsv_color.h"

#include <cmath>

#include <gtest/gtest.h>

namespace game {

using engine::Color;

static void ExpectNear(const Color& a, const Color& b) {
  EXPECT_NEAR(a.r, b.r, 1e-5);
  EXPECT_NEAR(a.g, b.g, 1e-5);
  EXPECT_NEAR(a.b, b.b, 1e-5);
  EXPECT_EQ(a.a, 1);
}

TEST(HSVColor, KeepsColoursAndChangesTheirBrightness) {
  // Saturation is the distance between the largest and the smallest channel, not a ratio: 0.6 -
  // 0.2 = 0.4 for the second colour. Pure red has the hue 360, not 0.
  struct { Color color; float h, s, v; } cases[] = {
      {{1, 0, 0}, 360, 1, 1}, {{0.2f, 0.6f, 0.4f}, 150, 0.4f, 0.6f}, {{0.1f, 0.2f, 0.9f}, 232.5f, 0.8f, 0.9f}};
  for (auto& [color, h, s, v] : cases) {
    HSVColor hsv(color);
    EXPECT_NEAR(hsv.H(), h, 1e-3);
    EXPECT_NEAR(hsv.S(), s, 1e-5);
    EXPECT_NEAR(hsv.V(), v, 1e-5);
    ExpectNear(hsv.ToColor(), color);
  }
  HSVColor grey({0.5f, 0.5f, 0.5f});
  EXPECT_TRUE(std::isnan(grey.H()));
  ExpectNear(grey.ToColor(), {0.5f, 0.5f, 0.5f});

  HSVColor half({0.8f, 0.4f, 0.2f});
  half.SetV(half.V() / 2);
  // V falls from 0.8 to 0.4 while S stays 0.6, so the smallest channel becomes 0.4 - 0.6 = -0.2,
  // and nothing cuts it off at 0.
  ExpectNear(half.ToColor(), {0.4f, 0, -0.2f});
  half.SetH(-30);
  half.SetS(-0.2f);
  EXPECT_EQ(half.H(), 330);
  EXPECT_EQ(half.S(), 0);
}

}  // namespace game
