#include "engine/ui/button.h"

#include "engine/device/files.h"
#include "engine/motion/animator.h"
#include "engine/ui/slider.h"
#include "tests/engine/ui/controls.h"

namespace testing_ui {

struct Buttons : Controls {
  int clicks = 0;
  std::string changes;
  Button& Ok() {
    auto& button = Control<Button>("Ok", {0, 0});
    button.click.Add(&button, [this] { ++clicks; });
    return button;
  }
  Toggle& Tab(const std::string& name, float x, ToggleGroup* group = nullptr) {
    auto& toggle = Control<Toggle>(name, {x, 100}, {100, 60});
    toggle.SetGroup(group);
    toggle.changed.Add(&toggle, [this, name](const Argument& on) { changes += name + (on.number ? "+ " : "- "); });
    return toggle;
  }
  std::string Changes() { return std::exchange(changes, {}); }
};

TEST_F(Buttons, ClickOncePerPressWhileTheyCanBeUsed) {
  auto& button = Ok();
  player.Tap("Ok");
  EXPECT_EQ(clicks, 1);
  button.SetInteractable(false);
  player.Tap("Ok");
  button.SetInteractable(true);
  auto& group = canvas.Add<Group>();
  group.SetInteractable(false);
  player.Tap("Ok");
  EXPECT_EQ(clicks, 1);
  EXPECT_EQ(button.state(), Selectable::State::Disabled);
  group.SetInteractable(true);
  EXPECT_EQ(button.state(), Selectable::State::Normal);
  player.Tap("Ok");
  EXPECT_EQ(clicks, 2);
}

TEST_F(Buttons, MayHideOrDestroyThemselvesWhenClicked) {
  auto& button = Ok();
  button.click.Add(&button, [&] { button.object().DestroyNow(); });
  player.Tap("Ok");
  EXPECT_FALSE(player.Sees("Ok"));
  EXPECT_EQ(clicks, 1);
}

TEST_F(Buttons, LookPressedWhileTheFingerIsOnThem) {
  auto& button = Ok();
  auto* image = button.object().Get<Image>();
  button.pressed_color = {0.5f, 0.5f, 0.5f, 1};
  image->SetColor({1, 0, 0, 1});
  player.Press("Ok");
  player.RunSeconds(0.2);
  EXPECT_EQ(image->color, (Color{0.5f, 0, 0, 1}));
  GameObject& copy = button.object().Clone(&canvas);   // of a pressed button: its own colour isn't lost
  player.RunSeconds(0.2);
  EXPECT_EQ(copy.Get<Image>()->color, (Color{1, 0, 0, 1}));
  copy.DestroyNow();
  player.Slide({0, 200});
  player.RunSeconds(0.2);
  EXPECT_EQ(image->color, (Color{1, 0, 0, 1}));
  EXPECT_EQ(button.state(), Selectable::State::Normal);
  player.Release();

  image->SetColor({0, 1, 0, 1});   // by somebody else
  button.SetInteractable(false);
  player.RunSeconds(0.2);
  button.SetInteractable(true);
  player.RunSeconds(0.2);
  EXPECT_EQ(image->color, (Color{0, 1, 0, 1}));
}

TEST_F(Buttons, CanChangeSpritesObjectsOrAnimations) {
  auto& button = Ok();
  auto* image = button.object().Get<Image>();
  image->SetSprite("plain");
  button.look = Selectable::Look::Sprites;
  button.pressed_sprite = "pressed";
  player.Press("Ok");
  EXPECT_EQ(image->sprite, "pressed");
  player.Release();
  EXPECT_EQ(image->sprite, "plain");

  button.look = Selectable::Look::Objects;
  button.normal_object = &Box(button.object(), "Up", {}, {10, 10});
  button.pressed_object = &Box(button.object(), "Down", {}, {10, 10});
  player.Press("Ok");
  EXPECT_TRUE(player.Sees("Ok/Down") && !player.Sees("Ok/Up"));
  player.Release();
  EXPECT_TRUE(player.Sees("Ok/Up") && !player.Sees("Ok/Down"));

  TemporaryFolder folder;
  std::string content = ContentFolder();
  SetContentFolder(folder.path());
  WriteFile(folder.path() + "/clips/Button.xml", R"xml(<Animator><State name="Up"/><State name="Down"/>
    <Any><Go to="Up" trigger="Normal"/><Go to="Down" trigger="Pressed"/></Any></Animator>)xml");
  auto& animator = button.object().Add<Animator>();
  animator.SetFile("Button");
  button.look = Selectable::Look::Triggers;
  player.Press("Ok");
  EXPECT_TRUE(animator.IsIn("Down"));
  player.Release();
  EXPECT_TRUE(animator.IsIn("Up"));
  SetContentFolder(content);
}

TEST_F(Buttons, TogglesTellOnlyOfRealChanges) {
  auto& toggle = Tab("A", 0);
  toggle.mark = &Box(toggle.object(), "Tick", {}, {20, 20});
  toggle.Set(false);
  EXPECT_EQ(Changes(), "");
  player.Tap("A");
  EXPECT_TRUE(toggle.on && player.Sees("Tick"));
  player.Tap("A");
  EXPECT_FALSE(toggle.on || player.Sees("Tick"));
  EXPECT_EQ(Changes(), "A+ A- ");
}

TEST_F(Buttons, OneToggleOfAGroupIsOn) {
  auto& group = canvas.Add<ToggleGroup>();
  Tab("A", -200, &group);
  auto& b = Tab("B", 0, &group);
  EXPECT_EQ(group.Chosen(), nullptr);
  player.Tap("A");
  player.Tap("B");
  EXPECT_EQ(Changes(), "A+ A- B+ ");
  player.Tap("B");
  EXPECT_EQ(group.Chosen(), &b);
  EXPECT_EQ(Changes(), "");
  group.allow_none = true;
  player.Tap("B");
  EXPECT_EQ(group.Chosen(), nullptr);
  Tab("C", 200, &group).object().SetActive(false);
  player.Tap("A");
  EXPECT_EQ(Changes(), "B- A+ ");
}

TEST_F(Buttons, SlidersFollowTheFinger) {
  struct Case {
    Toward toward;
    Vec2 way;
    bool whole;
    float value;
  };
  for (auto& c : {Case{Toward::Right, {80, 0}, false, 7}, Case{Toward::Left, {80, 0}, false, 3},
                  Case{Toward::Up, {0, 80}, false, 7}, Case{Toward::Right, {90, 0}, true, 7},
                  Case{Toward::Right, {900, 0}, false, 10}}) {
    GameObject& bar = Box(canvas, "Bar", {0, -200}, {400, 400});
    auto& slider = bar.Add<Slider>();
    slider.handle = &Box(bar, "Handle", {0, 0}, {40, 40});
    slider.fill = &Box(bar, "Fill", {0, 0}, {0, 0});
    slider.toward = c.toward;
    slider.whole = c.whole;
    slider.most = 10;
    slider.Set(5);
    int changes_heard = 0;
    slider.changed.Add(&slider, [&] { ++changes_heard; });
    player.Drag("Handle", c.way);
    EXPECT_NEAR(slider.value, c.value, 0.01f);
    EXPECT_GT(changes_heard, 0);
    bar.DestroyNow();
  }
}

TEST_F(Buttons, ASliderJumpsToATapOnItsTrack) {
  GameObject& bar = Box(canvas, "Bar", {0, 0}, {400, 40});
  auto& slider = bar.Add<Slider>();
  slider.handle = &Box(bar, "Handle", {0, 0}, {40, 40});
  Touches::Down(0, {767, 375});
  Touches::Up(0, {767, 375});
  player.Run();
  EXPECT_FLOAT_EQ(slider.value, 0.75f);
  EXPECT_FLOAT_EQ(slider.handle->WorldPosition().x, 767);
}

}  // namespace testing_ui
