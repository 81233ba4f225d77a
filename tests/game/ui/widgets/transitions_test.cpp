// How buttons show that they are pressed.
#include <gtest/gtest.h>

#include "engine/testing/player.h"
#include "engine/ui/image.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

using engine::GameObject;

struct Transitions : testing::Test {
  engine::Player player;
  GameObject& object = GameObject::Make("Button");
  engine::Image& image = object.Add<engine::Image>();
};

TEST_F(Transitions, FadeBackFromWhereThePressHasCome) {
  auto& tint = object.Add<ColorTransition>();
  GameObject& gone = GameObject::Make("Gone");
  tint.e_graphics = {&gone.Add<engine::Image>(), &image};
  gone.DestroyNow();
  tint.e_pressed = {0, 0, 0, 1};
  tint.e_duration = 0.3f;
  tint.DoStateTransition(SelectableState::PRESSED, false);
  player.RunSeconds(0.1);
  float reached = image.color.r;
  EXPECT_GT(reached, 0.2f);
  EXPECT_LT(reached, 0.9f);
  tint.DoStateTransition(SelectableState::NORMAL, false);
  EXPECT_GE(image.color.r, reached);
  player.RunSeconds(0.5);
  EXPECT_EQ(image.color, tint.e_normal);
  tint.DoStateTransition(SelectableState::PRESSED, true);
  EXPECT_EQ(image.color, tint.e_pressed);
}

TEST_F(Transitions, ScaleAndChangeSprites) {
  auto& scale = object.Add<ScaleTransition>();
  scale.m_transforms = {&object};
  scale.DoStateTransition(SelectableState::PRESSED, false);
  player.RunSeconds(0.2);
  EXPECT_EQ(object.placement().scale, scale.m_pressed);

  auto& sprites = object.Add<SpriteTransition>();
  sprites.e_images = {&image};
  sprites.e_pressed = "row_pressed";
  sprites.DoStateTransition(SelectableState::PRESSED, false);
  sprites.DoStateTransition(SelectableState::DISABLED, false);
  EXPECT_EQ(image.sprite, "row_pressed") << "a state without one keeps the last";
}

}  // namespace game
