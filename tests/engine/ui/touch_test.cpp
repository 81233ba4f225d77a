#include "tests/engine/ui/controls.h"

#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "engine/ui/button.h"
#include "engine/ui/mask.h"

namespace testing_ui {

COMPONENT(Listener, Component)
COMPONENT(DragListener, Listener)

using Fingers = Controls;

TEST_F(Fingers, ATapIsHeardInOrder) {
  Control<Listener>("A", {0, 0});
  player.Tap("A");
  EXPECT_EQ(Listener::Heard(), "A.enter A.down A.up A.click A.exit ");
}

TEST_F(Fingers, ALongFrameLosesNoTap) {
  Control<Listener>("A", {0, 0});
  for (int tap = 0; tap < 2; ++tap) {
    Touches::Down(0, {667, 375});
    Touches::Up(0, {667, 375});
  }
  player.Run();
  EXPECT_EQ(Listener::Heard(), "A.enter A.down A.up A.click A.exit A.enter A.down A.up A.click A.exit ");
  ASSERT_EQ(Touches::Now().size(), 2);
  EXPECT_TRUE(Touches::Now()[0].began && Touches::Now()[0].ended);
  player.Run();
  EXPECT_TRUE(Touches::Now().empty());
}

TEST_F(Fingers, WhatATapHasClosedHearsNoneThatFollowsInALongFrame) {
  GameObject& window = Box(canvas, "Window", {0, 0}, {600, 200});
  auto& cancel = Box(window, "Cancel", {-200, 0}, {200, 80}).Add<Button>();
  cancel.click.Add(&cancel, [&] { window.Destroy(); });
  Box(window, "Ok", {200, 0}, {200, 80}).Add<Listener>();
  for (float x : {467, 867}) Touches::Down(0, {x, 375}), Touches::Up(0, {x, 375});
  player.Run();
  EXPECT_EQ(Listener::Heard(), "Ok.enter Ok.down Ok.up Ok.exit ");
}

// Whoever taps twice on what opens a window hasn't chosen anything in it.
TEST_F(Fingers, ASecondTapIsNotForWhatHasJustComeThere) {
  Control<Listener>("A", {0, 0});
  auto& window = Control<Listener>("Window", {0, 0}).object();
  window.SetActive(false);
  const auto tap = [this](Vec2 pixel) {
    Touches::Down(0, pixel);
    player.Run();
    Touches::Up(0, pixel);
    player.Run();
  };
  const std::string heard_twice = "A.enter A.down A.up A.click A.exit A.enter A.down A.up A.click A.exit ";
  for (int i = 0; i < 2; ++i) tap({667, 375});
  EXPECT_EQ(Listener::Heard(), heard_twice) << "of one thing, both count";
  window.SetActive(true);
  tap({670, 371});
  EXPECT_EQ(Listener::Heard(), "Window.enter Window.exit ");
  player.RunSeconds(0.3);
  tap({667, 375});
  EXPECT_EQ(Listener::Heard(), "Window.enter Window.down Window.up Window.click Window.exit ");
}

TEST_F(Fingers, LettingGoElsewhereClicksNothing) {
  Control<Listener>("A", {-200, 0});
  Control<Listener>("B", {200, 0});
  player.Drag("A", "B");
  EXPECT_EQ(Listener::Heard(), "A.enter A.down A.exit B.enter A.up B.exit ");
}

TEST_F(Fingers, ADragEntersWhatItPassesAndClicksNothing) {
  auto& panel = Control<DragListener>("Panel", {-200, 0}, {100, 100});
  Control<Listener>("Place", {200, 0}, {100, 100});
  player.Drag("Panel", "Place");
  EXPECT_EQ(Listener::Heard(),
            "Panel.enter Panel.down Panel.begin Panel.exit Place.enter Panel.up Panel.end Place.exit ");
  EXPECT_NEAR(panel.pulled.x, 400 - Touches::DragThreshold(), 0.1);

  player.Drag("Panel", Vec2{40, 0});
  EXPECT_EQ(Listener::Heard(), "Panel.enter Panel.down Panel.begin Panel.up Panel.end Panel.exit ");
  panel.keep_click = true;
  player.Drag("Panel", Vec2{40, 0});
  EXPECT_EQ(Listener::Heard(), "Panel.enter Panel.down Panel.begin Panel.up Panel.click Panel.end Panel.exit ");
}

TEST_F(Fingers, ATremblingTapIsStillATap) {
  Control<DragListener>("Panel", {0, 0});
  player.Drag("Panel", Vec2{Touches::DragThreshold() * 0.9f, 0});
  EXPECT_EQ(Listener::Heard(), "Panel.enter Panel.down Panel.up Panel.click Panel.exit ");
}

TEST_F(Fingers, AListTakesTheFingerFromTheButtonOnIt) {
  auto& list = Control<DragListener>("List", {0, 0}, {400, 400});
  Box(list.object(), "Button", {0, 0}, {100, 100}).Add<Listener>();
  player.Drag("Button", Vec2{0, 30});
  EXPECT_EQ(Listener::Heard(),
            "Button.enter List.enter Button.down Button.up List.begin List.end Button.exit List.exit ");
}

TEST_F(Fingers, WhatADragLiftsMayHide) {
  Control<DragListener>("Panel", {0, 0}).hide = true;
  player.Drag("Panel", Vec2{200, 0});
  EXPECT_EQ(Listener::Heard(), "Panel.enter Panel.down Panel.begin Panel.end ");
}

TEST_F(Fingers, OnlyThoseWhoHeardADragBeginHearTheRest) {
  auto& drags = Control<DragListener>("Panel", {0, 0});
  auto& sleeps = drags.object().Add<DragListener>();
  sleeps.Enable(false);
  player.Drag("Panel", Vec2{200, 0});
  EXPECT_GT(drags.pulled.x, 100);
  EXPECT_EQ(sleeps.pulled, Vec2());
  Listener::Heard();
}

TEST_F(Fingers, ThingsMayGoAwayUnderAFinger) {
  auto& hidden = Control<Listener>("Hidden", {-200, 0});
  auto& destroyed = Control<Listener>("Destroyed", {200, 0});
  player.Press("Hidden");
  hidden.object().SetActive(false);
  player.Release();
  player.Press("Destroyed");
  destroyed.object().DestroyNow();
  player.Run();
  player.Release();
  EXPECT_EQ(Listener::Heard(), "Hidden.enter Hidden.down Destroyed.enter Destroyed.down ");
}

TEST_F(Fingers, OnlyTheFirstCountsWithoutMultiTouch) {
  Control<Listener>("A", {-200, 0});
  Control<Listener>("B", {200, 0});
  for (bool multi : {true, false}) {
    Touches::multi = multi;
    Touches::Down(0, {467, 375});
    Touches::Down(1, {867, 375});
    Touches::Up(1, {867, 375});
    Touches::Cancel(0);
    player.Run();
    EXPECT_EQ(Listener::Heard(), multi ? "A.enter A.down B.enter B.down B.up B.click B.exit A.up A.exit "
                                       : "A.enter A.down A.up A.exit ");
  }
  Touches::multi = true;
}

// Each case changes something about the front one of two things that cover each other.
TEST_F(Fingers, MeetWhatLiesInFrontAndTakesTouches) {
  GameObject& back = Control<Listener>("Back", {0, 0}, {300, 300}).object();
  GameObject& holder = canvas.AddChild("Holder");
  GameObject& front = Box(holder, "Front", {0, 0}, {200, 100});
  auto& image = *front.Get<Image>();
  auto& group = holder.Add<Group>();
  auto& mask = holder.Add<Mask>();
  auto& own_canvas = holder.Add<Canvas>();
  mask.Enable(false);
  Vec2 middle{667, 375};
  struct Case {
    const char* what;
    std::function<void()> change, undo;
    bool front;
  };
  Case cases[] = {
      {"as it is", [] {}, [] {}, true},
      {"hidden", [&] { front.SetActive(false); }, [&] { front.SetActive(true); }, false},
      {"an untouchable picture", [&] { image.touchable = false; }, [&] { image.touchable = true; }, false},
      {"in a group that lets touches through", [&] { group.blocks_touches = false; },
       [&] { group.blocks_touches = true; }, false},
      {"in a group that is not interactable", [&] { group.SetInteractable(false); },
       [&] { group.SetInteractable(true); }, true},
      {"masked away",
       [&] { mask.Enable(true), holder.SetSize({20, 20}), holder.SetPosition({0, 60}), front.SetPosition({0, -60}); },
       [&] { mask.Enable(false), holder.SetPosition({}), front.SetPosition({}); }, false},
      {"within the mask", [&] { mask.Enable(true), holder.SetSize({20, 20}); }, [&] { mask.Enable(false); }, true},
      {"behind by sibling order", [&] { holder.SetSiblingIndex(0); }, [&] { holder.SetSiblingIndex(9); }, false},
      {"on a canvas further back", [&] { own_canvas.SetOrder(-1); }, [&] { own_canvas.SetOrder(0); }, false},
      {"on a disabled canvas", [&] { own_canvas.Enable(false); }, [&] { own_canvas.Enable(true); }, false},
      {"on a canvas that takes no touches",
       [&] { own_canvas.SetOrder(1), own_canvas.touches = false; },
       [&] { own_canvas.SetOrder(0), own_canvas.touches = true; }, false},
      {"turned away", [&] { front.SetRotation(Quat::FromAngles({0, 0, 90})), front.SetPosition({80, 0}); },
       [&] { front.SetRotation({}), front.SetPosition({}); }, false},
      {"turned, but still there", [&] { front.SetRotation(Quat::FromAngles({0, 0, 90})), front.SetPosition({40, 90}); },
       [&] { front.SetRotation({}), front.SetPosition({}); }, true},
      {"scaled down", [&] { front.SetScale({0.5f, 0.5f, 0}), front.SetPosition({60, 0}); },
       [&] { front.SetScale({1, 1, 1}), front.SetPosition({}); }, false},
  };
  for (auto& c : cases) {
    c.change();
    EXPECT_EQ(Touches::At(middle), c.front ? &front : &back) << c.what;
    c.undo();
  }
  Touches::Down(0, middle);
  player.Run();
  EXPECT_TRUE(Touches::OverControl());
  Touches::Move(0, {5, 5});
  player.Run();
  EXPECT_FALSE(Touches::OverControl());
}

TEST_F(Fingers, MeetTheSameThingsOnEveryScreen) {
  Control<Listener>("Corner", {500, 300}, {60, 60});
  for (Vec2 size : {Vec2{1334, 750}, {2400, 1080}, {1334, 1000}, {667, 375}}) {
    Screen::Resize(size.x, size.y);
    player.Tap("Corner");
    EXPECT_EQ(Listener::Heard(), "Corner.enter Corner.down Corner.up Corner.click Corner.exit ") << size.x;
  }
}

TEST_F(Fingers, ReachThingsOnACamerasCanvas) {
  auto& camera = GameObject::Root().AddChild("Camera").Add<Camera>();
  camera.object().SetPosition({3, 4, 5});
  camera.object().SetRotation(Quat::FromAngles({20, 70, 0}));
  canvas.Get<Canvas>()->camera = &camera;
  canvas.MarkChanged();
  GameObject& small = Control<Listener>("Small", {500, -250}, {40, 40}).object();
  small.SetRotation(Quat::FromAngles({0, 60, 45}));   // seen from the side
  player.Tap("Small");
  EXPECT_EQ(Listener::Heard(), "Small.enter Small.down Small.up Small.click Small.exit ");
  Vec2 corner = Touches::ToPixel(small, {19, 19}), outside = Touches::ToPixel(small, {21, 19});
  EXPECT_EQ(Touches::At(corner), &small);
  EXPECT_EQ(Touches::At(outside), nullptr);
  EXPECT_NEAR(Touches::ToLocal(small, corner).x, 19, 0.05f);

  GameObject& front = GameObject::Root().AddChild("Front");   // over the screen: before every camera
  front.Add<Canvas>().SetOrder(-5);
  GameObject& cover = Box(front, "Cover", {}, {1334, 750});
  EXPECT_EQ(Touches::At(corner), &cover);
}

}  // namespace testing_ui
