// What panels are dropped on, and the small marks beside them.
#include "game/ui/footballers/icon_panel.h"

#include <gtest/gtest.h>

#include "engine/testing/player.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/ui/footballers/count_badge.h"

namespace game {

using engine::GameObject;

struct Icons : testing::Test {
  engine::Player player;
  GameObject& canvas = GameObject::Make("Canvas");
  Icons() { canvas.Add<engine::Canvas>(); }
  GameObject& Child(const char* name) {
    GameObject& child = canvas.AddChild(name);
    child.Add<engine::Image>();
    player.Run();
    return child;
  }
};

TEST_F(Icons, SwallowPanelsAndSlideAwayAfterwards) {
  GameObject& panel = Child("Dropped");
  auto& icon = Child("Icon").Add<SlideIconPanel>();
  icon.SlideIn();
  player.RunSeconds(0.3);
  icon.ObjAnim(&panel, nullptr);
  player.RunSeconds(0.15);
  EXPECT_LT(player.Find("Dropped(Clone)").placement().scale.x, 0.8f);
  icon.SlideOut();
  player.RunSeconds(0.5);
  EXPECT_FALSE(player.Sees("Icon"));
  EXPECT_EQ(canvas.Find("Dropped(Clone)"), nullptr) << "nothing stays behind";
  EXPECT_TRUE(player.Sees("Dropped")) << "its list takes it out";
}

TEST_F(Icons, CountAsFarAsThereIsRoom) {
  GameObject& badge = Child("Badge");
  auto& count = canvas.Add<CountBadge>();
  count.eImage = &badge;
  count.eText = &badge.AddChild("Text").Add<engine::Text>();
  EXPECT_TRUE(count.SetCount(1200));
  EXPECT_EQ(count.eText->text, "999");
  count.SetLimit(50);
  EXPECT_EQ(count.eText->text, "50");
  EXPECT_FALSE(count.SetCount(0));
  EXPECT_FALSE(badge.active());
  EXPECT_TRUE(count.SetCount(0, true));
  EXPECT_EQ(count.eText->text, "0");

  auto& icon = canvas.Add<IconSetting>();
  icon.eIcon = badge.Get<engine::Image>();
  icon.eSpriteList = {"icon_lock", "icon_unlock"};
  EXPECT_TRUE(icon.SetIcon(1));
  EXPECT_FALSE(icon.SetIcon(2));
  EXPECT_EQ(icon.eIcon->sprite, "icon_unlock");
}

}  // namespace game
