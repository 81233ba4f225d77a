#include "game/scenes/training/free_kick/imitation.h"

#include <gtest/gtest.h>

#include "engine/testing/player.h"

namespace game::FreeKick {

TEST(Imitations, StandInTheirParentAsTheOtherDoesInItsOwn) {
  engine::Player player;
  auto& far = engine::GameObject::Make("Far");
  far.SetPosition({100, 0, 0});
  auto &other = far.AddChild("Camera"), &own = engine::GameObject::Make("Second");
  own.Add<ImitationTransform>().e_SourceTransform = &other;
  other.SetPosition({1, 2, 3});
  other.SetRotation(engine::Quat::Looking({1, 0, 1}));
  player.Run();
  EXPECT_EQ(own.placement(), other.placement());
  other.Destroy();
  player.Run(2);
  EXPECT_EQ(own.WorldPosition(), engine::Vec3(1, 2, 3)) << "nobody leads it any more";
}

}  // namespace game::FreeKick
