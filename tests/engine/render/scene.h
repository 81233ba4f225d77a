#pragma once
// A canvas to put things on, by their distance from its upper left corner, and the picture that comes out.
#include <gtest/gtest.h>

#include "engine/core/component.h"
#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/render/pixels.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/mask.h"
#include "engine/ui/screen.h"
#include "engine/ui/text.h"

namespace testing_pictures {

using namespace engine;

inline Color Hex(const char* hex) {
  Color color;
  EXPECT_TRUE(Color::Parse(hex, color));
  return color;
}

struct PictureTest : testing::Test {
  void SetUp() override {
    PrintFrom(LogLevel::Error);
    canvas = &AddCanvas();
  }
  void TearDown() override {
    World::Clear();
    Screen::Close();
  }
  void Open(int width = 1334, int height = 750) { Screen::Open(width, height, Screen::Mode::Offscreen); }

  static Canvas& AddCanvas(int order = 0) {
    Canvas& added = GameObject::Root().AddChild("Canvas").Add<Canvas>();
    added.SetOrder(order);
    return added;
  }
  // Anchors and pivot in the upper left corner of the parent; y down.
  static GameObject& Put(GameObject& parent, float x, float y, float width, float height) {
    GameObject& o = parent.AddChild("Thing");
    Placement place;
    place.anchor_min = place.anchor_max = place.pivot = {0, 1};
    place.position = {x, -y};
    place.size = {width, height};
    o.Place(place);
    return o;
  }
  GameObject& Put(float x, float y, float width, float height) { return Put(canvas->object(), x, y, width, height); }
  Image& PutImage(const std::string& sprite, float x, float y, float width, float height, Color color = {}) {
    Image& image = Put(x, y, width, height).Add<Image>();
    image.sprite = sprite;
    image.color = color;
    return image;
  }
  Image& PutSliced(const std::string& sprite, float x, float y, float width, float height, Color color = {}) {
    Image& image = PutImage(sprite, x, y, width, height, color);
    image.type = Image::Type::Sliced;
    return image;
  }
  Text& PutText(const std::string& words, float size, Weight weight, float x, float y, float width, float height) {
    Text& text = Put(x, y, width, height).Add<Text>();
    text.text = words;
    text.size = size;
    text.weight = weight;
    text.color = Hex("221f2b");
    return text;
  }
  // What a player sees, as a file too if PICTURES names a folder. Pixels count from the upper left corner.
  Pixels Look(const std::string& name = {}) {
    Screen::Draw();
    Pixels pixels = Screen::Picture();
    if (const char* keep = std::getenv("PICTURES")) {
      std::string test = testing::UnitTest::GetInstance()->current_test_info()->name();
      WritePng(pixels, std::string(keep) + "/" + test + name + ".png");
    }
    return pixels;
  }
  static std::string At(const Pixels& pixels, int x, int y) {
    const uint8_t* p = pixels.At(x, y);
    return Color{p[0] / 255.f, p[1] / 255.f, p[2] / 255.f}.Hex().substr(0, 6);
  }
  Canvas* canvas = nullptr;
};

}  // namespace testing_pictures
