// What a club can't have yet, and what comes back by itself.
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/ui/widgets/lock_widgets.h"
#include "game/ui/widgets/small_widgets.h"
#include "tests/engine/ui/controls.h"

namespace game {

using engine::Color;
using engine::GameObject;

struct Locks : testing_ui::Controls {};

TEST_F(Locks, GreyAButtonAndTakeItsTaps) {
  int taps = 0;
  auto& button = Control<UiButton>("Button", {});
  button.click.Add(&button, [&] { ++taps; });
  auto& label = Box(button.object(), "Label", {}, {80, 20}).Add<engine::Text>();
  const Color blue{0, 0, 1, 1}, warm{1, 0.9f, 0.8f, 1};
  label.SetColor(blue);
  auto& lock = button.object().Add<LockLabelButton>();
  lock.InitColor(warm);
  EXPECT_EQ(label.color, blue);
  lock.sign = &Box(button.object(), "Padlock", {}, {40, 40});
  for (bool locked : {true, false}) {
    lock.SetLocked(locked);
    EXPECT_EQ(button.Get<engine::Group>()->tint, locked ? lock.eLockedColor : warm);
    EXPECT_EQ(label.color, locked ? lock.e_LockedColor : blue);
    EXPECT_EQ(player.Sees("Padlock"), locked);
    player.Tap("Button");
    EXPECT_EQ(taps, !locked);
  }
  button.Refuse("It opens at club level 5.");
  EXPECT_TRUE(lock.mLocked());
  button.object().Remove(lock);
  EXPECT_TRUE(button.interactable) << "whoever takes the lock away opens it";
}
TEST_F(Locks, LeaveAToggleAsItIs) {
  auto& toggle = Control<engine::Toggle>("Toggle", {});
  auto& lock = toggle.object().Add<LockToggle>();
  for (bool locked : {true, false}) {
    lock.SetLocked(locked);
    player.Tap("Toggle");
    EXPECT_EQ(toggle.on, !locked);
  }
}

TEST_F(Locks, LetNoTouchOntoACanvas) {
  int taps = 0;
  auto& button = Control<UiButton>("Button", {});
  button.click.Add(&button, [&] { ++taps; });
  auto& lock = canvas.Add<LockCanvas>();
  lock.SetLocked(true);
  lock.SetLocked(true);
  EXPECT_THROW(player.Tap("Button"), std::runtime_error);
  lock.SetLocked(false);
  player.Tap("Button");
  EXPECT_EQ(taps, 1);
}

TEST_F(Locks, WhatHasMovedBeginsAnewWhereItWas) {
  GameObject& box = Box(canvas, "Box", {10, 20}, {40, 40});
  auto& cache = box.Add<ParamCache>();
  cache.e_IsPosition = cache.e_IsColor = true;
  box.SetPosition({100, 100});
  box.Get<engine::Image>()->SetColor({1, 0, 0, 1});
  box.SetActive(false);
  box.SetActive(true);
  EXPECT_EQ(box.placement().position, engine::Vec3(10, 20));
  EXPECT_EQ(box.Get<engine::Image>()->color, Color());
}
TEST_F(Locks, AnImageHasItsLooksBackOnceItWasHidden) {
  auto& image = *Box(canvas, "Image", {}, {40, 40}).Get<engine::Image>();
  image.SetSprite("icon_flag");
  image.object().Add<ParamBackUpper>();
  image.SetSprite("icon_lock");
  image.SetColor({1, 0, 0, 1});
  image.object().SetActive(false);
  EXPECT_EQ(image.sprite, "icon_flag");
  EXPECT_EQ(image.color, Color());
}

}  // namespace game
