#include "engine/ui/scroll_view.h"

#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
#endif

#include "engine/core/world.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/slider.h"
#include "tests/engine/ui/controls.h"

namespace testing_ui {

// A list of 400 x 300 that shows 1000 of height, with a button at every 100.
struct Lists : Controls {
  ScrollView& list = Control<ScrollView>("List", {0, 0}, {400, 300});
  GameObject& content = list.object().AddChild("Content");
  int clicks = 0;

  Lists() {
    content.Place({.anchor_min = {0, 1}, .anchor_max = {1, 1}, .pivot = {0.5f, 1}, .size = {0, 1000}});
    for (int i = 0; i < 10; ++i) {
      GameObject& row = Box(content, "Row" + std::to_string(i), {0, 450 - i * 100.f}, {400, 90});
      auto& button = row.Add<Button>();
      button.click.Add(&button, [this] { ++clicks; });
    }
    list.content = &content;
    list.horizontal = false;
    player.Run();
  }
  float Offset() const { return content.placement().position.y; }
};

TEST_F(Lists, FollowTheFingerExactly) {
  player.Press("Row1");
  float before = Offset();
  player.Slide({0, 100});
  EXPECT_NEAR(Offset() - before, 100 - Touches::DragThreshold(), 0.01f);
  player.Slide({30, 80});
  EXPECT_NEAR(Offset() - before, 180 - Touches::DragThreshold(), 0.01f);
  EXPECT_EQ(content.placement().position.x, 0);
  player.RunSeconds(0.5);
  player.Release();
  float rest = Offset();
  player.RunSeconds(1);
  EXPECT_EQ(Offset(), rest);   // a finger that rested throws nothing
  EXPECT_EQ(clicks, 0);
}

TEST_F(Lists, GlideAsFarAtEveryFrameRate) {
  float way[2];
  for (int i = 0; i < 2; ++i) {
    list.SetNormalizedPosition({0, 1});
    list.velocity = {0, 600};
    player.frame_seconds = i == 0 ? 1 / 20. : 1 / 120.;
    player.RunSeconds(1);
    way[i] = Offset();
  }
  EXPECT_NEAR(way[0], way[1], 2);
  EXPECT_NEAR(way[0], 600 * (1 - 0.135f) / 2.0025f, 5);   // speed falls to 13.5% within a second
}

TEST_F(Lists, AFlingGlidesOnAndATapStopsIt) {
  player.Fling("Row2", {0, 60});
  float before = Offset();
  player.Run(3);
  EXPECT_GT(Offset(), before + 20);
  Touches::Down(0, {667, 375});
  Touches::Up(0, {667, 375});
  player.Run();
  float stopped = Offset();
  player.Run(10);
  EXPECT_EQ(Offset(), stopped);
  EXPECT_EQ(clicks, 0);
  Touches::Down(0, {667, 375});
  Touches::Up(0, {667, 375});
  player.Run();
  EXPECT_EQ(clicks, 1);
}

TEST_F(Lists, AFlingWithinOneLongFrameCounts) {
  Touches::Down(0, {667, 300});
  Touches::Move(0, {667, 330});
  Touches::Up(0, {667, 390});
  player.Run();
  float before = Offset();
  player.Run(3);
  EXPECT_GT(Offset(), before + 50);
}

TEST_F(Lists, GiveWayAtTheirEdgesAndComeBack) {
  player.Press("Row1");
  player.Slide({0, -300});
  EXPECT_LT(Offset(), -30);
  EXPECT_GT(Offset(), -300 * 0.6f);
  player.Release();
  player.RunSeconds(1);
  EXPECT_NEAR(Offset(), 0, 0.01f);

  list.SetNormalizedPosition({0, 0});
  list.velocity = {0, 3000};
  player.RunSeconds(2);
  EXPECT_NEAR(Offset(), 700, 0.01f);

  list.edges = ScrollView::Edges::Firm;
  list.velocity = {0, -9000};
  player.Run();
  list.velocity = {0, -9000};
  player.RunSeconds(0.5);
  EXPECT_NEAR(Offset(), 0, 0.01f);
}

TEST_F(Lists, ComeBackAlsoWhenTheRowUnderTheFingerHasGone) {
  GameObject& row = *content.Find("Row1");
  row.Add<InputField>();   // it is what the finger drags: it hands that on to the list
  player.Press("Row1");
  player.Slide({0, -200});
  EXPECT_LT(Offset(), -30);
  row.DestroyNow();
  player.Release();
  player.RunSeconds(1);
  EXPECT_FALSE(list.dragged());
  EXPECT_NEAR(Offset(), 0, 0.01f);
}

TEST_F(Lists, StandWhereTheyArePut) {
  int moves = 0;
  list.moved.Add(&list, [&] { ++moves; });
  EXPECT_EQ(list.NormalizedPosition(), (Vec2{0, 1}));
  list.SetNormalizedPosition({0, 0.5f});
  EXPECT_FLOAT_EQ(Offset(), 350);
  player.Run(3);
  EXPECT_EQ(moves, 1);
  content.SetSize({0, 200});   // shorter than the view: nothing to scroll
  player.RunSeconds(1);
  EXPECT_NEAR(Offset(), 0, 0.01f);
  EXPECT_EQ(list.NormalizedPosition(), (Vec2{0, 1}));

  content.SetSize({0, 32.1f});
  list.object().SetSize({400, 200.2f});   // in floats, 200.2 - 32.1 + 32.1 is more than 200.2
  player.RunSeconds(1);
  EXPECT_EQ(list.NormalizedPosition(), (Vec2{0, 1}));
}

TEST_F(Lists, BringTheirRowsIntoView) {
  using Place = ScrollView::Place;
  struct {
    float from;
    const char* row;
    Place place;
    float to;
  } ways[] = {{0, "Row1", Place::Near, 0},       {0, "Row4", Place::Near, 195},   {400, "Row2", Place::Near, 205},
              {0, "Row4", Place::Begin, 405},    {0, "Row9", Place::Begin, 700},  {0, "Row4", Place::Middle, 300},
              {600, "Row0", Place::Middle, 0}};
  for (auto& way : ways) {
    content.SetPosition({0, way.from});
    list.ScrollTo(player.Find(way.row), way.place);
    EXPECT_NEAR(Offset(), way.to, 0.01f) << way.row << " from " << way.from;
  }
  Tween glide = list.ScrollTo(player.Find("Row9"), Place::Near, 0.2);
  player.Run();
  EXPECT_LT(Offset(), 600);
  player.RunSeconds(0.3);
  EXPECT_NEAR(Offset(), 695, 0.01f);
  EXPECT_FALSE(glide.running());
  list.ScrollTo(player.Find("Row0"), Place::Near, 0.2);
  player.Run(2);
  player.Press("List");
  const float held = Offset();
  player.Run(10);
  EXPECT_EQ(Offset(), held) << "the finger has it";
}

TEST_F(Lists, MoveWithTheirBarsAndTheWheel) {
  GameObject& track = Box(canvas, "Track", {300, 0}, {20, 300});
  auto& bar = track.Add<ScrollBar>();
  bar.toward = Toward::Up;
  bar.handle = &Box(track, "Handle", {}, {0, 0});
  GameObject& copy = list.object().Clone(&canvas);   // listens to its bar from its creation on
  list.object().DestroyNow();
  copy.DestroyNow();

  GameObject& view = Box(canvas, "View", {0, 0}, {400, 300});
  GameObject& inside = Box(view, "Inside", {0, 0}, {400, 600});
  view.SetActive(false);
  auto& second = view.Add<ScrollView>();
  second.content = &inside;
  second.vertical_bar = &bar;
  view.SetActive(true);
  second.SetNormalizedPosition({0, 1});
  player.Run();
  EXPECT_FLOAT_EQ(bar.size, 0.5f);
  EXPECT_FLOAT_EQ(bar.value, 1);
  player.Drag("Handle", Vec2{0, -75});
  EXPECT_NEAR(second.NormalizedPosition().y, 0.5f, 0.01f);
  Touches::Wheel({667, 375}, {0, -1});
  player.Run();
  EXPECT_NEAR(second.NormalizedPosition().y, 0.5f - 60 / 300.f, 0.01f);
  EXPECT_NEAR(bar.value, 0.3f, 0.01f);
  inside.SetSize({400, 300});
  player.Run();
  EXPECT_FALSE(track.active()) << "all of it is seen";
  inside.SetSize({400, 600});
  player.Run();
  EXPECT_TRUE(track.active());
  view.SetActive(false);
  EXPECT_FALSE(track.active()) << "nor without its list";
}

static int allocations = 0;

TEST_F(Lists, AStillScreenCostsNothing) {
  player.Fling("Row2", {0, 60});
  player.RunSeconds(10);
  int before = Screen::layouts();
#if __has_feature(address_sanitizer)
  auto count = [](const volatile void*, size_t) { ++allocations; };
  __sanitizer_install_malloc_and_free_hooks(count, [](const volatile void*) {});
#endif
  allocations = 0;
  player.Run(10);
  EXPECT_EQ(allocations, 0);
  EXPECT_EQ(Screen::layouts(), before);
}

}  // namespace testing_ui
