// One finger: a tap, a slow drag and a flick are told apart, on any screen.
#include "game/ui/widgets/flick.h"

#include <gtest/gtest.h>

#include "engine/core/world.h"
#include "engine/testing/player.h"
#include "engine/ui/touch.h"

namespace game {

struct Flicks : testing::Test {
  engine::Player player{{.screen = {2668, 1500}, .mode = engine::Screen::Mode::None}};   // twice the canvas
  Flick& flick = engine::GameObject::Make("Finger").Add<Flick>();

  // In canvas units. Leaves the finger on the screen.
  void Draw(engine::Vec2 from, engine::Vec2 way) {
    constexpr int kFrames = 10;
    engine::Touches::Down(0, from * 2);
    player.Run();
    for (int i = 1; i <= kFrames; ++i) {
      engine::Touches::Move(0, (from + way * (float(i) / kFrames)) * 2);
      player.Run();
    }
  }
  void Lift(engine::Vec2 at) {
    engine::Touches::Up(0, at * 2);
    player.Run();
  }
};

TEST_F(Flicks, AreLongerThanTheirRange) {
  Draw({300, 300}, {0, 100});
  EXPECT_TRUE(flick.IsTouching());
  Lift({300, 400});
  EXPECT_TRUE(flick.IsTouched());
  EXPECT_FALSE(flick.IsFlicked());

  Draw({300, 300}, {0, 200});
  EXPECT_TRUE(flick.IsSwiping());
  EXPECT_TRUE(flick.IsFlicking());
  EXPECT_FALSE(flick.IsFlicked()) << "not before it is lifted";
  EXPECT_NEAR(flick.GetSwipeDistance(), 200, 1);
  EXPECT_NEAR(flick.GetDeltaPosition().y, 20, 1);
  Lift({300, 500});
  EXPECT_TRUE(flick.IsFlicked());
  EXPECT_NEAR(flick.GetFlickAngle(), 0, 0.1);
  EXPECT_GT(flick.GetFlickPower(), flick.GetSwipePower()) << "its time counts from where it became one";
  EXPECT_TRUE(flick.IsPickupBox({280, 280, 40, 40}));
  EXPECT_FALSE(flick.IsPickupBox({380, 280, 40, 40}));
  EXPECT_TRUE(flick.IsPickupCircle({600 + 200, 600}, 256));
  EXPECT_FALSE(flick.IsPickupCircle({600 + 260, 600}, 256));
  flick.Init(false);
  EXPECT_FALSE(flick.IsTouched());

  flick.LocusLock();
  const auto trail = flick.GetLocus();
  EXPECT_GT(trail.size(), 5u);
  Draw({300, 300}, {200, 0});
  EXPECT_NEAR(flick.GetFlickAngle(), 90, 0.1);
  EXPECT_EQ(flick.GetLocus(), trail);
  Lift({500, 300});
}

}  // namespace game
