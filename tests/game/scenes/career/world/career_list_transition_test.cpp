#include "game/scenes/career/world/career_list_transition.h"

#include <gtest/gtest.h>

#include "engine/testing/player.h"
#include "engine/ui/canvas.h"

namespace game {

using enum CareerListTransition::TransitionType;
using Pivot = CareerListTransition::AccordionPivot;

TEST(ListTransitions, MoveListsAndPutThemBack) {
  struct Case {
    CareerListTransition::TransitionType type;
    Pivot pivot;
    float from_x, to_x;       // of the left edge, as a share of the width: at first, and in the end
    float from_scale, to_scale;
  };
  constexpr Case kCases[] = {{ENTER_WIPE, Pivot::RIGHT, 1, 0, 1, 1},     {EXIT_WIPE, Pivot::RIGHT, 0, 1, 1, 1},
                             {ENTER_ACCORDION, Pivot::LEFT, 0, 0, 0, 1}, {ENTER_ACCORDION, Pivot::RIGHT, 1, 0, 0, 1},
                             {EXIT_ACCORDION, Pivot::RIGHT, 0, 1, 1, 0}, {ENTER_POPUP, Pivot::RIGHT, 0.5f, 0, 0, 1}};
  engine::Player player;
  auto& list = player.Show("Kit/Panel");
  list.SetPosition({30, 40});
  const engine::Placement home = list.placement();
  const float width = list.RectSize().x;
  const auto left = [&] { return (list.placement().position.x - 30) / width + (1 - list.placement().scale.x) * list.placement().pivot.x; };
  for (auto& each : kCases) {
    const bool enters = each.type == ENTER_WIPE || each.type == ENTER_ACCORDION || each.type == ENTER_POPUP;
    auto moving = CareerListTransition::StartTransition(list, each.type, 0.4, each.pivot);
    EXPECT_NEAR(left(), each.from_x, 0.001) << int(each.type);
    EXPECT_NEAR(list.placement().scale.x, each.from_scale, 0.001) << int(each.type);
    player.RunSeconds(0.34);
    EXPECT_NEAR(left(), each.to_x, 0.15) << int(each.type);
    player.RunSeconds(0.1);
    EXPECT_FALSE(moving.running());
    EXPECT_EQ(list.active_self(), enters) << "what has left is hidden";
    EXPECT_EQ(list.placement(), home) << "and stands where it stood";
    if (auto* group = list.Get<engine::Group>()) EXPECT_EQ(group->alpha, 1);
  }
}

}  // namespace game
