// What reaches the screen: places, colours, order, fading and cutting.
#include "engine/render/texture.h"
#include "tests/engine/render/scene.h"

namespace testing_pictures {

struct Canvases : PictureTest {};

TEST_F(Canvases, FitEveryPhone) {
  struct Case {
    int width, height;
    Fit fit;
    int x, y;   // where the corner of a thing of 100 x 50 units at the lower right lies, in pixels from the upper left
  };
  // The canvas is laid out for 1334 x 750. At 1334 x 1500 the two ratios are 1 and 2: Larger takes
  // 2, so the thing is 200 x 100 pixels and its corner lies at 1134, 1400. At 1334 x 1000, Smaller
  // takes 1.
  for (Case c : {Case{1334, 750, Fit::Smaller, 1234, 700}, {2668, 1500, Fit::Smaller, 2468, 1400},
                 {1334, 1000, Fit::Smaller, 1234, 950}, {1334, 1500, Fit::Larger, 1134, 1400}}) {
    Open(c.width, c.height);
    canvas->fit = c.fit;
    GameObject& o = canvas->object().AddChild("Corner");
    Placement place;
    // Anchors and pivot at (1, 0) tie the thing's lower right corner to that of the canvas.
    place.anchor_min = place.anchor_max = place.pivot = {1, 0};
    place.size = {100, 50};
    o.Place(place);
    o.Add<Image>().color = Hex("ff0000");
    Pixels picture = Look();
    EXPECT_EQ(At(picture, c.x, c.y), "ff0000") << c.width;
    // The neighbours to the left and above must be black, so the edge is right to the pixel.
    EXPECT_EQ(At(picture, c.x - 1, c.y), "000000") << c.width;
    EXPECT_EQ(At(picture, c.x, c.y - 1), "000000") << c.width;
    // Gone before the next case, whose black pixels it could cover.
    o.DestroyNow();
  }
}

TEST_F(Canvases, ShowHigherOrdersInFront) {
  Open();
  Canvas& behind = AddCanvas(-1);
  // The widths of 300, 250 and 200 leave a strip of each picture in sight, so one row tells which
  // of them is in front.
  Put(behind.object(), 0, 0, 300, 100).Add<Image>().color = Hex("0000ff");
  GameObject& inner = Put(0, 0, 200, 100);
  inner.Add<Image>().color = Hex("00ff00");
  inner.Add<Canvas>().SetOrder(5);                  // a canvas in the canvas, before its brothers
  PutImage("", 0, 0, 250, 100, Hex("ff0000"));
  Pixels picture = Look();
  EXPECT_EQ(At(picture, 100, 50), "00ff00");
  EXPECT_EQ(At(picture, 225, 50), "ff0000");
  EXPECT_EQ(At(picture, 275, 50), "0000ff");
  inner.Get<Canvas>()->SetOrder(0);                 // no order of its own: drawn in its turn
  EXPECT_EQ(At(Look(), 100, 50), "ff0000");
  // Turning off the outer canvas hides the one within it too; the canvas behind stands on its own.
  canvas->Enable(false);
  EXPECT_EQ(At(Look(), 100, 50), "0000ff");
}

TEST_F(Canvases, TurnAndScaleWithTheirParents) {
  Open();
  GameObject& parent = canvas->object().AddChild("Parent");   // in the middle: 667, 375
  parent.SetRotation(Quat::FromAngles({0, 0, 90}));
  parent.SetScale({2, 2, 1});
  GameObject& child = parent.AddChild("Child");
  // The parent doubles 100 to 200 and turns it upwards. The child's 40 x 10 becomes 20 wide and 80
  // high, so 35 further up is still inside and 15 to the side is outside.
  child.SetPosition({100, 0});                       // turned to the top: 200 pixels up
  child.SetSize({40, 10});
  child.Add<Image>().color = Hex("ff0000");
  Pixels picture = Look();
  EXPECT_EQ(At(picture, 667, 375 - 200), "ff0000");
  EXPECT_EQ(At(picture, 667, 375 - 235), "ff0000");  // 80 high
  EXPECT_EQ(At(picture, 667 + 15, 375 - 200), "000000");
}

TEST_F(Canvases, SmoothTheEdgesOfWhatIsTurnedAndNothingWithin) {
  Open();
  struct Case {
    const char* sprite;
    Image::Type type;
  };
  for (Case c : {Case{"", Image::Type::Simple}, {"panel", Image::Type::Sliced}, {"fill", Image::Type::Tiled}}) {
    Image& image = PutImage(c.sprite, 300, 300, 200, 100, Hex("ff0000"));
    image.type = c.type;
    image.object().SetRotation(Quat::FromAngles({0, 0, 10}));
    Pixels picture = Look(c.sprite);
    int half_lit = 0;
    // These columns stay clear of the turned corners, so each crosses just the upper and the lower
    // edge.
    for (int x = 330; x < 430; ++x) {   // each column has an upper and a lower edge
      int within = 0;
      for (int y = 200; y < 500; ++y) {
        int red = picture.At(x, y)[0];
        half_lit += red > 30 && red < 225;
        within += red >= 225;
      }
      // A slanted cut through a height of 100 is 100 / cos 10 degrees long, about 101.5. Smoothed
      // seams between slices or tiles would take full pixels away here and add half-lit ones
      // below.
      EXPECT_NEAR(within, 101, 2) << c.sprite << " at " << x;
    }
    EXPECT_NEAR(half_lit, 180, 40) << c.sprite;
    image.object().DestroyNow();
  }
}

TEST_F(Canvases, FadeByAllGroupsAbove) {
  Open();
  PutImage("", 0, 0, 1334, 750, Hex("000000"));
  GameObject& outer = Put(0, 0, 200, 200);
  // Groups multiply: 0.5 x 0.5 of white is 64, or 40 in hex. If the inner one ignores those above,
  // its own 0.5 gives 80.
  outer.Add<Group>().alpha = 0.5f;
  GameObject& inner = Put(outer, 0, 0, 200, 200);
  inner.Add<Group>().alpha = 0.5f;
  Put(inner, 0, 0, 100, 100).Add<Image>();
  EXPECT_EQ(At(Look(), 50, 50), "404040");
  inner.Get<Group>()->ignore_above = true;
  // The flag is a plain field, so the change is announced by hand before the next picture.
  outer.MarkChanged();
  EXPECT_EQ(At(Look(), 50, 50), "808080");
}

TEST_F(Canvases, CutAtRectanglesWithinEachOther) {
  Open();
  GameObject& outer = Put(100, 100, 200, 200);
  outer.Add<Mask>();
  // The outer mask spans 100 to 300, the inner one with its margin 210 to 390. Only what lies in
  // both is seen: 210 to 300.
  GameObject& inner = Put(outer, 100, 100, 200, 200);   // its lower right half lies outside of the outer one
  inner.Add<Mask>().margin = 10;
  Put(inner, -500, -500, 2000, 2000).Add<Image>().color = Hex("ff0000");
  Pixels picture = Look();
  EXPECT_EQ(At(picture, 211, 211), "ff0000");
  EXPECT_EQ(At(picture, 298, 298), "ff0000");
  EXPECT_EQ(At(picture, 208, 250), "000000");           // the margin
  EXPECT_EQ(At(picture, 302, 250), "000000");           // the outer mask
  outer.SetRotation(Quat::FromAngles({0, 0, -45}));     // about its upper left corner: now it hangs down from there
  picture = Look();
  // The square's diagonal of 283 now points straight down, and the masks have turned with it, so
  // 270 below the corner is still within both.
  EXPECT_EQ(At(picture, 100, 100 + 270), "ff0000");
  EXPECT_EQ(At(picture, 298, 298), "000000");
}

TEST_F(Canvases, CutSoftlyAtThePanelsRoundCorners) {
  Open();
  GameObject& panel = Put(100, 100, 300, 200);
  Mask& mask = panel.Add<Mask>();
  mask.sprite = "panel";
  // The panel's shape cuts what lies in it but isn't drawn itself.
  mask.show = false;
  Put(panel, 0, 0, 300, 200).Add<Image>().color = Hex("ff0000");
  Pixels picture = Look();
  EXPECT_EQ(At(picture, 100, 100), "000000");
  EXPECT_EQ(At(picture, 250, 100), "ff0000");
  EXPECT_EQ(At(picture, 250, 200), "ff0000");
  EXPECT_EQ(At(picture, 399, 299), "000000");
  int soft = 0;
  // Counts pixels that are neither black nor fully red in a row just below the top, where the
  // round corner passes: a hard cut would have none.
  for (int x = 100; x < 112; ++x) soft += picture.At(x, 102)[0] > 20 && picture.At(x, 102)[0] < 235;
  EXPECT_GT(soft, 0);
}

TEST_F(Canvases, FillPicturesInPart) {
  Open();
  using From = Image::FillFrom;
  struct Case {
    From from;
    int in_x, in_y, out_x, out_y;   // of a square of 100, filled to 30%
  };
  // The circle starts at the top and goes clockwise; 30% is 108 degrees. The point 90, 55 lies at
  // about 97 degrees and is filled, 60, 90 at about 166 and is not.
  for (Case c : {Case{From::Left, 28, 50, 32, 50}, {From::Right, 72, 50, 68, 50}, {From::Bottom, 50, 72, 50, 68},
                 {From::Top, 50, 28, 50, 32}, {From::Circle, 90, 55, 60, 90}}) {
    Image& image = PutImage("", 0, 0, 100, 100, Hex("ff0000"));
    image.type = Image::Type::Filled;
    image.fill_from = c.from;
    image.fill = 0.3f;
    Pixels picture = Look();
    EXPECT_EQ(At(picture, c.in_x, c.in_y), "ff0000") << int(c.from);
    EXPECT_EQ(At(picture, c.out_x, c.out_y), "000000") << int(c.from);
    image.object().DestroyNow();
  }
}

TEST_F(Canvases, AreLeftAloneWhileNothingChanges) {
  Open();
  Text& text = PutText("Hello", 24, Weight::Medium, 0, 0, 200, 30);
  // The first picture needs a layout anyway, so counting begins after it.
  Screen::Draw();
  int before = Screen::layouts();
  for (int i = 0; i < 5; ++i) Screen::Draw();
  // Setting the same text again must not cost a layout, while a new text costs exactly one.
  text.SetText("Hello");
  Screen::Draw();
  EXPECT_EQ(Screen::layouts(), before);
  text.SetText("Goodbye");
  Screen::Draw();
  EXPECT_EQ(Screen::layouts(), before + 1);
}

TEST_F(Canvases, AreLeftAloneWhileTheWorldMoves) {
  GameObject& runner = GameObject::Root().AddChild("Runner");
  GameObject& board = Put(0, 0, 10, 10);
  auto moves = [](GameObject& who) {
    // Static, so it grows from call to call and each move is a real change, whoever is moved.
    static float way = 0;
    // Settles what changed before, so the count below rises through the move alone.
    Screen::Draw();
    const int before = Screen::layouts();
    who.SetPosition({++way, 0, 0});
    Screen::Draw();
    return Screen::layouts() > before;
  };
  EXPECT_FALSE(moves(runner));
  EXPECT_TRUE(moves(board));
  // Below the board the runner belongs to the canvas, and its moves cost a layout until it is
  // taken out again.
  runner.SetParent(&board);
  EXPECT_TRUE(moves(runner)) << "on a canvas now";
  runner.SetParent(nullptr);
  EXPECT_FALSE(moves(runner));
}

}  // namespace testing_pictures
