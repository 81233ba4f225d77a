// One picture with the house's scarves, buttons, panels and type sizes, to look at and to measure.
#include "tests/engine/render/scene.h"

namespace testing_pictures {

struct Kit : PictureTest {
  void Scarf(const std::string& name, float x, float y, float width, const char* one, const char* two) {
    PutSliced(name + "_club1", x, y, width, 64, Hex(one));
    PutSliced(name + "_club2", x, y, width, 64, Hex(two));
  }
  void Button(const std::string& sprite, const std::string& words, float x, float y, const char* ink) {
    PutSliced(sprite, x, y, 212, 80);
    Text& text = PutText(words, 28, Weight::ExtraBold, x, y - 3, 212, 80);
    text.align = Align::Center;
    text.color = Hex(ink);
  }
};

TEST_F(Kit, LooksLikeTheDrawing) {
  PutImage("", 0, 0, 1334, 750, Hex("efeef3"));
  PutImage("header", 0, 0, 1334, 80);
  Scarf("scarf_title", 0, 8, 310, "5b2a6b", "ffb25e");
  PutImage("icon_back", 24, 24, 32, 32);
  PutText("The kit", 36, Weight::Black, 76, 5, 200, 64).color = {};
  Text& canvas_size = PutText("Canvas 1334 × 750, one stitch = 8", 24, Weight::Bold, 710, 24, 600, 32);
  canvas_size.align = Align::Right;
  canvas_size.color = {};
  PutImage("scarf_word_384_club1", 24, 96, 412, 88, Hex("5b2a6b"));
  PutImage("scarf_word_384_club2", 24, 96, 412, 88, Hex("ffb25e"));
  Text& knit = PutText("GOAL　ゴール", 64, Weight::Medium, 24, 104, 412, 72);
  knit.font = "knit";
  knit.align = Align::Center;
  knit.color = {};
  PutImage("scarf_word_384_knit", 24, 96, 412, 88);
  PutText("2–1 72%", 56, Weight::Black, 64, 182, 372, 70);
  PutText("Line-up 編成", 36, Weight::Black, 64, 243, 372, 45);
  PutText("Start match 試合開始", 28, Weight::ExtraBold, 64, 287, 372, 35);
  PutText("He stays. 残留です。", 24, Weight::Medium, 64, 323, 372, 30);
  PutText("Day 5 of 7　7日中5日目", 20, Weight::Bold, 64, 357, 372, 25);
  PutText("Cards only　カード専用", 18, Weight::Bold, 64, 386, 372, 23);
  PutSliced("btn_primary_80", 468, 96, 212, 80);
  PutText("Play", 28, Weight::ExtraBold, 568, 117, 100, 35).color = {};
  Button("btn_secondary", "Later", 468, 188, "221f2b");
  Button("btn_danger", "Let him go", 468, 280, "ffffff");
  Button("btn_disabled", "Sold out", 692, 280, "5e5a6b");
  PutImage("toggle_base", 468, 478, 96, 52, Hex("0b7a43"));
  PutSliced("input", 468, 548, 436, 72);
  PutText("Saltmarsh", 24, Weight::Medium, 489, 569, 400, 30);
  PutSliced("row", 468, 636, 436, 88);
  PutText("Copperfield", 24, Weight::ExtraBold, 552, 647, 200, 30);
  PutText("Away, Sunday", 20, Weight::Medium, 552, 680, 200, 25).color = Hex("5e5a6b");
  PutSliced("shadow_toast", 928 - 32, 636 - 32, 382 + 64, 64 + 64);
  PutSliced("toast", 928, 636, 382, 64);
  PutText("Two match points short.", 24, Weight::Bold, 1004, 653, 300, 30);
  float x = 928;
  for (const char* icon : {"icon_ball", "icon_shirt", "icon_lock", "icon_star", "icon_gear", "icon_whistle"})
    PutImage(icon, std::exchange(x, x + 49), 370, 36, 36, Hex("221f2b"));

  for (int width : {1334, 2400}) {
    Open(width, width == 1334 ? 750 : 1080);
    Pixels picture = Look(std::to_string(width));
    float scale = canvas->ScaleFactor();
    EXPECT_EQ(At(picture, 450 * scale, 500 * scale), "efeef3");   // the ground
    EXPECT_EQ(At(picture, 65 * scale, 15 * scale), "5b2a6b");     // the scarf
    EXPECT_EQ(At(picture, 490 * scale, 320 * scale), "c4262e");   // a button's middle
  }
}

}  // namespace testing_pictures
