#include "game/ui/switcher/switchable_components.h"

#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "engine/testing/player.h"
#include "engine/ui/image.h"
#include "game/ui/loading/asset_loading_icon.h"

namespace game {

struct Switching : testing::Test {
  std::string heard;
  std::shared_ptr<SwitcherGroup> Group(const std::string& tag, const std::string& name) {
    auto group = std::make_shared<SwitcherGroup>(tag);
    group->Register(std::make_shared<SwitchableAction>([this, name] { heard += "+" + name; },
                                                       [this, name] { heard += "-" + name; }));
    return group;
  }
  std::string Heard() { return std::exchange(heard, ""); }
};

TEST_F(Switching, TurnsOthersOffBeforeItTurnsItsOwnOn) {
  Switcher switcher;
  auto related = std::make_shared<Switcher>();
  for (auto& group : {Group("On", "a"), Group("Off", "b"), Group("On", "c")}) switcher.Add(group);
  related->Add(Group("On", "r"));
  switcher.Add(related);
  switcher.OnUpdate("");
  EXPECT_EQ(Heard(), "") << "as the scene file shows it";
  switcher.OnUpdate(true);
  EXPECT_EQ(Heard(), "-b+a+c+r");
  switcher.OnUpdate(true);
  EXPECT_EQ(Heard(), "");
  switcher.OnUpdate("Nobody's");
  EXPECT_EQ(Heard(), "-a-b-c-r");
  switcher.Remove("On");
  related->OnUpdate("Off");
  Heard();
  switcher.OnUpdate("Off");
  EXPECT_EQ(Heard(), "+b") << "the related one shows it already";
}

TEST_F(Switching, FadesFromTheColourThatThereIs) {
  engine::Player player;
  auto& object = engine::GameObject::Make("Lamp");
  auto& lamp = object.Add<engine::Image>();
  auto& fade = object.Add<GraphicSetFadeColor>();
  fade.m_changeDuration = 0.5f;
  fade.m_graphics = {&lamp};
  lamp.color = {0, 0, 0, 1};
  fade.Activate();
  player.RunSeconds(0.1);
  float reached = lamp.color.r;
  EXPECT_GT(reached, 0.05f);
  EXPECT_LT(reached, 0.95f);
  fade.DeActivate();
  player.Run();
  EXPECT_LE(lamp.color.r, reached);
  player.RunSeconds(0.6);
  EXPECT_EQ(lamp.color, (engine::Color{0, 0, 0, 1}));
}

TEST_F(Switching, HasItsNewColourAlsoWhenItWasHiddenMeanwhile) {
  engine::Player player;
  auto& object = engine::GameObject::Make("Lamp");
  auto& lamp = object.Add<engine::Image>();
  auto& fade = object.Add<GraphicSetFadeColor>();
  fade.m_graphics = {&lamp};
  fade.DeActivate();
  player.RunSeconds(0.1);
  object.SetActive(false);
  object.SetActive(true);
  EXPECT_EQ(lamp.color, fade.m_deActiveColor);
}

TEST_F(Switching, ShowsWhetherAPictureIsOnItsWay) {
  engine::Player player;
  auto& icon = *player.Show("Common/GUI/AssetLoadingIcon").Get<AssetLoadingIcon>();
  EXPECT_FALSE(player.Sees("Ring") || player.Sees("Broken"));
  icon.Loading();
  EXPECT_TRUE(player.Sees("Ring") && !player.Sees("Broken"));
  icon.Error();
  EXPECT_TRUE(!player.Sees("Ring") && player.Sees("Broken"));
  icon.Empty();
  EXPECT_FALSE(player.Sees("Ring") || player.Sees("Broken"));
}

}  // namespace game
