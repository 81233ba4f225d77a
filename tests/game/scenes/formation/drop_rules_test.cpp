#include "game/scenes/formation/drop_rules.h"

#include <gtest/gtest.h>

#include "engine/testing/player.h"
#include "tests/game/team/sides.h"

namespace game {

using Panel = PlayerPanelBase;

struct Drops : testing::Test {
  Panel& Make(Panel::Category where, Player* who) {
    auto& panel = engine::GameObject::Make("Panel").Add<Panel>();
    panel.SetPlayer(who, where);
    return panel;
  }
  Drop Find(Panel::Category from, Player* dragged, Panel::Category to, Player* target) {
    return FindDrop(Make(from, dragged), Make(to, target), false);
  }
  engine::Player player;
  std::unique_ptr<Team> side = testing_team::MakeSide();
};

TEST_F(Drops, FollowFromBothPlacesAndFromWhoStandsThere) {
  Player *field = side->GetFieldPlayerData(2), *other = side->GetFieldPlayerData(7), *keeper = side->GetGoalKeeperData();
  using enum Panel::Category;
  const struct {
    Panel::Category from, to;
    Drop among_equals, with_keeper, when_empty;
  } kRules[] = {
      {Field, Field, Drop::Exchange, Drop::None, Drop::None},
      {Field, Bench, Drop::Exchange, Drop::None, Drop::None},
      {Field, Reserve, Drop::Exchange, Drop::None, Drop::None},
      {Field, Role, Drop::TakeRole, Drop::TakeRole, Drop::TakeRole},
      {Bench, Field, Drop::Exchange, Drop::None, Drop::None},
      {Bench, Bench, Drop::Exchange, Drop::Exchange, Drop::None},
      {Bench, Reserve, Drop::Exchange, Drop::Exchange, Drop::None},
      {Bench, Role, Drop::Nothing, Drop::Nothing, Drop::Nothing},
      {Reserve, Field, Drop::Exchange, Drop::None, Drop::None},
      {Reserve, Bench, Drop::Exchange, Drop::Exchange, Drop::JoinBench},
      {Reserve, Reserve, Drop::None, Drop::None, Drop::None},
      {Reserve, Role, Drop::Nothing, Drop::Nothing, Drop::Nothing},
      {Reserve, Icon, Drop::None, Drop::None, Drop::None},
  };
  for (auto& rule : kRules) {
    EXPECT_EQ(Find(rule.from, field, rule.to, other), rule.among_equals) << rule.from << " to " << rule.to;
    EXPECT_EQ(Find(rule.from, field, rule.to, keeper), rule.with_keeper) << rule.from << " to " << rule.to;
    EXPECT_EQ(Find(rule.from, field, rule.to, nullptr), rule.when_empty) << rule.from << " to an empty " << rule.to;
  }
  EXPECT_EQ(FindDrop(Make(Reserve, field), Make(Icon, nullptr), true), Drop::MoveOut);
  EXPECT_EQ(FindDrop(Make(Field, field), Make(Icon, nullptr), true), Drop::None);
}

// The table has some footballers twice, in two seasons.
TEST_F(Drops, BringNobodyInWhoIsThereAlready) {
  const PcFootballerData *first = nullptr, *second = nullptr;
  std::map<int, const PcFootballerData*> known;
  for (auto& row : testing_team::RealRules()->pc_footballers) {
    if (row.position_id == FootballerPositionType::GK) continue;
    auto [found, is_new] = known.emplace(row.footballer_core_id, &row);
    if (!is_new && !first) first = found->second, second = &row;
  }
  if (!first) GTEST_SKIP() << "everybody is there once";
  side->mFieldPlayers[3] = testing_team::MakePlayer<FieldPlayer>(first->id);
  side->Place();
  const auto twin = testing_team::MakePlayer(second->id);
  Panel& reserve = Make(Panel::Reserve, twin.get());
  EXPECT_TRUE(IsSameFootballerCoreId(*side, reserve, Make(Panel::Field, side->GetFieldPlayerData(5))));
  Panel& own_place = Make(Panel::Field, side->GetFieldPlayerData(3));
  EXPECT_FALSE(IsSameFootballerCoreId(*side, reserve, own_place));
  EXPECT_FALSE(HasSomebodyTwice(*side));
  side->mFieldPlayers[5] = std::static_pointer_cast<FieldPlayer>(twin);
  side->Place();
  EXPECT_TRUE(HasSomebodyTwice(*side));
}

}  // namespace game
