#include "engine/ui/layout.h"

#include "tests/engine/ui/controls.h"

namespace testing_ui {

struct Places : Controls {
  GameObject& frame = Box(canvas, "Frame", {0, 0}, {400, 300});
  template <class Group> Group& Fill(int children, Vec2 size = {50, 40}) {
    auto& group = frame.Add<Group>();
    for (int i = 0; i < children; ++i) Box(frame, std::to_string(i), {}, size);
    return group;
  }
  // From the frame's left and upper edge: "0 0 50 40".
  std::string Of(const std::string& name) {
    player.Run();
    GameObject& child = player.Find(name);
    Rect rect = child.LocalRect(), parent = child.parent()->LocalRect();
    Vec3 at = child.LocalPosition();
    auto number = [](float f) { return std::to_string(std::lround(f)) + " "; };
    return number(at.x + rect.x - parent.x) + number(parent.top() - at.y - rect.top()) + number(rect.width) +
           std::to_string(std::lround(rect.height));
  }
};

TEST_F(Places, ARowPlacesItsShownChildren) {
  auto& row = Fill<HorizontalGroup>(4);
  row.padding = {10, 20, 5, 5};
  row.spacing = 8;
  player.Find("1").SetActive(false);
  player.Find("2").Add<LayoutOverride>().ignore = true;
  std::string alone = Of("2");
  EXPECT_EQ(Of("0"), "10 5 50 40");
  EXPECT_EQ(Of("3"), "68 5 50 40");
  EXPECT_EQ(Of("2"), alone);
  row.align = Align::Right;
  row.vertical = VerticalAlign::Bottom;
  frame.MarkChanged();
  EXPECT_EQ(Of("3"), "330 255 50 40");
  EXPECT_EQ(Of("0"), "272 255 50 40");
}

TEST_F(Places, ARowSharesItsRoom) {
  auto& row = Fill<HorizontalGroup>(3);
  row.set_widths = row.set_heights = row.expand_heights = true;
  auto wish = [&](const char* name, float least, float preferred, float flexible) {
    auto& own = player.Find(name).Add<LayoutOverride>();
    own.least = {least, 10};
    own.preferred = {preferred, 30};
    own.flexible = {flexible, -1};
  };
  wish("0", 50, 100, -1);
  wish("1", 50, 100, 1);
  wish("2", 0, 0, 3);
  EXPECT_EQ(Of("0") + " | " + Of("1") + " | " + Of("2"), "0 0 100 300 | 100 0 150 300 | 250 0 150 300");
  frame.SetSize({150, 300});
  EXPECT_EQ(Of("0") + " | " + Of("1") + " | " + Of("2"), "0 0 75 300 | 75 0 75 300 | 150 0 0 300");
}

TEST_F(Places, AColumnGrowsWithTextsThatWrap) {
  auto& column = frame.Add<VerticalGroup>();
  column.set_widths = column.set_heights = column.expand_widths = true;
  column.padding = {0, 0, 10, 10};
  frame.Add<SizeFitter>().height = SizeFitter::Size::Preferred;
  auto& text = frame.AddChild("Text").Add<Text>();
  text.SetText("word");
  Box(frame, "Below", {}, {10, 10}).Add<LayoutOverride>().preferred = {10, 25};
  player.Run();
  float line = player.Find("Text").RectSize().y;
  EXPECT_GT(line, 0);
  EXPECT_FLOAT_EQ(frame.RectSize().y, 10 + line + 25 + 10);
  text.SetText("many words that do not fit into a single line of the column that they stand in, so that it grows");
  player.Run();
  EXPECT_GT(player.Find("Text").RectSize().y, line * 1.9f);
  EXPECT_FLOAT_EQ(frame.RectSize().y, 45 + player.Find("Text").RectSize().y);
  EXPECT_FLOAT_EQ(player.Find("Text").RectSize().x, 400);
}

TEST_F(Places, GridsFillRowByRow) {
  struct Case {
    int columns, rows;
    bool down_first;
    const char* second;
    const char* last;
  };
  auto& grid = Fill<GridGroup>(5);
  grid.cell = {100, 50};
  grid.spacing = {10, 5};
  grid.padding = {20, 20, 0, 0};
  for (auto& c : {Case{0, 0, false, "130 0 100 50", "130 55 100 50"},
                  Case{2, 0, false, "130 0 100 50", "20 110 100 50"},
                  Case{0, 2, false, "130 0 100 50", "130 55 100 50"},
                  Case{0, 2, true, "20 55 100 50", "240 0 100 50"}}) {
    grid.columns = c.columns;
    grid.rows = c.rows;
    grid.down_first = c.down_first;
    frame.MarkChanged();
    EXPECT_EQ(Of("1"), c.second);
    EXPECT_EQ(Of("4"), c.last);
  }
  auto& fitter = frame.Add<SizeFitter>();
  fitter.width = fitter.height = SizeFitter::Size::Preferred;
  grid.rows = 0;
  grid.columns = 2;
  player.Run();
  EXPECT_EQ(frame.RectSize(), (Vec2{250, 160}));
}

TEST_F(Places, ProportionsAreKept) {
  struct Case {
    AspectFitter::Fit fit;
    const char* rect;
  };
  GameObject& picture = Box(frame, "Picture", {}, {100, 100});
  auto& fitter = picture.Add<AspectFitter>();
  fitter.ratio = 2;
  for (auto& c : {Case{AspectFitter::Fit::HeightFromWidth, "150 125 100 50"},
                  Case{AspectFitter::Fit::WidthFromHeight, "150 125 100 50"},
                  Case{AspectFitter::Fit::InParent, "0 50 400 200"},
                  Case{AspectFitter::Fit::AroundParent, "-100 0 600 300"}}) {
    fitter.fit = c.fit;
    picture.MarkChanged();
    EXPECT_EQ(Of("Picture"), c.rect);
  }
}

TEST_F(Places, SettleWithinOneFrameAndStayThere) {
  auto& row = Fill<HorizontalGroup>(2);
  row.set_widths = true;
  auto& inner = player.Find("0").Add<VerticalGroup>();
  inner.set_widths = true;
  player.Find("0").Add<SizeFitter>().height = SizeFitter::Size::Preferred;
  player.Find("0").AddChild("Text").Add<Text>().SetText("some words");
  std::string first = Of("0") + Of("Text") + Of("1");
  int layouts = Screen::layouts();
  frame.MarkChanged();
  EXPECT_EQ(Of("0") + Of("Text") + Of("1"), first);
  EXPECT_EQ(Screen::layouts(), layouts + 1);
}

TEST(PaddingText, TakesOneTwoOrFourNumbers) {
  Padding padding;
  EXPECT_TRUE(Padding::FromText("8", padding));
  EXPECT_EQ(padding.ToText(), "8 8 8 8");
  EXPECT_TRUE(Padding::FromText("8 4", padding));
  EXPECT_EQ(padding.ToText(), "8 8 4 4");
  EXPECT_TRUE(Padding::FromText("1 2 3 4", padding));
  EXPECT_EQ(padding, (Padding{1, 2, 3, 4}));
  EXPECT_FALSE(Padding::FromText("1 2 3", padding));
}

}  // namespace testing_ui
