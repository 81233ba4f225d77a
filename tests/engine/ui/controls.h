#pragma once
// A canvas of 1334 x 750 and a finger.
#include <gtest/gtest.h>

#include "engine/core/component.h"
#include "engine/core/log.h"
#include "engine/testing/player.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/touch.h"

namespace testing_ui {

using namespace engine;

struct Controls : testing::Test {
  Player player;
  GameObject& canvas = GameObject::Root().AddChild("Canvas");

  Controls() {
    PrintFrom(LogLevel::Error);
    canvas.Add<Canvas>();
    player.Run();
  }

  // An image around a place, which counts from its parent's middle.
  GameObject& Box(GameObject& parent, const std::string& name, Vec2 at, Vec2 size) {
    GameObject& box = parent.AddChild(name);
    box.SetPosition(at);
    box.SetSize(size);
    box.Add<Image>();
    return box;
  }
  template <class T> T& Control(const std::string& name, Vec2 at, Vec2 size = {200, 80}) {
    return Box(canvas, name, at, size).template Add<T>();
  }
};

// Tells what it hears.
struct Listener : Component, PressHandler, ClickHandler, HoverHandler {
  static inline std::string heard;
  static std::string Heard() { return std::exchange(heard, {}); }
  void OnDown(Touch&) override { Say("down"); }
  void OnUp(Touch&) override { Say("up"); }
  void OnClick(Touch&) override { Say("click"); }
  void OnEnter(Touch&) override { Say("enter"); }
  void OnExit(Touch&) override { Say("exit"); }
  void Describe(Fields& fields) override;
  void Say(const char* what) { heard += object().name + "." + what + " "; }
};
struct DragListener : Listener, DragHandler {
  bool keep_click = false, hide = false;
  Vec2 pulled;
  void OnBeginDrag(Touch& touch) override {
    Say("begin");
    if (keep_click) touch.used = false;
    if (hide) object().SetActive(false);
  }
  void OnDrag(Touch& touch) override { pulled += touch.delta; }
  void OnEndDrag(Touch&) override { Say("end"); }
  void Describe(Fields& fields) override;
};

}  // namespace testing_ui
