// Lists that go round, pages, and plain lists.
#include "engine/ui/layout.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/ui/widgets/long_press.h"
#include "game/ui/widgets/scroll/dynamic_scroll_list.h"
#include "game/ui/widgets/scroll/page_scroll_rect.h"
#include "game/ui/widgets/scroll/scroll_view_control.h"
#include "tests/engine/ui/controls.h"

namespace game {

using engine::Component;
using engine::GameObject;
using engine::Placement;
using engine::Vec2;

static void HangFromTop(GameObject& object) {
  Placement p = object.placement();
  p.anchor_min = p.anchor_max = p.pivot = {0.5f, 1};
  object.Place(p);
}

// ---- DynamicScrollList

struct LetterController : DynamicScrollItemController {
  static inline int filled = 0;
  std::vector<DataObject> contents;
  bool GetItemContent(const std::vector<DataObject>& next) override {
    if (!next[0].As<char>() || next == contents) return false;
    contents = next;
    return true;
  }
  void OnUpdateItem(int index, GameObject& item) override {
    ++filled;
    item.tag = std::string(1, *contents.at(index).As<char>());
  }
  void Describe(engine::Fields& fields) override;
};
COMPONENT(LetterController, Component)

struct DynamicList : testing_ui::Controls {
  std::string letters = "abcdefghijklmnopqrst";
  GameObject& view = Box(canvas, "View", {}, {100, 350});
  GameObject& content = Box(view, "Content", {}, {100, 0});
  engine::ScrollView& scroll = view.Add<engine::ScrollView>();
  DynamicScrollList& list = content.Add<DynamicScrollList>();
  LetterController& controller = content.Add<LetterController>();

  void Create(int count, int start, float item_height = 100) {
    HangFromTop(content);
    GameObject& item = content.AddChild("Item");
    HangFromTop(item);
    item.SetSize({100, item_height});
    list.eScrollItemBase = &item;
    item.SetActive(false);
    std::vector<DataObject> contents;
    for (int i = 0; i < count; ++i) contents.push_back(&letters[i]);
    list.Create(contents, start);
  }
  void ScrollTo(float y) {
    content.SetPosition({0, y});
    player.Run();
  }
  std::string Shown() {   // hidden ones as dots
    std::string shown;
    for (auto& item : list.ScrollItemList()) shown += item->active_self() ? item->tag : ".";
    return shown;
  }
};

TEST_F(DynamicList, BeginsWhereItIsToldAsFarAsTheItemsGo) {
  struct {
    int count, start;
    const char* shown;
    float offset;
  } starts[] = {{3, 0, "abc", 0},
                {20, 1, "abcdef", 100},
                {20, 2, "bcdefg", 200},
                {20, 19, "pqrst.", 1600},
                {20, -4, "abcdef", 0}};
  for (auto& each : starts) {
    Create(each.count, each.start);
    EXPECT_EQ(Shown(), each.shown) << each.start;
    EXPECT_EQ(content.placement().position.y, each.offset);
    player.Run();
    EXPECT_EQ(Shown(), each.shown) << "and stays there";
    controller.contents.clear();
  }
}
TEST_F(DynamicList, FillsItemsAsTheyComeAndOnceAfterAJump) {
  Create(20, 0);
  ScrollTo(250);
  EXPECT_EQ(Shown(), "bcdefg");
  LetterController::filled = 0;
  ScrollTo(1650);
  EXPECT_EQ(Shown(), "pqrst.");
  EXPECT_LE(LetterController::filled, 6);
  ScrollTo(0);
  EXPECT_EQ(Shown(), "abcdef");
  for (auto& item : list.ScrollItemList()) EXPECT_EQ(item->placement().position.y, -100 * (item->tag[0] - 'a'));
}
TEST_F(DynamicList, GoesRound) {
  list.eMoveType = DynamicScrollList::MoveType::INFINITE;
  Create(10, 0);
  ScrollTo(-250);
  EXPECT_EQ(Shown(), "hijabc");
  list.SetLockScroll(true);
  ScrollTo(0);
  EXPECT_EQ(Shown(), "hijabc");
  list.SetLockScroll(false);
  player.Run();
  EXPECT_EQ(Shown(), "ijabcd");   // two may stand beyond the edge
}
TEST_F(DynamicList, StandsStillWithItemsOfNoSize) {
  Create(20, 0, 0);
  ScrollTo(-100);   // would go on for ever
  EXPECT_EQ(Shown(), "abcdef");
}

// ---- PageScrollRect

struct HidesAtOnce : Component {
  void OnStart() override { object().SetActive(false); }
  void Describe(engine::Fields& fields) override;
};
COMPONENT(HidesAtOnce, Component)

struct Pages : testing_ui::Controls {
  PageScrollRect& pages = Control<PageScrollRect>("Pages", {}, {300, 200});
  int ends = 0;
  Pages() {
    pages.content = &Box(pages.object(), "Content", {}, {900, 200});
    pages.vertical = false;
    pages.ePageNum = 3;
    pages.ePageWith = 300;
    pages.OnDragEndEvent.Add(&pages, [this] { ++ends; });
    player.Run(2);
  }
  void DragBy(float way, double seconds) {
    player.frame_seconds = seconds / 2;
    engine::Touch touch{.position = engine::Touches::ToPixel(pages.object(), {0, 0})};
    pages.OnBeginDrag(touch);
    player.Run(2);
    touch.position.x += way;
    pages.OnDrag(touch);
    pages.OnEndDrag(touch);
    player.RunSeconds(0.5);
  }
};

TEST_F(Pages, TurnWhenPulledFarOrQuickly) {
  struct {
    int from;
    float way;
    double seconds;
    int to;
  } drags[] = {{1, -101, 1, 2}, {1, -99, 1, 1}, {1, -31, 0.1, 2}, {1, -29, 0.1, 1},
               {1, 101, 1, 0},  {0, 150, 1, 0}, {2, -150, 1, 2}};
  for (auto& drag : drags) {
    pages.InitLockWindow(drag.from);
    DragBy(drag.way, drag.seconds);
    EXPECT_EQ(pages.GetCurrentPage(), drag.to) << drag.from << " by " << drag.way;
    EXPECT_NEAR(pages.NormalizedPosition().x, drag.to / 2.f, 0.001f);
  }
  EXPECT_EQ(ends, int(std::size(drags)));
}
TEST_F(Pages, StayWhereTheyAreWhileTheyCannotBePulled) {
  pages.InitLockWindow(1);
  pages.CanDrag = false;
  player.Drag("Pages", Vec2{-200, 0});
  EXPECT_EQ(pages.GetCurrentPage(), 1);
  EXPECT_EQ(ends, 0);
  pages.GoToRight();
  pages.GoToRight();
  player.RunSeconds(0.5);
  EXPECT_EQ(pages.GetCurrentPage(), 2);
  EXPECT_NEAR(pages.NormalizedPosition().x, 1, 0.001f);
}
TEST_F(Pages, FollowAFinger) {
  auto& shown = *player.Show("Widgets/Pages").Get<PageScrollRect>();
  player.Run(2);
  shown.InitLockWindow(0);
  player.Fling("Pages/Markers", Vec2{-150, 0});   // a flick
  player.RunSeconds(0.5);
  EXPECT_EQ(shown.GetCurrentPage(), 1);
  EXPECT_TRUE(player.Sees("M1/On"));
  EXPECT_FALSE(player.Sees("M0/On"));
  EXPECT_NEAR(shown.NormalizedPosition().x, 0.5f, 0.001f);
}
TEST_F(Pages, AreStillThereWhenTheirScreenWasHiddenAtOnce) {
  auto& shown = *player.Show("Widgets/Pages").Get<PageScrollRect>();
  shown.object().Add<HidesAtOnce>();
  player.Run();
  EXPECT_FALSE(shown.active());
  shown.object().SetActive(true);
  player.Run();
  EXPECT_TRUE(shown.content->active());
}
TEST_F(Pages, FitTheScreen) {
  for (int i = 0; i < 3; ++i) pages.ePageContents.push_back(&Box(*pages.content, "Page", {}, {300, 200}));
  pages.object().SetSize({500, 200});
  pages.AdjustPageSettingsFromScreenWidth();
  for (int page = 0; page < 3; ++page) {
    pages.InitLockWindow(page);
    Vec2 middle = engine::Touches::ToPixel(*pages.ePageContents[page], {});
    EXPECT_NEAR(engine::Touches::ToLocal(pages.object(), middle).x, 0, 0.5f) << page;
  }
}

// ---- The plain grid

struct PlainList : testing_ui::Controls {
  engine::ScrollView& view = Control<engine::ScrollView>("View", {}, {300, 100});
  GameObject& content = Box(view.object(), "Content", {}, {300, 0});
  GameObject& item = Box(canvas, "Item", {400, 0}, {90, 40});
  PlainList() {
    view.content = &content;
    HangFromTop(content);
    content.Add<engine::SizeFitter>().height = engine::SizeFitter::Size::Preferred;
  }
};
TEST_F(PlainList, BeginsWithTheRowThatItIsTold) {
  auto& layout = content.Add<engine::GridGroup>();
  layout.cell = {90, 40};
  layout.columns = 3;
  auto& grid = view.object().Add<ScrollGridViewControl>();
  for (int count : {12, 7}) {
    grid.ClearList();
    for (int i = 0; i < count; ++i) grid.AddObjectFromTemplate(item);
    grid.SetInitPosition(1);
    EXPECT_EQ(content.RectSize().y, (count + 2) / 3 * 40);
    EXPECT_EQ(content.placement().position.y, count == 12 ? 40 : 20) << "no further than to its end";
  }
}
TEST_F(PlainList, EndsAGlideWithAnItemInTheMiddle) {
  content.Add<engine::VerticalGroup>();
  auto& list = view.object().Add<ScrollViewControl>();
  list.ObjectSizeScroll = true;
  item.Add<ScrollObject>().AddTemplate = &item;
  for (int i = 0; i < 9; ++i) list.AddObjectFromTemplate(item);
  list.GetItemObject(8)->Get<ScrollObject>()->AddObject();
  list.GetItemObject(0)->Get<ScrollObject>()->DeleteObject();
  EXPECT_EQ(list.Count(), 9);
  player.Run(2);
  player.Fling("View", Vec2{0, 100});
  player.RunSeconds(3);
  const float top = content.placement().position.y;
  EXPECT_GT(top, 0);
  EXPECT_NEAR(std::remainder(top + 50 - 20, 40), 0, 0.5f) << "half a view and half an item from an edge";
}

// ---- Holding a button

struct HeldButton : testing_ui::Controls {};
TEST_F(HeldButton, GoesOnFasterAndFaster) {
  auto& button = Control<LongPress>("More", {});
  std::vector<double> times;
  button.onLongPress.Add(&button, [&] { times.push_back(engine::Clock::unscaled); });
  player.frame_seconds = 0.001;
  player.Press("More");
  double start = engine::Clock::unscaled;
  player.RunSeconds(1.05);
  player.Release();
  player.RunSeconds(0.5);
  ASSERT_EQ(times.size(), 7u);
  const double expected[] = {0.25, 0.45, 0.61, 0.738, 0.8404, 0.9404, 1.0404};
  for (size_t i = 0; i < times.size(); ++i) EXPECT_NEAR(times[i] - start, expected[i], 0.01) << i;
  player.Press("More");
  button.object().SetActive(false);
  button.object().SetActive(true);
  EXPECT_FALSE(button.IsPress());
}
TEST_F(HeldButton, LetsTheListScroll) {
  auto& scroll = Control<engine::ScrollView>("View", {}, {300, 300});
  scroll.content = &Box(scroll.object(), "Content", {}, {300, 900});
  auto& button = Box(*scroll.content, "Plus", {}, {100, 100}).Add<LongPress>();
  player.Run();
  const float before = scroll.content->placement().position.y;
  player.Press("Plus");
  player.Slide({0, 60});
  player.Run(5);
  EXPECT_GT(scroll.content->placement().position.y, before + 30);
  EXPECT_FALSE(button.IsPress()) << "the finger is the list's now";
}
TEST_F(HeldButton, GoesOnUnderAFingerThatTrembles) {
  for (bool scrolls : {true, false}) {
    auto& scroll = Control<engine::ScrollView>("View", {}, {300, 300});
    scroll.content = &Box(scroll.object(), "Content", {}, {300, 900});
    auto& button = Box(*scroll.content, "Plus", {}, {100, 100}).Add<LongPressScroll>();
    button.m_routeToParent = scrolls;
    player.Run();
    const float before = scroll.content->placement().position.y;
    player.Press("Plus");
    player.Slide({0, 40});
    player.Run(5);
    EXPECT_TRUE(button.IsPress());
    EXPECT_EQ(scroll.content->placement().position.y > before + 10, scrolls);
    player.Release();
    EXPECT_FALSE(button.IsPress());
    scroll.object().Destroy();
    player.Run();
  }
}

}  // namespace game
