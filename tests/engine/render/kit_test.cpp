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
  Open();
  PutImage("", 0, 0, 1334, 750, Hex("efeef3"));
  PutImage("header", 0, 0, 1334, 80);
  Scarf("scarf_title", 0, 8, 310, "5b2a6b", "ffb25e");
  PutText("The kit", 36, Weight::Black, 76, 8, 200, 64).color = {};
  PutText("2–1 72%", 56, Weight::Black, 64, 186, 372, 70);
  PutText("Line-up 編成", 36, Weight::Black, 64, 246, 372, 45);
  PutText("Start match 試合開始", 28, Weight::ExtraBold, 64, 289, 372, 35);
  PutText("He stays. 残留です。", 24, Weight::Medium, 64, 325, 372, 30);
  PutText("Day 5 of 7　7日中5日目", 20, Weight::Bold, 64, 358, 372, 25);
  PutText("Cards only　カード専用", 18, Weight::Bold, 64, 387, 372, 23);
  PutSliced("btn_primary_80", 468, 96, 212, 80);
  Button("btn_secondary", "Later", 468, 188, "221f2b");
  Button("btn_danger", "Let him go", 468, 280, "ffffff");
  PutSliced("row", 468, 636, 436, 88);
  PutText("Copperfield", 24, Weight::ExtraBold, 552, 648, 200, 30);
  PutText("Away, Sunday", 20, Weight::Medium, 552, 681, 200, 25).color = Hex("5e5a6b");
  PutImage("icon_ball", 930, 370, 32, 32, Hex("221f2b"));
  Text& knit = PutText("GOAL", 64, Weight::Medium, 54, 110, 200, 64);
  knit.font = "knit";
  Pixels picture = Look();
  EXPECT_EQ(At(picture, 600, 400), "efeef3");
  EXPECT_EQ(At(picture, 30, 30), "5b2a6b");
  EXPECT_EQ(ErrorsLogged(), 0) << LastError();
}

}  // namespace testing_pictures
