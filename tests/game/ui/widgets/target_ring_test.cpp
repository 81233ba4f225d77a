#include "game/ui/widgets/target_ring.h"

#include "engine/ui/image.h"
#include "tests/engine/ui/controls.h"

namespace game {

struct Rings : testing_ui::Controls {
  const engine::Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1};
  engine::GameObject& object = Box(canvas, "Ring", {}, {100, 100});
  TargetRing& ring = object.Add<TargetRing>();
  engine::GameObject& ball = Box(canvas, "Ball", {200, 50}, {10, 10});
  engine::Color Color() { return object.Get<engine::Image>()->color; }
};

TEST_F(Rings, ReachTheirColoursInTime) {
  ring.SetChangeInfo(std::vector<TargetRing::ChangeInfo>{{red, 0}, {green, 0}, {blue, 0}});
  ring.SetChangeInfo({0.5f, 0.8f, 1, 7});   // there is no fourth
  ring.StartTargetRing(&ball, 2, nullptr);
  EXPECT_EQ(Color(), red);
  EXPECT_EQ(object.LocalPosition().xy(), ball.LocalPosition().xy());
  player.RunSeconds(1.1);
  EXPECT_GT(Color().g, 0.6f);
  player.RunSeconds(0.6);
  EXPECT_EQ(Color(), blue);
  ring.EndTargetRing();
  EXPECT_FALSE(object.active());
}

TEST_F(Rings, KeepTheirOwnTimesWhenTheyAreFixed) {
  ring.eChangeInfo = {{red, 1}};
  ring.eIsOverrideChangeInfo = false;
  ring.SetChangeInfo({5});
  ring.SetChangeInfo(std::vector<TargetRing::ChangeInfo>{});
  ASSERT_EQ(ring.eChangeInfo.size(), 1u);
  EXPECT_EQ(ring.eChangeInfo[0].eTime, 1);
  ring.StartTargetRing(nullptr, 1, nullptr);   // nothing to follow
}

}  // namespace game
