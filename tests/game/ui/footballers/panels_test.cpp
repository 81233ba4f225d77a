// Panels of a line-up, seen and touched. With PICTURES=/some/folder their picture stays there.
#include "engine/core/component.h"
#include "engine/scene/templates.h"
#include "engine/testing/player.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "game/ui/footballers/drag_and_drop.h"
#include "game/ui/footballers/long_short_click.h"
#include "game/ui/footballers/long_short_selection_manager.h"
#include "game/ui/footballers/panel_header.h"
#include "game/ui/footballers/player_panel.h"
#include "tests/game/team/sides.h"
#include "tests/support/pictures.h"
#include "tests/support/real_tables.h"

namespace game {

using engine::GameObject;
using engine::Touch;
using engine::Vec2;

struct Panels : testing::Test {
  engine::Player player{{.mode = testing_support::DrawnForPictures()}};
  std::unique_ptr<Team> side = testing_team::MakeSide();
  GameObject* canvas = nullptr;
  Panels() {
    testing_support::SetUpTables();
    canvas = &GameObject::Make("Canvas");
    canvas->Add<engine::Canvas>();
    player.Run();
  }
  PlayerPanel& Make(const std::string& name, const char* look, Vec2 at, Player* who, PlayerPanelBase::Category where) {
    GameObject& made = *engine::Create(look, canvas);
    made.name = name;
    made.SetPosition({at.x, at.y, 0});
    auto& panel = *made.Get<PlayerPanel>();
    panel.SetPlayer(who, where);
    return panel;
  }
};

TEST_F(Panels, TellWhoStandsThereAndHowHeFares) {
  for (int i = 0; i < 10; ++i)
    Make("Field" + std::to_string(i), "Footballers/Panel", {-450.f + i % 5 * 140, 250.f - i / 5 * 170}, side->GetFieldPlayerData(i),
         PlayerPanelBase::Field);
  for (int i = 0; i < 6; ++i)
    Make("Sub" + std::to_string(i), "Footballers/SmallPanel", {-450.f + i * 90, -150}, side->GetSubPlayerData(i), PlayerPanelBase::Bench);
  EXPECT_EQ(player.Read("Field3/Panel/Name"), side->GetFieldPlayerData(3)->mName);
  EXPECT_EQ(player.Read("Field3/Panel/Total"), std::to_string(side->GetFieldPlayerData(3)->OrgPlayerPower()));
  EXPECT_FALSE(player.Sees("Field3/Panel/Over/Numbers/Bonus")) << "it would cover his face";
  PlayerPanel& in_hand = Make("InHand", "Footballers/Panel", {400, -150}, side->GetFieldPlayerData(3), PlayerPanelBase::Drag);
  EXPECT_EQ(player.Read("InHand/Panel/Over/Numbers/Bonus"), "+" + std::to_string(side->GetFieldPlayerData(3)->mBonusTotal));
  EXPECT_FALSE(player.Sees("Field3/Panel/Over/Stamina/Gauge"));

  auto& tired = *player.Find("Field4").Get<PlayerPanel>();
  tired.player()->mEnergy = 0;
  tired.SetPanelObjectActive(true, true);
  tired.UpdateParam();
  EXPECT_EQ(player.Read("Field4/Panel/Over/Numbers/Tired"), "5") << "nobody shows nothing at all";
  player.Find("Sub2").Get<PlayerPanel>()->SetPanelObjectActive(false, false);
  EXPECT_TRUE(player.Sees("Sub2/Empty"));
  EXPECT_FALSE(player.Sees("Sub2/Panel"));
  player.RunSeconds(1);
  testing_support::SavePicture(player, "panels");

  side->mTeamType = TeamDefine::OPPOSE;
  in_hand.UpdateParam();
  EXPECT_FALSE(player.Sees("InHand/Panel/Over/Numbers/Bonus")) << "opponents keep it to themselves";
}

TEST_F(Panels, SwapFootballersAlsoThroughTheirCopies) {
  Player *one = side->GetFieldPlayerData(0), *two = side->GetFieldPlayerData(1), *three = side->GetFieldPlayerData(2);
  auto &a = Make("A", "Footballers/Panel", {}, one, PlayerPanelBase::Field), &b = Make("B", "Footballers/Panel", {200, 0}, two, PlayerPanelBase::Field);
  a.ExchangeViewPlayer(&b);
  EXPECT_EQ(a.player(), two);
  EXPECT_EQ(b.player(), one);
  auto &copy_a = a.Clone(), &copy_b = b.Clone();
  copy_a.ExchangeViewPlayer(&copy_b);
  EXPECT_EQ(a.player(), one);
  EXPECT_EQ(b.player(), two);
  EXPECT_EQ(copy_a.player(), two) << "the copy under the finger stays who it is";
  a.SetPlayer(three);
  EXPECT_EQ(player.Read("A/Panel/Name"), three->mName);

  int arrived = 0;
  a.SetMoveEndCallback({engine::kAlways, [&] { ++arrived; }});
  a.SetPos({0, 90}, true);
  player.RunSeconds(0.5);
  EXPECT_EQ(arrived, 0);
  player.RunSeconds(0.3);
  EXPECT_EQ(arrived, 1);
  EXPECT_EQ(a.object().placement().position.y, 90);
}

struct Finger : DragBase {
  std::vector<std::string> heard;
  bool scrolls = false;
  void OnClick(Touch&, GameObject& panel) override { heard.push_back("tap " + panel.name); }
  void OnBeginDrag(Touch&, GameObject& panel) override { heard.push_back("drag " + panel.name); }
  void OnPointerEnter(Touch& touch, GameObject& panel) override { if (touch.dragged) heard.push_back("over " + panel.name); }
  void OnEndDrag(Touch&, GameObject& panel) override { heard.push_back("drop " + panel.name); }
  bool IsRouteToParent(Touch&, GameObject&) override { return scrolls; }
  void Describe(engine::Fields& fields) override;
};
COMPONENT(Finger, DragBase)

TEST_F(Panels, TellOneListenerOfEveryDragAndTapWhileTheyMay) {
  Make("A", "Footballers/Panel", {}, side->GetFieldPlayerData(0), PlayerPanelBase::Field);
  Make("B", "Footballers/SmallPanel", {200, 0}, side->GetFieldPlayerData(1), PlayerPanelBase::Reserve);
  player.Run();
  auto& finger = canvas->AddChild("Finger").Add<Finger>();
  finger.InitLink();
  player.Tap("A");
  player.Drag("A", "B");
  using Heard = std::vector<std::string>;
  EXPECT_EQ(std::exchange(finger.heard, {}), (Heard{"tap A", "drag A", "over B", "drop A"}));
  EXPECT_NEAR(finger.object().WorldPosition().x, player.Find("B").WorldPosition().x, 1);

  DragAndDrop::mDraggable(false);
  player.Drag("A", "B");
  EXPECT_EQ(std::ranges::count(finger.heard, "drag A"), 0);
  DragAndDrop::StateBack();
  finger.scrolls = true;
  finger.heard.clear();
  player.Drag("B", Vec2{0, 100});
  EXPECT_TRUE(finger.heard.empty()) << "the list has it";
}

struct Chooser : LongShortSelectionManager {
  int held = 0;
  void LongPress(PlayerPanelBase&) override { ++held; }
  void ShortPress(PlayerPanelBase& panel) override { containsPlayer(*panel.player()) ? delPanel(panel) : addPanel(panel); }
  void Describe(engine::Fields& fields) override;
};
COMPONENT(Chooser, LongShortSelectionManager)

TEST_F(Panels, ChooseByTapsAndOpenWhenTheyAreHeld) {
  auto& panel = Make("A", "Footballers/Panel", {}, side->GetFieldPlayerData(0), PlayerPanelBase::ScrollList);
  panel.object().Remove(*panel.Get<DragAndDrop>());
  panel.object().Add<LongShortClick>();
  player.Run();
  auto& choice = canvas->AddChild("Choice").Add<Chooser>();
  choice.InitLink(300, 299, 20);
  player.Tap("A");
  EXPECT_EQ(choice.SelectedCount(), 1);
  EXPECT_TRUE(choice.isFull()) << "one more makes 300";
  player.Tap("A");
  EXPECT_EQ(choice.SelectedCount(), 0);
  player.Hold("A", 0.7);
  EXPECT_EQ(choice.held, 1);
  player.Press("A");
  player.Slide({60, 0});
  player.RunSeconds(0.7);
  player.Release();
  EXPECT_EQ(choice.held, 1) << "the finger has gone somewhere else";
  EXPECT_EQ(choice.SelectedCount(), 0);
}

}  // namespace game
