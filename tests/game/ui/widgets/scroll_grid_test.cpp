// Lists of any length in a few cells, touched as a player does.
#include "engine/ui/layout.h"
#include "engine/ui/scroll_view.h"
#include "game/ui/widgets/scroll/recycle_scroll_view_controller.h"
#include "game/ui/widgets/scroll/scroll_player_grid_view_control.h"
#include "tests/engine/ui/controls.h"
#include "tests/game/team/sides.h"

namespace game {

using engine::Component;
using engine::GameObject;

struct NumberCell : Component, IRecyclableView<int> {
  static inline int filled = 0;
  const int* shown = nullptr;
  void Setup(const int* item) override {
    shown = item;
    ++filled;
    object().SetActive(item);
  }
  void Describe(engine::Fields& fields) override;
};
COMPONENT(NumberCell, Component)

struct ScrollGrid : testing_ui::Controls {
  static constexpr int kPitch = 50, kTop = 7, kBottom = 9;
  std::vector<int> numbers;
  GameObject& view = Box(canvas, "View", {}, {300, 200});
  GameObject& content = Box(view, "Content", {}, {300, 0});
  engine::ScrollView& scroll = view.Add<engine::ScrollView>();
  engine::GridGroup& layout = content.Add<engine::GridGroup>();
  ScrollGridViewControlReuseObject& grid = view.Add<ScrollGridViewControlReuseObject>();
  NumberCell& cell = Box(canvas, "Cell", {}, {90, 40}).Add<NumberCell>();
  std::optional<RecycleScrollViewController<NumberCell, int>> list;

  void Fill(int count, int columns, int cells = 10) {
    engine::Placement top = content.placement();
    top.anchor_min = top.anchor_max = top.pivot = {0.5f, 1};
    content.Place(top);
    scroll.content = &content;
    scroll.horizontal = false;
    layout.cell = {90, 40};
    layout.spacing = {10, 10};
    layout.columns = columns;
    layout.padding = {.top = kTop, .bottom = kBottom};
    grid.e_contentPanel = &content;
    grid.e_limitCount = cells;
    cell.object().SetActive(false);
    for (int i = 0; i < count; ++i) numbers.push_back(i);
    list.emplace(grid, cell);
    list->Setup(numbers);
    player.Run(2);
  }
  // Every item stands in its row, and no place in view is empty.
  void CheckPlaces() {
    int columns = layout.columns, seen = 0;
    for (auto& each : content.Children()) {
      if (!each->active() || each->destroyed()) continue;
      const int* item = each->Get<NumberCell>()->shown;
      int index = grid.GetDataObjectIndex(item);
      ASSERT_GE(index, 0) << "shows an item that has gone";
      float top = -each->LocalPosition().y - 20;
      EXPECT_EQ(top, kTop + index / columns * kPitch) << "item " << index;
      float in_view = top - content.placement().position.y;
      if (in_view > -40 && in_view < 200) ++seen;
    }
    float first = content.placement().position.y - kTop;   // of the view, in the list
    int expected = 0;
    for (int i = 0; i < grid.mLength(); ++i)
      if (float top = i / columns * kPitch - first; top > -40 && top < 200) ++expected;
    EXPECT_EQ(seen, expected) << "at " << first;
  }
};

TEST_F(ScrollGrid, ShowsAThousandItemsInOrderWhileSomeAreTakenAway) {
  struct { int columns, cells; } grids[] = {{1, 10}, {2, 14}, {3, 20}};
  for (auto [columns, cells] : grids) {
    numbers.clear();
    Fill(1000, columns, cells);
    CheckPlaces();
    EXPECT_EQ(content.RectSize().y, kTop + kBottom + (1000 + columns - 1) / columns * kPitch);
    uint32_t dice = 7;
    for (int step = 0; step < 400 && !HasFailure(); ++step) {
      float way = step < 200 ? step % 3 * 37 : -(step % 3) * 41;
      scroll.velocity = {0, way * 30};
      if (step % 50 == 49) scroll.SetNormalizedPosition({0, step < 200 ? 0.f : 0.7f});
      dice = dice * 1664525 + 1013904223;
      if (step % 4 == 1) grid.DeleteDataObject(grid.mViewObjectList()[dice % 10].mDataObject);
      if (step % 4 == 3) grid.DeleteDataObject(grid.GetDataObject(dice % grid.mLength()));
      player.Run();
      player.Run();
      CheckPlaces();
    }
    EXPECT_EQ(grid.mLength(), 800);
    scroll.StopMovement();
    grid.ResetPosition();
    player.Run(2);
    CheckPlaces();
    EXPECT_EQ(layout.padding.top, kTop);
    grid.Reset();
    player.Run();
    EXPECT_EQ(content.ChildCount(), 0);
    EXPECT_EQ(content.RectSize().y, kTop + kBottom);
  }
}

TEST_F(ScrollGrid, CostsTheSameForAnyNumberOfItems) {
  for (int count : {100, 1000}) {
    numbers.clear();
    Fill(count, 1);
    EXPECT_EQ(content.ChildCount(), 10);
    NumberCell::filled = 0;
    scroll.SetNormalizedPosition({0, 0});
    player.Run(2);
    EXPECT_EQ(NumberCell::filled, 10) << "one filling for each cell, however far the way";
    CheckPlaces();
  }
}

TEST_F(ScrollGrid, GoesOnWithFewerCellsAfterOneWasForcedAway) {
  Fill(50, 1);
  grid.DeletePanel(grid.mViewObjectList()[3], true);
  EXPECT_EQ(grid.mViewObjectList().size(), 9u);
  for (float to : {0.f, 0.5f, 1.f}) {
    scroll.SetNormalizedPosition({0, to});
    player.Run(2);
    CheckPlaces();
  }
  EXPECT_EQ(grid.GetDataObjectIndex(&numbers[3]), -1);
  EXPECT_EQ(grid.mLength(), 49);
}

TEST_F(ScrollGrid, BeginsAnewAtItsTopWhileItGlides) {
  Fill(100, 1);
  scroll.velocity = {0, 2000};
  player.Run(5);
  list->Setup(numbers);
  player.Run(5);
  EXPECT_EQ(content.placement().position.y, 0);
}

TEST_F(ScrollGrid, ShowsWhatIsAddedWhileItStandsAtItsEnd) {
  Fill(7, 1, 7);
  scroll.SetNormalizedPosition({0, 0});
  player.Run(2);
  const int added = 8;
  grid.AddDataObject(&added);
  player.Run();
  CheckPlaces();
}

TEST_F(ScrollGrid, ScrollsSideways) {
  Fill(0, 0);
  grid.Reset();
  engine::Placement left = content.placement();
  left.anchor_min = left.anchor_max = left.pivot = {0, 0.5f};
  content.Place(left);
  scroll.horizontal = true;
  scroll.vertical = false;
  layout.rows = 2;
  layout.down_first = true;
  layout.padding = {};
  grid.e_vertical = false;
  for (int i = 0; i < 51; ++i) numbers.push_back(i);
  list->Setup(numbers);
  player.Run(2);
  EXPECT_EQ(content.RectSize().x, 26 * 100);
  for (float to : {1.f, 0.4f, 0.f}) {
    scroll.SetNormalizedPosition({to, 0});
    player.Run(2);
    for (auto& each : grid.mViewObjectList()) {
      if (!each.mViewObject->active()) continue;
      int index = *each.mDataObject.As<int>();
      EXPECT_EQ(each.mViewObject->LocalPosition().x, index / 2 * 100 + 45) << index;
    }
    float first = *grid.mViewObjectList()[0].mDataObject.As<int>() / 2 * 100;
    EXPECT_LE(first, -content.placement().position.x) << "nothing is missing at the left edge";
  }
}

// Footballers

static std::shared_ptr<Player> Man(int owned) {
  auto man = std::make_shared<FieldPlayer>(testing_team::RealRules());
  man->mOwnedFootballerInfo.userFootballerId = owned;
  return man;
}
struct ManPanel : Component, GridPlayerPanel {
  Player* man = nullptr;
  int refreshed = 0;
  Player* player() const override { return man; }
  void SetPlayer(Player* next, int, bool) override { man = next; object().SetActive(next); }
  void UpdateParam() override { ++refreshed; }
  void Describe(engine::Fields& fields) override;
};
COMPONENT(ManPanel, Component)

struct FootballerGrid : ScrollGrid {
  ScrollPlayerGridViewControl& men_grid = view.Add<ScrollPlayerGridViewControl>();
  std::vector<std::shared_ptr<Player>> men;
  void FillMen(int count) {
    Fill(0, 1);
    men_grid.e_contentPanel = &content;
    men_grid.e_limitCount = 5;
    men_grid.Reset();
    for (int i = 0; i < count; ++i) {
      men.push_back(Man(i + 1));
      if (men_grid.IsPanelLimitOver()) {
        men_grid.AddPlayer(men.back().get());
        continue;
      }
      ManPanel& panel = content.AddChild("Panel").Add<ManPanel>();
      panel.man = men.back().get();
      men_grid.AddPanel(&panel.object());
    }
    player.Run();
  }
  std::vector<int> Shown() {
    std::vector<int> shown;
    for (auto* panel : men_grid.FullList())
      if (panel->player()) shown.push_back(panel->player()->mOwnedFootballerInfo.userFootballerId);
    return shown;
  }
};

TEST_F(FootballerGrid, KnowsAManByHisKeyAndKeepsOrder) {
  FillMen(20);
  EXPECT_EQ(men_grid.GetPlayerIndex(Man(7).get()), 6);
  men_grid.DeletePlayer(Man(7).get());   // waits for a panel
  men_grid.DeletePlayer(Man(1).get());   // has one
  EXPECT_EQ(men_grid.mLength(), 18);
  EXPECT_EQ(Shown(), (std::vector{2, 3, 4, 5, 6}));
  EXPECT_FALSE(men_grid.ChangePlayer(18, men[0].get()));
  EXPECT_FALSE(men_grid.ChangePlayer(0, nullptr));
  EXPECT_EQ(men_grid.GetPlayer(0), nullptr);
}
TEST_F(FootballerGrid, TakesAnotherOrderOnlyForTheSameMen) {
  FillMen(8);
  std::vector<Player*> turned;
  for (auto man = men.rbegin(); man != men.rend(); ++man) turned.push_back(man->get());
  auto one_less = turned;
  one_less.pop_back();
  men_grid.SetSortList(one_less);
  EXPECT_EQ(Shown(), (std::vector{1, 2, 3, 4, 5}));
  men_grid.SetSortList(turned);
  EXPECT_EQ(Shown(), (std::vector{8, 7, 6, 5, 4}));
  const std::weak_ptr<Player> kept = men[0];
  men.clear();
  EXPECT_FALSE(kept.expired());
}
TEST_F(FootballerGrid, ShowsNobodyInAnEmptiedPlace) {
  FillMen(8);
  men_grid.ChangePlayer(1, nullptr);
  men_grid.UpdateAllPlayerPanel();
  EXPECT_EQ(Shown(), (std::vector{1, 3, 4, 5}));
}
TEST_F(FootballerGrid, MayBeFilledBeforeItIsShown) {
  GameObject& screen = Box(canvas, "Screen", {}, {300, 200});
  screen.SetActive(false);
  GameObject& list = Box(screen, "List", {}, {300, 0});
  auto& rows = list.Add<engine::GridGroup>();
  rows.cell = {90, 40};
  rows.columns = 1;
  auto& hidden = screen.Add<ScrollPlayerGridViewControl>();
  hidden.e_contentPanel = &list;
  hidden.Reset();
  auto man = Man(1);
  for (int i = 0; i < 9; ++i) hidden.AddPlayer(man.get());
  screen.SetActive(true);
  hidden.AddPlayer(man.get());
  EXPECT_EQ(list.RectSize().y, 10 * 40);
}

}  // namespace game
